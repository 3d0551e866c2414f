import { framework } from '../../../plugins/framework';
import { act, type Done } from '../../../ui/action';
import { openCard } from '../../../ui/cards';
import { byId, setText } from '../../../ui/dom';
import { draw, html, type Markup } from '../../../ui/markup';
import { integer, percentOf } from '../../../ui/numbers';
import { trueLike } from '../../../ui/outcome';
import { openPanel } from '../../../ui/panel';
import { picture } from '../../../ui/picture';
import type { Board, Table } from '../kind';
import {
  type Achievement,
  type Bet,
  type Card,
  cardFace,
  type HandAnswer,
  type HighLowGame,
  nextWager,
  progressOf,
  type WagerRange,
} from './hand';
import { banner, outcomeOf } from './outcome';
import { text, texts } from './texts';

const BUTTONS = {
  wager: 'minigame_highroller_wager_buttons_template',
  deal: 'minigame_highroller_pick_buttons_template',
  complete: 'minigame_highroller_play_again_template',
};

/** Higher or lower than the dealer's card. */
export class HighLow implements Board {
  readonly taps: Board['taps'] = {
    'click .bb_highroller_decrease_wager': () => this.step(-1),
    'click .bb_highroller_increase_wager': () => this.step(1),
    'click #highroller_deal_card_button': (_event, button) => this.deal(button),
    'click #highroller_high_card_button': (_event, button) => this.pick(button, 'higher'),
    'click #highroller_low_card_button': (_event, button) => this.pick(button, 'lower'),
    'click #highroller_go_back_button': () => this.table.leave(),
    'click #highroller_reset_button': (_event, button) => this.reset(button),
    'click #minigame_time': () => this.offerReset(),
  };

  private wager = 1;
  /** A card is on its way. */
  private drawing = false;
  private offered?: keyof typeof BUTTONS;

  constructor(private readonly table: Table<HighLowGame>) {}

  draw(): void {
    const { game } = this.table;
    draw('minigame_content', html('minigame_high_roller_template', texts(progressOf(game))));
    this.changed();
    this.sweep();
    this.offerNext();
  }

  /** How far the round is, and what it counts towards. */
  changed(): void {
    const { game } = this.table;
    const { wins, percent } = progressOf(game);
    setText('highroller_wins', wins);
    byId('highroller_progress')?.style.setProperty('width', `${percent}%`);
    draw('highroller_achievement', achievementStrip(game.achievement));
    byId('minigame_time')!.toggleAttribute('disabled', !game.active);
    // A hand that was dealt in time can be played.
    if (this.offered === 'wager' && !this.drawing) this.offerNext();
  }

  /** Another hand, or another round once this one is won or its time is up. */
  private offerNext(): void {
    const { active, first_game } = this.table.game;
    const next = active || first_game ? 'wager' : 'complete';
    if (next !== this.offered) this.offer(next);
  }

  private offer(buttons: keyof typeof BUTTONS): void {
    this.offered = buttons;
    this.table.offer(html(BUTTONS[buttons], texts({ stepper: this.stepper() })));
  }

  private stepper(): Markup {
    const steps = { less: Boolean(this.wagerAt(-1)), more: Boolean(this.wagerAt(1)) };
    return html('highroller_wager_choice_template', texts({ wager: this.wager, ...steps }));
  }

  private wagerAt(by: 1 | -1): number | undefined {
    return nextWager(this.wager, by, framework.config<WagerRange>('minigame.high_roller') as WagerRange);
  }

  private step(by: 1 | -1): void {
    if (this.drawing) return;
    this.wager = this.wagerAt(by) ?? this.wager;
    setText('highroller_card_back_wager', this.wager);
    draw('highroller_wager', this.stepper());
  }

