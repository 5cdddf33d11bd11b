const segmenter = new Intl.Segmenter(undefined, { granularity: 'grapheme' });

/**
 * The longest beginning of a text that still fits, cut between words where there is one near, and without the blank or
 * comma that it would end with. The whole text when that fits; the empty text when nothing does.
 */
export function beginningThatFits(text: string, fits: (beginning: string) => boolean): string {
  if (fits(text)) return text;
  const ends = [0, ...[...segmenter.segment(text)].map(({ index, segment }) => index + segment.length)];
  let [fitting, tooLong] = [0, ends.length - 1];
  while (tooLong - fitting > 1) {
    const middle = (fitting + tooLong) >> 1;
    if (fits(text.slice(0, ends[middle]))) fitting = middle;
    else tooLong = middle;
  }
  const end = ends[fitting] ?? 0;
  const beginning = text.slice(0, end);
  const lastBlank = beginning.search(/\s\S*$/);
  const isInWord = end > 0 && /\S/.test(text.charAt(end));
  const longestWord = 20;
  const whole =
    isInWord && lastBlank > 0 && end - lastBlank <= longestWord ? beginning.slice(0, lastBlank) : beginning;
  return whole.replace(/[\s,،.:;؛-]+$/u, '');
}
