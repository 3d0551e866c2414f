import type { User } from '../../../app/models/user';
import type { Channel, EventName } from '../../../events';
import type { Callback, EventData } from '../../../framework/types';
import { findCardKind } from '../../../ui/cards';
import { closeLayer } from '../../../ui/layers';
import { html } from '../../../ui/markup';
import { toggleSection } from '../../../ui/section';
import { isWebAddress } from '../../../ui/web_address';
import { CardLayer, placeOf } from '../card_layer';
import { pushAlerts } from '../progress/alerts';

/** Refills and seasons take the player's attention: a card that offered them has done its work. */
const CLOSED_BY = new Set<EventName>([
  'energy_purchased',
  'launching_energy_panel',
  'launching_health_panel',
  'launching_stamina_panel',
  'launching_token_panel',
  'launching_hoard_panel',
  'launching_season_panel',
  'launching_fw_health_panel',
]);

/** The small modal cards that any screen may open: messages, results, rewards, offers. */
export class InlineCardView extends CardLayer {
  protected readonly layer = 'inline_card';
  protected readonly channels: Channel[] = ['app', 'app_user', 'panel'];
  protected readonly controls = {
    'click .alert-close': 'closeByTap',
    'click .bb_close_inline_card': 'closeByTap',
    'click #bb_inline_card_modal': 'closeByTap',
    'click .toggle-div': 'toggleDetails',
    'click .web-page-url': 'openPage',
  };

  /** Runs once, when the next card is dismissed; a card that merely takes another's place leaves it waiting. */
  callbacks: { close?: Callback } = {};

  /** What the player has reached comes up by itself, whichever answer tells of it. */
  override postInit({ user }: { user?: User } = {}): void {
    super.postInit();
    this.stopListening();
    if (!user) return;
    this.listenTo(user, 'change:alert', () => pushAlerts(user));
    // The first record came before anybody listened. The tutorial has led past its card.
    if (!user.get('ftue_key')) pushAlerts(user);
  }

  override render(name: string, data?: unknown): this {
    const kind = findCardKind(this.layer, name);
    if (!kind) return this;
    const place = placeOf(kind, data) ?? (kind.whole_page && 'over-header');
    const frame = html('generic_inline_card_template', { place });
    this.open(kind, data, frame, kind.whole_page ? undefined : 'header');
    return this;
  }

  /** Silent: nobody hears of it. */
  dismissCard(silent?: unknown): false {
    closeLayer('inline_card_container');
    const { close } = this.callbacks;
    this.callbacks.close = undefined;
    close?.execute();
    if (silent !== true) this.framework.notify('inline_card_dismissed', 'app');
    return false;
  }

  override close(silent?: boolean): void {
    this.dismissCard(silent);
  }

  override handleEvent(event: EventName, data: EventData): void {
    if (CLOSED_BY.has(event)) this.card?.close();
    super.handleEvent(event, data);
  }

  /** One tap may reach several closing controls, the button and the box around it. */
  closeByTap(): false {
    this.card?.close();
    return false;
  }

  toggleDetails(_event: Event, control: HTMLElement): void {
    toggleSection(control);
  }

  openPage(_event: Event, control: HTMLElement): void {
    const { url } = control.dataset;
    if (isWebAddress(url)) this.framework.openWebPage(url);
  }
}
