/*
 * Maps the name of each tutorial stage to the function that shows it. A stage typically arms a
 * glow for the next screen drawn, lets the host character speak and, right after a start, opens
 * the screen itself. Arming comes before `show`, because the drawn screen looks for the
 * instruction through `pointOut`. Some stages move the guide on themselves with `updateFTUEStage`;
 * the others leave that to what the player does next. The `satisfies` at the end demands an entry
 * for each known stage, while the declared type makes a lookup allow for unknown names.
 */
import type { TutorialStage } from '../../contract/player';
import type { TextOf } from '../../plugins/qor_language';
import { dismissCard, openCard } from '../../ui/cards';
import { byId } from '../../ui/dom';
import { integer } from '../../ui/numbers';
import { findView, standingView } from '../../ui/registered';
import { displayCharacterSelector } from '../controller/launch';
import { playerField } from '../loaded_player';
import type { FTUERouter, PostRenderInstruction } from '../models/ftue_router';
import { logFunnelStage } from './funnel';
import { applyBlackOverlay, ftuePostStage, GLOW, type HighlightOptions } from './highlight';
import { glowLater, HOME, home, pointAtDoor, show, speak } from './steps';

/** Shows a stage. Right after a start its screen isn't there yet. */
type Stage = (guide: FTUERouter, launched: boolean) => unknown;

/**
 * `speak` puts the icon and a space in the place of the first `%s` of a line.
 */
const SKILL_POINTS = '<i class="icon currency-skill"></i>';
const CREDITS = '<i class="icon currency-credit"></i>';

const nothing: Stage = () => {};

/**
 * Reached in play, such a stage does nothing and waits. After a start it moves straight on to the
 * next.
 */
const skipAfterStart: Stage = (guide, launched) => launched && guide.updateFTUEStage();

/**
 * The glow is armed either way, but the list is opened here only after a start.
 */
const quest: Stage = (guide, launched) => {
  glowLater(guide, { cover: ['quest_collection', 'travel_content_container'] });
  if (launched) show('quest_list_view');
};

/** The way to the first vehicle. */
const glowInInventory = (guide: FTUERouter, more?: PostRenderInstruction): void =>
  glowLater(guide, { cover: ['shop_inventory'] }, more);

/**
 * `no_id_div` is added to the instruction beside its callback, scope and args, and replaces none
 * of them.
 */
const glowInFights = (guide: FTUERouter): void =>
  glowLater(guide, { cover: ['battle_list'] }, { no_id_div: true });

/** New skill points are spent on the home screen. A card opened before that stands would go with the old page. */
const spendSkillPoints =
  (lines: TextOf<'user_ftue'>[], funnel?: string): Stage =>
  (guide, launched) => {
    // The points are read when the host has finished, not when the stage begins, so points spent
    // in the meantime count.
    const offer = () =>
      speak(
        lines,
        () => {
          if (funnel) logFunnelStage(funnel);
          // With all points spent, nothing on the card could be tapped.
          if (integer(playerField('skl')) === 0) guide.updateFTUEStage();
          else openCard('skills');
        },
        SKILL_POINTS,
      );
    if (!launched) offer();
    else
      home(launched, () => {
        // The home screen has to be on the page before it can be covered, so this waits until
        // `home` calls back.
        applyBlackOverlay(...HOME);
        offer();
      });
  };

/** Two allies are enough to begin with. */
const FIRST_INVITES = '#invite_friend_content_container > :nth-child(-n + 2) .bb_hire_ally';

