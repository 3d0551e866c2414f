import { framework } from '../plugins/framework';
import { QorLanguage, type TextOf } from '../plugins/qor_language';
import { type AnyRecord, isRecord } from '../plugins/record';
import { act } from '../ui/action';
import { openCard } from '../ui/cards';
import { byId, setText } from '../ui/dom';
import { notDenied } from '../ui/outcome';
import { path } from '../ui/path';
import { findView } from '../ui/registered';
import { toast } from '../ui/toast';
import { setAnalyticsScreen } from './controller/analytics';
import { openScreen } from './open_screen';

const NOBODY = {
  faction_data: false as unknown,
  in_faction: false,
  faction_id: false as string | number | false,
  faction_name: false as string | false,
  faction_tag: false as string | false,
  faction_quest_active: false,
  has_requests: false,
  active_war: false,
  is_enrolled: false,
  can_join: false,
};

type Summary = typeof NOBODY;

/** What a home answer says of the player's faction. Only true counts as being in one. */
export function readSummary(data: unknown): Summary {
  const { in_faction, requests, war, ...summary } = isRecord(data) ? data : ({} as AnyRecord);
  const own = in_faction === true && {
    in_faction,
    faction_id: summary.faction_id,
    faction_name: summary.faction_name,
    faction_tag: summary.faction_tag,
  };
  return {
    ...NOBODY,
    ...own,
    faction_data: data,
    faction_quest_active: 'faction_quest_active' in summary,
    has_requests: Array.isArray(requests) && requests.length > 0,
    ...(isRecord(war) && {
      active_war: true,
      is_enrolled: Boolean(war.is_enrolled),
      can_join: Boolean(war.can_join),
    }),
  };
}

type Destination = 'quests' | 'war' | 'profile' | 'requests' | 'list';

export function destinationOf(summary: Summary): Destination {
  const { in_faction, faction_quest_active, has_requests, active_war, is_enrolled, can_join } = summary;
  if (!in_faction) return has_requests ? 'requests' : 'list';
  if (faction_quest_active) return 'quests';
  return (is_enrolled ? active_war : can_join) ? 'war' : 'profile';
}

/** Decides which faction screen a player lands on. */
export class FactionRouter {
  private summary: Summary = NOBODY;

  /** Takes the faction block of an answer, and brings the home screen's door in line with it. */
  setData(data: unknown): void {
    this.summary = readSummary(data);
    const { in_faction, active_war, faction_tag, faction_name } = this.summary;
    if (in_faction && !active_war) return;
    setText('guild_button_text', in_faction ? `[${faction_tag}] ${faction_name}` : text('join'));
    const banner = byId('home_battle_button')?.classList;
    banner?.toggle('home_faction_wars_button', in_faction);
    banner?.toggle('home_faction_join_button', !in_faction);
  }

  route(): void {
    const open: Record<Destination, () => unknown> = {
      quests: () => this.renderFactionQuests(),
      war: () => this.renderFactionWarStatus(),
      profile: () => this.renderFaction(),
      requests: () => this.renderPendingRequestsModal(),
      list: () => this.renderFactionList(),
    };
    open[destinationOf(this.summary)]();
  }

  renderFaction(): Promise<void> {
    return this.show(this.summary.faction_id);
  }

  renderFactionWarStatus(): Promise<void> {
    return this.show(this.summary.faction_id, 'toggleWarStatus');
  }

  renderFactionQuests(): Promise<void> {
    return this.show(this.summary.faction_id, 'toggleAwards');
  }

  /** The form may carry what a link brought along. */
  renderFactionList(data?: Record<string, unknown>): void {
    setAnalyticsScreen('faction_list');
    openScreen('faction_list_view', data && { data, ignore_lock: true });
  }

  renderFactionWars(): void {
    setAnalyticsScreen('faction_wars');
    openScreen('faction_wars_view');
  }

  renderPendingRequestsModal(): void {
    openCard('faction_requests_modal', this);
  }

  /** What the card of the pending requests shows. */
  getTemplateData(): AnyRecord {
    const { faction_data, has_requests } = this.summary;
    const { requests } = (isRecord(faction_data) ? faction_data : {}) as AnyRecord;
    return QorLanguage.extend(
      'faction_wars',
      has_requests ? { requests, num_requests: requests.length } : {},
    );
  }

  /** Takes back a request to join, and draws anew where the player did so. */
  async cancelRequest(
    faction: string | number,
    from?: 'faction_profile',
    button: Element | null = null,
  ): Promise<void> {
    const cancelled = await act(button, path('cancel_faction_request', faction), {
      success: ['txn', notDenied],
      req_id: 'FactionRouter.cancelRequest',
    });
    if (!cancelled) return;
    if (from) await this.show(faction);
    else await openScreen('faction_list_view');
    if (cancelled.success) toast.success(text('request_cancelled'));
    else toast.outcome(cancelled, QorLanguage.fetch('header.hs_server_error'));
  }

  private async show(id: string | number | false, tab?: 'toggleWarStatus' | 'toggleAwards'): Promise<void> {
    if (id === false) return;
    const reply = await framework.ask(path('load_faction', id), { req_id: 'FactionRouter.renderFaction' });
    if (reply.state !== 'answered') return;
    const faction = findView('faction_view');
    faction.render(reply.answer);
    if (tab) faction[tab]();
  }
}

const text = (name: TextOf<'faction'>): string => QorLanguage.fetch(`faction.${name}`);
