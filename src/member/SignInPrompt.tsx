import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { showSheet } from '#core/navigation/overlays.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { ImagePromptSheet } from '#ui_kit/feedback/MessageSheet.tsx';

/** Asks a guest to sign in; the message tells what for. After the sign-in they are back on the page they came from. */
export async function showSignInPromptSheet(message: string): Promise<void> {
  const signsIn = await showSheet<true>(
    (close) => (
      <ImagePromptSheet
        imageAsset="images/welcome_img"
        title={pair('Welcome to Zumbal!', 'أهلا بك في زمبال!')}
        description={message}
        onClose={() => close()}
        buttons={
          <>
            <AppButton tone="light" label={pair('Go back', 'عد الى الوراء')} onPressed={() => close()} />
            <AppButton label={pair('Sign In', 'تسجيل دخول')} onPressed={() => close(true)} />
          </>
        }
      />
    ),
    { draggable: true },
  );
  if (signsIn) void pushPage('SignInScreen');
}
