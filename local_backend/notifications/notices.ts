/*
 * Holds the wording, buttons and push targets of the notices, as data without logic. A notice is
 * found by its kind and then by the side that reads it; notify looks it up in orderNotices, lets
 * wordsOf choose between text and ofProperty, and has noticeText fill the placeholders. The push
 * target 'missingReview' and the placeholder {review} both lead to reviewQuestions, so that the
 * words and the screen behind a tap agree. sameQuestion works on the stored rows: before a new
 * notice is added, those of its whole group are removed for the same member and order.
 */
import type { BorrowerActions, LenderActions, NotificationType } from '#core/enumerations.ts';

import type { OrderEventKind, ReviewSubject } from '../orders/status.ts';

/**
 * The order counts, since a pair is spread into say, which takes the English first and the Arabic
 * second. Both halves carry their own placeholders and are filled separately, so a placeholder
 * that is added to one language has to be added to the other by hand. The types check only that
 * there are two strings: a misspelt placeholder compiles and simply vanishes from the finished
 * text. Names have their parentheses removed before they go in, so the pairs that stand here are
 * the ones that mark emphasis.
 */
export type Pair = readonly [english: string, arabic: string];

/** What a notification is about: a step of an order, or something else that happens around it. */
export type NoticeKind = OrderEventKind | 'messageWritten' | 'payoutMissing' | 'welcome' | 'idVerified';

/**
 * Action is the set of buttons that the reading side may be offered, so that a lender's button in
 * a renter's notice fails to compile unless both sides have it. The texts are templates: nothing
 * here knows the order, the language or the item, and the same notice serves all orders of its
 * kind. A notice with an ofProperty text keeps its buttons, note and target for a property too,
 * because only the wording is exchanged.
 */
interface Notice<Action> {
  /**
   * With {member} for the other one, {item}, {terms}, {period}, {end} and {deadline}; {refund} and {review} stand last, since
   * there may be none. What stands in parentheses is emphasised.
   */
  readonly text: Pair;
  /** What stands in place of the text for a property: nobody carries one away and back. */
  readonly ofProperty?: Pair;
  /** Shown as long as there is something to answer. */
  readonly note?: Pair;
  /**
   * What the notice can offer at most. The member's list shows those that are still of use: a
   * lender's 'requested' notice has 'AcceptOrder' and 'RejectOrder' at first and none after the
   * answer, while the notice itself stays. An empty list, as for 'idVerified', is a notice that
   * only tells something.
   */
  readonly buttons: readonly Action[];
  /** Where a tap on its push leads; to the order when absent, or when no review is missing. */
  readonly target?: NotificationType | 'missingReview';
}

/**
 * For code that handles a notice without caring whose it is, such as wordsOf and targetOf. Either
 * side's notice fits, because its buttons are part of the wider union; the way back isn't open, so
 * what is read from here can't be passed on as one side's own notice.
 */
export type AnyNotice = Notice<LenderActions | BorrowerActions>;

/** A renter's notice has other buttons than a lender's. */
interface Sides {
  /**
   * A side that is left out isn't told: notify returns before it removes or adds a row, and no
   * push is sent. 'requested' has no renter, for example, because the renter is the one who asks.
   * Adding a side here is enough to have it told, provided that the event wasn't caused by that
   * side, which notifyAboutOrder passes over.
   */
  readonly renter?: Notice<BorrowerActions>;
  /**
   * Both sides may be present with different words and buttons. 'expired' offers the renter
   * 'Reorder' and the lender 'SendNotification', and 'completed' asks the renter for up to two
   * reviews but has just 'ReviewMember' for the lender. For 'payoutMissing' only this side exists,
   * and it is told right after 'accepted' when the lender has no payout stored.
   */
  readonly lender?: Notice<LenderActions>;
}

/** Zumbal's own, which are about no order. */
export const systemNotices: { readonly [Kind in NoticeKind]?: Notice<BorrowerActions> } = {
  welcome: {
    text: [
      'Welcome to (Zumbal)! Write to us whenever something is unclear.',
      'أهلاً بك في (زمبال)! راسلنا متى احتجت إلى توضيح.',
    ],
    buttons: ['ContactUs'],
  },
  idVerified: {
    text: [
      'Your ID is (verified). Others see the mark on your profile, never the ID itself.',
      'تم (توثيق) هويتك. تظهر للآخرين علامة التوثيق في حسابك، أما الهوية نفسها فلا يراها أحد.',
    ],
    buttons: [],
  },
};

/** What a member is asked who hasn't written this review yet. Of two that are missing, a push asks for the item's. */
export const reviewQuestions: Readonly<Record<ReviewSubject, { text: Pair; target: NotificationType }>> = {
  item: { text: ['How was it?', 'كيف كانت تجربتك؟'], target: 'reviewItem' },
  member: {
    text: ['How was it with ({member})?', 'كيف كانت تجربتك مع ({member})؟'],
    target: 'reviewMember',
  },
};

