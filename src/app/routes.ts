import type { PageTable } from '#core/navigation/PageStack.tsx';

/** Where each page lives. A page's code is loaded when it is first opened. */
export const routes: PageTable = {
  SplashScreen: () => import('./SplashScreen.tsx').then((file) => file.SplashScreen),
  MainShell: () => import('./MainShell.tsx').then((file) => file.MainShell),
};
