import { questionGroups } from '../market/configuration/questions.ts';
import { formsOfWords, holdsWords, searchable } from '../search_words.ts';

type Pair = readonly [english: string, arabic: string];

/** Stands for a member's id in the messages of a conversation with support. */
export const supportId = 'support';

/** Each member's conversation with support has this id in place of an order's. */
export const supportConversationId = '00000000-0000-0000-0000-000000000000';

export const welcome: Pair = [
  'Welcome to Zumbal! Ask us here whenever you have a question about renting or lending.',
  'أهلاً بك في زمبال! اسألنا هنا متى احتجت إلى توضيح حول الاستئجار أو التأجير.',
];

const answerOfTheTeam: Pair = [
  'Thank you for your message. Our team is looking into it and will answer here within three business days.',
  'شكراً لرسالتك. سيتابعها فريقنا ويرد عليك هنا خلال ثلاثة أيام عمل.',
];

const questions = questionGroups.flatMap((group) => group.questions);

/** They stand in questions about anything. */
const commonWord = /^ (?:does|have|item|long|much|rent|what|when|with|الغرض) ?$/;

/** What the frequent questions say about it; the team takes care of the rest. */
export function supportAnswer(message: string): Pair {
  // Short words stand in every question.
  const words = formsOfWords(message).filter(([word = '']) => word.trim().length > 3);
  const ranked = questions
    .map((each) => ({
      ...each,
      score: countOf(words, `${each.question} ${each.arabicQuestion}`),
      answerScore: countOf(words, `${each.answer} ${each.arabicAnswer}`),
    }))
    // Of two questions with the same words, the shorter one has fewer that weren't asked.
    .toSorted(
      (one, other) =>
        other.score - one.score ||
        other.answerScore - one.answerScore ||
        one.question.length - other.question.length,
    );
  const [best] = ranked;
  const telling = words.filter(([word = '']) => !commonWord.test(word));
  const fits =
    best && best.score > 0 && countOf(telling, Object.values(best).join(' ')) >= telling.length * 0.4;
  return fits ? [best.answer, best.arabicAnswer] : answerOfTheTeam;
}

function countOf(words: readonly string[][], text: string): number {
  const searched = searchable(text);
  return words.filter((word) => holdsWords(searched, [word])).length;
}
