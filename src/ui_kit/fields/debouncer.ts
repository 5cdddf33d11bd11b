const pauseMilliseconds = 1000;

/** Runs an action once the member has stopped typing for a second; of several, only the last one. */
export class Debouncer {
  #timer: ReturnType<typeof setTimeout> | undefined;

  run(action: () => void): void {
    this.cancel();
    this.#timer = setTimeout(action, pauseMilliseconds);
  }

  cancel(): void {
    clearTimeout(this.#timer);
  }
}
