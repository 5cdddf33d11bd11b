import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';

import { AppButton } from '../buttons/AppButton.tsx';
import { showMessageSheet } from './feedback.tsx';

interface Question {
  /** Below assets/, 56 units high as a rule: "icons/ic_remove_list". */
  icon?: string;
  /** Units. */
  iconSize?: number;
  title: string;
  description: ReactNode;
  /** "Yes" and "No" when absent. */
  yes?: string;
  no?: string;
  /** A cross closes it, too. */
  showCloseIcon?: boolean;
  /** Much hangs on it: no tap beside it closes it, nor a pull. */
  isWeighty?: boolean;
}

/** Asks before something that is hard to undo. A sheet that is closed without an answer means no. */
export async function askToConfirm(question: Question): Promise<boolean> {
  return (await askForAnswer(question)) === true;
}

/** `askToConfirm` for where no answer isn't a no: it gives undefined. */
export function askForAnswer({
  icon,
  iconSize = 56,
  title,
  description,
  yes = pair('Yes', 'نعم'),
  no = pair('No', 'لا'),
  showCloseIcon = false,
  isWeighty = false,
}: Question): Promise<boolean | undefined> {
  return showMessageSheet<boolean>({
    iconAsset: icon,
    iconSize,
    title,
    description,
    buttons: (close) => (
      <>
        <AppButton tone="light" label={no} onPressed={() => close(false)} />
        <AppButton commits label={yes} onPressed={() => close(true)} />
      </>
    ),
    showCloseIcon,
    draggable: !isWeighty,
  });
}

/** `askToConfirm` with a longer "yes", which nobody presses by the way. */
export function askWhetherSure(question: Omit<Question, 'yes' | 'no'>): Promise<boolean> {
  return askToConfirm({ ...question, yes: pair("Yes, I'm sure", 'نعم أنا متأكد') });
}
