import type { CalendarGame, Doors, OpenedDoor } from '../../../contract/minigames';
import { framework } from '../../../plugins/framework';
import { act } from '../../../ui/action';
import { openCard } from '../../../ui/cards';
import { byId, setText } from '../../../ui/dom';
import { draw, plainText } from '../../../ui/markup';
import { integer } from '../../../ui/numbers';
import { equalsOne } from '../../../ui/outcome';
import { path } from '../../../ui/path';
import type { ResultBox } from '../../../ui/result_box';
import { rewardTiles } from '../../../ui/rewards';
import { toast } from '../../../ui/toast';
import type { Board, Table } from '../kind';
import { part, text } from '../texts';
import { gains, things, together } from '../winnings';
import { bonusOf, dateText, doorRows, doorsOf } from './doors';

const CLOSED = 'minigame-day_shooter-target';
const OPEN = 'minigame-day_shooter-target-shot';

/** Doors in front of a picture. Each takes a key, and none of them makes the next one wait. */
export class Calendar implements Board {
  readonly taps: Board['taps'] = {
    [`click .${CLOSED}`]: (_event, door) => this.open(door),
    'click #bb_minigame_view_img': () => this.viewPicture(),
    'click #bb_minigame_play_again': () => this.table.restart(),
    'click #bb_minigame_close': () => this.table.leave(),
  };

  /** Doors whose answer is on its way. */
  private opening = 0;

  constructor(private readonly table: Table<CalendarGame>) {}

  async draw(): Promise<boolean> {
    const answer = await this.ask();
    if (answer) this.lay(answer);
    return Boolean(answer);
  }

  /** Loading the game begins the next round of a cleared one, before the player has seen what they won. */
  async reload(): Promise<void> {
    const answer = await this.ask();
    if (!answer) return;
    if (integer(answer.targets_left) === 0) this.lay(answer);
    else await this.table.restart();
  }

  /** The door that is being opened may be the last one. */
  risksNewRound(): boolean {
    return this.opening > 0 || integer(this.table.game.targets_left) === 0;
  }

  private async ask(): Promise<Doors | undefined> {
    const answer = await this.table.ask('get_calendar_doors', { req_id: 'MinigamePlayView.render' });
    // The game's own record may not tell how long the calendar hangs, nor how many doors are left.
    if (answer) this.table.update({ game_timer: answer.game_timer, targets_left: answer.targets_left });
    return answer;
  }

  private lay(answer: Doors): void {
    const { targets_label } = this.table.game;
    const page = { ...answer, targets_label, doors: doorRows(answer) };
    draw('minigame_content', part('minigame_calendar_template', page));
    if (answer.start_ts) {
      const dates = { starts: dateText(answer.start_ts), ends: dateText(answer.end_ts) };
      this.table.rest(part('minigame_dates_template', dates));
    }
    if (integer(answer.targets_left) === 0) this.reveal();
  }

  changed(): void {
    setText('minigame_doors_left', this.table.game.targets_left);
  }

  private async open(door: HTMLElement): Promise<void> {
    const { table } = this;
    const { id, u_id } = table.game;
    const { door: place = '', row = '' } = door.dataset;
    this.opening += 1;
    const opened = await act(door, path('do_minigame_shoot_target', id, u_id, place, row), {
      success: ['response.txn', equalsOne],
      waits: true,
      suppress_load_fn: true,
      req_id: 'MinigamePlayView.doShootTarget',
    });
    this.opening -= 1;
    if (!door.isConnected) return;
    if (opened) {
      table.update(opened.answer.minigame);
      if (opened.success) this.show(door, opened.record);
      else this.refuse(plainText(opened.message));
    }
    if (this.opening === 0) this.follow();
  }

  private show(door: HTMLElement, outcome: OpenedDoor): void {
    openDoor(door);
    this.table.tell(doorResult(outcome));
    if (bonusOf(outcome)) this.reveal(outcome);
  }

  private refuse(message: string): void {
    if (!message.includes('Purchase more')) {
      if (message.trim()) toast.failure(message);
    } else if (this.opening === 0) openCard('no_keys', { bottom: 52 });
  }

  /** One door may have changed others. */
  private async follow(): Promise<void> {
    const answer = await this.ask();
    if (!answer) return;
    for (const { door, open } of doorsOf(answer)) {
      const standing = byId(`target_area_${door}`);
      if (standing && open) openDoor(standing);
    }
  }

  /** All doors are open. */
  private reveal({ completed, max_plays }: Partial<OpenedDoor> = {}): void {
    const picture = byId('calendar_bg') as HTMLImageElement;
    const wall = picture.parentElement!;
    wall.classList.add('calendar-cleared');
    // It's wider than the page, once it's there.
    const showMiddle = () => wall.scrollTo((wall.scrollWidth - wall.clientWidth) / 2, 0);
    if (picture.complete) showMiddle();
    else picture.addEventListener('load', showMiddle);
    const again = Number(completed) < Number(max_plays);
    this.table.sell(false);
    this.table.offer(part('minigame_end_footer_template', { completed, max_plays, again }));
  }

  private viewPicture(): void {
    const { background_img } = this.table.game;
    if (background_img) framework.openWebPage(background_img);
  }
}

function openDoor(door: HTMLElement): void {
  door.classList.replace(CLOSED, OPEN);
  door.setAttribute('disabled', '');
}

function doorResult(outcome: OpenedDoor): ResultBox {
  const bonus = bonusOf(outcome);
  const won = together(outcome.payout, bonus);
  return {
    color: 'green',
    msg: text(bonus ? 'clear_payout_title' : 'payout_title'),
    rows: gains(won),
    content: bonus && rewardTiles(things(won)),
  };
}
