/*
 * Draws the form on which a member picks a reason, adds words or photos where the choice calls for
 * them, and sends it all as a report, a rejection or a dispute. The input lives in unsent state
 * under a name made of purpose and subject. Submitting keeps a fixed order: look for gaps, confirm
 * the order that is to be rejected, send through the order controller, forget the input, leave.
 * Whatever stops it before the forgetting leaves the input in place for another try.
 */
import Images from 'lucide-react/icons/images';
import type { ReactNode } from 'react';

import { encodePhotos } from '#backend/uploaded_photo.ts';
import { pair } from '#core/language.ts';
import { popToFirstRoute } from '#core/navigation/navigation.ts';
import type { ReasonPurpose } from '#core/navigation/pages.ts';
import { usePage } from '#core/navigation/PageStack.tsx';
import { useUnsentState } from '#core/unsent.ts';
import { orderDecidedOn } from '#orders/life/lenders_decision.tsx';
import { trackOrderEvent } from '#orders/life/order_analytics.ts';
import { orderController, type OrderState } from '#orders/order_controller.ts';
import { orderFailed } from '#orders/order_failure.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { CloseButton } from '#ui_kit/buttons/IconButton.tsx';
import { showFailure, showMessageSheet, showSnackbar, whileLoading } from '#ui_kit/feedback/feedback.tsx';
import { AppCheckbox } from '#ui_kit/fields/AppCheckbox.tsx';
import { LabelledTextField } from '#ui_kit/fields/LabelledTextField.tsx';
import { BottomButton } from '#ui_kit/frames/BottomBar.tsx';
import { PlainPage } from '#ui_kit/frames/PlainPage.tsx';
import { PhotoTile } from '#ui_kit/photos/PhotoTile.tsx';
import { pickItemPhotos } from '#ui_kit/photos/pick_photos.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { missingOf, needsPhotos, reasonsFor, takesWords } from './reason_choice.ts';
import styles from './ReasonSheet.module.css';

/**
 * Holds the id and not the reason itself, which is looked up again at each drawing.
 */
interface Given {
  readonly reasonId?: string | null;
  readonly words: string;
}

/** Why a member is reported, a request rejected, or a dispute raised. */
export function ReasonSheet(purpose: ReasonPurpose): ReactNode {
  const { kind } = purpose;
  const { close } = usePage<true>();
  // Kind and subject together keep drafts apart: a dispute about order o1 is kept under "dispute
  // o1", a rejection of it under "reject o1".
  const name = `${kind} ${subjectOf(purpose)}`;
  const [given, give, forget] = useUnsentState<Given>(name, { words: '' });
  // On their own, so that the device doesn't store them anew with each letter.
  const [photos, setPhotos, forgetPhotos] = useUnsentState<readonly File[]>(`${name} photos`, []);
  const { words } = given;
  // An id that is no longer in the configured list counts as no choice. The checkboxes below
  // compare by identity, which relies on the list giving the same objects both times.
  const reason = reasonsFor(kind).find(({ id }) => id === given.reasonId) ?? null;

  async function submit(): Promise<void> {
    const missing = missingOf(kind, { reason, words, photos });
    if (missing) return tellMissing(missing);
    // Words stay in the draft when another reason is picked afterwards, so they are sent only
    // while their field is on show. Otherwise the title of the reason goes out, or an empty text
    // where none is chosen.
    const written = takesWords(kind, reason) ? words : (reason?.title ?? '');
    // Those that were chosen for another reason are out of sight.
    const evidence = needsPhotos(kind, reason) ? photos : [];
    // From here on the confirmed subject counts, as it may carry a newer order than the purpose
    // does. Without one nothing is sent and the input stays.
    const current = await confirmSubject(purpose);
    if (!current) return;
    const sent = await whileLoading(send(current, { reasonId: reason?.id ?? '', reason: written }, evidence));
    // The input isn't forgotten yet, so the member can submit again without filling in anything
    // anew.
    if (sent.type === 'OrderFailed') return showFailure(sent.message);
    if (sent.type !== 'OrderStatusChanged') return;
    // Both parts are stored under names of their own and must both be cleared, or the photos would
    // turn up in the next dispute about the same order.
    forget();
    forgetPhotos();
    // A rejection that had already been made isn't counted a second time.
    if (current.kind === 'reject' && !sent.wasDoneBefore) trackOrderEvent('Request Rejected', current.order);
    leave(sent.message || thanks());
  }

  function leave(message: string): void {
    const isRejection = purpose.kind === 'reject';
    // Only this page closes then, with true as its result, and the page below stays. In the other
    // cases the stack goes back to its first route, and a snackbar tells how it went.
    if (isRejection && purpose.isFromNotification) return close(true);
    popToFirstRoute();
    showSnackbar(
      pair('Submitted', 'تم الإرسال'),
      isRejection ? pair('The request has been rejected.', 'تم رفض الطلب.') : message,
    );
  }

  return (
    <PlainPage
      start={null}
      end={<CloseButton />}
      footer={
        <BottomButton
          commits
          width={170}
          label={pair('Submit Reason', 'إرسال')}
          onPressed={() => void submit()}
        />
      }
    >
      <div className={styles.page}>
        <h1 className={classNames(text.brandBold22, text.headline, styles.title)}>{titleOf(kind)}</h1>
        <div className={styles.reasons}>
          {reasonsFor(kind).map((each) => (
            <AppCheckbox
              key={each.id}
              value={each === reason}
              label={each.title}
              onTap={() => give({ ...given, reasonId: each.id })}
            />
          ))}
        </div>
        {needsPhotos(kind, reason) && <Evidence photos={photos} onChange={setPhotos} />}
        {takesWords(kind, reason) && (
          <LabelledTextField
            label=""
            hint={pair('Write reason', 'أضف السبب')}
            value={words}
            onChange={(typed) => give({ ...given, words: typed })}
            maxLines={5}
          />
        )}
      </div>
    </PlainPage>
  );
}

