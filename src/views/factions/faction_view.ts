import { currentSubject, getLastViewedFactionID, stepPastRefusal } from '../../app/controller/contexts';
import { playerField } from '../../app/loaded_player';
import { openScreen } from '../../app/open_screen';
import type { AnswerTo } from '../../contract';
import type { FinishedQuests } from '../../contract/shell';
import type { Reply } from '../../framework/types';
import { QorLanguage } from '../../plugins/qor_language';
import { QorView } from '../../plugins/qor_view';
import { openCard } from '../../ui/cards';
import { path } from '../../ui/path';
import { findView } from '../../ui/registered';
import { toast } from '../../ui/toast';
import { type Faction, readFaction } from './faction';
import { hearOfFaction, joinAtOnce } from './profile/membership';

type FactionAnswer = AnswerTo<'load_faction'>;
/** False or missing where the player has none. */
type Id = string | number | false | undefined;

/**
 * A faction's table of contents: the names that others open its pages by. Each page is a view with a folder of its own.
 */
export class FactionView extends QorView {
  /** Draws what `load_faction/` answers. False when that is no faction. */
  override render(answer: FactionAnswer): boolean {
    if (!answer.f_id) {
      this.showNone();
      return false;
    }
    this.profile.render(answer);
    return true;
  }

  /** A back step finds the tab that was open. */
  async loadFaction(id: Id, req_id = 'FactionView.loadFaction'): Promise<void> {
    const tab = currentSubject<Faction>()?.tab;
    const drawn = this.draw(await this.ask(id, { req_id }));
    if (drawn && tab) this.profile.openTab(tab);
  }

  /** From anywhere else in the game. A form that a link brought along goes out with the request. */
  async renderFactionExternal(
    id: Id,
    ignore_lock = false,
    activity = false,
    quests = false,
    data?: object,
  ): Promise<void> {
    const form = data ? { data, ignore_lock: true } : { ignore_lock };
    const reply = await this.ask(id, { req_id: 'FactionView.renderFactionExternal', ...form });
    if (!this.draw(reply)) return;
    if (activity) this.profile.showActivity();
    if (quests) this.toggleAwards();
  }

  toggleInfo(): void {
    this.profile.toggleInfo();
  }

  toggleWarStatus(): void {
    this.profile.toggleWarStatus();
  }

  toggleAwards(): void {
    this.profile.toggleAwards();
  }

  acceptAutoJoin(button: HTMLElement): Promise<void> {
    return joinAtOnce(button.dataset.id ?? '', button);
  }

  /** The player's record names a faction that they weren't in before. */
  joined(id: string | number): void {
    hearOfFaction(String(id));
  }

  removeMember(id: string | number): Promise<void> {
    return this.members.removeMember(id);
  }

  /** A back step returns to these pages, each of the faction that it showed. */
  showMembers = (): Promise<void> =>
    this.comeBack((faction) => this.members.load(faction, 'FactionView.showMembers'));
  showSettings = (): Promise<void> => this.comeBack((faction) => this.settings.load(faction));
  showMessages = (): Promise<void> =>
    this.comeBack((faction) => (faction.is_member ? this.activity.load(faction) : stepPastRefusal()));
  showFeed = (): Promise<void> => this.comeBack((faction) => this.activity.loadFeed(faction));

  /** The rewards of finished quests, as the home answer tells of them. */
  factionQuestViewCollectModal({ rewards, event_info: info }: FinishedQuests): void {
    openCard('faction_quest_reward_collect_view', QorLanguage.extend('faction', { rewards, info }));
  }

  private get profile() {
    return findView('faction_profile_view');
  }

  private get members() {
    return findView('faction_members_view');
  }

  private get settings() {
    return findView('faction_settings_view');
  }

  private get activity() {
    return findView('faction_activity_view');
  }

  private async comeBack(show: (faction: Faction) => unknown): Promise<void> {
    const known = currentSubject<Faction>();
    if (known) {
      // Its front door may have been drawn since, with a new flag.
      const seen = this.profile.faction;
      const faction = seen?.id === known.id ? seen : known;
      // The player may have left it since, and joined another.
      const is_member = faction.is_member && String(playerField('faction_id')) === faction.id;
      await show({ ...faction, is_member });
      return;
    }
    const reply = await this.ask(getLastViewedFactionID(), { req_id: 'FactionView.loadFaction' });
    if (reply.state === 'answered' && reply.answer.f_id) await show(readFaction(reply.answer));
    else if (reply.state !== 'dropped') this.showNone();
  }

  private ask(id: Id, options: object): Promise<Reply<FactionAnswer>> {
    return this.framework.ask(path('load_faction', id || ''), options);
  }

  private draw(reply: Reply<FactionAnswer>): boolean {
    if (reply.state === 'answered') return this.render(reply.answer);
    if (reply.state === 'failed') this.showNone();
    return false;
  }

  private showNone(): void {
    openScreen('faction_list_view');
    toast.failure(QorLanguage.fetch('faction.invalid'));
  }
}
