/** How the next request to a path ends, in place of the back end's own answer. */
export interface Failure {
  /** An endpoint's path, "api/Product/Home", or an outside service's, "stand-ins/cards/tokens"; "*" for the next endpoint. */
  readonly path: string;
  /** The HTTP status, for instance 503. */
  readonly status?: number;
  /** Milliseconds before anything is answered. Alone, the true answer comes late. */
  readonly delay?: number;
  /** The true answer is made at once, and sent once this has ended. */
  readonly heldUntil?: Promise<unknown>;
  /** What is sent: a text as it stands (also one that isn't JSON), anything else as JSON. */
  readonly body?: unknown;
  /** A refusal as the back end words it: the envelope with this message and status 400. */
  readonly refusal?: string;
  /** Nothing is ever answered. */
  readonly silent?: boolean;
  /** What was asked for is done, but the answer gets lost on its way. */
  readonly lost?: boolean;
  /** The same, but the connection ends without a byte: Chromium then sends the request once more by itself. */
  readonly dropped?: boolean;
  /** The true answer without this key, however deep it lies: "responseRate". */
  readonly without?: string;
  /** How often; 1 when it isn't given. */
  readonly times?: number;
}

/** What a test or a curious developer can set from outside, and read back. */
export interface StandIns {
  /** Which update the version check offers. */
  update: 'none' | 'soft' | 'forced';
  failNext(failure: Failure): void;
  takeFailure(path: string): Failure | undefined;
  /** The failures that no request has met yet. */
  readonly failuresAhead: readonly Failure[];
  /** Takes everything back to plain answers. */
  reset(): void;
}

export function makeStandIns(): StandIns {
  let failures: (Failure & { left: number })[] = [];
  return {
    update: 'none',
    failNext(failure) {
      failures.push({ ...failure, path: failure.path.replace(/^\//, ''), left: failure.times ?? 1 });
    },
    get failuresAhead() {
      return failures;
    },
    takeFailure(path) {
      const failure = failures.find(
        (each) => each.path === path || (each.path === '*' && path.startsWith('api/')),
      );
      if (failure) {
        failure.left -= 1;
        failures = failures.filter((each) => each.left > 0);
      }
      return failure;
    },
    reset() {
      failures = [];
      this.update = 'none';
    },
  };
}

export function withoutKey(value: unknown, key: string): unknown {
  if (Array.isArray(value)) return value.map((each) => withoutKey(each, key));
  if (typeof value !== 'object' || value === null) return value;
  return Object.fromEntries(
    Object.entries(value)
      .filter(([name]) => name !== key)
      .map(([name, inner]) => [name, withoutKey(inner, key)]),
  );
}
