import { applyLanguageCode, currentLanguageCode, type LanguageCode } from '#core/language.ts';
import { saveLanguageCode } from '#core/member_store.ts';
import { replaceAllPages } from '#core/navigation/navigation.ts';
import { configurationController } from '#home/configuration_controller.ts';
import { homeController } from '#home/home_controller.ts';
import { whileLoading } from '#ui_kit/feedback/feedback.tsx';

const overlayMilliseconds = 1000;

/** Starts the app again in the other language: what the back end has sent so far is in the old one. */
export async function changeAppLanguage(code: LanguageCode): Promise<void> {
  if (code !== currentLanguageCode()) await whileLoading(restartIn(code));
}

async function restartIn(code: LanguageCode): Promise<void> {
  await new Promise((resolve) => setTimeout(resolve, overlayMilliseconds));
  await configurationController.add({ type: 'ConfigurationStarted' });
  await saveLanguageCode(code);
  applyLanguageCode(code);
  void homeController.add({ type: 'HomeReset' });
  replaceAllPages('SplashScreen');
}
