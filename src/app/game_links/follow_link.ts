import type { ActionPath } from '../../contract';
import type { Feature } from '../../contract/player';
import { framework } from '../../plugins/framework';
import { QorLanguage } from '../../plugins/qor_language';
import { act } from '../../ui/action';
import { draw, html, plainText } from '../../ui/markup';
import { notRefused, type Outcome, wordsFor } from '../../ui/outcome';
import { path } from '../../ui/path';
import { standingView } from '../../ui/registered';
import { toast } from '../../ui/toast';
import { isWebAddress } from '../../ui/web_address';
import { logAnalyticsEvent } from '../controller/analytics';
import { openScreen } from '../open_screen';
import { openProfile } from '../profiles';
import { viewFaction } from '../router/destinations';
import { UNABLE_TO_HELP } from '../router/help';
import { redirectFromStub } from '../router/links';

/** The screen that a link stands in. */
export interface LinkHost {
  /** For the analytics, where it is a room. */
  room?: string;
  joinGroup?(code: string): void;
  /** Before a page of the web opens. */
  leave?(): void;
}

type Values = DOMStringMap;

interface Kind {
  /** Its name for the analytics. */
  action?: string;
  /** What may still be locked. */
  feature?: Feature;
  follow(values: Values, host: LinkHost, link: HTMLElement): unknown;
}

const say = (text: 'closed' | 'dead'): void => toast.failure(QorLanguage.fetch(`game_link.${text}`));

/** What the server answers takes the place of the words that held the link. */
async function help(
  link: HTMLElement,
  asked: Promise<Outcome | undefined>,
  unsaid: (success: boolean) => string = wordsFor,
): Promise<void> {
  const done = await asked;
  if (!done) return;
  const msg = plainText(done.message) || unsaid(done.success);
  draw(link.closest('[id]'), html('chat_inline_response_template', { msg }));
  framework.notify('helped', 'goals');
}

const fight = (
  request: ActionPath<'do_load_boss_new' | 'do_load_raid'>,
  req_id: string,
  data?: object,
): Promise<boolean> =>
  openScreen('boss_battle', { path: request, req_id, ...(data && { data: { ...data } }) });

const viewProfile: Kind = {
  action: 'view_profile',
  follow: ({ uid }) => uid && uid !== '0' && openProfile(uid, { req_id: 'ChatView.viewProfile' }),
};

const kinds: Record<string, Kind> = {
  bb_chat_invite: {
    action: 'send_invite',
    follow: ({ invite: code }, _host, link) =>
      help(
        link,
        act(link, 'do_submit_invite_code/', {
          success: ['submit_code_response.txn', notRefused],
          req_id: 'ChatView.sendInvite',
          data: { code },
        }),
      ),
  },
  bb_group_chat_invite: { follow: ({ invite = '' }, host) => host.joinGroup?.(invite) },
  bb_chat_minigame_help: {
    action: 'minigame_help',
    follow({ method, minigameid = '', uid = '', ts = '' }, _host, link) {
      if (method !== 'help_friend') return;
      const request = path('minigame_help_friend', minigameid, uid, ts);
      const asked = act(link, request, { success: ['txn', notRefused], req_id: 'ChatView.minigameHelp' });
      help(link, asked, () => UNABLE_TO_HELP);
    },
  },
  bb_chat_join_boss_battle: {
    action: 'join_boss',
    feature: 'boss',
    follow: ({ bossid = '', bossuid = '', bossts = '' }) =>
      fight(path('do_load_boss_new', bossid, bossuid, bossts, ''), 'ChatView.joinBossBattle'),
  },
  bb_chat_join_raid_battle: {
    action: 'join_raid',
    feature: 'boss',
    follow({ raidid = '', raidinvite: invite }) {
      const request = invite ? path('do_load_raid', raidid) : path('do_load_raid', raidid, '');
      fight(request, 'ChatView.joinRaidBattle', invite ? { invite } : undefined);
    },
  },
  bb_chat_view_user: viewProfile,
  'bb-profile-link': viewProfile,
  bb_chat_view_faction: {
    action: 'view_faction',
    feature: 'faction',
    follow: ({ fid }) => viewFaction(fid),
  },
  bb_shared_link: {
    follow: ({ stub }) => stub && redirectFromStub(stub),
  },
  bb_external: {
    action: 'external_link',
    follow({ url }, host) {
      if (!isWebAddress(url)) return say('dead');
      host.leave?.();
      framework.openWebPage(url);
    },
  },
};

/** Links by their classes: a screen hands on taps on these. */
export const gameLinks = Object.keys(kinds)
  .map((name) => `.${name}`)
  .join(', ');

/** Does what a link promises. Where that isn't open yet, the player stays and hears so. */
export function followLink(link: HTMLElement, host: LinkHost): void {
  const kind = Object.entries(kinds).find(([name]) => link.classList.contains(name))?.[1];
  if (!kind) return;
  const { action, feature } = kind;
  if (action) logAnalyticsEvent('chat', { room: host.room, action });
  const gates = feature && standingView('gated_features_view');
  if (gates && gates.isFeatureLocked(feature).locked) {
    say('closed');
    return;
  }
  try {
    kind.follow(link.dataset, host, link);
  } catch {
    // A value that would leave its path.
    say('dead');
  }
}
