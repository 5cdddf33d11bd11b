import { type BackendAnswer, callBackend } from '#backend/client.ts';
import type { Address } from '#backend/models/member.ts';
import type { GeocodingResult } from '#backend/models/places.ts';
import { type Part, present } from '#backend/models/record.ts';
import { appController } from '#core/controller.ts';
import { currentMember } from '#core/current_member.ts';
import type { LoadingFailure } from '#core/loading.ts';
import { useObservable } from '#core/observable.ts';
import { memberToChange } from '#member/account_controller.ts';

import { findAddressAt } from '../places_client.ts';
import type { MapPoint } from '../point.ts';
import { isSameAddress } from './same_address.ts';

type AddressEvent =
  | { type: 'AddressesRequested' }
  | { type: 'AddressAdded'; address: Part<Address> }
  | { type: 'AddressDeleted'; id: string | null }
  | { type: 'AddressMadePrimary'; id: string | null }
  /** What address lies at a point of the map? */
  | { type: 'AddressLookupRequested'; point: MapPoint };

export type AddressState =
  | { type: 'AddressInitial' }
  | { type: 'AddressesLoaded' }
  | { type: 'AddressResolved'; results: readonly GeocodingResult[] }
  | ({ type: 'AddressFailed' } & LoadingFailure);

/** The member's addresses. They are part of the member's record: `useMemberAddresses` gives them to a view. */
export const addressController = appController<AddressEvent, AddressState>({
  initial: { type: 'AddressInitial' },
  on: {
    AddressesRequested: () => keepAnswered(callBackend('getAllAddresses')),

    AddressAdded: ({ address }) =>
      change(callBackend('addAddress', { body: address, queue }), (addresses) =>
        addresses.some((each) => isSameAddress(each, address)),
      ),

    AddressDeleted: ({ id }) =>
      change(callBackend('deleteAddress', { body: { id }, queue }), (addresses) =>
        addresses.every((each) => each.id !== id),
      ),

    AddressMadePrimary: ({ id }) =>
      change(callBackend('makeAddressPrimary', { body: { id }, queue }), (addresses) =>
        addresses.some((each) => each.id === id && each.isDefault),
      ),

    async AddressLookupRequested({ point }) {
      const found = await findAddressAt(point);
      return found.kind === 'done' ? { type: 'AddressResolved', results: found.data } : failed(found);
    },
  },
});

/** The member's own addresses; null until they are known. */
export function useMemberAddresses(): readonly Address[] | null {
  const addresses = useObservable(currentMember)?.addresses;
  return addresses ? present(addresses) : null;
}

const queue = 'addresses';

type Answer = BackendAnswer<'getAllAddresses' | 'addAddress' | 'deleteAddress' | 'makeAddressPrimary'>;

/** As in `failureUnlessMade`: the list tells whether the change was made all the same. */
async function change(
  request: Promise<Answer>,
  isMade: (addresses: readonly Address[]) => boolean,
): Promise<AddressState> {
  const answer = await keepAnswered(request);
  if (answer.type !== 'AddressFailed') return answer;
  const asked = await keepAnswered(callBackend('getAllAddresses'));
  const addresses = present(currentMember.value?.addresses);
  return asked.type === 'AddressesLoaded' && isMade(addresses) ? asked : answer;
}

async function keepAnswered(request: Promise<Answer>): Promise<AddressState> {
  const changeMember = memberToChange();
  const answer = await request;
  if (answer.kind !== 'done') return failed(answer);
  changeMember({ addresses: answer.data?.addresses ?? [] });
  return { type: 'AddressesLoaded' };
}

function failed({ kind, message, isAnswered }: LoadingFailure): AddressState {
  return { type: 'AddressFailed', kind, message, isAnswered };
}
