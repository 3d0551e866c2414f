import { loadedPlayer } from '../../../app/loaded_player';
import type { Group, GroupMember } from '../../../contract/chat_server';
import { phone } from '../../../phone';
import { framework } from '../../../plugins/framework';
import { askOnce } from '../../../ui/action';
import { showCard } from '../../../ui/cards';
import { byId, removeById, setText, typed } from '../../../ui/dom';
import { htmlWith } from '../../../ui/markup';
import { openPanel } from '../../../ui/panel';
import { path } from '../../../ui/path';
import { rows } from '../../../ui/rows';
import { lineTaps } from '../lines/line_taps';
import { backTo, type ChatMode, type ChatPage } from '../mode';
import { groupsPage, groupTaps, leaveOnceOut } from './header';
import { memberRows, readBlocked, rightsOf } from './members';

interface GroupSettings {
  id: Group['_id'];
  name: string;
  members: GroupMember[];
  /** A list as JSON. */
  blocked: string;
}

const part = htmlWith('chat');

const QUIET = { ignore_lock: true, suppress_load_fn: true };

/** Who belongs to a group and what they may do there, who is kept out, and how others get in. */
export const group_settings: ChatMode<GroupSettings> = {
  title: ({ name }) => name,
  corner: backTo('groups_back_button', backToGroup),
  draw({ chat, data: { id } }) {
    // A browser's player has the code to copy by hand.
    const can_copy = framework.currentTarget() !== 'web';
    return groupsPage(chat, id, part('groups_chat_settings_template', { group_id: id, can_copy }));
  },
  drawn(page) {
    fillLists(page);
    loadCode(page, 'do_get_gc_invite_code');
  },
  taps: {
    ...groupTaps,
    ...lineTaps,
    'click .more-info-button': editMember,
    async 'click .group-unblock'({ chat, data }, button) {
      const { id = '' } = button.dataset;
      if (await chat.emit('unblock_user_from_gc', id, data.id, true)) removeById(`${id}_${data.id}`);
    },
    'click #invite_refresh': (page, button) => loadCode(page, 'do_update_gc_invite_code', button),
    'click #invite_copy': copyLink,
    'click #invite_by_name': (page) => invite(page, 'name'),
    'click #invite_by_id': (page) => invite(page, 'id'),
    'click #group_settings_back': backToGroup,
  },
  hears: {
    group_list_dd: leaveOnceOut,
    // Only the lists are drawn anew: somebody may be in the middle of one, or writing whom to invite.
    group_settings(page, members, id, _rights, blocked) {
      if (String(id) !== String(page.data.id)) return;
      Object.assign(page.data, { members, blocked });
      fillLists(page);
    },
    // The list still shows how things were before.
    group_settings_user_response_mobile({ chat, data }, success) {
      if (success === true) chat.emit('get_group_settings', data.id, true);
    },
  },
};

export function backToGroup({ chat, data }: ChatPage<{ id: Group['_id'] }>): void {
  chat.show('group', { id: data.id });
}

function fillLists({ data: { id: group_id, members, blocked } }: ChatPage<GroupSettings>): void {
  const kept_out = readBlocked(blocked);
  setText('active_count', members.length);
  setText('blocked_count', kept_out.length);
  rows('group_settings_active_list', memberRows(members, ownRights(members)), (member) =>
    part('group_member_template', { ...member, group_id }),
  );
  rows('group_settings_blocked_list', kept_out, (player) =>
    part('group_blocked_template', { ...player, group_id }),
  );
}

function ownRights(members: GroupMember[]) {
  const player = loadedPlayer();
  return rightsOf(members, player ? player.get('u_id') : undefined);
}

function editMember(page: ChatPage<GroupSettings>, button: HTMLElement): void {
  const { chat, data } = page;
  const member = data.members.find(({ u_id }) => String(u_id) === button.dataset.id);
  if (!member) return;
  const record = {
    target_uid: member.u_id,
    name: member.name,
    target_is_officer: member.is_officer,
    target_is_owner: member.is_owner,
    my_group_privileges: ownRights(data.members),
    group_id: data.id,
    is_muted: chat.engine.isMuted(member.u_id),
  };
  openPanel(
    'chat_settings_user_edit',
    // These settings are no longer for whoever has given the group away.
    { chat_engine: chat.engine, handedOver: () => page.open && backToGroup(page) },
    { show: (panel) => panel.render(record) },
  );
}

async function invite(page: ChatPage<GroupSettings>, by: 'name' | 'id'): Promise<void> {
  const { chat, data } = page;
  const sent = await chat.emit('group_invite', typed('invite_input'), data.id, by);
  if (sent && page.open) (byId('invite_input') as HTMLInputElement).value = '';
}

async function loadCode(
  page: ChatPage<GroupSettings>,
  action: 'do_get_gc_invite_code' | 'do_update_gc_invite_code',
  control: Element | null = null,
): Promise<void> {
  const request = { req_id: 'ChatView.buildGroupSettingsPage', ...QUIET };
  const reply = await askOnce(control, path(action, page.data.id), request);
  const place = byId('invite_url_input') as HTMLInputElement | null;
  if (reply.state !== 'answered' || !place || !page.open) return;
  const { invite_code, new_code = invite_code } = reply.answer;
  if (new_code) place.value = new_code;
}

async function copyLink({ data }: ChatPage<GroupSettings>, button: HTMLElement): Promise<void> {
  const request = { req_id: 'ChatView.inviteGroupByUrlCopy', ...QUIET };
  const reply = await askOnce(button, path('do_get_gc_invite_url', data.id), request);
  const link = reply.state === 'answered' && reply.answer.gc_url;
  if (!link || !phone.clipboard) return;
  await phone.clipboard.copy(link);
  showCard('group_chat_url_copy', {});
}
