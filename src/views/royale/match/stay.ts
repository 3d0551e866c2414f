import { isCurrentContext } from '../../../app/controller/contexts';
import { openScreen } from '../../../app/open_screen';
import type { MatchNews } from '../../../contract/royale_match';
import { waitAfter } from '../../../page/backoff';
import { framework } from '../../../plugins/framework';
import { dismissCard } from '../../../ui/cards';
import { byId } from '../../../ui/dom';
import { path } from '../../../ui/path';
import { findView, standingView } from '../../../ui/registered';
import { askUntilAnswered, pause } from '../asking';
import { keepPlace } from '../entry/place';
import { BattleRoyaleEngine } from './battle_royale_engine';
import type { Match } from './match';

/** In milliseconds: how long the match server may take to say goodbye, and half of what the game server may. */
const FAREWELL = 5_000;
/** By then no match runs any more that was left. */
const LONGEST_MATCH = 600_000;

/** The match's screen. */
interface Guest {
  readonly match?: Match;
  readonly lives: boolean;
  readonly hears: Partial<MatchNews>;
  change(next: (match: Match) => Match): void;
  cleanup(): void;
}

/** One player's stay in one match: the line to its server, the way back when that breaks, and the way out. */
export class Stay {
  line!: BattleRoyaleEngine;
  /** Lines in a row that never told how the match stands. */
  private failures = 0;
  /** On the way back or out, where no second one begins. */
  private isMoving = false;
  /** How the match ended is on its way. */
  private ending?: Promise<void>;
  /** Where the way out leads, once the player is on it. */
  private leavingFor?: () => unknown;
  private patience?: ReturnType<typeof setTimeout>;
  private isOver = false;

  constructor(private readonly guest: Guest) {}

  connect(sr: string): void {
    this.line?.close();
    this.line = new BattleRoyaleEngine(sr, { messages: this.guest.hears, lost: () => this.comeBack() });
  }

  /** The player knows how the match stands. */
  settle(): void {
    this.failures = 0;
  }

  /** What is still under way has no effect any more. */
  close(): void {
    this.isOver = true;
    clearTimeout(this.patience);
    this.line.close();
  }

  /**
   * Asks the game server whether the match still runs, and takes a new line to it. Nobody comes back to a match that
   * they are leaving.
   */
  async comeBack(): Promise<void> {
    if (this.isMoving) return;
    if (this.leavingFor) return this.depart();
    this.isMoving = true;
    this.line.close();
    this.guest.change((match) => ({ ...match, connected: false, buying: {} }));
    if (this.failures > 0) await pause(Math.min(waitAfter(this.failures - 1), 2 * FAREWELL));
    this.failures += 1;
    if (await this.loadEntry()) this.isMoving = false;
  }

  /**
   * Leaves the match, and opens what comes `next` once the player is out. The match server has the last word; without a
   * line to it, or at a second try, nothing keeps the player.
   */
  leave(next: () => unknown): void {
    if (this.leavingFor || !this.line.send(this.guest.lives ? 'disconnectSocket' : 'leave_game')) {
      this.sayGoodbye();
      this.goHome();
      return;
    }
    this.leavingFor = next;
    this.guest.change((match) => ({ ...match, panel: undefined, leaving: true }));
    this.patience = setTimeout(() => this.depart(), FAREWELL);
  }

  /** The match is over for the player. */
  end(): void {
    dismissCard();
    this.ending = this.showResult();
  }

  /** The match server lets nobody stay. One that closes right after the end must not take the result along. */
  async finish(): Promise<void> {
    this.isMoving = true;
    this.line.close();
    if (!this.leavingFor) await this.ending;
    if (!this.isOver) this.depart();
  }

  private async showResult(): Promise<void> {
    const result = await askUntilAnswered(
      path('payout_game_over_rewards', String(this.line.gameId)),
      () => !this.isOver && !this.leavingFor,
      {
        req_id: 'BattleRoyaleEngine.gameOverResponse',
        // It may still be counted.
        isReady: ({ player_stats, payout_result }) => Boolean(player_stats ?? payout_result),
      },
    );
    if (!result) return;
    keepPlace(false);
    this.guest.change((match) => ({ ...match, rank: result.player_stats?.rank ?? match.rank }));
    findView('battle_royale').renderGameOverModal(result, false);
  }

  /** The match server has let the player go, or says nothing: the rest is the game server's. */
  private async depart(): Promise<void> {
    this.isMoving = true;
    this.line.close();
    clearTimeout(this.patience);
    this.patience = setTimeout(() => this.goHome(), 2 * FAREWELL);
    const answer = await this.sayGoodbye();
    if (!answer || this.isOver) return;
    if (answer.left_game_completely !== true) {
      this.goHome();
      return;
    }
    const modal = standingView('battle_royale_game_over_view');
    const unread = modal && modal.result;
    if (!(await this.loadEntry())) return;
    this.leavingFor?.();
    // The match closed its doors while the player was still reading how it ended.
    if (unread) modal.render(unread, true);
  }

  /** Without a connection it may take a while until the game server hears that the player is out. */
  private async sayGoodbye() {
    const { gameId } = this.line;
    const session = framework.getSession();
    const until = performance.now() + LONGEST_MATCH;
    const isOut = () =>
      framework.getSession() === session && performance.now() < until && !(this.isOver && this.guest.match);
    if (gameId === false) return undefined;
    return askUntilAnswered(path('leave_game', gameId), isOut, {
      req_id: 'BattleRoyaleEngine.kill_connection',
    });
  }

  /** The game server says whether it goes on here, or in the lobby. */
  private async loadEntry(): Promise<boolean> {
    const answer = await askUntilAnswered('load_battle_royale/', () => !this.isOver, {
      req_id: 'BattleRoyale.render',
    });
    if (answer) findView('battle_royale').show(answer);
    return Boolean(answer);
  }

  private async goHome(): Promise<void> {
    this.guest.cleanup();
    keepPlace(false);
    // The lobby of the match that was left lies beneath, and loaded again it would lead back into it.
    const contexts = framework.fetchObject('context');
    if (contexts) contexts.resetContext('home_view');
    while (!framework.isConnected()) await pause(FAREWELL);
    if (isCurrentContext('home_view') && !byId('home_content')) {
      openScreen('home_view', { ignore_lock: true });
    }
  }
}
