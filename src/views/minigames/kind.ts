import type { Action, ActionPath, AnswerTo } from '../../contract';
import type { Minigame } from '../../contract/minigames';
import type { AskOptions } from '../../framework/types';
import type { TextOf } from '../../plugins/qor_language';
import type { Markup } from '../../ui/markup';
import type { ResultBox } from '../../ui/result_box';

/** What one of the games has of its own. Header, footer, shop and help belong to all. */
export interface GameKind {
  /** What a turn takes: its icon, and the text that names several. */
  icon: string;
  /** That of a door, a hand or a target. */
  target_icon: string;
  units: 'keys' | 'chips' | 'shots';
  /** The texts of its help panel. */
  help: Record<'words' | 'label', TextOf<'minigame'>>;
  /** The requests behind what there is to win, and how it's played. */
  rewards: 'do_minigame_payoutlist_help' | 'do_minigame_payoutlist_shooter';
  how_to: 'do_minigame_payoutlist_help' | 'do_minigame_howtoplay';
  /** What the requests of its guide are called in error reports. */
  guide: Record<'feed' | 'rewards' | 'how_to', string>;
  /** The text that says what the bonus is for. */
  bonus?: TextOf<'minigame'>;
  /** A tap on the clock lets the player begin anew. */
  resets?: true;
  board: new (table: AnyTable) => Board;
}

/** What lies on the table: doors, cards, a range. */
export interface Board {
  taps: Record<string, (event: Event, control: HTMLElement) => unknown>;
  /** False when what it shows didn't come. */
  draw(): unknown;
  /** Asks how it stands, where loading the game anew would do more than that. */
  reload?(): unknown;
  /** Loading the game now could begin another round, which nobody has asked for. */
  risksNewRound?(): boolean;
  /** The game stands differently now: its figures follow. Before the first drawing there are none yet. */
  changed(): void;
}

// biome-ignore lint/suspicious/noExplicitAny: each board names its own game
type AnyTable = Table<any>;

/** The table that a game is played on, as its board sees it. */
export interface Table<Game extends Minigame = Minigame> {
  readonly game: Game;
  readonly kind: GameKind;
  /** Asks for something about the game. Undefined when it didn't come, or the player has left meanwhile. */
  ask<Name extends Action>(
    action: Name,
    options?: AskOptions,
  ): Promise<AnswerTo<ActionPath<Name>> | undefined>;
  /** Takes in what an answer says, and shows the new figures. What it doesn't name stays. */
  update(changes: Partial<Game> | undefined): void;
  /** Asks how the game stands. */
  refresh(): Promise<void>;
  /** What a turn came to, below the board until it's tapped away. Without one, there is what the board says. */
  tell(result?: ResultBox): void;
  /** What stands there while nothing else does. */
  rest(idle: Markup): void;
  /** The buttons of the board. They stand below all that it shows. */
  offer(actions: Markup): void;
  openShop(): void;
  /** Closes the shop while more turns would be of no use. */
  sell(open: boolean): void;
  /** Loads the game anew. */
  restart(): Promise<boolean>;
  leave(): void;
}
