/*
 * Draws a button in the shape of a search field, whose proposal is replaced by a timer while the
 * bar is mounted.
 */
import Search from 'lucide-react/icons/search';
import { useEffect, useState, type ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { drawSearchPrompt } from './search_prompts.ts';
import styles from './SearchPromptBar.module.css';

const promptTime = 5000;

/** Looks like a search field and opens the search. What it proposes changes every five seconds. */
export function SearchPromptBar(): ReactNode {
  // The function itself is passed, so React draws a prompt for the first render only.
  const [prompt, setPrompt] = useState(drawSearchPrompt);
  useEffect(() => {
    const timer = setInterval(() => setPrompt(drawSearchPrompt()), promptTime);
    // Without this the timer would go on after the bar has left the page.
    return () => clearInterval(timer);
  }, []);

  // A prompt is a pair of texts, spread into pair to get the one for the current language. Its
  // first text is the key, so a new prompt gets a new element and a repeated one keeps its own.
  return (
    <button
      type="button"
      className={styles.bar}
      aria-label={`${pair('Search', 'البحث')}: ${pair(...prompt)}`}
      onClick={() => void pushPage('GlobalSearchScreen')}
    >
      <span key={prompt[0]} className={classNames(text.greyRegular14, text.oneLine, styles.prompt)}>
        {pair(...prompt)}
      </span>
      <Search size="20rem" strokeWidth={2.4} aria-hidden />
    </button>
  );
}
