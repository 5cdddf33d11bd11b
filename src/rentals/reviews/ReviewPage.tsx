/*
 * Draws the form that both reviews share and sends what was written. Stars and words live in one
 * unsent draft, which every change replaces as a whole. On submit the draft goes through eventOf
 * to the order controller; once it is accepted the draft is forgotten and onSent tells the caller
 * to move on.
 */
import type { ReactNode } from 'react';

import { pair, upperLabel } from '#core/language.ts';
import { useUnsentState } from '#core/unsent.ts';
import { tellDoneBefore } from '#orders/life/carry_out.ts';
import type { LifeEvent } from '#orders/life/life_events.ts';
import { orderController } from '#orders/order_controller.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { CloseButton } from '#ui_kit/buttons/IconButton.tsx';
import { TextButton } from '#ui_kit/buttons/TextButton.tsx';
import { showMessageSheet, untilSent } from '#ui_kit/feedback/feedback.tsx';
import { LabelledTextField } from '#ui_kit/fields/LabelledTextField.tsx';
import { BottomBar } from '#ui_kit/frames/BottomBar.tsx';
import { PlainPage } from '#ui_kit/frames/PlainPage.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './ReviewPage.module.css';
import { StarRow } from './StarRow.tsx';

interface WrittenReview {
  /** Whole stars; 0 before the first tap. */
  readonly rating: number;
  readonly review: string;
}

interface ReviewPageProps {
  orderId: string | null;
  /** The id of whom or what it is about. */
  about: string | null;
  /** Whom or what the review is about. */
  subject: ReactNode;
  question: string;
  label: string;
  hint: string;
  maxLines: number;
  /** Of the sheet that asks for stars. */
  ratingTitle: string;
  buttonLabel: string;
  /**
   * The caller adds the event's type and ids to the stars and words.
   */
  eventOf: (written: WrittenReview) => LifeEvent;
  /** The review is there, this one or one that the member had sent before. */
  onSent: (isNew: boolean) => void;
  /**
   * Skipping leaves the draft alone; it is forgotten after sending.
   */
  onSkip: () => void;
}

/**
 * Counted in characters, and enforced by the text field.
 */
const longestReview = 500;

/** Stars and some words. Only the stars have to be given. */
export function ReviewPage({
  orderId,
  about,
  subject,
  question,
  label,
  hint,
  maxLines,
  ratingTitle,
  buttonLabel,
  eventOf,
  onSent,
  onSkip,
}: ReviewPageProps): ReactNode {
  // The key holds the order and the subject, so the item and the lender of one rental keep
  // separate drafts.
  const [written, write, forget] = useUnsentState<WrittenReview>(`review ${orderId} ${about}`, {
    rating: 0,
    review: '',
  });
  const { rating, review } = written;

  async function submit(): Promise<void> {
    // Zero can also come back: a tap on the first star while it shines gives 1 - 1 = 0.
    if (rating === 0) return askForStars(ratingTitle);
    const sent = await untilSent(() => orderController.add(eventOf(written)));
    // Nothing was sent, so the page stays and the draft is kept for another try.
    if (!sent) return;
    forget();
    // Just a status change can say that the review was there before; an answer of another type
    // counts as new.
    const wasDoneBefore = sent.type === 'OrderStatusChanged' && sent.wasDoneBefore;
    onSent(!wasDoneBefore);
    // Told after onSent, so that the way to the next page has begun before the message appears.
    if (wasDoneBefore) tellDoneBefore(sent);
  }

  return (
    <PlainPage
      start={null}
      end={<CloseButton />}
      footer={
        <BottomBar start={<TextButton label={upperLabel(pair('Skip', 'تخطى'))} onPressed={onSkip} />}>
          <AppButton commits width={115} label={buttonLabel} onPressed={() => void submit()} />
        </BottomBar>
      }
    >
      <div className={styles.page}>
        <h1 className={text.brandBold22}>{pair('Add a Review', 'اضافة تقييم')}</h1>
        <div className={styles.subject}>{subject}</div>
        <h2 className={classNames(text.inkBold17, text.headline, styles.question)}>{question}</h2>
        <StarRow rating={rating} onRate={(stars) => write({ ...written, rating: stars })} />
        <div className={styles.words}>
          <LabelledTextField
            label={label}
            hint={hint}
            value={review}
            onChange={(words) => write({ ...written, review: words })}
            maxLines={maxLines}
            maxLength={longestReview}
            isCounted
          />
        </div>
      </div>
    </PlainPage>
  );
}

/**
 * Takes the caller's rating title, so the sheet names what is to be rated. Submit ends with it,
 * and no event is sent.
 */
function askForStars(title: string): Promise<void> {
  return showMessageSheet({
    iconAsset: 'icons/ic_rating_star',
    title,
    description: pair('Please rate your experience to proceed.', 'يرجى تقييم تجربتك.'),
    showCloseIcon: true,
    buttonLabel: pair('Close', 'إغلاق'),
    draggable: true,
  });
}
