import type { RaidGames } from '../../../../contract/raids';
import { listOf } from '../../../../plugins/given';
import { QorLanguage } from '../../../../plugins/qor_language';
import { act } from '../../../../ui/action';
import { clean, draw, htmlWith, type Markup, plainText } from '../../../../ui/markup';
import { serverError, trueLike, withFlags } from '../../../../ui/outcome';
import { path } from '../../../../ui/path';
import { showRefusal } from '../../../../ui/result_panel';

const part = htmlWith('raid_games');

/** What the server wrote about the player's team. */
export const teamNote = ({ user_data }: RaidGames): Markup | false =>
  Boolean(user_data?.team_assigned_desc) && clean(user_data?.team_assigned_desc);

/** The teams, and the buttons below. Whoever has a team first says that they want another. */
export function teamChoice(games: RaidGames, switching = false): Markup {
  const { team_data, user_data = {}, max_switches } = games;
  const joined = trueLike(user_data.has_joined_team);
  return part('raid_teams_template', {
    teams: listOf(team_data)
      .map((team) => withFlags(team, 'is_joinable', 'is_users_team', 'is_switching_team'))
      .map((team) => ({
        ...team,
        chosen: !switching && (team.is_users_team || team.is_switching_team),
        closed: !team.is_joinable || (joined && !switching),
      })),
    note: teamNote(games),
    joined,
    can_switch: trueLike(user_data.can_switch_team) && !switching,
    switches: `${user_data.team_switches_left ?? 0} / ${max_switches ?? 0}`,
  });
}

const choiceAround = (control: HTMLElement): HTMLElement => control.closest<HTMLElement>('.raid-teams')!;

export function selectRaidGamesTeam(panel: HTMLElement): void {
  const choice = choiceAround(panel);
  for (const team of choice.querySelectorAll('.raid-games-team-panel'))
    team.ariaChecked = String(team === panel);
  const join = choice.querySelector<HTMLElement>('#raid_games_join_team_button')!;
  join.dataset.team_id = panel.dataset.team_id;
  join.firstElementChild!.className = 'yellow-button';
}

/** Opens the choice to somebody who has a team already. */
export function enableRaidGamesTeamSwitch(control: HTMLElement, games: RaidGames): void {
  draw(choiceAround(control).parentElement, teamChoice(games, true));
}

/** The games as they are with the new team. */
export async function joinRaidGamesTeam(button: HTMLElement): Promise<RaidGames | undefined> {
  const { team_id: team } = button.dataset;
  if (team === undefined) {
    showRefusal(QorLanguage.fetch('raid_games.not_selected'));
    return undefined;
  }
  const joined = await act(button, path('raid_games_join_team', team), {
    req_id: 'BattleSubView.joinRaidGamesTeam',
    success: ['result', trueLike],
  });
  if (joined && !joined.success) showRefusal(plainText(joined.message) || serverError());
  return joined?.success ? joined.answer.raid_games : undefined;
}
