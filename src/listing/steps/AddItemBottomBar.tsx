import type { ReactNode } from 'react';

import { pair, upperLabel } from '#core/language.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { TextButton } from '#ui_kit/buttons/TextButton.tsx';
import { BottomBar } from '#ui_kit/frames/BottomBar.tsx';

import type { AddItemForm } from '../add_item_form.ts';
import { openItemPreview } from '../preview/item_preview.ts';

interface AddItemBottomBarProps {
  /** What the preview shows, with what isn't confirmed yet. */
  form: AddItemForm;
  showPreview?: boolean;
  label: string;
  /** Units. */
  width: number | undefined;
  /** Without it the button is disabled. */
  onPressed: (() => void) | undefined;
  /** See `AppButton`. */
  commits?: boolean;
}

/** At the foot of the wizard's pages: a look at the item, and the way on. */
export function AddItemBottomBar(props: AddItemBottomBarProps): ReactNode {
  const { form, showPreview = true, label, width, onPressed, commits } = props;
  const preview = (
    <TextButton
      label={upperLabel(pair('Preview Item', 'عرض الغرض'))}
      onPressed={() => openItemPreview(form)}
    />
  );
  return (
    <BottomBar start={showPreview && preview}>
      <AppButton commits={commits} label={label} width={width} onPressed={onPressed} />
    </BottomBar>
  );
}
