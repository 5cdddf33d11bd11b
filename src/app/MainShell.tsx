import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';

export function MainShell(): ReactNode {
  return <h1>{pair('Home', 'الرئيسية')}</h1>;
}
