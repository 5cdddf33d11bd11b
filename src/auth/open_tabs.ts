import { replaceAllPages } from '#core/navigation/navigation.ts';
import { homeController } from '#home/home_controller.ts';

/** The tabs, with a feed that knows who the member is and what they have just verified and answered. */
export function openTabsAnew(): void {
  void homeController.add({ type: 'HomeReset' });
  void homeController.add({ type: 'HomeRequested', showLoading: true });
  replaceAllPages('MainShell');
}
