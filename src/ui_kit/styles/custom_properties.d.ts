import 'react';

declare module 'react' {
  /** Views hand numbers and colours to their style sheets: `style={{ '--share': share }}`. */
  interface CSSProperties {
    [property: `--${string}`]: string | number | undefined;
  }
}
