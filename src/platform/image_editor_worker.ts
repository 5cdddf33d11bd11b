/*
 * Answers each message with the edited picture, or null when drawing fails.
 */
import { drawEdited } from './draw_edited.ts';

addEventListener('message', ({ data: [image, edit] }: MessageEvent<Parameters<typeof drawEdited>>) => {
  void drawEdited(image, edit).then(postMessage, () => postMessage(null));
});
