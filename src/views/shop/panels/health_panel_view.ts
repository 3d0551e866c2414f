import { loadedPlayer } from '../../../app/loaded_player';
import { QorLanguage, type TextOf } from '../../../plugins/qor_language';
import { act } from '../../../ui/action';
import { plainText } from '../../../ui/markup';
import { equalsOne } from '../../../ui/outcome';
import { path } from '../../../ui/path';
import { showRefusal } from '../../../ui/result_panel';
import { GaugePanel, notYet } from './gauge_panel';
import { heals } from './gauges';

const text = (key: TextOf<'heal_panel'>): string => QorLanguage.fetch(`heal_panel.${key}`);

/** The medic takes cash. */
export class HealthPanelView extends GaugePanel {
  protected readonly gauge = 'hp';
  protected readonly name = 'health';

  override events = {
    'click .bb_close_panel': 'close',
    'click #bb_health_panel_heal': (_event: Event, control: HTMLElement) => this.heal(control),
    'click #bb_health_panel_power_heal': (_event: Event, control: HTMLElement) => this.heal(control, 1),
  };

  override async render(): Promise<void> {
    this.announce();
    const prices = await this.ask('do_get_heal_cost/', {
      req_id: 'HealthPanelView.render',
      dont_track: true,
    });
    if (!prices) return;
    const open = this.canRefill();
    const offered = heals(prices);
    const tooDear = offered.find(({ affordable }) => !affordable);
    const desc = [text('heal_desc')];
    if (tooDear) {
      const key = tooDear === offered[0] ? 'cant_afford_heal' : 'cant_afford_p_heal';
      desc.push(text(key).replace('%s', tooDear.price));
    }
    this.show({
      texts: 'heal_panel',
      seconds: prices.hp_curr,
      clock: prices.hp_timer,
      desc: open ? desc.join(' ') : notYet('heal_panel', 'hp'),
      controls: offered.map(({ id, label, price, affordable }, index) => ({
        id,
        face: index === 0 ? 'yellow-button' : 'blue-button',
        label: text(label),
        price,
        disabled: !open || !affordable,
      })),
    });
  }

  private async heal(control: HTMLElement, ...power: number[]): Promise<void> {
    const player = loadedPlayer();
    if (!player) return;
    const healed = await act(control, path('do_heal_user', player.get('hp_code') ?? '', ...power), {
      success: ['response.txn', equalsOne],
      req_id: 'HealthPanelView.heal',
    });
    if (!healed) return;
    this.close();
    if (healed.success) {
      this.framework.notify('health_earned', 'app_user');
      this.framework.notify('health_purchased', 'app_user');
    } else if (healed.record) showRefusal(plainText(healed.message));
  }
}
