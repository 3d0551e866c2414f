import { squarePicture } from '../../../app/chat/sign_on';
import { loadedPlayer, playerField } from '../../../app/loaded_player';
import type { FactionMember, FactionMembers } from '../../../contract/factions';
import { QorLanguage } from '../../../plugins/qor_language';
import type { Taps } from '../../../plugins/qor_view';
import { act } from '../../../ui/action';
import { html, htmlWith } from '../../../ui/markup';
import { notDenied } from '../../../ui/outcome';
import { openPanel } from '../../../ui/panel';
import { path } from '../../../ui/path';
import { drawEach } from '../../../ui/rows';
import { sayRefusal } from '../answers';
import type { Faction } from '../faction';
import { FactionPageView, factionTaps, selectTab } from '../faction_page_view';
import { hiddenList, recruit } from '../recruit';
import { connections, ranks } from './members_page';

const TABS = ['faction_members', 'faction_connections'];

const part = htmlWith('faction', 'message_view');

/** Who belongs to a faction, and whom it stands with. */
export class FactionMembersView extends FactionPageView {
  override events: Taps<FactionMembersView> = {
    ...factionTaps,
    'click #faction_members_button': 'toggleMembers',
    'click #faction_connections_button': 'toggleConnections',
    'click .bb_faction_member_slide_up': 'viewMemberSlideUp',
    'click .bb_recruit_faction': 'factionRecruit',
  };

  factionRecruit = recruit;

  async load(faction: Faction, req_id = 'FactionView.viewMembers'): Promise<void> {
    const reply = await this.framework.ask(path('load_faction_members_new', faction.id), { req_id });
    if (reply.state === 'answered') this.render(faction, reply.answer);
  }

  override render(faction: Faction, answer: FactionMembers): void {
    const { count, max, daily_max, season_max } = answer;
    const most = max === undefined ? '' : `/${max}`;
    const ranked = ranks(answer, playerField('user_id'));
    const leads_nobody = ranked.every(({ heading }) => heading === 'leader');
    const shown = ranked.map(({ heading, members, may_act }) => ({
      heading: QorLanguage.fetch(`faction.${heading}`),
      members: drawEach(members, (member) => memberRow(member, may_act)),
    }));
    const page = part('faction_members_list_template', {
      tally: count === undefined ? '' : `(${count}${most})`,
      daily_max,
      season_max,
      head: html('faction_head_template', faction),
      hide_list: !answer.members,
      hidden_list: answer.members ? '' : hiddenList('members_hidden'),
      ranks: shown,
      recruiting: leads_nobody
        ? part('faction_recruit_template', { hidden: false, is_member: faction.is_member })
        : '',
      ...connections(answer),
    });
    this.showInFaction(faction, QorLanguage.fetch('faction.members'), 'faction_members', page);
  }

  toggleMembers(): void {
    selectTab(TABS, 'faction_members');
  }

  toggleConnections(): void {
    selectTab(TABS, 'faction_connections');
  }

  viewMemberSlideUp(_event: Event, row: HTMLElement): void {
    openPanel('faction_kick_member_panel_view', { member_uid: row.dataset.uid });
  }

  async removeMember(id: string | number): Promise<void> {
    const { faction } = this;
    const removed = await act(null, path('do_faction_member_remove', faction.id, id), {
      success: ['txn', notDenied],
      req_id: 'FactionView.removeMember',
    });
    if (!removed) return;
    if (!removed.success) sayRefusal(removed);
    await this.load(faction);
  }
}

const memberRow = (member: FactionMember, may_act: boolean) => ({
  ...member,
  may_act,
  picture: pictureOf(member),
});

/** Who came through the social network has friends there, and knows them by their pictures. */
function pictureOf({ u_id, src }: FactionMember): string {
  const player = loadedPlayer();
  return player && player.framework.getNetwork() === 'fb' ? squarePicture(u_id) : src;
}
