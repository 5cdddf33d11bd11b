import { classNames } from './class_names.ts';
import styles from './text.module.css';

type Colour = 'brand' | 'ink' | 'quiet' | 'black' | 'white' | 'grey' | 'violet' | 'accent' | 'error';
type Weight = 'regular' | 'medium' | 'bold';
type Size = 8 | 9 | 10 | 11 | 12 | 13 | 14 | 15 | 16 | 17 | 18 | 19 | 20 | 22;
type LineHeight = 'spaced' | 'airy';

function look(colour: Colour, weight: Weight, size: Size, lineHeight?: LineHeight): string {
  return classNames(styles[colour], styles[weight], styles[`size${size}`], lineHeight && styles[lineHeight]);
}

/**
 * The app's text styles, as class names: `<p className={text.inkRegular15}>`. A page that needs another colour or
 * size sets that one property in its own style sheet, which wins.
 *
 * Their lines are as high as their letters. For a text that may wrap add `paragraph` or, to a title, `headline`.
 */
export const text = {
  blackBold9: look('black', 'bold', 9),
  blackRegular14: look('black', 'regular', 14),
  blackRegular14Spaced: look('black', 'regular', 14, 'spaced'),
  blackRegular15: look('black', 'regular', 15),
  blackRegular16: look('black', 'regular', 16),
  blackBold16: look('black', 'bold', 16),
  blackRegular17: look('black', 'regular', 17),
  blackBold17: look('black', 'bold', 17),
  blackBold20: look('black', 'bold', 20),

  inkRegular11: look('ink', 'regular', 11),
  inkRegular12: look('ink', 'regular', 12),
  inkRegular13: look('ink', 'regular', 13),
  inkBold13: look('ink', 'bold', 13),
  inkRegular14: look('ink', 'regular', 14),
  inkBold14: look('ink', 'bold', 14),
  inkRegular15: look('ink', 'regular', 15),
  inkBold15: look('ink', 'bold', 15),
  inkRegular16: look('ink', 'regular', 16),
  inkBold16: look('ink', 'bold', 16),
  inkBold17: look('ink', 'bold', 17),
  inkRegular17: look('ink', 'regular', 17),
  inkRegular19: look('ink', 'regular', 19),
  inkMedium19: look('ink', 'medium', 19),
  inkRegular22: look('ink', 'regular', 22),

  quietRegular11: look('quiet', 'regular', 11),
  quietRegular12: look('quiet', 'regular', 12),
  quietRegular13: look('quiet', 'regular', 13),
  quietRegular14: look('quiet', 'regular', 14),

  brandRegular10: look('brand', 'regular', 10),
  brandBold11: look('brand', 'bold', 11),
  brandBold12: look('brand', 'bold', 12),
  brandRegular13: look('brand', 'regular', 13),
  brandBold13: look('brand', 'bold', 13),
  brandBold14: look('brand', 'bold', 14),
  brandBold14Spaced: look('brand', 'bold', 14, 'spaced'),
  brandBold15: look('brand', 'bold', 15),
  brandBold16: look('brand', 'bold', 16),
  brandBold18: look('brand', 'bold', 18, 'airy'),
  brandBold20: look('brand', 'bold', 20),
  brandBold22: look('brand', 'bold', 22),

  violetBold14: look('violet', 'bold', 14),
  violetRegular13: look('violet', 'regular', 13),
  violetRegular18: look('violet', 'regular', 18, 'airy'),

  greyRegular9: look('grey', 'regular', 9),
  greyBold11: look('grey', 'bold', 11),
  greyRegular13: look('grey', 'regular', 13),
  greyRegular14: look('grey', 'regular', 14),

  accentBold15: look('accent', 'bold', 15),

  whiteBold8: look('white', 'bold', 8),
  whiteBold9: look('white', 'bold', 9),
  whiteRegular10: look('white', 'regular', 10),
  whiteBold11: look('white', 'bold', 11),
  whiteRegular12: look('white', 'regular', 12),
  whiteBold12: look('white', 'bold', 12),
  whiteRegular13: look('white', 'regular', 13),
  whiteBold13: look('white', 'bold', 13),
  whiteBold14: look('white', 'bold', 14),
  whiteRegular15: look('white', 'regular', 15),
  whiteBold15: look('white', 'bold', 15),
  whiteRegular16: look('white', 'regular', 16),
  whiteBold17: look('white', 'bold', 17),
  whiteBold19: look('white', 'bold', 19),
  whiteBold20: look('white', 'bold', 20),
  whiteBold22: look('white', 'bold', 22),

  errorRegular13: look('error', 'regular', 13),
  errorBold20: look('error', 'bold', 20),
  errorBold22: look('error', 'bold', 22),

  /** To add to a style: a text of several lines. */
  paragraph: styles.paragraph ?? '',
  /** To add to a style: a title of several lines. */
  headline: styles.headline ?? '',
  /** To add to a style: centred, and without a word alone on the last line. */
  centred: styles.centred ?? '',
  /** To add to a style: cut with an ellipsis where the line ends. What members have written stands in `CutText`. */
  oneLine: styles.oneLine ?? '',
  /** To add to a style: cut with an ellipsis after so many lines. */
  twoLines: styles.twoLines ?? '',
  threeLines: styles.threeLines ?? '',
  /** To add to a style: for labels that `upperLabel` has made. */
  capitals: styles.capitals ?? '',
} as const;

/**
 * To add to a style in place of `paragraph`, with `dir="auto"`: what a member has written at length. Its lines begin at the
 * side where its language begins; "10/10" has none, and stands at the page's, as names do.
 */
export const writtenParagraph = (words: string | null | undefined): string =>
  classNames(text.paragraph, hasLetters(words) && styles.ownSide);

/** Only then has a text a direction of its own. */
export const hasLetters = (words: string | null | undefined): boolean => /\p{L}/u.test(words ?? '');
