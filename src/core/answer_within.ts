/** What is asked for, or nothing once so much time has passed: on a bad line nobody waits for what is only good to know. */
export function answerWithin<Value>(milliseconds: number, asked: Promise<Value>): Promise<Value | undefined> {
  const silence = new Promise<undefined>((resolve) => {
    setTimeout(resolve, milliseconds);
  });
  return Promise.race([asked, silence]);
}
