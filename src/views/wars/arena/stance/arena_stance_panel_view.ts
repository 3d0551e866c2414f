import type { Stance } from '../../../../contract/wars';
import { QorLanguage } from '../../../../plugins/qor_language';
import type { Taps } from '../../../../plugins/qor_view';
import { act } from '../../../../ui/action';
import { clocks } from '../../../../ui/clocks';
import { html, plainText } from '../../../../ui/markup';
import { integer } from '../../../../ui/numbers';
import { trueLike } from '../../../../ui/outcome';
import { BottomPanel } from '../../../../ui/panel';
import { toast } from '../../../../ui/toast';
import { withTexts } from '../../base/region';

/** The stance that protects a competitor who doesn't attack. */
export class ArenaStancePanelView extends BottomPanel {
  override events: Taps<ArenaStancePanelView> = {
    'click #defensive_stance_toggle': 'toggleDefensiveStance',
    'click .bb_close_panel': 'close',
  };

  override async render(): Promise<void> {
    const answer = await this.ask('get_defensive_stance/', {
      req_id: 'BattleArena.renderDefenseChooser',
      dont_track: true,
      suppress_load_fn: true,
    });
    if (answer?.txn) this.show(answer.response);
    else if (answer) {
      this.close();
      toast.failure(QorLanguage.fetch('battle_arena.unable_to_read_stance'));
    }
  }

  /** The switch says what it is, and so what the next tap asks for. */
  async toggleDefensiveStance(_event: Event, knob: HTMLElement): Promise<void> {
    const on = knob.ariaChecked === 'true';
    const switched = await act(knob, on ? 'disable_defensive_stance/' : 'enable_defensive_stance/', {
      success: ['txn', trueLike],
      req_id: `BattleArena.${on ? 'disable' : 'render'}DefensiveStatus`,
    });
    if (!switched) return;
    const { answer } = switched;
    const unable = QorLanguage.fetch('battle_arena.unable_to_switch_stance');
    if (answer.txn) this.show(answer.response);
    else toast.failure(plainText(answer.response?.msg) || unable);
  }

  private show({ status, delay }: Stance = {}): void {
    const on = !trueLike(status);
    const seconds = Math.max(0, integer(delay) ?? 0);
    const note = seconds > 0 ? (on ? 'five_minute_delay' : 'please_try_again') : 'defensive_stance_copy';
    const page = withTexts('battle_arena', { on, seconds, note: QorLanguage.fetch(`battle_arena.${note}`) });
    if (!this.slideIn(html('battle_arena_stance_template', page))) return;
    clocks('stance_content_container', { done: () => this.render() });
  }
}
