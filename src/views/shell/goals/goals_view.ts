import { setAnalyticsScreen } from '../../../app/controller/analytics';
import { openFactionQuests } from '../../../app/factions';
import { loadedPlayer } from '../../../app/loaded_player';
import { openScreen } from '../../../app/open_screen';
import type { Goals } from '../../../contract/shell';
import type { EventName } from '../../../events';
import type { RequestOptions } from '../../../framework/types';
import { findAll } from '../../../plugins/elements';
import { QorLanguage } from '../../../plugins/qor_language';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { act, QUIETLY } from '../../../ui/action';
import { openCard } from '../../../ui/cards';
import { countdown } from '../../../ui/countdown';
import { byId } from '../../../ui/dom';
import { html } from '../../../ui/markup';
import { serverError, trueLike } from '../../../ui/outcome';
import { showPage } from '../../../ui/page';
import { openPanel } from '../../../ui/panel';
import { findView, standingView } from '../../../ui/registered';
import { rows } from '../../../ui/rows';
import { toast } from '../../../ui/toast';
import { followFactionQuest } from './faction_quest_strip';
import { goalRows, waiting } from './goal_rows';
import { secondsToMidnight, timeToMidnight, timeToReward } from './midnight';
import { pointAtDailyReward } from './tutorial_step';

const timeTo = (end?: string | false): string => (end === 'reward' ? timeToReward() : timeToMidnight());

/**
 * What the player can still do today. Two views are of this class: `goals` keeps the header's icon current,
 * `goals_view` draws the page.
 */
export class GoalsView extends QorView {
  override events: Taps<GoalsView> = {
    'click .bb_faction_quest': 'showFactionQuests',
    'click .daily_rewards': 'showRewardsModal',
    'click .daily_lottery': 'showLotteryTicket',
    'click .bb_faction_season': 'collectFactionSeasonRewards',
    'click .daily_gp': 'showGPModal',
    'click .bb_daily_quest': 'showDaiyQuests',
    'click .bb_loot_chest': 'showLootChests',
    'click .bb_achievements': 'showAchievement',
  };

  showFactionQuests = openFactionQuests;

  /** The icon's count didn't come. The next screen asks again. */
  private missed = false;

  /** The first of the two follows the events for both. */
  override postInit(): void {
    if (!standingView('goals')) this.framework.subscribe(this, ['app', 'daily_rewards', 'goals']);
  }

  override handleEvent(event: EventName): void {
    if (event === 'context_changed' && this.missed) this.updateBadge();
    followFactionQuest(event);
    // A stage of the tutorial has ended: maybe the last one.
    if (event === 'ftue_disable_header_footer') this.updateBadge();
    if (event === 'daily_reward_collected') {
      const page = byId('goals_panel') && standingView('goals_view');
      // What was collected lies over it.
      if (page) page.load(QUIETLY);
      else this.updateBadge();
    }
  }

  async load(options?: RequestOptions): Promise<void> {
    const reply = await this.framework.ask('get_goals_data/', {
      req_id: 'GoalsView.showGoals',
      ...options,
    });
    if (reply.state !== 'answered') return;
    this.render(reply.answer);
    this.framework.notify('main_display_changed', 'app');
  }

  override render(answer: Goals): void {
    const player = loadedPlayer();
    // Drawn anew without them, it would lose what it shows.
    if (!player || (!answer.rewards && byId('goals_panel'))) return;
    const goals = goalRows(answer, player.toJSON(), {
      texts: QorLanguage.getDictionary('goals'),
      maxima: this.framework.config('gp_settings') || {},
      has_loot: this.framework.config('loot_enabled') === true,
    });
    showPage(this, QorLanguage.fetch('goals.title'), html('goals_panel_template'));
    rows('goals_content', goals, (goal) => html('goal_template', { ...goal, time: timeTo(goal.timer) }));
    this.countToMidnight();
    setAnalyticsScreen('goals');
    if (player.isInFtue()) pointAtDailyReward(player);
    this.renderBadge(answer);
  }

  async updateBadge(): Promise<void> {
    const player = loadedPlayer();
    if (!player || player.isInFtue()) return;
    const reply = await this.framework.ask('get_goals_data/', {
      req_id: 'GoalsView.updateBadge',
      ...QUIETLY,
    });
    this.missed = reply.state === 'failed';
    if (reply.state === 'answered') this.renderBadge(reply.answer);
  }

  /** The header's icon counts what can be collected at once. */
  renderBadge(answer: Goals): void {
    const player = loadedPlayer();
    const header = standingView('header');
    if (!player || !header || !answer.rewards) return;
    header.setGoalIconAccess();
    if (player.isInFtue()) header.setGoalIconAccessInactive();
    else header.setGoalIconAccessActive(Object.values(waiting(answer)).filter(Boolean).length);
  }

  showRewardsModal(): void {
    findView('daily_rewards_view').preRender();
  }

  /** The free ticket comes with the player's others. */
  showLotteryTicket(): void {
    findView('lottery_view').launchLotteryModal();
  }

  showGPModal(): void {
    openCard('gamer_points');
  }

  /** Whoever fetches this view by its key knows the operation by this spelling. */
  showDaiyQuests(): void {
    openScreen('shop_daily_quests_view');
  }

  showLootChests(): void {
    openScreen('shop_loot_chest_view');
  }

  showAchievement(): void {
    findView('profile_view').launchAchievementModal();
  }

  async collectFactionSeasonRewards(_event: Event, button: HTMLElement): Promise<void> {
    const collected = await act(button, 'collect_faction_season_rewards/', { success: ['txn', trueLike] });
    if (!collected) return;
    if (collected.success) {
      openPanel('season_panel_view', {}, { show: (panel) => panel.render(collected.record) });
    } else toast.outcome(collected, serverError());
    this.load();
  }

  /** One clock for all rows; it starts anew with the day. */
  private countToMidnight(): void {
    countdown({
      id: 'goals_timer',
      element: 'goals_panel',
      seconds: secondsToMidnight(),
      tick() {
        for (const clock of findAll('.timer-container')) clock.textContent = timeTo(clock.dataset.timer);
      },
      done: () => this.countToMidnight(),
    });
  }
}
