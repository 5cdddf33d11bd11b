/** Nothing has changed at the back end, or it is only known that the answer got lost. The message is ready to show. */
export interface OrderFailed {
  readonly type: 'OrderFailed';
  readonly message: string;
}

export function orderFailed({ message }: { readonly message: string }): OrderFailed {
  return { type: 'OrderFailed', message };
}
