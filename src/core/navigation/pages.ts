/**
 * Every page of the app: its name, what it is opened with, and the result that it is closed with.
 * `src/app/routes.ts` tells where each one lives.
 */
export interface Pages {
  SplashScreen: Page;
  MainShell: Page;
}

export type PageName = keyof Pages;
export type PageArguments<Name extends PageName> = Pages[Name]['arguments'];
export type PageResult<Name extends PageName> = Pages[Name]['result'];

type NoArguments = Record<never, never>;

interface Page<Arguments extends object = NoArguments, Result = void> {
  arguments: Arguments;
  result: Result;
}
