import { useState, type ReactNode } from 'react';

import { pair, upperLabel } from '#core/language.ts';
import { useUnsentState } from '#core/unsent.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { CloseButton } from '#ui_kit/buttons/IconButton.tsx';
import { TextButton } from '#ui_kit/buttons/TextButton.tsx';
import { showMessageSheet } from '#ui_kit/feedback/feedback.tsx';
import { LabelledTextField } from '#ui_kit/fields/LabelledTextField.tsx';
import { BottomBar } from '#ui_kit/frames/BottomBar.tsx';
import { PlainPage } from '#ui_kit/frames/PlainPage.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './ReviewPage.module.css';
import { StarRow } from './StarRow.tsx';

export interface WrittenReview {
  readonly rating: number;
  readonly review: string;
}

interface ReviewPageProps {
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
  onSubmit: (written: WrittenReview) => Promise<void>;
  onSkip: () => void;
}

const longestReview = 500;

/** Stars and some words. Only the stars have to be given. */
export function ReviewPage({
  about,
  subject,
  question,
  label,
  hint,
  maxLines,
  ratingTitle,
  buttonLabel,
  onSubmit,
  onSkip,
}: ReviewPageProps): ReactNode {
  const [rating, setRating] = useState(0);
  const [review, setReview] = useUnsentState(`review ${about}`, '');
  const [isSending, setIsSending] = useState(false);

  async function submit(): Promise<void> {
    if (rating === 0) {
      await askForStars(ratingTitle);
      return;
    }
    setIsSending(true);
    await onSubmit({ rating, review });
    setIsSending(false);
  }

  return (
    <PlainPage
      start={null}
      end={<CloseButton />}
      footer={
        <BottomBar
          start={
            <TextButton label={upperLabel(pair('Skip', 'تخطى'))} onPressed={isSending ? undefined : onSkip} />
          }
        >
          <AppButton
            width={115}
            label={upperLabel(buttonLabel)}
            onPressed={isSending ? undefined : () => void submit()}
          />
        </BottomBar>
      }
    >
      <div className={styles.page}>
        <h1 className={text.brandBold22}>{pair('Add a Review', 'اضافة تقييم')}</h1>
        <div className={styles.subject}>{subject}</div>
        <h2 className={classNames(text.inkBold17, text.headline, styles.question)}>{question}</h2>
        <StarRow rating={rating} onRate={setRating} />
        <div className={styles.words}>
          <LabelledTextField
            label={label}
            hint={hint}
            value={review}
            onChange={setReview}
            minLines={3}
            maxLines={maxLines}
            maxLength={longestReview}
          />
          <p className={classNames(text.quietRegular12, styles.count)}>
            <bdi>
              ({review.trim().length}/{longestReview})
            </bdi>
          </p>
        </div>
      </div>
    </PlainPage>
  );
}

function askForStars(title: string): Promise<void> {
  return showMessageSheet({
    iconAsset: 'icons/ic_rating_star',
    title,
    description: pair('Please rate your experience to proceed.', 'يرجى تقييم تجربتك.'),
    showCloseIcon: true,
    buttonLabel: pair('Close', 'إغلاق'),
    draggable: true,
    dismissible: true,
  });
}
