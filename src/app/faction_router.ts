import type { AskedFaction } from '../contract/factions';
import type { HomeFaction } from '../contract/shell';
import type { Count, Maybe } from '../contract/values';
import { framework } from '../plugins/framework';
import { listOf, some } from '../plugins/given';
import { QorLanguage, type TextOf } from '../plugins/qor_language';
import { act } from '../ui/action';
import { openCard } from '../ui/cards';
import { byId, setText } from '../ui/dom';
import { notDenied, serverError, trueLike } from '../ui/outcome';
import { path } from '../ui/path';
import { findView } from '../ui/registered';
import { toast } from '../ui/toast';
import { setAnalyticsScreen } from './controller/analytics';
import { openScreen } from './open_screen';

type Destination = 'quests' | 'war' | 'profile' | 'requests' | 'list';

export function destinationOf(faction: HomeFaction): Destination {
  if (faction.in_faction !== true) return listOf(faction.requests).length > 0 ? 'requests' : 'list';
  if ('faction_quest_active' in faction) return 'quests';
  const { is_enrolled, can_join } = some(faction.war) ?? {};
  return trueLike(is_enrolled) || trueLike(can_join) ? 'war' : 'profile';
}

/** Decides which faction screen a player lands on. */
export class FactionRouter {
  private faction: HomeFaction = {};

  /** Those that the player has asked to take them, and that haven't answered. */
  get requests(): AskedFaction[] {
    return this.faction.in_faction === true ? [] : listOf(this.faction.requests);
  }

  /** Takes what an answer says of the player's faction, and brings the home screen's door in line with it. */
  setData(answer: Maybe<HomeFaction>): void {
    const faction = some(answer) ?? {};
    this.faction = faction;
    const member = faction.in_faction === true;
    if (member && !some(faction.war)) return;
    setText('guild_button_text', member ? `[${faction.faction_tag}] ${faction.faction_name}` : text('join'));
    const banner = byId('home_battle_button')?.classList;
    banner?.toggle('home_faction_wars_button', member);
    banner?.toggle('home_faction_join_button', !member);
  }

  route(): void {
    const destination = destinationOf(this.faction);
    if (destination === 'list') this.renderFactionList();
    else if (destination === 'requests') openCard('faction_requests_modal', this);
    else if (this.faction.in_faction === true) showFaction(this.faction.faction_id, destination);
  }

  /** The form may carry what a link brought along. */
  renderFactionList(data?: Record<string, unknown>): Promise<boolean> {
    setAnalyticsScreen('faction_list');
    return openScreen('faction_list_view', data && { data, ignore_lock: true });
  }

  renderFactionWars(): void {
    setAnalyticsScreen('faction_wars');
    openScreen('faction_wars_view');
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
    if (from) await showFaction(faction);
    else await this.renderFactionList();
    if (cancelled.success) toast.success(text('request_cancelled'));
    else toast.outcome(cancelled, serverError());
  }
}

async function showFaction(id: Count, tab?: Destination): Promise<void> {
  const reply = await framework.ask(path('load_faction', id), { req_id: 'FactionRouter.renderFaction' });
  if (reply.state !== 'answered') return;
  const faction = findView('faction_view');
  faction.render(reply.answer);
  if (tab === 'quests') faction.toggleAwards();
  if (tab === 'war') faction.toggleWarStatus();
}

const text = (name: TextOf<'faction'>): string => QorLanguage.fetch(`faction.${name}`);
