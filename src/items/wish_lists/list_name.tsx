/*
 * Asks for the name of a wish list in a sheet and hands it to the collections controller, for a
 * new list as well as for renaming one. Both entry points give one shared routine a title, a
 * holder for the typed text and a save call. The field writes into that holder as the member
 * types, so the text outlives the sheet and is there again after a dismissal or a refusal. It is
 * cleared once the save succeeds, the list turns out to be gone, or nothing but blanks was typed.
 */
import { useEffect, useRef, type ReactNode } from 'react';

import type { Collection } from '#backend/models/collections.ts';
import { pair } from '#core/language.ts';
import { showSheet } from '#core/navigation/overlays.ts';
import { useObservable } from '#core/observable.ts';
import { unsentChange, type UnsentValue, unsentValue } from '#core/unsent.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { showErrorSheet, showFailure, whileLoading } from '#ui_kit/feedback/feedback.tsx';
import { AppFormField } from '#ui_kit/fields/AppFormField.tsx';
import { text } from '#ui_kit/styles/text.ts';

import { collections, collectionsController, type CollectionsState } from './collections_controller.ts';
import styles from './list_name.module.css';

export function createWishList(): Promise<void> {
  return saveName({
    title: () => pair('New List', 'قائمة جديدة'),
    name: unsentValue('new wish list', ''),
    save: (name) => collectionsController.add({ type: 'CollectionCreated', name }),
  });
}

export function renameWishList({ id, name }: Collection): Promise<void> {
  return saveName({
    title: () => pair('Rename List', 'إعادة تسمية القائمة'),
    name: unsentChange(`wish list ${id}`, name ?? ''),
    save: (typed) => collectionsController.add({ type: 'CollectionRenamed', collectionId: id, name: typed }),
    // While no lists are loaded this is false, so a failed rename still offers another try.
    isGone: () => collections.value?.every((list) => list.id !== id) ?? false,
  });
}

interface Naming {
  title: () => string;
  /** As typed so far. */
  name: UnsentValue<string>;
  save: (name: string) => Promise<CollectionsState>;
  /** Whether the list has been deleted on another phone. */
  isGone?: () => boolean;
}

/** A name of blanks changes nothing. A name that is refused can be mended. */
async function saveName(naming: Naming): Promise<void> {
  const { title, name, save } = naming;
  const typed = await showSheet<string>((close) => <NameSheet title={title()} name={name} onDone={close} />, {
    draggable: true,
  });
  // Looks at the holder, not at `typed`, because a sheet that was dismissed gives no name: blanks
  // are dropped then too, while a half-typed name is kept.
  if (!name.value.trim()) name.clear();
  // The trimmed text serves just for this test; the name is sent as it was typed.
  if (!typed?.trim()) return;
  const saved = await whileLoading(save(typed));
  if (saved.type !== 'CollectionsFailed') return name.clear();
  const { message } = saved.failure;
  // Asked after the failure, since another try can't rename a list that no longer exists.
  if (naming.isGone?.()) {
    name.clear();
    return showFailure(message);
  }
  const triesAgain = await showErrorSheet({ message, dismissible: true });
  // The holder hasn't been cleared on this path, so the next sheet opens with the refused name in
  // its field.
  if (triesAgain) await saveName(naming);
}

interface NameSheetProps {
  title: string;
  name: UnsentValue<string>;
  onDone: (name: string) => void;
}

function NameSheet({ title, name, onDone }: NameSheetProps): ReactNode {
  const typed = useObservable(name) ?? '';
  const fieldRef = useRef<HTMLInputElement>(null);

  useEffect(() => fieldRef.current?.focus({ preventScroll: true }), []);

  return (
    <div className={styles.sheet}>
      <h2 className={text.brandBold20}>{title}</h2>
      <AppFormField
        ref={fieldRef}
        label=""
        hint={title}
        capitalize="words"
        action="done"
        value={typed}
        onChange={name.publish}
        onAction={() => onDone(typed)}
      />
      <AppButton commits label={pair('Done', 'تم')} onPressed={() => onDone(typed)} />
    </div>
  );
}
