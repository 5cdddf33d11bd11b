/*
 * Shows the member's addresses and lets them add one, make another primary or delete one. The
 * cards are drawn from what useMemberAddresses returns; the request made by the page reports just
 * success or failure, and its state is visible only while there is no address to show. Both card
 * actions end in change, which sends the event to the same controller and shows a failure message.
 * Adding starts at the map, in LocationPinPicker.
 */
import type { ReactNode } from 'react';

import type { Address } from '#backend/models/member.ts';
import { pair } from '#core/language.ts';
import { useLoading } from '#core/loading.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { addressController, useMemberAddresses } from '#places/addresses/address_controller.ts';
import { addressLines } from '#places/addresses/address_lines.ts';
import { MoreMenu } from '#ui_kit/buttons/MoreMenu.tsx';
import { askWhetherSure } from '#ui_kit/feedback/ask_to_confirm.tsx';
import { EmptyView } from '#ui_kit/feedback/EmptyView.tsx';
import { showFailure, whileLoading } from '#ui_kit/feedback/feedback.tsx';
import { LoadedView } from '#ui_kit/feedback/LoadedView.tsx';
import { BottomButton } from '#ui_kit/frames/BottomBar.tsx';
import { LargeTitlePageFrame } from '#ui_kit/frames/LargeTitlePageFrame.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './AddressesPage.module.css';

/** Where the member lives, works and rents. */
export function AddressesPage(): ReactNode {
  // May be missing as well as empty: both cases fall through to LoadedView, so the empty message
  // appears only once the request has succeeded.
  const addresses = useMemberAddresses();
  // The data is a bare true because the addresses themselves are read through the hook above. When
  // some are already listed, a failure of this request isn't displayed.
  const loading = useLoading<true>(async () => {
    const loaded = await addressController.add({ type: 'AddressesRequested' });
    // The failed event is handed on unchanged as the loading's failure.
    return loaded.type === 'AddressFailed' ? loaded : { kind: 'done', data: true };
  });

  return (
    <LargeTitlePageFrame
      title={pair('Addresses', 'العناوين')}
      footer={
        <BottomButton
          label={pair('Add Address', 'اضف عنوان')}
          onPressed={() => void pushPage('LocationPinPicker')}
        />
      }
    >
      {/* The member's record brings them along: they are there at once, and then up to date. */}
      {addresses?.length ? (
        <ul className={styles.list}>
          {addresses.map((address, index) => (
            <AddressCard key={address.id ?? index} address={address} />
          ))}
        </ul>
      ) : (
        <LoadedView loading={loading}>
          {() => (
            <EmptyView
              message={pair('You currently have no saved addresses.', 'ليس لديك حاليا أي عناوين محفوظة.')}
            />
          )}
        </LoadedView>
      )}
    </LargeTitlePageFrame>
  );
}

function AddressCard({ address }: { address: Address }): ReactNode {
  const { id, isDefault } = address;
  // Only an exact true counts, so an address whose isDefault is absent is drawn as secondary and
  // can be made primary. The primary one gets no handler for that entry.
  const isPrimary = isDefault === true;
  return (
    <li className={styles.card} data-primary={isPrimary}>
      <header className={styles.head}>
        <h2 className={isPrimary ? text.whiteBold15 : text.inkBold15}>
          {isPrimary
            ? pair('Primary Address', 'العنوان الأساسي')
            : pair('Secondary Address', 'العنوان الثانوي')}
        </h2>
        <MoreMenu
          className={styles.more}
          entries={[
            {
              label: pair('Make Primary', 'الاساسي'),
              onChosen: isPrimary ? undefined : () => void change({ type: 'AddressMadePrimary', id }),
            },
            {
              label: pair('Delete Address', 'حذف العنوان'),
              // Goes through a question first, unlike making an address primary, which is sent at
              // once.
              onChosen: () => void deleteAddress(address),
            },
          ]}
        />
      </header>
      <div className={styles.lines}>
        {addressLines(address).map((line, index) => (
          <p
            key={index}
            className={classNames(index === 0 ? text.inkRegular15 : text.quietRegular14, text.headline)}
          >
            {line}
          </p>
        ))}
      </div>
    </li>
  );
}

/**
 * Sends AddressDeleted only after a yes; any other answer ends here with nothing changed.
 */
async function deleteAddress({ id }: Address): Promise<void> {
  const isSure = await askWhetherSure({
    icon: 'icons/ic_delete_dialog',
    title: pair('Delete this address?', 'هل تريد حذف هذا العنوان؟'),
    description: pair(
      'Are you sure you would like to remove this address from your account?',
      'هل أنت متأكد أنك تريد إزالة هذا العنوان من حسابك؟',
    ),
  });
  if (isSure) await change({ type: 'AddressDeleted', id });
}

/**
 * Narrows the events the controller accepts to the two that a card may send. Being derived from
 * add's own parameter, it follows the controller's event types when they change.
 */
type Change = Parameters<typeof addressController.add>[0] & { type: 'AddressMadePrimary' | 'AddressDeleted' };

/**
 * Success needs no step here, since the cards don't depend on this result.
 */
async function change(event: Change): Promise<void> {
  const changed = await whileLoading(addressController.add(event));
  if (changed.type === 'AddressFailed') await showFailure(changed.message);
}
