import { callBackend } from '#backend/client.ts';
import type { Configurations } from '#backend/models/configuration.ts';
import { appValues } from '#core/app_values.ts';
import type { LoadingFailure } from '#core/loading.ts';
import { userInfoController } from '#member/user_info_controller.ts';

/** What the operator adds to the lenders' prices, and takes for its own delivery. */
export function keepRates({ settings, deliveryMethods }: Configurations): void {
  const setting = (key: string): string | null => {
    if (!settings) return null;
    const entry = settings.find((each) => each?.key?.toLowerCase() === key.toLowerCase());
    return entry ? entry.value : '0';
  };
  appValues.configuredMarkupRate = setting('MarkupRate');
  appValues.zumbalDeliveryMarkupRateSetting = setting('ZumbalDeliveryMarkupRate');
  appValues.configuredDeliveryMethods = deliveryMethods ?? [];
}

/**
 * They were loaded when the app began, which may be days ago. The member's record tells a rate of their own. Gives why
 * they aren't known.
 */
export async function renewRates(): Promise<LoadingFailure | undefined> {
  const [loaded, member] = await Promise.all([
    callBackend('getAllConfigurations'),
    userInfoController.add({ type: 'UserInfoRequested' }),
  ]);
  if (loaded.kind !== 'done') return loaded;
  if (loaded.data?.settings) keepRates(loaded.data);
  return member.type === 'UserInfoFailed' ? member : undefined;
}