/**
 * Shared by 'requested', 'changed' and 'extensionRequested', the notices that wait for the
 * lender's answer. {deadline} comes from the order's next step, so it follows the order and isn't
 * fixed when the notice is written. At midnight the placeholder becomes "the end of" the day
 * before, which is why the English says "by" without "on" or "at". Without a next step the
 * placeholder is empty, so the note makes sense only while a step is pending.
 */
const answerInTime: Pair = ['Please answer by {deadline}', 'يرجى الرد قبل {deadline}'];

/** Of those that want the same answer, only the latest stands. */
export const sameQuestion: readonly (readonly NoticeKind[])[] = [
  ['requested', 'changed'],
  ['due', 'returned', 'returnMissing'],
];

/** Each side of an order learns what the other one, or time, has done. */
export const orderNotices: { readonly [Kind in NoticeKind]?: Sides } = {
  requested: {
    lender: {
      text: [
        '({member}) would like to rent your ({item}): {terms}.',
        'لديك طلب من ({member}) لاستئجار ({item}): {terms}.',
      ],
      note: answerInTime,
      buttons: ['AcceptOrder', 'RejectOrder'],
    },
  },
  changed: {
    lender: {
      text: [
        '({member}) has changed the request for your ({item}): {terms}.',
        'تم تعديل طلب ({member}) لاستئجار ({item}): {terms}.',
      ],
      note: answerInTime,
      buttons: ['AcceptOrder', 'RejectOrder'],
    },
  },
  accepted: {
    renter: {
      text: [
        '({member}) accepted your request for the ({item}): {period}.',
        'تم قبول طلبك لاستئجار ({item}) من ({member}): {period}.',
      ],
      buttons: ['ViewRequest', 'SendMessage'],
    },
  },
  payoutMissing: {
    lender: {
      text: [
        'Tell us where to send what you earn with your ({item}).',
        'أخبرنا إلى أين نرسل ما تكسبه من تأجير ({item}).',
      ],
      buttons: ['AddPayOut'],
      target: 'addPayoutDetails',
    },
  },
  rejected: {
    renter: {
      text: [
        '({member}) can’t lend you the ({item}) this time: {period}.',
        'تعذر قبول طلبك لاستئجار ({item}) من ({member}): {period}.',
      ],
      buttons: ['GetProducts', 'CheckAvailability'],
    },
  },
  cancelled: {
    renter: {
      text: [
        '({member}) had to cancel your rental of the ({item}): {period}. {refund}',
        'تم إلغاء استئجار ({item}) من ({member}): {period}. {refund}',
      ],
      buttons: ['GetProducts'],
    },
    lender: {
      text: [
        '({member}) has cancelled the request for your ({item}): {period}.',
        'تم إلغاء طلب ({member}) لاستئجار ({item}): {period}.',
      ],
      buttons: ['ViewDetails'],
    },
  },
  cancelledByZumbal: {
    renter: {
      text: [
        'Somebody else has rented the ({item}) for this time: {period}.',
        'تم تأجير ({item}) لشخص آخر في هذه الفترة: {period}.',
      ],
      buttons: ['GetProducts', 'CheckAvailability'],
    },
  },
  expired: {
    renter: {
      text: [
        'Your request for the ({item}) has expired without an answer. It was for {period}.',
        'انتهت صلاحية طلبك لاستئجار ({item}) دون رد. الفترة المطلوبة: {period}.',
      ],
      buttons: ['Reorder', 'GetProducts'],
    },
    lender: {
      text: [
        'You missed a request from ({member}) for your ({item}): {period}.',
        'فاتك طلب من ({member}) لاستئجار ({item}): {period}.',
      ],
      buttons: ['SendNotification'],
    },
  },
  remindedOfExpiry: {
    renter: {
      text: [
        'You can still rent the ({item}) from ({member}).',
        'ما زال بإمكانك استئجار ({item}) من ({member}).',
      ],
      buttons: ['Reorder'],
    },
  },
  begun: {
    renter: {
      text: [
        'Your rental of the ({item}) has begun. Enjoy it!',
        'بدأت فترة استئجار ({item}). نتمنى لك تجربة ممتعة!',
      ],
      buttons: ['ViewTips'],
    },
    lender: {
      text: ['({member}) has your ({item}) now.', 'بدأت فترة تأجير ({item}) إلى ({member}).'],
      ofProperty: ['({member}) has begun to rent your ({item}).', 'بدأت فترة تأجير ({item}) إلى ({member}).'],
      buttons: ['ViewTips'],
    },
  },
  due: {
    renter: {
      text: ['It’s time to return the ({item}) to ({member}).', 'حان وقت إعادة ({item}) إلى ({member}).'],
      ofProperty: [
        'Your time at the ({item}) is over. Please confirm that you have left.',
        'انتهت فترة استئجار ({item}). يرجى تأكيد المغادرة.',
      ],
      buttons: ['ConfirmReturn'],
    },
    lender: {
      text: ['It’s time for ({member}) to return your ({item}).', 'حان وقت استلام ({item}) من ({member}).'],
      ofProperty: [
        'It’s time for ({member}) to leave your ({item}).',
        'انتهت فترة تأجير ({item}) إلى ({member}).',
      ],
      buttons: ['ConfirmReturn'],
    },
  },
  returned: {
    lender: {
      text: ['({member}) has returned your ({item}).', 'تمت إعادة ({item}) من ({member}).'],
      ofProperty: ['({member}) has left your ({item}).', 'تم تأكيد مغادرة ({member}) من ({item}).'],
      buttons: ['ConfirmReturn'],
    },
  },
  returnMissing: {
    lender: {
      text: [
        'We haven’t heard yet whether you have your ({item}) back. Has ({member}) returned it?',
        'لم يتم تأكيد إعادة ({item}) بعد. هل تم الاستلام من ({member})؟',
      ],
      ofProperty: [
        'We haven’t heard yet whether your ({item}) is free again. Has ({member}) left?',
        'لم يتم تأكيد مغادرة ({item}) بعد. هل انتهى الإيجار مع ({member})؟',
      ],
      buttons: ['ConfirmReturn'],
    },
  },
  completed: {
    renter: {
      text: ['Your rental of the ({item}) is over. {review}', 'انتهت فترة استئجار ({item}). {review}'],
      buttons: ['RateAndReview', 'ReviewLender'],
      target: 'missingReview',
    },
    lender: {
      text: ['The rental of your ({item}) is over. {review}', 'انتهى تأجير ({item}). {review}'],
      buttons: ['ReviewMember'],
      target: 'missingReview',
    },
  },
  extensionRequested: {
    lender: {
      text: [
        '({member}) would like to extend the rental of your ({item}) until {end}.',
        'يوجد طلب من ({member}) لتمديد استئجار ({item}) حتى {end}.',
      ],
      note: answerInTime,
      buttons: ['AcceptExtension', 'RejectExtension'],
    },
  },
  extensionAccepted: {
    renter: {
      text: [
        'Your rental of the ({item}) has been extended until {end}.',
        'تم تمديد استئجار ({item}) حتى {end}.',
      ],
      buttons: ['ViewRequest'],
    },
  },
  extensionRejected: {
    renter: {
      text: [
        'Your rental of the ({item}) can’t be extended. The end stays as agreed: {end}.',
        'تعذر تمديد استئجار ({item}). موعد الانتهاء كما تم الاتفاق عليه: {end}.',
      ],
      buttons: ['ViewRequest', 'SendMessage'],
    },
  },
  extensionCancelled: {
    lender: {
      text: [
        '({member}) no longer wants to extend the rental of your ({item}).',
        'تم إلغاء طلب ({member}) لتمديد استئجار ({item}).',
      ],
      buttons: ['ViewDetails'],
    },
  },
  disputed: {
    renter: {
      text: [
        '({member}) has raised a dispute about the ({item}).',
        'تم رفع شكوى من ({member}) بخصوص ({item}).',
      ],
      buttons: ['ContactSupport'],
    },
  },
  disputeCancelled: {
    renter: {
      text: ['The dispute about the ({item}) is settled.', 'تم حل الشكوى بخصوص ({item}).'],
      buttons: ['ViewRequest'],
    },
  },
  disputeEnded: {
    renter: {
      text: [
        'Our team has closed the dispute about the ({item}), and with it the rental.',
        'أغلق فريقنا الشكوى بخصوص ({item})، وانتهى بذلك الإيجار.',
      ],
      buttons: ['RateAndReview', 'ReviewLender', 'ContactUs'],
    },
    lender: {
      text: [
        'Our team has closed the dispute about your ({item}), and with it the rental.',
        'أغلق فريقنا الشكوى بخصوص ({item})، وانتهى بذلك الإيجار.',
      ],
      buttons: ['ReviewMember'],
    },
  },
  itemReviewed: {
    lender: {
      text: ['({member}) has reviewed your ({item}).', 'لديك تقييم جديد من ({member}) عن ({item}).'],
      buttons: ['GetProductReview'],
    },
  },
  memberReviewed: {
    renter: {
      text: ['({member}) has written a review about you.', 'لديك تقييم جديد من ({member}).'],
      buttons: ['GetLenderReview'],
    },
    lender: {
      text: ['({member}) has written a review about you.', 'لديك تقييم جديد من ({member}).'],
      buttons: ['GetLenderReview'],
    },
  },
  messageWritten: {
    renter: {
      text: [
        '({member}) has written to you about the ({item}).',
        'وصلتك رسالة من ({member}) بخصوص ({item}).',
      ],
      buttons: ['SendMessage'],
      target: 'messages',
    },
    lender: {
      text: [
        '({member}) has written to you about your ({item}).',
        'وصلتك رسالة من ({member}) بخصوص ({item}).',
      ],
      buttons: ['SendMessage'],
      target: 'messages',
    },
  },
};
