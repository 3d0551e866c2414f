import { openScreen } from '../../../app/open_screen';
import type { ScreenName } from '../../../app/screens';
import { QorLanguage, type Token } from '../../../plugins/qor_language';
import { openCard } from '../../../ui/cards';
import { type Control, GaugePanel, notYet } from './gauge_panel';

/** Energy and stamina come back with time, or for credits. */
abstract class RefillPanel extends GaugePanel {
  /** Where they are spent, by the control that leads there. */
  protected abstract override readonly name: 'energy' | 'stamina';
  protected abstract readonly leads: Record<string, readonly [label: Token, screen: ScreenName]>;

  override events = { 'click .bb_close_panel': 'close', 'click .gauge-panel-way': this.follow };

  override async render(): Promise<void> {
    const { name, gauge } = this;
    this.announce();
    const answer = await this.ask(`do_get_${name}_cost/`, {
      req_id: `${this.view_name}.render`,
      dont_track: true,
    });
    if (!answer) return;
    const [seconds, clock] =
      'en_curr' in answer ? [answer.en_curr, answer.en_timer] : [answer.st_curr, answer.st_timer];
    const texts = `${name}_panel` as const;
    const words: Record<string, string | undefined> = QorLanguage.getDictionary(texts);
    const open = this.canRefill(Number(this.framework.config('ftue_free_refill_lvl')));
    const leads = Object.entries(this.leads).map(
      ([id, [label]]): Control => ({
        id,
        face: 'blue-button',
        label: QorLanguage.fetch(label),
      }),
    );
    const refill: Control = {
      id: `bb_${name}_panel_buy`,
      face: 'yellow-button',
      label: words[`refill_${name}`]!,
      disabled: !open,
    };
    this.show({
      texts,
      seconds,
      clock,
      desc: open ? words[`${name}_desc`]! : notYet(texts, gauge),
      controls: [refill, ...leads],
    });
  }

  private follow(_event: Event, { id }: HTMLElement): void {
    const [, screen] = this.leads[id] ?? [];
    this.close();
    if (screen) openScreen(screen);
    else openCard(`no_${this.name}`);
  }
}

export class EnergyPanelView extends RefillPanel {
  protected readonly gauge = 'en';
  protected readonly name = 'energy';
  protected readonly leads = {
    bb_energy_panel_do_jobs: ['energy_panel.do_jobs', 'quest_list_view'],
  } as const;
}

export class StaminaPanelView extends RefillPanel {
  protected readonly gauge = 'st';
  protected readonly name = 'stamina';
  protected readonly leads = {
    bb_stamina_panel_go_to_battle: ['stamina_panel.fight_pvp', 'fight_list_view'],
    bb_stamina_panel_go_to_bosses: ['stamina_panel.fight_bosses', 'boss_list_view'],
  } as const;

  override async render(): Promise<void> {
    await super.render();
    // Bosses may still be locked.
    this.framework.notify('stamina_panel_launched', 'panel', { context: 'stamina_panel' });
  }
}
