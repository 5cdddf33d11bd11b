/*
 * Sends a contact form to the back end and turns the outcome into a state: an answer of kind
 * 'done' gives ContactUsSent, and every other kind gives ContactUsFailed with the message that
 * came with it.
 */
import { callBackend } from '#backend/client.ts';
import type { ContactUsBody } from '#backend/models/requests.ts';
import { appController } from '#core/controller.ts';

type ContactUsEvent = { type: 'ContactUsSubmitted'; body: ContactUsBody };

type ContactUsState =
  | { type: 'ContactUsInitial' }
  | { type: 'ContactUsSent' }
  | { type: 'ContactUsFailed'; message: string };

export const contactUsController = appController<ContactUsEvent, ContactUsState>({
  initial: { type: 'ContactUsInitial' },
  on: {
    async ContactUsSubmitted({ body }) {
      const sent = await callBackend('submitContactUs', { body });
      return sent.kind === 'done'
        ? { type: 'ContactUsSent' }
        : { type: 'ContactUsFailed', message: sent.message };
    },
  },
});