  private async deal(button: HTMLElement): Promise<void> {
    if (this.drawing) return;
    this.sweep();
    const dealt = await this.ask(button, { wager: this.wager });
    if (!dealt || !button.isConnected) return;
    const { cards, achievement, game_timer, data } = dealt.answer;
    if (!dealt.success) {
      this.refuse(dealt.answer);
      return;
    }
    showCard('highroller_dealer_card', cards!.dealer!);
    this.table.update({
      ...(achievement && { achievement }),
      ...(game_timer && { game_timer, active: true }),
      ...(data?.chips !== undefined && { num_shots: data.chips }),
    });
    this.offer('deal');
  }

  private async pick(button: HTMLElement, bet: Bet): Promise<void> {
    if (this.drawing) return;
    const played = await this.ask(button, { bet_type: bet });
    if (!played || !button.isConnected) return;
    if (played.success) this.show(played.answer, bet);
    else this.refuse(played.answer);
  }

  private async ask(button: HTMLElement, data: object): Promise<Done<HandAnswer> | undefined> {
    this.drawing = true;
    const answered = await act<HandAnswer>(button, 'deal_card/', {
      method: 'POST',
      data: { game: this.table.game.id, ...data },
      success: ['txn', trueLike],
      waits: true,
      suppress_load_fn: true,
      req_id: 'MinigamePlayViewHighRoller.dealCard',
    });
    this.drawing = false;
    return answered;
  }

  private show(answer: HandAnswer, bet: Bet): void {
    const { cards, data, complete } = answer;
    showCard('highroller_player_card', cards!.player!);
    draw('highroller_banner', html('highroller_banner_template', banner(answer, bet)));
    this.table.tell(outcomeOf(answer, bet, this.wager, this.table.game.game_name));

    const wins = integer(data?.wins_earned);
    const total = integer(data?.wins_required);
    this.table.update({
      ...(wins !== undefined && total && { total_targets: total, targets_left: total - wins }),
      ...(data?.chips !== undefined && { num_shots: data.chips }),
      ...(complete && { active: false }),
    });
    this.offerNext();
    // The next free chip is on its way now.
    this.table.refresh();
  }

  /** Both cards lie face down. */
  private sweep(): void {
    draw('highroller_dealer_card', html('highroller_card_back_wager_template'));
    draw('highroller_player_card', html('highroller_card_back_wager_template', { wager: this.wager }));
    setText('highroller_banner', '');
    this.table.tell();
  }

  private refuse({ msg = {} }: HandAnswer): void {
    this.sweep();
    this.offerNext();
    // Its time may be up.
    this.table.refresh();
    openCard('minigame_highroller_error', {
      ...msg,
      shop: () => this.table.openShop(),
      reset: (button: HTMLElement) => this.reset(button),
    });
  }

  private offerReset(): void {
    openPanel('minigame_reset_panel_view', {
      wins: progressOf(this.table.game).wins,
      reset: (button: HTMLElement) => this.reset(button),
    });
  }

  private async reset(button: HTMLElement): Promise<void> {
    const { table } = this;
    const begun = await act<{ minigame?: HighLowGame; status?: Partial<HighLowGame> } & Partial<HighLowGame>>(
      button,
      'reset_minigame/',
      {
        method: 'POST',
        data: { minigame_id: table.game.id },
        success: ['minigame', Boolean],
        waits: true,
        req_id: 'MinigamePlayViewHighRoller.resetMinigame',
      },
    );
    if (!begun?.success || !button.isConnected) return;
    const { minigame, status, game_timer } = begun.answer;
    table.update({ ...minigame, ...status, ...(game_timer && { game_timer }) });
    this.draw();
  }
}

const showCard = (id: string, card: Card): void =>
  draw(id, html('highroller_card_contents_template', cardFace(card)));

function achievementStrip(achievement?: Achievement): Markup {
  const known = achievement && {
    known: true,
    picture: `${framework.config('framework.cdn_url')}achievements/${achievement.image}`,
    title: achievement.text,
    percent: percentOf(Number(achievement.completed), Number(achievement.count)),
  };
  const none = { picture: picture('default_ach_icon'), title: text('no_achievement'), percent: 0 };
  return html('highroller_achievement_template', texts(known ?? none));
}
