import type { OwnBackend } from './local_backend.ts';

interface Received {
  message: { event?: string; properties?: Record<string, unknown> };
}

/** The names of the events that analytics has been told of since the journey began. */
export async function toldEvents(backend: OwnBackend): Promise<string[]> {
  const received = await backend.read<Received[]>('/stand-ins/analytics/received');
  return received.flatMap(({ message }) => message.event ?? []);
}

/** What analytics has last been told with an event. */
export async function toldWith(backend: OwnBackend, event: string): Promise<Record<string, unknown>> {
  const received = await backend.read<Received[]>('/stand-ins/analytics/received');
  return received.findLast(({ message }) => message.event === event)?.message.properties ?? {};
}
