import { formatCountdownTime } from '../../../app/controller/format';
import { loadedPlayer } from '../../../app/loaded_player';
import { QorLanguage } from '../../../plugins/qor_language';
import { countdown } from '../../../ui/countdown';
import { html } from '../../../ui/markup';
import { integer } from '../../../ui/numbers';
import { BottomPanel } from '../../../ui/panel';
import { path } from '../../../ui/path';
import { refillTokens } from '../refill/war_tokens';

type Id = number | string;

/** Sells war tokens, for the player or as a gift to an ally. */
export class TokenPanelView extends BottomPanel {
  override events = {
    'click .bb_close_panel': 'close',
    'click .bb_token_panel_buy': (_event: Event, control: HTMLElement) => this.buyTokens(control),
  };

  override async render(tokens: Id, receiver?: Id, tokens_max?: Id, wait?: Id | false): Promise<void> {
    this.framework.notify('launching_token_panel', 'panel');
    const ally =
      receiver && (await this.ask(path('load_user_data', receiver), { req_id: 'InlineCardView.buyTokens' }));
    const seconds = integer(wait) ?? 0;
    const page = {
      tokens,
      token_max: tokens_max,
      token_cost: this.framework.config('faction_wars.token_refill_cost'),
      refill_qty: this.framework.config('faction_wars.token_refill_qty'),
      user_id: receiver,
      ally: ally && ally.user,
      clock: seconds > 0 && formatCountdownTime(seconds),
    };
    if (!this.slideIn(html('token_panel_template', QorLanguage.extend('token_panel', page)))) return;
    if (seconds > 0) {
      const id = 'fw_token_modal_timer';
      countdown({ id, element: 'fw_token_countdown', seconds });
    }
  }

  private async buyTokens(control: HTMLElement): Promise<void> {
    const player = loadedPlayer();
    const own = player ? String(player.get('user_id')) : '';
    if (await refillTokens(control, control.dataset.uid || own)) this.close();
  }
}