/** While the lender chose a reason, the renter may have made another request of the one that is rejected. */
async function confirmSubject(purpose: ReasonPurpose): Promise<ReasonPurpose | undefined> {
  if (purpose.kind !== 'reject') return purpose;
  const order = await orderDecidedOn('reject', purpose.order, purpose.changed);
  // No order is passed on as it is, which stops the submit. Otherwise a copy carries the confirmed
  // order, and the given purpose stays unchanged.
  return order && { ...purpose, order };
}

/**
 * The id that tells one draft from another: the member's for a report, the order's for the rest.
 */
function subjectOf(purpose: ReasonPurpose): string {
  if (purpose.kind === 'report') return purpose.memberId;
  return purpose.kind === 'reject' ? purpose.order.orderId : purpose.orderId;
}

function titleOf(kind: ReasonPurpose['kind']): string {
  // With reasons to choose from, a report is headed "Please select the reason"; with an empty list
  // it is "Please write the reason", since words are then the whole input. A rejection has a
  // heading of its own for that case, as it takes no words and can go without a reason.
  const hasChoice = reasonsFor(kind).length > 0;
  const [give, giveInArabic] = hasChoice ? ['select', 'تحديد'] : ['write', 'كتابة'];
  const titles: Record<ReasonPurpose['kind'], string> = {
    report: pair(
      `Please ${give} the reason for reporting this user.`,
      `الرجاء ${giveInArabic} سبب الإبلاغ عن هذا المستخدم.`,
    ),
    reject: hasChoice
      ? pair('Please select the reason for rejecting this request', 'الرجاء تحديد سبب رفض هذا الطلب')
      : pair('You can reject this request without a reason.', 'يمكنك رفض هذا الطلب من دون ذكر سبب.'),
    dispute: pair(
      `Please ${give} the reason for raising a dispute.`,
      `الرجاء ${giveInArabic} سبب لرفع الشكوى.`,
    ),
  };
  return titles[kind];
}

function tellMissing(description: string | null): Promise<void> {
  return showMessageSheet({
    iconAsset: 'icons/ic_info',
    title: pair('Submit Reason', 'إرسال'),
    description,
    buttonLabel: pair('Close', 'إغلاق'),
    draggable: true,
  });
}

/** The back end's words got lost with its answer. */
const thanks = (): string =>
  pair('Our team is looking into it and will write to you.', 'سيتابع فريقنا الأمر وسنتواصل معك.');

interface Written {
  readonly reasonId: string;
  readonly reason: string;
}

/**
 * Turns the purpose into an event for the order controller and resolves with the state that comes
 * of it. Photos are used for a dispute alone, and the written reason for all but a rejection.
 */
async function send(
  purpose: ReasonPurpose,
  { reasonId, reason }: Written,
  photos: readonly File[],
): Promise<OrderState> {
  switch (purpose.kind) {
    case 'report': {
      const reportedMember = purpose.memberId;
      return orderController.add({ type: 'MemberReportSubmitted', reportedMember, reason, reasonId });
    }
    case 'reject': {
      const { order, isFromNotification } = purpose;
      // The id stands for the reason here, and the words are dropped. From a notification it goes
      // along a second time as reasonId; without that flag the spread adds no key at all.
      return orderController.add({
        type: 'RequestDecisionSubmitted',
        order,
        accept: false,
        rejectionReason: reasonId,
        ...(isFromNotification && { reasonId }),
      });
    }
    case 'dispute': {
      const encoded = await encodePhotos(photos);
      // Photos that can't be encoded end the dispute before anything is sent. The failure is
      // turned into an order state, so the submit can treat it like any other outcome.
      if (encoded.kind !== 'done') return orderFailed(encoded);
      const { orderId } = purpose;
      return orderController.add({
        type: 'DisputeSubmitted',
        orderId,
        reason,
        reasonId,
        uploadedImages: encoded.data,
      });
    }
  }
}

interface EvidenceProps {
  photos: readonly File[];
  onChange: (photos: readonly File[]) => void;
}

function Evidence({ photos, onChange }: EvidenceProps): ReactNode {
  async function add(): Promise<void> {
    // New photos go behind those already there. The whole list is handed up, because the sheet
    // owns it and stores it as unsent.
    onChange([...photos, ...(await pickItemPhotos())]);
  }

  return (
    <section className={styles.evidence}>
      <h2 className={text.inkBold15}>{pair('Upload a photo evidence', 'تحميل صورة كدليل على الضرر')}</h2>
      <AppButton
        label={pair('Upload Photos', 'حمّل الصور')}
        labelIcon={<Images size="20rem" strokeWidth={2.2} aria-hidden />}
        onPressed={() => void add()}
      />
      <div className={styles.photos}>
        {photos.map((photo, index) => (
          <PhotoTile
            key={photo.name + photo.lastModified}
            photo={photo}
            label={`${pair('Photo', 'صورة')} ${index + 1}`}
            onDelete={() => onChange(photos.filter((each) => each !== photo))}
          />
        ))}
      </div>
    </section>
  );
}
