import { findView } from './registered';

/** A short text near the top of the page that tells how an action went. `z-2500` lifts it over modals. */
export const toast = {
  success(text: string, zClass?: string): void {
    const view = findView('generic_response_view');
    if (view) view.successResponse(text, zClass);
  },
  failure(text: string, zClass?: string): void {
    const view = findView('generic_response_view');
    if (view) view.failureResponse(text, zClass);
  },
};
