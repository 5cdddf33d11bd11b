import { pair } from '#core/language.ts';
import { HttpFailure } from '#platform/http.ts';

/** The reply's HTTP status says that the service itself failed. */
export class RefusedStatus extends Error {
  override readonly name = 'RefusedStatus';
  readonly status: number;

  constructor(status: number) {
    super(`Refused with HTTP status ${status}`);
    this.status = status;
  }
}

const noConnection = (): string =>
  pair(
    'Please check your internet connection & try again.',
    'لا يوجد اتصال بالإنترنت. يرجى التحقق والمحاولة من جديد.',
  );

export const unexpectedError = (): string =>
  pair('Unexpected error. Please try again later.', 'حصل خطأ، الرجاء اعادة المحاولة');

const unauthorised = (): string => pair('Unauthorized request.', 'الطلب غير مصرح به.');

const messageOfStatus: Readonly<Record<number, () => string>> = {
  400: () => pair('Bad request.', 'الطلب غير صحيح.'),
  401: unauthorised,
  403: unauthorised,
  404: () => pair('Page not found.', 'الصفحة غير موجودة.'),
  408: noConnection,
  409: () => pair('Conflict error.', 'حدث تعارض في البيانات.'),
  500: () => pair('Server error. Please try again later.', 'حدث خطأ في الخادم. الرجاء المحاولة لاحقاً.'),
  503: () =>
    pair('Service is unavailable. Please try again later', 'الخدمة غير متاحة حالياً. الرجاء المحاولة لاحقاً'),
  522: noConnection,
};

/** Whether something has answered at all, be it with a failure of its own. */
export function isAnswered(error: unknown): boolean {
  if (error instanceof RefusedStatus) return messageOfStatus[error.status] !== noConnection;
  return !(error instanceof HttpFailure);
}

/**
 * The message to show for anything that went wrong, in the language of the moment. A text is a message already, such
 * as the one that a reply carries.
 */
export function mapNetworkError(error: unknown): string {
  if (typeof error === 'string' && error !== '') return error;
  if (error instanceof HttpFailure)
    return error.reason === 'cancelled' ? 'Request cancelled.' : noConnection();
  if (error instanceof RefusedStatus) return (messageOfStatus[error.status] ?? unexpectedError)();
  return unexpectedError();
}
