import { newFactionRouter } from '../../../app/factions';
import { shareLink } from '../../../app/share';
import { openWaitingReward } from '../../../app/waiting_reward';
import type { FactionProfile, FactionQuest, FactionQuests } from '../../../contract/factions';
import type { EventName } from '../../../events';
import { listOf, some } from '../../../plugins/given';
import { QorLanguage, type TextOf } from '../../../plugins/qor_language';
import type { Taps } from '../../../plugins/qor_view';
import { openCard } from '../../../ui/cards';
import { countdown } from '../../../ui/countdown';
import { byId } from '../../../ui/dom';
import { draw, htmlWith } from '../../../ui/markup';
import { pictureAt } from '../../../ui/picture';
import { findView } from '../../../ui/registered';
import { toast } from '../../../ui/toast';
import { joinWar } from '../../wars/base/join';
import { factionWars } from '../../wars/factions/mode';
import { FACTION_TABS, type FactionTab, readFaction } from '../faction';
import { FactionPageView, factionTaps, selectTab } from '../faction_page_view';
import { rewardsOf } from '../quests/quest_page';
import { askToJoin } from './membership';
import { profilePage, secondsOfWar, type War, warPage } from './profile_page';

const WAR_TIMER = 'faction_proile_war_timer';

const text = (name: TextOf<'faction'>): string => QorLanguage.fetch(`faction.${name}`);
const part = htmlWith('faction', 'invite');

/** A faction's front door: who they are, their war, their quests, and the way in. */
export class FactionProfileView extends FactionPageView {
  override events: Taps<FactionProfileView> = {
    ...factionTaps,
    'click #faction_info_button': 'toggleInfo',
    'click #faction_war_status_button': 'toggleWarStatus',
    'click #faction_awards_button': 'toggleAwards',
    'click .bb_faction_join': 'joinFaction',
    'click .bb_faction_join_auto': 'autoJoinFaction',
    'click .bb_faction_cancel_join': 'cancelFactionJoinRequest',
    'click .bb_faction_settings': 'showSettings',
    'click .bb_faction_activity': 'showActivity',
    'click .bb_faction_members': 'viewMembers',
    'click .bb_go_to_faction_war': 'goToFactionWar',
    'click .bb_faction_join_war': 'joinFactionWar',
    'click .faction_share_link': 'shareFactionLink',
    'click .fq-view-reward': 'factionQuestViewRewards',
    'click .faction-quest-contrib-container': 'toggleFQContrib',
  };

  private quests: FactionQuest[] = [];
  private war: War;

  override postInit(): void {
    this.framework.subscribe(this, 'faction_wars');
  }

  override handleEvent(event: EventName): void {
    if (event === 'joined_war') this.updateFactionWarButton();
  }

  override render(answer: FactionProfile): void {
    const faction = readFaction(answer);
    this.framework.writeString('last_viewed_faction_id', faction.id);
    this.quests = listOf(answer.faction_quest?.quests);
    this.war = some(answer.war_data);
    const page = { ...profilePage(answer), title: faction.title };
    const parts = {
      state: part('faction_war_state_template', page.war),
      war_buttons: part('faction_war_buttons_template', page.war),
      quest_list: page.quests && part('faction_quests_template', page.quests),
      awards: page.awards.map(({ path, count }) => ({ picture: pictureAt(path), count })),
    };
    const markup = part('faction_template', { ...page, ...parts });
    this.showInFaction(faction, faction.name || faction.title, 'faction_view', markup);
    this.startCountdowns(answer.faction_quest);
    if (answer.faction_quest?.event_info?.event_active) this.toggleAwards();
    this.showCards(answer);
  }

  toggleInfo(): void {
    this.openTab('faction_info');
  }

  toggleWarStatus(): void {
    this.openTab('faction_war_status');
  }

  toggleAwards(): void {
    this.openTab('faction_awards');
  }

  /** Whoever is led to the quests of a faction that has none stays where there is something to see. */
  openTab(tab: FactionTab): void {
    if (!byId(`${tab}_button`)) return;
    this.faction.tab = tab;
    selectTab(FACTION_TABS, tab);
  }

  showSettings(): void {
    findView('faction_settings_view').load(this.faction);
  }

  showActivity(): void {
    findView('faction_activity_view').load(this.faction, 'FactionView.showActivity');
  }

  viewMembers(): void {
    findView('faction_members_view').load(this.faction);
  }

  joinFaction(_event: Event, button: HTMLElement): Promise<void> {
    return askToJoin(this.faction, button);
  }

  autoJoinFaction(): void {
    const { id: faction_id, name: faction_name } = this.faction;
    openCard('faction_auto_accept_confirm', { faction_id, faction_name });
  }

  cancelFactionJoinRequest(_event: Event, button: HTMLElement): void {
    newFactionRouter().cancelRequest(this.faction.id, 'faction_profile', button);
  }

  goToFactionWar(): void {
    newFactionRouter().renderFactionWars();
  }

  async joinFactionWar(_event: Event, button: HTMLElement): Promise<void> {
    const joined = await joinWar(factionWars, button, async (why) => {
      // Another member may have brought the whole faction along.
      if (button.isConnected) {
        await findView('faction_view').renderFactionExternal(this.faction.id);
        this.toggleWarStatus();
      }
      toast.failure(why);
    });
    if (joined) openCard('war_guide', { war: findView('faction_wars_view'), tab: 'info' });
  }

  shareFactionLink(): void {
    const { id, name } = this.faction;
    shareLink('faction', `factions/profile/${id}/`, name);
  }

  factionQuestViewRewards(_event: Event, mark: HTMLElement): void {
    const found = rewardsOf(this.quests, mark.dataset.id);
    if (found) openCard('faction_quest_reward_view', found);
  }

  toggleFQContrib(_event: Event, mark: HTMLElement): void {
    const hidden = byId(`faction_quest_contrib_${mark.dataset.quest_id}`)?.toggleAttribute('hidden');
    mark.ariaExpanded = String(hidden === false);
  }

  /** The player's own faction has joined a war. Another one may be on screen by now. */
  private updateFactionWarButton(): void {
    if (!this.faction?.is_member) return;
    const war = warPage({ is_active: false, ...this.war, enrolled: true }, true);
    draw('faction_war_button_container', part('faction_war_buttons_template', war));
    draw('faction_war_text_status', part('faction_war_state_template', war));
  }

  private startCountdowns(quests?: FactionQuests): void {
    const war = secondsOfWar(this.war, Math.floor(this.framework.serverNow() / 1000));
    countdown({ id: WAR_TIMER, element: WAR_TIMER, seconds: war });
    countdown({
      id: 'faction_quest_timer',
      element: 'faction_quest_timer',
      seconds: quests?.event_info?.time_left ?? 0,
    });
  }

  /** One card at a time: rewards matter more than the notice. */
  private showCards(answer: FactionProfile): void {
    const faction = text('faction');
    const notice = ([1, 2, 3, 4] as const).map((part) => text(`auto_accept_notice_${part}`)).join(faction);
    if (!openWaitingReward(answer) && answer.display_auto_invite_notice) openCard('modal', notice);
  }
}
