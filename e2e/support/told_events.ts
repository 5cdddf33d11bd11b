import type { OwnBackend } from './local_backend.ts';

interface Received {
  message: { event?: string };
}

/** The names of the events that analytics has been told of since the journey began. */
export async function toldEvents(backend: OwnBackend): Promise<string[]> {
  const received = await backend.read<Received[]>('/stand-ins/analytics/received');
  return received.flatMap(({ message }) => message.event ?? []);
}
