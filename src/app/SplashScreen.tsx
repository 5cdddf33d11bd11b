import { useEffect, type ReactNode } from 'react';

import { replaceAllPages } from '#core/navigation/navigation.ts';

export function SplashScreen(): ReactNode {
  useEffect(() => replaceAllPages('MainShell'), []);
  return <h1>Zumbal</h1>;
}
