import { formatNumber } from '../../../app/controller/format';
import type { Count } from '../../../contract/values';
import { some } from '../../../plugins/given';
import { QorLanguage, type TextOf } from '../../../plugins/qor_language';
import type { Taps } from '../../../plugins/qor_view';
import { act } from '../../../ui/action';
import { byId } from '../../../ui/dom';
import { clean, draw, htmlWith } from '../../../ui/markup';
import { figure } from '../../../ui/numbers';
import { serverError, trueLike } from '../../../ui/outcome';
import { BottomPanel } from '../../../ui/panel';
import { path } from '../../../ui/path';
import type { PanelTarget } from './profile_response_panel_view';

const part = htmlWith('defense_panel');

/** Ambushes and booby traps: each is quoted first, then set. */
export class ProfileDefensePanelView extends BottomPanel {
  override events: Taps<ProfileDefensePanelView> = {
    'click #bb_close_defense_panel': 'close',
    'click #bb_counter_attack': 'ambushPlayer',
    'click #bb_ambush_confirm': 'confirmAmbushPlayer',
    'click #bb_bounty_trap': 'bountyTrapPlayer',
    'click #bb_bounty_confirm': 'confirmBountyTrapPlayer',
  };

  private target?: PanelTarget['target'];

  override postInit(options: Parameters<BottomPanel['postInit']>[0] & PanelTarget = {}): void {
    super.postInit(options);
    if (options.target) this.target = options.target;
  }

  override render(): void {
    this.slideIn(part('defense_panel_template'));
  }

  async ambushPlayer(_event: Event, button: HTMLElement): Promise<void> {
    const quote = await this.send(button, 'do_ambush_target', 0, 'ambushPlayer');
    if (quote) this.offer('bb_ambush_confirm', 'confirm');
  }

  /** One more can follow at once, for the price that it costs by then. */
  async confirmAmbushPlayer(_event: Event, button: HTMLElement): Promise<void> {
    const set = await this.send(button, 'do_ambush_target', 1, 'confirmAmbushPlayer');
    if (!set) return;
    const again = await this.framework.ask(path('do_ambush_target', this.target!.u_id, 0), {
      req_id: 'DefensePanel.ambush',
      waits: true,
    });
    const { action, cost } = (again.state === 'answered' && some(again.answer.response)) || {};
    const price = action ? formatNumber(figure(cost), { truncate: true }) : undefined;
    this.offer('bb_ambush_confirm', 'counter_again', price);
  }

  async bountyTrapPlayer(_event: Event, button: HTMLElement): Promise<void> {
    const quote = await this.send(button, 'do_bounty_trap_target', 0, 'bountyTrapPlayer');
    if (quote) this.offer('bb_bounty_confirm', 'confirm');
  }

  async confirmBountyTrapPlayer(_event: Event, button: HTMLElement): Promise<void> {
    const set = await this.send(button, 'do_bounty_trap_target', 1, 'confirmBountyTrapPlayer');
    if (set) byId('defense_panel_button_contents')?.replaceChildren();
  }

  /** Shows what the server says. False when there is nothing more to offer. */
  private async send(
    button: HTMLElement,
    action: 'do_ambush_target' | 'do_bounty_trap_target',
    commit: 0 | 1,
    name: string,
  ): Promise<boolean> {
    const done = await act(button, path(action, this.target!.u_id, commit), {
      req_id: `ProfileDefensePanelView.${name}`,
      success: ['response.txn', trueLike],
    });
    if (!done) return false;
    if (!done.record) {
      this.close();
      return false;
    }
    draw('defense_panel_button_msg', clean(done.success ? done.message : ''));
    if (!done.success) {
      const refusal = done.record.mobile_error || done.message || serverError();
      draw('defense_panel_button_contents', clean(refusal));
    }
    return done.success;
  }

  private offer(id: string, text: TextOf<'defense_panel'>, cost?: Count): void {
    const label = QorLanguage.fetch(`defense_panel.${text}`);
    const button = part('defense_panel_confirm_button_template', { id, label, cost });
    draw('defense_panel_button_contents', button);
  }
}
