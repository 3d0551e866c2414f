/*
 * Spends a player's skill points on the skills named in a form, all of them or none.
 */
import { text } from '../form';
import { SKILLS, skillsOf } from '../world/skills';
import { leaveStage } from '../world/tutorial';
import { answering } from './answering';
import type { PlayerAsk } from './area';

export const skillActions = answering<PlayerAsk>()({
  do_allocate_stats({ player, form }) {
    const wanted = Object.entries(SKILLS).map(([name, skill]) => ({
      ...skill,
      points: Number(text(form[name])) || 0,
    }));
    const price = wanted.reduce((sum, skill) => sum + skill.points * skill.price, 0);
    // Negative points would lower the price and pay for others: 5 of one and -5 of another at the
    // same price would cost nothing. Fractions fail here too.
    const sound = wanted.every(({ points }) => Number.isInteger(points) && points >= 0);
    if (!sound || price > player.skillPoints) {
      return { txn: false, msg: "You don't have that many skill points." };
    }
    player.skillPoints -= price;
    for (const { raise, points } of wanted) raise(player, points);
    if (player.stage?.startsWith('skill_')) leaveStage(player, player.stage);
    return { skill: skillsOf(player) };
  },
});
