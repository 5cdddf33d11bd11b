import { pair, upperLabel } from '#core/language.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { showMessageSheet } from '#ui_kit/feedback/feedback.tsx';

/** What was typed is what the account has already. */
export async function tellUnchanged(title: string, description: string): Promise<void> {
  await showMessageSheet({
    iconAsset: 'icons/ic_error',
    iconWidth: 56,
    iconHeight: 56,
    title,
    description,
    dismissible: true,
    buttons: (close) => <AppButton label={upperLabel(pair('Ok', 'تم'))} onPressed={() => close()} />,
  });
}
