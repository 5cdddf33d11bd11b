import {
  createContext,
  use,
  useEffect,
  useEffectEvent,
  useState,
  type ReactNode,
  type RefObject,
} from 'react';

/** The message to show for a text, or nothing when the text is fine. An empty one only turns the outline red. */
export type TextCheck = (text: string) => string | null | undefined;

/**
 * When a field says what is wrong with it: only once its form was asked, from when the member has left it after an edit,
 * or at any time.
 */
export type CheckTime = 'whenAsked' | 'whenLeft' | 'always';

interface CheckedField {
  element: HTMLElement;
  passes(): boolean;
}

/** The fields of one form, to be checked together when its main button is pressed. */
export class FormChecks {
  readonly #fields = new Set<CheckedField>();

  add(field: CheckedField): () => void {
    this.#fields.add(field);
    return () => {
      this.#fields.delete(field);
    };
  }

  /** True when every field passes. Otherwise those that don't say why, and the first of them gets the focus. */
  pass(): boolean {
    const failing = [...this.#fields].filter((field) => !field.passes()).map((field) => field.element);
    const [first] = failing.sort((one, other) =>
      one.compareDocumentPosition(other) & Node.DOCUMENT_POSITION_FOLLOWING ? -1 : 1,
    );
    first?.focus();
    return first === undefined;
  }
}

export function useFormChecks(): FormChecks {
  return useState(() => new FormChecks())[0];
}

const FormChecksContext = createContext<FormChecks | null>(null);

export interface AppFormProps {
  checks?: FormChecks;
  className?: string | undefined;
  children: ReactNode;
}

/**
 * Put the fields of a form inside it: `checks.pass()` then checks them all, the keyboard's "next" key walks through
 * them, and password managers see that they belong together.
 */
export function AppForm({ checks, className, children }: AppFormProps): ReactNode {
  return (
    <form className={className} noValidate onSubmit={(event) => event.preventDefault()}>
      <FormChecksContext value={checks ?? null}>{children}</FormChecksContext>
    </form>
  );
}

interface FieldCheck {
  /** What to show under the field now; null while there is nothing to say. */
  message: string | null;
  /** To be called when the member (not the page) has changed the text. */
  markEdited: () => void;
  /** The page has emptied the field: nothing is wrong with it yet. */
  startAnew: () => void;
}

/** Checks a field's text, by itself and with its form. The message is made while drawing, so it follows the language. */
export function useFieldCheck(
  elementRef: RefObject<HTMLElement | null>,
  text: string,
  check: TextCheck,
  time: CheckTime = 'whenAsked',
): FieldCheck {
  const checks = use(FormChecksContext);
  const [edited, setEdited] = useState(false);
  const [left, setLeft] = useState(false);
  const [asked, setAsked] = useState(false);
  const message = check(text) ?? null;
  const isShown = time === 'always' || asked || (time === 'whenLeft' && left);

  useEffect(() => {
    const element = elementRef.current;
    // Whoever has only visited the field may still begin.
    const leave = (): void => setLeft(edited);
    element?.addEventListener('focusout', leave);
    return () => element?.removeEventListener('focusout', leave);
  }, [elementRef, edited]);

  const passes = useEffectEvent(() => {
    setAsked(true);
    return message === null;
  });
  useEffect(() => {
    const element = elementRef.current;
    if (!checks || !element) return;
    return checks.add({ element, passes: () => passes() });
  }, [checks, elementRef]);

  return {
    message: isShown ? message : null,
    markEdited: () => setEdited(true),
    startAnew() {
      setEdited(false);
      setLeft(false);
      setAsked(false);
    },
  };
}
