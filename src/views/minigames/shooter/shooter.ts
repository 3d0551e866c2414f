import { logAnalyticsEvent } from '../../../app/controller/analytics';
import type { ShooterGame, ShotOutcome } from '../../../contract/minigames';
import { askOnce } from '../../../ui/action';
import { byId, setText } from '../../../ui/dom';
import { draw, html } from '../../../ui/markup';
import { integer } from '../../../ui/numbers';
import { path } from '../../../ui/path';
import type { ResultBox } from '../../../ui/result_box';
import { rewardTiles } from '../../../ui/rewards';
import type { Board, Table } from '../kind';
import { part, text, unitsOf } from '../texts';
import { gains, things, together } from '../winnings';

/** What stands on the fence, by the range's theme. */
const TARGETS: Record<string, string[]> = {
  tin: ['icon-opened-food-can', 'icon-oil-can', 'icon-soda-can', 'icon-jerrycan'],
};
const PLAIN = ['icon-archery-target'];

/** One target after the other, a shot for each. */
export class Shooter implements Board {
  readonly taps: Board['taps'] = {
    'click .minigame-start-button-action': (_event, button) => this.act(button, 'do_minigame_start'),
    'click .minigame-shoot-button-action': (_event, button) => this.act(button, 'do_minigame_shoot'),
    'click #target-area': (_event, target) => this.act(target, 'do_minigame_shoot'),
    'click .minigame-store-action': () => this.table.openShop(),
  };

  private acting = false;

  constructor(private readonly table: Table<ShooterGame>) {}

  draw(): void {
    const { game } = this.table;
    draw('minigame_content', part('mini_game_play_shooter_template', game));
    this.changed();
    this.raise();
  }

  /** What is left to shoot, and to shoot with. */
  changed(): void {
    const { game } = this.table;
    const sells = game.store_open && !game.first_game;
    const state = { ...game, clip: clipOf(game), has_bar: Boolean(game.rate_text), sells };
    draw('range_state', part('mini_game_state_shooter_template', state));
    this.table.offer(part('mini_game_buttons_shooter_template', game));
    this.table.sell(sells);
    // Free ones come only while there is room for them.
    if (game.active && !game.shot_timer) {
      setText('minigame_next', `${text('free')} ${unitsOf(game, 'shots')} ${text('full')}`);
    }
    byId('target-area')?.toggleAttribute('disabled', !game.active);
  }

  /** The next target comes up where one has fallen. */
  private raise(fallen?: string): void {
    const next = this.table.game.active && this.target();
    draw('target-area', html('mini_game_target_shooter_template', { fallen, next }));
  }

  private target(): string {
    const { container_theme_name, targets_left } = this.table.game;
    const targets = TARGETS[container_theme_name] ?? PLAIN;
    return targets[(integer(targets_left) ?? 0) % targets.length]!;
  }

  private async act(control: HTMLElement, action: 'do_minigame_start' | 'do_minigame_shoot'): Promise<void> {
    const { table } = this;
    const { id, u_id } = table.game;
    // The target and its button are one control.
    if (this.acting) return;
    const starts = action === 'do_minigame_start';
    if (starts) logAnalyticsEvent('minigame', { action: 'start', id });
    this.acting = true;
    const range = byId('target-area')!;
    const reply = await askOnce(control, path(action, id, u_id), {
      waits: true,
      suppress_load_fn: true,
      req_id: `MinigamePlayViewShooter.${starts ? 'startGame' : 'doShoot'}`,
    });
    this.acting = false;
    // The button may have been drawn anew meanwhile: the player is still here.
    if (reply.state !== 'answered' || !range.isConnected) return;
    const { minigame, response, generic_response } = reply.answer;
    const fallen = response && isHit(response) ? this.target() : undefined;
    table.update(minigame);
    this.raise(fallen);
    if (response) {
      table.tell(response.txn == null ? undefined : shotResult(response, table.game.ammo_label_upper));
    } else if (generic_response) {
      table.tell({ color: generic_response.txn ? 'green' : 'red', msg: generic_response.msg });
    }
  }
}

/** The places of the clip. */
function clipOf({ shots_to_show, max_shots_to_show }: ShooterGame) {
  const full = integer(shots_to_show) ?? 0;
  const length = Math.max(full, integer(max_shots_to_show) ?? 0);
  return Array.from({ length }, (_, place) => ({ full: place < full }));
}

/** A shot fells its target whether or not there was something behind it. */
const isHit = ({ state }: ShotOutcome): boolean => Boolean(state?.won_payout || state?.missed_payout);

function shotResult(outcome: ShotOutcome, ammo: string): ResultBox {
  const { txn, message, state, payout, clear_payout: bonus, buy_shots } = outcome;
  const won = together(payout, bonus);
  const found = things(won);
  const title = isHit(outcome) && text(state?.won_payout ? 'payout_title' : 'payout_missed_title');
  const words = [...(bonus ? [text('clear_payout'), bonus.title] : []), title, message];
  return {
    color: txn ? 'green' : 'red',
    msg: words.filter(Boolean).join(' '),
    rows: gains(won),
    content: found.length > 0 ? rewardTiles(found) : undefined,
    footer: buy_shots && part('minigame_buy_shots_template', { ammo }),
  };
}
