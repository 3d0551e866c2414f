import type { BossList } from '../../../contract/bosses';
import type { Markup } from '../../../ui/markup';
import type { BattleSubView } from './battle_sub_view';

/** A part of the page between the tabs and the bosses. */
export interface BossSection {
  /** The id of its one element. */
  id: string;
  /** Nothing, when the answer brings nothing for it. */
  draw(answer: Partial<BossList>): Markup | undefined | false;
  /** As in a view's table: `'click #collect': (tab, button) => ...`. */
  taps?: Record<string, (tab: BattleSubView, control: HTMLElement) => unknown>;
}
