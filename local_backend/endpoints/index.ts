import type { Handlers } from '../handling.ts';
import { accountEndpoints } from './account.ts';
import { addressEndpoints } from './addresses.ts';
import { browseEndpoints } from './browse.ts';
import { cardEndpoints } from './cards.ts';
import { categoryEndpoints } from './categories.ts';
import { collectionEndpoints } from './collections.ts';
import { configurationEndpoints } from './configuration.ts';
import { contactEndpoints } from './contact.ts';
import { homeEndpoints } from './home.ts';
import { idProofEndpoints } from './id_proof.ts';
import { insightEndpoints } from './insights.ts';
import { joiningEndpoints } from './joining.ts';
import { leavingEndpoints } from './leaving.ts';
import { listingEndpoints } from './listing.ts';
import { memberEndpoints } from './member.ts';
import { messageEndpoints } from './messages.ts';
import { myProductEndpoints } from './my_products.ts';
import { notificationEndpoints } from './notifications.ts';
import { orderActionEndpoints } from './order_actions.ts';
import { orderEndpoints } from './orders.ts';
import { passwordEndpoints } from './passwords.ts';
import { payoutEndpoints } from './payouts.ts';
import { personalInfoEndpoints } from './personal_info.ts';
import { productEndpoints } from './product.ts';
import { todoEndpoints } from './todo.ts';

/** One line a theme. */
export const handlers: Required<Handlers> = {
  ...accountEndpoints,
  ...addressEndpoints,
  ...browseEndpoints,
  ...cardEndpoints,
  ...categoryEndpoints,
  ...collectionEndpoints,
  ...configurationEndpoints,
  ...contactEndpoints,
  ...homeEndpoints,
  ...idProofEndpoints,
  ...insightEndpoints,
  ...joiningEndpoints,
  ...leavingEndpoints,
  ...listingEndpoints,
  ...memberEndpoints,
  ...messageEndpoints,
  ...notificationEndpoints,
  ...orderActionEndpoints,
  ...orderEndpoints,
  ...myProductEndpoints,
  ...passwordEndpoints,
  ...payoutEndpoints,
  ...personalInfoEndpoints,
  ...productEndpoints,
  ...todoEndpoints,
};
