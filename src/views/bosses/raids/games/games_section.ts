import { formatNumber } from '../../../../app/controller/format';
import type { RaidGames, Team } from '../../../../contract/raids';
import { framework } from '../../../../plugins/framework';
import { listOf } from '../../../../plugins/given';
import { QorLanguage } from '../../../../plugins/qor_language';
import { askOnce } from '../../../../ui/action';
import { openCard } from '../../../../ui/cards';
import { htmlWith, type Markup } from '../../../../ui/markup';
import { outOf } from '../../../../ui/numbers';
import { trueLike, withFlags } from '../../../../ui/outcome';
import { toggleSection } from '../../../../ui/section';
import type { BattleSubView } from '../../list/battle_sub_view';
import type { BossSection } from '../../list/section';
import { sayWhy } from '../refused';
import { checkpointWindow } from './raid_games';
import {
  enableRaidGamesTeamSwitch,
  joinRaidGamesTeam,
  selectRaidGamesTeam,
  teamChoice,
  teamNote,
} from './team_choice';

const part = htmlWith('raid_games');

const FOLDED = 'raid_games_folded';

export const raidGames: BossSection = {
  id: 'raid_games',
  draw({ raid_games: games }) {
    if (!games) return undefined;
    const content = trueLike(games.is_prereg)
      ? teamChoice(games)
      : trueLike(games.is_main_event) && mainEvent(games);
    return part('raid_games_container_template', { content, folded: framework.isFlagSet(FOLDED) });
  },
  taps: {
    'click #raid_games_header': toggleRaidGames,
    'click #raid_games_help_modal': showRaidGamesHelpModal,
    'click #raid_games_all_team_toggle': toggleRaidGamesAllTeamsProgress,
    'click #raid_games_collect_rewards_button': raidGamesCollectRewards,
    'click #raid_games_switch_team_modal_button': () => openCard('raid_games_switch_teams_modal'),
    'click .raid-games-team-panel': (_tab, panel) => selectRaidGamesTeam(panel),
    'click #raid_games_switch_team_button': ({ answer }, button) =>
      answer.raid_games && enableRaidGamesTeamSwitch(button, answer.raid_games),
    async 'click #raid_games_join_team_button'(tab, button) {
      const raid_games = await joinRaidGamesTeam(button);
      if (raid_games) tab.renewSection(raidGames, { raid_games });
    },
  },
};

function mainEvent(games: RaidGames): Markup {
  const { user_data = {}, max_switches } = games;
  const teams = listOf(games.team_data);
  const { team_checkpoints_completed: reached = 0, num_checkpoints, rewards_collected_count } = user_data;
  const own = teams.find(({ id }) => String(id) === String(user_data.team_id));
  return part('raid_games_main_event_panel_template', {
    ...withFlags(user_data, 'has_rewards_to_collect', 'can_switch_team'),
    reached: outOf(reached, num_checkpoints),
    collected: outOf(rewards_collected_count ?? 0, reached),
    own: own && teamProgress(own),
    teams: teams.map(teamProgress),
    note: teamNote(games),
    switches: `${user_data.team_switches_left ?? 0} / ${max_switches ?? 0}`,
  });
}

function teamProgress(team: Team): Markup {
  const checkpoints = checkpointWindow(listOf(team.checkpoints)).map((checkpoint) => ({
    ...checkpoint,
    req: formatNumber(checkpoint.req),
  }));
  const actions = formatNumber(team.actions, { truncate: false, comma_split: true });
  return part('raid_games_team_progress_template', {
    ...withFlags(team, 'is_users_team'),
    actions,
    checkpoints,
  });
}

/** Who comes for the raids below finds the games as they left them. */
function toggleRaidGames(_tab: BattleSubView, header: HTMLElement): void {
  toggleSection(header);
  if (header.ariaExpanded === 'true') framework.deleteItem(FOLDED);
  else framework.setFlag(FOLDED);
}

function toggleRaidGamesAllTeamsProgress(_tab: BattleSubView, toggle: HTMLElement): void {
  toggleSection(toggle);
  const shown = toggle.ariaExpanded === 'true';
  toggle.firstElementChild!.textContent = QorLanguage.fetch(`raid_games.${shown ? 'hide' : 'show'}_all`);
}

async function raidGamesCollectRewards(tab: BattleSubView, button: HTMLElement): Promise<void> {
  const reply = await askOnce(button, 'raid_games_collect_rewards', {
    req_id: 'BattleSubView.raidGamesCollectRewards',
  });
  if (reply.state !== 'answered') return;
  const { raid_games } = reply.answer;
  const rewards = listOf(reply.answer.rewards);
  if (raid_games) tab.renewSection(raidGames, { raid_games });
  if (rewards.length > 0) openCard('raid_games_collected_rewards_modal', rewards);
  else sayWhy(reply.answer, QorLanguage.fetch('error.generic_error_message'));
}

/** The rules don't change while the game runs. */
async function showRaidGamesHelpModal(tab: BattleSubView, button: HTMLElement): Promise<void> {
  if (!tab.raid_help_modal_data) {
    const reply = await askOnce(button, 'get_raid_games_help_modal', {
      req_id: 'BattleSubView.showRaidGamesHelpModal',
    });
    if (reply.state !== 'answered') return;
    tab.raid_help_modal_data = reply.answer;
  }
  openCard('render_raid_help_modal', tab.raid_help_modal_data);
}
