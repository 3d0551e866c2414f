import { askPatiently } from '../../../app/controller/asleep';
import { isInTutorial, loadedPlayer } from '../../../app/loaded_player';
import type { AnswerTo } from '../../../contract';
import { framework } from '../../../plugins/framework';
import { QorLanguage } from '../../../plugins/qor_language';
import type { CardKind } from '../../../ui/card_kind';
import { dismissCard } from '../../../ui/cards';
import { setText } from '../../../ui/dom';
import { html } from '../../../ui/markup';
import { findView } from '../../../ui/registered';
import { isCardOpen } from './alerts';

/** In the tutorial each of the two steps spends what it is about, and nothing else. */
function pointsToSpend(): { count: number; guided: boolean } {
  const player = loadedPlayer();
  if (!player) return { count: 0, guided: false };
  const guided = player.isInFtue();
  const step = player.isOnFTUEStep('skill_1') ? 'attack' : 'health';
  const most = framework.config<Record<string, number>>('ftue_max_skill_allocate') || {};
  return { guided, count: (guided ? most[step] : player.get('skl')) ?? 0 };
}

/** Where skill points are spent. The allocator draws into it. */
export const skills: CardKind<undefined, AnswerTo<'check_skill_balance'>> = {
  outlasts_doubt: true,
  load: () => {
    const options = { req_id: 'InlineCardView.preRenderSkills', dont_track: true };
    // The tutorial has no other way on than this card.
    return isInTutorial()
      ? askPatiently('check_skill_balance/', options)
      : framework.ask('check_skill_balance/', options);
  },
  draw() {
    const { count, guided } = pointsToSpend();
    const card = { count, guided, several: count > 1 };
    return html('inline_card_skills_template', QorLanguage.extend('card', card));
  },
  drawn({ answer }) {
    const player = loadedPlayer();
    if (player) findView('skill_view').render(player.get('skills'), answer);
    framework.notify('skill_pts', 'app_user');
    const { count, guided } = pointsToSpend();
    if (!guided) updateSkillPoints(count);
  },
  /** The allocator sends what was chosen, and what the new level has opened comes up. */
  over: () => framework.notify('skill_allocator_closed', 'app'),
  taps: { 'click #close_skill_allocator': (card) => card.close() },
  follows: { skill_point_updated: updateSkillPoints },
};

/** Without points there is nothing left to do on a card. */
function updateSkillPoints(count: number): void {
  setText('alert_user_skill_points', count);
  if (count <= 0 && isCardOpen()) dismissCard();
}
