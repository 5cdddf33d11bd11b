import type { LoadingFailure } from '#core/loading.ts';

/** "refused": nothing has changed. "unreachable": nobody knows. */
export interface OrderFailed extends LoadingFailure {
  readonly type: 'OrderFailed';
}

export function orderFailed({ kind, message, isAnswered }: LoadingFailure): OrderFailed {
  return { type: 'OrderFailed', kind, message, isAnswered };
}
