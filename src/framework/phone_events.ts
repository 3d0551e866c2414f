import type { EventService } from './types';

/** What the phone tells the page, passed on to everyone on the channel `system`. */
export class PhoneEvents {
  constructor(private readonly framework: EventService) {}

  appResigningCallback(): void {
    this.framework.notify('app_resigning', 'system');
  }

  appActivatingCallback(): void {
    this.framework.notify('app_activating', 'system');
  }

  appAttributionLoaded(): void {
    this.framework.notify('app_attribution_loaded', 'system');
  }

  keyboardWillShow(height: number): void {
    this.framework.notify('keyboard_will_show', 'system', { height });
  }

  keyboardDidHide(): void {
    this.framework.notify('keyboard_did_hide', 'system');
  }
}
