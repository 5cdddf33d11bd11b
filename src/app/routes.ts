import { pair } from '#core/language.ts';
import type { PageTable } from '#core/navigation/PageStack.tsx';

import { SplashScreen } from './SplashScreen.tsx';

/** Where each page lives. A page's code is loaded when it is first opened. */
export const routes: PageTable = {
  SplashScreen: async () => SplashScreen,
  MainShell: () => import('./MainShell.tsx').then((file) => file.MainShell),

  SetupScreen: laterPage('Let’s set you up!', 'اهلا بك في زمبال'),
  IntroScreen: laterPage('Welcome to Zumbal', 'أهلا بك في زمبال'),
  TrackingPromptScreen: laterPage('Welcome to Zumbal', 'أهلا بك في زمبال'),
  WelcomeScreen: laterPage('Welcome to Zumbal', 'أهلا بك في زمبال'),

  SignInScreen: laterPage('Sign In', 'تسجيل دخول'),
  CreateAccountScreen: laterPage('Create an account', 'انشئ حساب'),
  ResetPasswordScreen: laterPage('Reset Password', 'إعادة تعيين كلمة المرور'),
  EmailVerificationScreen: laterPage('Verify Email', 'تأكيد البريد الإلكتروني'),
  MobileNumberScreen: laterPage('Verify Mobile Number', 'تأكيد رقم الهاتف المحمول'),

  GlobalSearchScreen: laterPage('Search', 'بحث'),
  ProductDetailsScreen: laterPage('Item', 'الغرض'),
  ProductsScreen: laterPage('Items', 'الأغراض'),
  SubcategoriesScreen: laterPage('Categories', 'الفئات'),

  RequestDetailsScreen: laterPage('Request Details', 'تفاصيل الطلب'),

  AddItemCategoryStep: laterPage('Post an item', 'أضف غرضًا'),
  DraftsPage: laterPage('Drafts', 'المسودات'),

  PayoutMethodsScreen: laterPage('Payout Methods', 'طرق استلام الدفعات'),

  EditProfilePage: laterPage('Edit Profile', 'تعديل الملف الشخصي'),
  FaqPage: laterPage('FAQs', 'الأسئلة الشائعة'),
  ContactUsPage: laterPage('Contact Us', 'اتصل بنا'),
  WebContentPage: laterPage('About Zumbal', 'عن زمبال'),

  NotificationCategoriesPrompt: () =>
    import('#messaging/NotificationCategoriesPrompt.tsx').then((file) => file.NotificationCategoriesPrompt),
};

/** A page that is still to come: it says so, and leads on. */
function laterPage(english: string, arabic: string) {
  return () => import('./LaterPage.tsx').then((file) => file.laterPage(() => pair(english, arabic)));
}
