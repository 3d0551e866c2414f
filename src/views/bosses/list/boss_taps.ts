import type { Boss } from '../../../contract/bosses';
import type { QorView } from '../../../plugins/qor_view';
import { findView } from '../../../ui/registered';
import { openBattle, viewRequirements } from './open_battle';

interface BossRows {
  /** Whose row a button stands in. */
  bossOf(button: HTMLElement): Boss | undefined;
  opened?(battle: Boss): void;
}

/** What the buttons of a boss's row do, in each list that shows one. */
export function bossTaps({ bossOf, opened }: BossRows): QorView['events'] {
  const open = (road: Parameters<typeof openBattle>[2]) => async (_tap: Event, button: HTMLElement) => {
    const boss = bossOf(button);
    const battle = boss && (await openBattle(button, boss, road));
    if (battle) opened?.(battle);
  };
  const tell = (about: (boss: Boss) => void) => (_tap: Event, button: HTMLElement) => {
    const boss = bossOf(button);
    if (boss) about(boss);
  };
  return {
    'click .bb_start_boss': open('startBoss'),
    'click .bb_view_boss': open('viewBoss'),
    'click .raid-pass-use-button': open('startRaidPass'),
    'click .bb_view_requirements': tell(viewRequirements),
    'click .drop_chance_help': tell((boss) => findView('boss_battle_activity_view').render(boss, 'rewards')),
  };
}
