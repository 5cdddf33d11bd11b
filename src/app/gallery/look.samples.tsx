/*
 * Lays out the basics of the look: colours, text styles, the animated logo and the drawings. Its
 * lists are read from the sources themselves, from the text of tokens.css, the text object and the
 * folder of assets, so a new entry appears without a change here.
 */
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { LogoAnimation } from '#ui_kit/art/LogoAnimation.tsx';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';
import { text } from '#ui_kit/styles/text.ts';

import tokens from '#ui_kit/styles/tokens.css?raw';
import styles from './look.module.css';
import { PhoneFrame, Sample } from './SampleFrames.tsx';

/**
 * Takes custom properties whose value starts with # or rgb after a single space, and leaves out
 * sizes and references to other variables. The g flag is required, as matchAll throws without it.
 */
const colours = [...tokens.matchAll(/--([\w-]+): (?:#|rgb)/g)].map(([, name = '']) => name);

/** Only their names: what they hold is fetched like any other picture. */
const drawings = Object.keys(import.meta.glob('/public/assets/*/*.svg', { query: '?url' })).map((path) =>
  path.slice('/public/assets/'.length, -'.svg'.length),
);

export function ColourSamples(): ReactNode {
  return (
    <Sample name="The colours of tokens.css">
      <ul className={styles.tiles}>
        {colours.map((name) => (
          <li key={name} className={text.inkRegular11}>
            <span className={styles.colour} style={{ background: `var(--${name})` }} />
            {name}
          </li>
        ))}
      </ul>
    </Sample>
  );
}

/**
 * Styles whose names start with white or peach are marked, so that the style sheet can set them
 * apart from the rest.
 */
export function TextStyleSamples(): ReactNode {
  return (
    <ul className={styles.texts}>
      {Object.entries(text).map(([name, style]) => (
        <li key={name} className={style} data-white={name.startsWith('white') || name.startsWith('peach')}>
          {pair(name, `${name} زمبال`)}
        </li>
      ))}
    </ul>
  );
}

export function AnimatedLogoSamples(): ReactNode {
  return (
    <PhoneFrame>
      <LogoAnimation />
    </PhoneFrame>
  );
}

/**
 * Shows the part after the slash, ic_info for icons/ic_info, but keys by the whole name, since two
 * folders may hold files of the same name.
 */
export function DrawingSamples(): ReactNode {
  return (
    <ul className={styles.tiles} style={{ '--columns': 5 }}>
      {drawings.map((name) => (
        <li key={name} className={text.inkRegular11}>
          <span className={styles.drawing}>
            <AssetPicture name={name} />
          </span>
          {name.split('/')[1]}
        </li>
      ))}
    </ul>
  );
}
