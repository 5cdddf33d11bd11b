/*
 * Fills the inboxes of the two demo members with talks about orders and a short exchange with
 * support. The talks are written down without dates or member ids; both are worked out when they
 * are stored, from the present time and from the order. So the orders must be in the store before
 * `addMessages` runs. A talk whose order isn't found is left out silently.
 */
import { addMessage } from '../chat/conversations.ts';
import { supportAnswer, supportConversationId, supportId, welcome } from '../chat/support.ts';
import { addNotification } from '../notifications/notify.ts';
import type { Store } from '../store.ts';
import { orders } from '../tables.ts';
import { daysAgo } from './days.ts';

/**
 * The side and not the member: `addTalk` looks up in the order who that is.
 */
type Line = readonly [by: 'renter' | 'lender', message: string, arabicMessage: string];

interface Talk {
  /**
   * Put together as in `addOrder`: status, item and renter. Changing any of these in a sample
   * there loses the talk here.
   */
  readonly orderId: string;
  /** Days since the last message; the others came a quarter of an hour apart. */
  readonly since: number;
  /** The last message hasn't been read yet. */
  readonly isNew?: boolean;
  /**
   * Oldest first, as the times are counted back from the last one.
   */
  readonly lines: readonly Line[];
}

const talks: readonly Talk[] = [
  {
    orderId: 'order-scheduledforrent-camera-drone-with-three-batteries-faisal',
    since: 0.02,
    isNew: true,
    lines: [
      ['lender', 'Hello Faisal! The drone is charged and ready.', 'أهلاً فيصل! الطائرة مشحونة وجاهزة.'],
      [
        'renter',
        'Great, thank you! Are the spare propellers in the case as well?',
        'ممتاز، شكراً لك! هل المراوح الاحتياطية موجودة في الحقيبة أيضاً؟',
      ],
      [
        'lender',
        'Yes, four of them, and three batteries. Please fly below 120 metres.',
        'نعم، أربع مراوح وثلاث بطاريات. أرجو ألا يتجاوز ارتفاع الطيران 120 متراً.',
      ],
    ],
  },
  {
    orderId: 'order-pendingapproval-zoom-lens-70-200-mm-faisal',
    since: 0.08,
    isNew: true,
    lines: [
      [
        'renter',
        'Hi Noura, I’d like to photograph my brother’s race. Does the lens fit a camera with an APS-C sensor?',
        'مرحباً نورة، أود تصوير سباق أخي. هل تناسب العدسة كاميرا بمستشعر APS-C؟',
      ],
    ],
  },
  {
    orderId: 'order-onrent-pair-of-studio-lights-faisal',
    since: 1.6,
    lines: [
      ['renter', 'The lights have arrived, all complete.', 'وصلت الإضاءة كاملة.'],
      [
        'lender',
        'Good to hear! Let the bulbs cool down before you pack them.',
        'سعيدة بذلك! اترك المصابيح تبرد قبل تغليفها.',
      ],
      // Messages aren't translated.
      ['lender', 'رقمي +966 50 123 4567 إن احتجت إلى شيء.', 'رقمي +966 50 123 4567 إن احتجت إلى شيء.'],
    ],
  },
  {
    orderId: 'order-onrent-igloo-tent-for-3-faisal',
    since: 0.9,
    lines: [
      ['lender', 'Take the long pegs if you sleep on sand.', 'خذ الأوتاد الطويلة إن كنت ستنام على الرمل.'],
      ['renter', 'Will do. We leave after the evening prayer.', 'أكيد. سننطلق بعد صلاة المغرب.'],
    ],
  },
  {
    orderId: 'order-cancelled-camcorder-for-long-events-faisal',
    since: 1.1,
    lines: [
      [
        'renter',
        'Sorry, the wedding has moved to another month. I have to cancel.',
        'أعتذر، تأجل حفل الزفاف إلى شهر آخر، وسأضطر إلى إلغاء الطلب.',
      ],
      ['lender', 'No problem, all the best to the couple!', 'لا بأس، ألف مبروك للعروسين!'],
    ],
  },
];

const minute = 60_000;

/** The two demo members have written to each other, and to support. */
export function addMessages(store: Store): void {
  for (const talk of talks) addTalk(store, talk);
  for (const memberId of ['member-noura', 'member-faisal']) askSupport(store, memberId);
}

function addTalk(store: Store, { orderId, since, isNew = false, lines }: Talk): void {
  const order = store.find(orders, orderId);
  // A market for measuring may have fewer items.
  if (!order) return;
  // Back to milliseconds, to subtract minutes from it. A `since` of 0.02 days is about 29 minutes
  // ago.
  const end = Date.parse(daysAgo(since));
  for (const [index, [by, english, arabic]] of lines.entries()) {
    // Just the last line of a new talk is unread; whoever wrote it had seen those before.
    const isUnread = isNew && index === lines.length - 1;
    const [sourceId, destinationId] =
      by === 'lender' ? [order.lenderId, order.renterId] : [order.renterId, order.lenderId];
    // With three lines the first is sent 30 minutes before the end, the second 15 and the last 0.
    const sentDate = new Date(end - (lines.length - 1 - index) * 15 * minute).toISOString();
    const message = { message: english, arabicMessage: arabic };
    addMessage(store, { orderId, sourceId, destinationId, ...message, sentDate, isRead: !isUnread });
    // An unread message comes with a notice to its receiver, dated like the message so that the
    // two agree.
    if (isUnread) {
      addNotification(store, {
        memberId: destinationId,
        kind: 'messageWritten',
        orderId,
        createdDate: sentDate,
      });
    }
  }
}

/**
 * Both members get the same three lines under the same `supportConversationId`; what tells their
 * talks apart is the member at one end.
 */
function askSupport(store: Store, memberId: string): void {
  // `as const` keeps this a pair; as a plain array it could not be relied on to hold two texts.
  // The answer is looked up by the English one.
  const question = ['How does the security deposit work?', 'كيف يعمل مبلغ التأمين؟'] as const;
  const lines = [
    [supportId, memberId, welcome],
    [memberId, supportId, question],
    [supportId, memberId, supportAnswer(question[0])],
  ] as const;
  // One line a day: the welcome 12 days ago, the question 11 and the answer 10.
  for (const [index, [sourceId, destinationId, [message, arabicMessage]]] of lines.entries()) {
    addMessage(store, {
      orderId: supportConversationId,
      sourceId,
      destinationId,
      message,
      arabicMessage,
      sentDate: daysAgo(12 - index),
      isRead: true,
    });
  }
}
