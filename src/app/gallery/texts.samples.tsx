/*
 * Shows the UI kit's text and entry components with fixed words, many of them as pairs of English
 * and Arabic. The entry fields are controlled: what is typed goes through onChange into the state
 * of CodeAndSearchSamples and comes back as value. Suggestions come from findStreets, which
 * filters a local list after a pause. The other callbacks of the kit's components lead to a shared
 * function that does nothing.
 */
import { useState, type ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { holdsText } from '#core/plain_letters.ts';
import { EmptyStateCard } from '#ui_kit/feedback/EmptyStateCard.tsx';
import { OtpPinField } from '#ui_kit/fields/OtpPinField.tsx';
import { SuggestionSearchField } from '#ui_kit/fields/SuggestionSearchField.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';
import { CutText } from '#ui_kit/texts/CutText.tsx';
import { LabelValueText } from '#ui_kit/texts/LabelValueText.tsx';
import { ShowMoreText } from '#ui_kit/texts/ShowMoreText.tsx';

import { Sample } from './SampleFrames.tsx';

const nothing = (): void => {};

const streets = ['Olaya Street, Riyadh', 'Al Olaya Mall, Riyadh', 'Olaya Towers', 'Tahlia Street, Jeddah'];

/**
 * Answers after 600 ms, so what the field shows while it waits can be seen. A text that matches no
 * street resolves to an empty array, not to a rejection. Nothing cancels an earlier call: each
 * keeps its own timer and still answers after the text has changed.
 */
async function findStreets(typed: string): Promise<{ name: string }[]> {
  await new Promise((resolve) => setTimeout(resolve, 600));
  return streets.filter((name) => holdsText(name, typed)).map((name) => ({ name }));
}

export function CodeAndSearchSamples(): ReactNode {
  // Two of six digits, so the first field opens partly filled, while the one with four cells
  // starts empty.
  const [mailCode, setMailCode] = useState('42');
  const [textCode, setTextCode] = useState('');
  const [place, setPlace] = useState('');
  return (
    <>
      <Sample name="OtpPinField: six cells, four cells">
        <OtpPinField length={6} value={mailCode} onChange={setMailCode} onCompleted={nothing} />
        <div style={{ inlineSize: '225rem' }}>
          <OtpPinField length={4} value={textCode} onChange={setTextCode} onCompleted={nothing} />
        </div>
      </Sample>
      <Sample name="SuggestionSearchField: try olaya, and a name that nobody has">
        <div style={{ inlineSize: '100%', minBlockSize: '220rem' }}>
          <SuggestionSearchField
            hint={pair('Search for location', 'ابحث عن الموقع')}
            value={place}
            onChange={setPlace}
            source={findStreets}
            onPicked={nothing}
            onSubmit={nothing}
          />
        </div>
      </Sample>
    </>
  );
}

/**
 * Long and short names alternate, in both scripts. The first begins in Arabic and goes on in Latin
 * letters, so a cut is seen with mixed directions too.
 */
const names = [
  'كاميرا Canon EOS R5 (24-105mm), two batteries, bag',
  'OK, thanks',
  'Samsung Galaxy S24 Ultra, 512 GB, with a charger',
  'شكرا',
  'كاميرا كانون الجديدة مع عدسة تكبير وحقيبة وحامل ثلاثي',
];

function NamesInTurn(): ReactNode {
  const [turn, setTurn] = useState(0);
  // The count only grows, and the remainder wraps it: with five names, turn 5 gives 0, the first
  // name again, and turn 7 gives 2. The index can't leave the list as long as the list isn't
  // empty.
  const name = names[turn % names.length];
  return (
    <button
      type="button"
      className={classNames(text.inkRegular17, text.headline)}
      style={{ display: 'grid', gap: '16rem', inlineSize: '163rem' }}
      onClick={() => setTurn(turn + 1)}
    >
      <CutText>{name}</CutText>
      <CutText lines={2}>{name}</CutText>
    </button>
  );
}

export function LongTextSamples(): ReactNode {
  // Must stay longer than four lines in both languages, or the first ShowMoreText below has
  // nothing to cut. The second one passes no maxLines and leaves the limit to the component.
  const description = pair(
    'A light camera for travel, weddings and short films. Comes with a 24–70 mm and a 50 mm lens, two batteries, a charger and a padded bag. Cleaned and tested before every rental. I am happy to show you the basics when you pick it up, and I answer questions the same day. Please keep it dry, and bring it back with both batteries in the bag.',
    'كاميرا خفيفة للسفر والأعراس والأفلام القصيرة. تأتي مع عدسة 24-70 ملم وعدسة 50 ملم وبطاريتين وشاحن وحقيبة مبطنة. يتم تنظيفها واختبارها قبل كل تأجير. يسعدني أن أشرح لك الأساسيات عند الاستلام، وأجيب على الأسئلة في اليوم نفسه. الرجاء إبقاؤها جافة وإعادتها مع البطاريتين في الحقيبة.',
  );
  return (
    <>
      <Sample name="LabelValueText">
        <LabelValueText
          label={pair('Posted on: ', 'نشرت بتاريخ:  ')}
          value={pair('12 Nov 2026', '12 نوفمبر 2026')}
          textStyle={text.inkRegular14}
        />
      </Sample>
      <Sample name="CutText: as wide as a card, on one line and on two; a tap shows the next name">
        <NamesInTurn />
      </Sample>
      <Sample name="ShowMoreText: cut after four lines; short enough">
        <ShowMoreText text={description} maxLines={4} onShowMore={nothing} />
        <ShowMoreText text={pair('A tent for six.', 'خيمة لستة أشخاص.')} onShowMore={nothing} />
      </Sample>
    </>
  );
}

export function EmptyStateSamples(): ReactNode {
  return (
    <div style={{ margin: '0 -20rem' }}>
      <EmptyStateCard
        title={pair(
          'Rent almost anything & find all what you need in one place.',
          'استأجر أي شيء تقريباً وابحث عن كل ما تحتاجه في مكان واحد.',
        )}
        buttonLabel={pair('Rent Now!', 'استأجر الآن!')}
        onPressed={nothing}
        heading={pair('Did you know?', 'هل تعلم؟')}
        picture="images/tips_img_1"
        onPastRentals={nothing}
      />
    </div>
  );
}
