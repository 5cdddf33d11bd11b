/** Pages that are shown as they stand. The client finds them by their English title. The texts are HTML fragments. */
interface ContentPage {
  /**
   * One id per page, the same for both languages, since a page holds its English and Arabic texts
   * side by side.
   */
  readonly id: string;
  /**
   * Equal to the English title on each of these pages, so a renamed page needs the change in both
   * fields to keep them alike.
   */
  readonly key: string;
  /**
   * Works as a lookup key as well as a heading: rewording it, even in its capitals or its "&",
   * means that the client no longer finds the page. It is plain text, unlike the summaries, so the
   * "&" stands there unescaped.
   */
  readonly title: string;
  /**
   * Not used for finding the page, so it can be reworded freely. "من نحن؟", for instance, asks
   * "Who are we?" instead of translating "About Zumbal".
   */
  readonly arabicTitle: string;
  /**
   * The whole body of the page, not a shortened one. It is a template literal, so its line breaks
   * belong to the text, where HTML treats them as ordinary space between the blocks. A backtick or
   * a dollar sign before a brace would have to be escaped.
   */
  readonly summary: string;
  /**
   * Has the same headings in the same order as the English body, so a section that is added or
   * removed belongs in both. The fragment sets no text direction; that is left to whatever shows
   * it.
   */
  readonly arabicSummary: string;
}

/**
 * These texts state rules that other texts repeat, and nothing links them. The two days in which a
 * lender must answer also stand in the first answer for renters in `questionGroups`, and the
 * answers about cancelling and disputes describe the same process as sections 4 and 5 of the
 * terms. Changing such a rule means changing each text, in both languages. The numbers of the
 * terms' sections are typed by hand, so a section put in the middle shifts those after it.
 */
export const contentPages: readonly ContentPage[] = [
  {
    id: 'content-about',
    key: 'About Zumbal',
    title: 'About Zumbal',
    arabicTitle: 'من نحن؟',
    summary: `<h2>Own less, do more</h2>
<p>Most things we buy wait on a shelf for most of the year. Zumbal brings them to people who need them for a day or a week.</p>
<p>Members in cities all over Saudi Arabia lend their cameras, tents, tools and party supplies. You find what you need near you, and the lender earns with what would otherwise gather dust.</p>
<h3>Who is Tovark?</h3>
<p>Our little desert hopper owns nothing but a pocket. What he needs he borrows, and he always brings it back.</p>`,
    arabicSummary: `<h2>امتلك أقل، وافعل أكثر</h2>
<p>معظم ما نشتريه ينتظر على الرف معظم أيام السنة. زمبال يوصله إلى من يحتاجه ليوم أو لأسبوع.</p>
<p>يؤجر أعضاؤنا في مدن المملكة كاميراتهم وخيامهم وعددهم ولوازم حفلاتهم. تجد ما تحتاجه بالقرب منك، ويكسب صاحبه من غرض كان سيعلوه الغبار.</p>
<h3>من هو توفارك؟</h3>
<p>قافز الصحراء الصغير لا يملك سوى جيب. يستعير ما يحتاجه، ويعيده دائماً.</p>`,
  },
  {
    id: 'content-terms',
    key: 'Terms & Conditions',
    title: 'Terms & Conditions',
    arabicTitle: 'الشروط والأحكام',
    summary: `<h3>1. What Zumbal does</h3>
<p>Zumbal brings lenders and borrowers together. The rental is agreed between the two members.</p>
<h3>2. As a lender</h3>
<ul><li>You lend only what belongs to you and works as described.</li><li>You answer a request within two days, or it expires.</li><li>You hand the item over clean and complete.</li></ul>
<h3>3. As a borrower</h3>
<ul><li>You treat the item as if it were your own.</li><li>You return it on the agreed day.</li><li>You pay for damage that happens while you have it.</li></ul>
<h3>4. Cancelling</h3>
<p>A borrower can cancel a request until the lender has accepted it. After that, only the lender can cancel, until the rental begins. Cancelling costs nothing.</p>
<h3>5. Disputes</h3>
<p>If something is wrong, the lender can raise a dispute once the rental has ended, and before confirming the return. Our team decides with the photos and messages in the app.</p>`,
    arabicSummary: `<h3>1. ما يقوم به زمبال</h3>
<p>يجمع زمبال بين المؤجرين والمستأجرين، ويكون الاتفاق على الإيجار بين العضوين.</p>
<h3>2. بصفتك مؤجراً</h3>
<ul><li>تؤجر ما تملكه فقط ويعمل كما وصفته.</li><li>ترد على الطلب خلال يومين، وإلا انتهت صلاحيته.</li><li>تسلم الغرض نظيفاً وكاملاً.</li></ul>
<h3>3. بصفتك مستأجراً</h3>
<ul><li>تحافظ على الغرض كأنه لك.</li><li>تعيده في اليوم المتفق عليه.</li><li>تتحمل الضرر الذي يحدث وهو لديك.</li></ul>
<h3>4. الإلغاء</h3>
<p>يمكن للمستأجر إلغاء الطلب إلى أن يقبله المؤجر. بعد ذلك يمكن للمؤجر وحده الإلغاء حتى بدء الإيجار. الإلغاء مجاني دائماً.</p>
<h3>5. الشكاوى</h3>
<p>إذا وُجدت مشكلة، يمكن للمؤجر رفع شكوى بعد انتهاء الإيجار وقبل تأكيد الإرجاع، ويقرر فريقنا اعتماداً على الصور والمحادثات في التطبيق.</p>`,
  },
  {
    id: 'content-privacy',
    key: 'Privacy Policy',
    title: 'Privacy Policy',
    arabicTitle: 'سياسة الخصوصية',
    summary: `<h3>What we keep</h3>
<p>Your name, contact details and ID proof, the items you list, your rentals and your messages in the app.</p>
<h3>What others see</h3>
<p>Your first name and the first letter of your last name, your picture, city, items and reviews. Once a rental is accepted, the other side sees your address if they have to find it. Your mobile number and your ID are shown to no other member.</p>
<h3>What we never do</h3>
<p>We don’t sell your data, and we don’t read your card number: it goes straight to the payment service.</p>
<h3>Your rights</h3>
<p>You can change or delete your data under "Account" at any time. <a href="mailto:privacy@zumbal.example">Write to us</a> if something is unclear.</p>`,
    arabicSummary: `<h3>ما نحتفظ به</h3>
<p>اسمك وبيانات التواصل وإثبات الهوية، والأغراض التي تعرضها، وطلباتك ومحادثاتك في التطبيق.</p>
<h3>ما يراه الآخرون</h3>
<p>اسمك الأول والحرف الأول من اسم العائلة، وصورتك ومدينتك وأغراضك وتقييماتك. بعد قبول الإيجار يظهر عنوانك للطرف الآخر إذا احتاج إلى الوصول إليه. أما رقم جوالك وهويتك فلا يراهما أي عضو آخر.</p>
<h3>ما لا نفعله أبداً</h3>
<p>لا نبيع بياناتك، ولا نطلع على رقم بطاقتك: يُرسل مباشرة إلى خدمة الدفع.</p>
<h3>حقوقك</h3>
<p>يمكنك تعديل بياناتك أو حذفها من "حسابي" في أي وقت. <a href="mailto:privacy@zumbal.example">راسلنا</a> إن كان هناك ما يحتاج إلى توضيح.</p>`,
  },
];