/** A newer server may name others. */
export const stages: Record<string, Stage | undefined> = {
  login: nothing,

  char_select: displayCharacterSelector,
  name_change: (guide) => guide.updateFTUEStage(),

  // The door begins to glow only after both lines, and the lines begin only once the home screen
  // is there.
  quest_intro: (_guide, launched) => {
    dismissCard();
    home(launched, () =>
      speak(['quest_intro_2', 'quest_intro_3'], () =>
        pointAtDoor('#home_quests_wrapper', { funnel_event: 'quest_host' }),
      ),
    );
  },
  quest_1: quest,
  quest_2: quest,
  quest_3: quest,

  // What ends these came with an answer: the card of the new level, the result of a fight or a purchase. After a new
  // start there is none.
  level_up: skipAfterStart,
  fight_1: skipAfterStart,
  fight_2: skipAfterStart,
  fight_3: skipAfterStart,
  properties_buy_modal: skipAfterStart,

  fight_intro: (_guide, launched) =>
    home(launched, () =>
      speak(['fight_intro_1'], () => pointAtDoor('#home_battles_wrapper', { funnel_event: 'fight_1_host' })),
    ),
  fight_list_1: (guide, launched) => {
    glowInFights(guide);
    if (launched) show('fight_list_view');
  },
  skill_1: spendSkillPoints(['skill_1']),
  // Unlike `fight_list_1`, this opens the list in play too, after arming the glow that its drawing
  // picks up.
  fight_list_2: (guide, launched) => {
    dismissCard();
    glowInFights(guide);
    show('fight_list_view');
    // After a start this is false without looking for the footer. In play the footer may not stand
    // yet, hence the check.
    const footer = !launched && standingView('footer');
    if (footer) footer.setVisible();
  },

  // After a start the home screen comes first and the host speaks there. In play the host speaks
  // over the current screen, and the home screen follows once the line is done. In both cases the
  // glow comes last.
  inventory_intro: (_guide, launched) => {
    const point = () => pointAtDoor('#home_inventory_wrapper', { funnel_event: 'inventory_host_intro' });
    if (launched) home(launched, () => speak(['inventory_intro_1'], point));
    else speak(['inventory_intro_1'], () => home(launched, point));
  },
  inventory_gift: (guide, launched) => {
    glowInInventory(guide);
    if (launched) show('inventory_view', { path: 'load_inventory_new/1' });
    speak(['inventory_gift_1'], () => logFunnelStage('inventory_host_gift'), CREDITS);
  },
  inventory_go_to_arm: (guide, launched) => {
    // Whoever closes the card with its way to the arming finds it again in the vehicle's row.
    glowInInventory(guide, { should_perform_click: launched });
    if (launched) show('inventory_view', { path: 'load_inventory_new/1' });
    speak(['inventory_go_to_arm_1'], () => logFunnelStage('inventory_host_arm'));
  },
  // Options are spread last in `show`, so this `req_id` replaces the usual one while `ignore_lock`
  // stays true.
  inventory_arm: (_guide, launched) => launched && show('arming_view', { req_id: 'FTUERouter.goToArming' }),

  fight_list_3: (guide) => {
    glowInFights(guide);
    speak(['fight_list_3'], () => logFunnelStage('fight_list_3_host'));
    show('fight_list_view');
  },
  skill_2: spendSkillPoints(['skills_2_1', 'skills_2_2'], 'skills_defense_host'),

  // The speech doesn't wait for the home screen, so the door may glow while the host is still
  // talking.
  properties_intro: (_guide, launched) => {
    dismissCard();
    home(launched, () => pointAtDoor('#home_rule_wrapper'));
    speak(['properties_intro'], () => logFunnelStage('properties_intro_host'));
  },
  properties_buy: (guide, launched) => {
    glowLater(guide, { cover: ['shop_land'] });
    speak(['properties_buy_1'], () => logFunnelStage('land_host'));
    if (launched) show('land_view');
  },

  grow_generals: (_guide, launched) => home(launched, () => pointAtDoor('#home_clan_wrapper')),
  hired_generals: (guide, launched) => {
    const options: HighlightOptions = { cover: ['invite_container', 'squad_tabs'] };
    // These `args` replace the default pair and name the control first. The screen must then call
    // `pointOut` without a target, which would otherwise push the selector into the place of the
    // glow class.
    glowLater(guide, options, { args: ['#hired_squad_content_container', GLOW, options] });
    if (launched) show('squad_view');
    speak(['hired_generals_1'], () => logFunnelStage('mob_hired_host'));
  },
  hired_generals_buy: skipAfterStart,
  // The options are empty, so the glow darkens nothing. The tabs are covered only once the host
  // has finished.
  human_generals: (guide) => {
    glowLater(guide, {}, { args: [FIRST_INVITES, GLOW, {}] });
    speak(['human_generals_1'], () => {
      logFunnelStage('mob_human_host');
      applyBlackOverlay('squad_tabs');
    });
    findView('clan_view').showFtueInvites();
  },

  daily_rewards: (guide, launched) => {
    const options: HighlightOptions = {
      cover: ['home_content', 'goals_content'],
      no_overflow_id: 'header_progress_container',
      funnel_event: 'goals_host',
    };
    // One tuple serves both the instruction for the next drawing and the direct call after the
    // speech. If both run, classes and overlays aren't doubled, since `applyBlackOverlay` skips
    // what is already covered. The instruction gets a copy because the tuple is read-only.
    const args = ['#daily_reward_icon', 'ftue-yellow-glow-highlight-daily-icon', options] as const;
    glowLater(guide, options, { args: [...args] });
    const header = standingView('header');
    if (header) {
      header.setGoalIconAccess();
      header.setGoalIconAccessActive(1);
    }
    home(launched, () => speak(['daily_rewards_intro'], () => ftuePostStage(...args)));
  },
  // Closing the reward ends it. Without one on the page there is nothing to close.
  daily_rewards_collect: (guide) => !byId('daily_rewards_container') && guide.updateFTUEStage(),
  conclusion: (guide, launched) => {
    dismissCard();
    home(launched, () => speak(['outro_1', 'push_notifications_intro'], () => guide.updateFTUEStage()));
  },
  // The flag is set first, so that whatever `announceEnd` reaches already finds the tutorial
  // completed.
  ftue_complete: (guide) => {
    guide.ftue_completed = true;
    guide.announceEnd();
  },
} satisfies Record<TutorialStage | 'login', Stage>;
