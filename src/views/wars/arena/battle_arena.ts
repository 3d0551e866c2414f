import { BaseWars } from '../base/base_wars';
import { arena } from './mode';

export class BattleArena extends BaseWars {
  readonly mode = arena;

  chooseStance(): void {}
}
