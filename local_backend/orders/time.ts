import type { Backend } from '../backend.ts';
import { approveIdProofs } from '../id_proofs.ts';
import { members, notifications, orders, type Order, type Extension } from '../tables.ts';
import { moveOn } from './life.ts';
import { addDays, movedBy } from './period.ts';
import { nextStepOf, statusesWithSteps } from './steps.ts';

const day = 86_400_000;

/** Takes the order as far as time has. */
export function keepUp(backend: Backend, order: Order): Order {
  const step = nextStepOf(order);
  if (!step || step.at > Date.now()) return order;
  const changes = { ...step.changes, changedDate: new Date(step.at).toISOString() };
  return keepUp(backend, moveOn(backend, order, { kind: step.kind, by: 'time', changes }));
}

/** All that time alone does in the market. */
function keepAllUp(backend: Backend): void {
  const marks = statusesWithSteps.map(() => '?').join(', ');
  for (const order of backend.store.select(orders, `where status in (${marks})`, ...statusesWithSteps)) {
    keepUp(backend, order);
  }
  approveIdProofs(backend);
}

/** Lets time work on the market; call the result to stop it. */
export function startTime(backend: Backend): () => void {
  keepAllUp(backend);
  const timer = setInterval(() => keepAllUp(backend), 10_000);
  timer.unref();
  return () => clearInterval(timer);
}

/**
 * Lets days pass for all orders and identity proofs. They become so much older, since the phone's own calendar can't be moved: what was to
 * begin tomorrow begins today.
 */
export function letDaysPass(backend: Backend, days: number): void {
  const { store } = backend;
  const earlier = (date: string) => new Date(Date.parse(date) - days * day).toISOString();
  const extensionEarlier = <Kind extends Extension>(extension: Kind): Kind => ({
    ...extension,
    added: { ...extension.added, ...movedBy(-days, extension.added) },
  });
  for (const order of store.select(orders)) {
    store.update(orders, order.id, {
      ...movedBy(-days, order),
      returnedDate: order.returnedDate && addDays(order.returnedDate, -days),
      createdDate: earlier(order.createdDate),
      changedDate: earlier(order.changedDate),
      extensions: order.extensions.map(extensionEarlier),
      askedExtension: order.askedExtension && extensionEarlier(order.askedExtension),
    });
  }
  for (const { id, idProofSentDate } of store.select(members, 'where idProofSentDate is not null')) {
    store.update(members, id, { idProofSentDate: idProofSentDate && earlier(idProofSentDate) });
  }
  for (const { id, orderPeriod } of store.select(notifications)) {
    if (!orderPeriod) continue;
    store.update(notifications, id, { orderPeriod: { ...orderPeriod, ...movedBy(-days, orderPeriod) } });
  }
  keepAllUp(backend);
}
