import { logAnalyticsEvent } from '../../../app/controller/analytics';
import { shouldDisableAnimations } from '../../../app/controller/format';
import { promptForRating } from '../../../app/controller/rating';
import { playSoundEffect } from '../../../app/controller/sounds';
import { loadedPlayer } from '../../../app/loaded_player';
import type { Achievement, Reached } from '../../../contract/player';
import type { Count } from '../../../contract/values';
import { framework } from '../../../plugins/framework';
import { QorLanguage } from '../../../plugins/qor_language';
import type { CardKind } from '../../../ui/card_kind';
import { openCard } from '../../../ui/cards';
import { countUp } from '../../../ui/count_up';
import { closeLayer } from '../../../ui/layers';
import { htmlWith, type Markup } from '../../../ui/markup';
import { tellNews } from '../../../ui/news';

const part = htmlWith('card');

const place = 'bg-level-up-card';
const WAY_ON = '#alert_card_close, #ftue_level_up_close';

/**
 * The ways on: to the points that wait to be spent, and to the next card. Beginners see only the first, as they shall spend
 * theirs. The second is drawn all the same, hidden: the header's arrow taps it.
 */
function ways(awarded: unknown, guided = false): Markup {
  const player = loadedPlayer();
  const { skl = 0, lvl = 0 } = player ? player.toJSON() : {};
  const forced = skl > 0 && lvl <= Number(framework.config('skill_points_force_below_lvl'));
  const buttons = {
    guided,
    can_continue: !guided && !forced,
    can_upgrade: !guided && skl > 0 && (forced || Boolean(awarded)),
    total_skl_pts: skl,
  };
  return part('celebration_ways_template', buttons);
}

const taps: CardKind['taps'] = {
  // Nobody needs to hear of it, as of cards that were offers.
  'click #alert_card_close': () => closeLayer('inline_card_container'),
  'click #upgrade_skills_button': () => {
    openCard('skills');
  },
};

/** The player has earned an achievement. */
export const achievement: CardKind<Achievement> = {
  place,
  way_out: WAY_ON,
  outlasts_doubt: true,
  taps,
  draw({ data }) {
    const faster = (seconds?: Count) =>
      seconds &&
      `${seconds} ${QorLanguage.fetch(Number(seconds) > 1 ? 'card.seconds_faster' : 'card.second_faster')}`;
    const card = {
      ...data,
      ways: ways(data.skl_pts),
      is_quest: data.cat === 'quest',
      health_faster: faster(data.hlth_rgn_val),
      stamina_faster: faster(data.st_rgn_val),
      energy_faster: faster(data.en_rgn_val),
    };
    return part('inline_card_achievement_template', card);
  },
  drawn({ data }) {
    logAnalyticsEvent('unlock_achievement', { achievement_id: `${data.cat ?? ''}${data.a_id}` });
    framework.plugin('QorAttribution', 'trackEvent', ['ATTRIBUTION_EVENT_UNLOCK_ACHIEVEMENT']);
    framework.plugin('QorFacebook', 'logEvent', ['fb_mobile_achievement_unlocked']);
    framework.notify('achievement', 'app_user');
    playSoundEffect('achievement');
  },
};

/** The player has reached a new level. */
export const lvl_up: CardKind<Reached> = {
  analytics: 'inline_card_level_up',
  place,
  way_out: WAY_ON,
  outlasts_doubt: true,
  taps: {
    ...taps,
    'click #ftue_level_up_close'(card) {
      card.close();
      framework.notify('updateFTUEStage', 'app');
    },
  },
  draw({ data }) {
    const player = loadedPlayer();
    const guided = player ? player.isInFtue() : false;
    const card = {
      ...data,
      ways: ways(data.skl_pts, guided),
      level: player && player.get('lvl'),
      picture: player && player.get('fsrc'),
      offer_point: QorLanguage.fetch(guided ? 'card.offer_point_plural' : 'card.offer_point_abbr'),
      skill_point: QorLanguage.fetch(guided ? 'card.skill_point_plural' : 'card.skill_point_abbr'),
    };
    return part('inline_card_level_up_template', card);
  },
  drawn({ element }) {
    framework.notify('level_up', 'app_user');
    playSoundEffect('level_up');
    if (!shouldDisableAnimations()) countUp(element.querySelectorAll('.celebrated-level'));
    // Once the celebration is over.
    tellNews(promptForRating);
  },
};
