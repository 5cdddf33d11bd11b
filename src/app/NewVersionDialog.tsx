/*
 * Asks the member to update and holds the caller until they may go on. offerUpdate turns the two
 * flags of the update into one choice, mayGoOn, which decides whether the dialog can be refused,
 * whether it can be dismissed, and what follows once the store address has been opened. The dialog
 * itself only draws the texts and reports which button was pressed.
 */
import type { ReactNode } from 'react';

import type { AppUpdateInfo } from '#backend/models/configuration.ts';
import { pair } from '#core/language.ts';
import { showDialog } from '#core/navigation/overlays.ts';
import { openAddress } from '#platform/address_opener.ts';
import { endApp } from '#platform/app_exit.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './NewVersionDialog.module.css';

/** Tells of a newer version, if there is one. It ends when the member may go on into the app. */
export async function offerUpdate(update: AppUpdateInfo): Promise<void> {
  if (!update.softUpdate && !update.forceUpdate) return;
  // A soft update wins over a forced one: with both flags set, "No" is there and accepting closes
  // the dialog. With forceUpdate alone there is no "No", and accepting leads to endApp.
  const mayGoOn = update.softUpdate === true;
  await showDialog(
    (close) => (
      <NewVersionDialog
        update={update}
        onRefused={mayGoOn ? () => close() : undefined}
        onAccepted={() => void openStore(update, mayGoOn ? close : endApp)}
      />
    ),
    { ground: 'none', barrierColor: 'transparent', refusesBack: true, dismissible: mayGoOn },
  );
}

async function openStore({ link }: AppUpdateInfo, goOn: () => void): Promise<void> {
  // The wait matters: goOn may be endApp, which mustn't run before the address has been opened.
  await openAddress(link ?? '');
  goOn();
}

interface NewVersionDialogProps {
  update: AppUpdateInfo;
  /** Absent when the app can't be used any longer without the update: then the dialog stays. */
  onRefused: (() => void) | undefined;
  onAccepted: () => void;
}

/**
 * A missing title falls back to a general one, while a missing or empty description leaves out its
 * paragraph.
 */
function NewVersionDialog({ update, onRefused, onAccepted }: NewVersionDialogProps): ReactNode {
  return (
    <section className={styles.dialog}>
      <h2 className={classNames(text.brandBold20, text.headline, text.centred)}>
        {update.title ?? pair('New Update!', 'تحديث جديد!')}
      </h2>
      {update.description && (
        <p className={classNames(text.inkRegular15, text.paragraph, text.centred, styles.description)}>
          {update.description}
        </p>
      )}
      <div className={styles.buttons}>
        {onRefused && <AppButton label={pair('No', 'لا')} tone="light" onPressed={onRefused} />}
        <AppButton label={pair('Update', 'تحديث')} onPressed={onAccepted} />
      </div>
    </section>
  );
}
