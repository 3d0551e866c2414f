/*
 * Turns the state of a match into what its screen says about the wait, the counts, the rewards,
 * the end and the log. A region pairs the values its picture rests on with a function that writes
 * them to the page. The regions keep no state of their own: a change is told by comparing with the
 * `before` handed to the drawing function.
 */
import { byId, setText, toggle } from '../../../ui/dom';
import { drawCount, flash } from './flash';
import { hasFallen, isOver, winnerOf } from './match';
import { payoutAt } from './payout';
import { own, type Region, secondsTo, text } from './region';

/** What is in the way of the fight: the line that isn't there, or the time until it begins. */
const overlay: Region = {
  // Lists the same floored seconds that `draw` writes, not the moment itself, so the list changes
  // when the figure does.
  shows: ({ connected, leaving, beginsAt }, now) => [
    connected,
    leaving,
    beginsAt && secondsTo(beginsAt, now, Math.floor),
  ],
  draw({ connected, leaving, beginsAt }, now) {
    const waits = !connected || leaving === true;
    toggle('br_start_timer_overlay', waits || beginsAt !== undefined);
    toggle('br_game_timer_spinner', waits);
    toggle('br_game_timer_value', !waits);
    // Leaving goes first: a player who leaves while the line is down reads 'leaving', not
    // 'connecting'.
    const title = leaving ? 'leaving' : connected ? 'match_begins_in' : 'connecting';
    setText('br_start_game_timer_title', text(title));
    setText('br_game_timer_value', secondsTo(beginsAt, now, Math.floor));
  },
};

const counts: Region = {
  shows: ({ alive, total }) => [alive, total],
  // `newMatch` starts with a total of 0, which would otherwise read "0 / 0".
  draw: ({ alive, total }) => total > 0 && setText('br_body_count_stats', `${alive} / ${total}`),
};

const kills = own(
  ({ killedPlayerData }) => [killedPlayerData.length],
  ({ killedPlayerData }, _match, _now, before) => {
    setText('br_kill_count_stats', killedPlayerData.length);
    if (before) flash(byId('br_kill_count_stats'), 'br-bump');
  },
);

const rewards: Region = {
  // The rank stays when the player falls, so `hasFallen` must be listed too: it alone turns the
  // title from 'xp_payout' to 'xp_paid'.
  shows: (match) => [match.pool, match.payouts, match.rank, match.player?.lootchestCount, hasFallen(match)],
  draw(match, _now, before) {
    const { pool, payouts, rank, player } = match;
    const chests = player?.lootchestCount ?? 0;
    document
      .querySelector('.br-game-rewards-bar')
      ?.toggleAttribute('hidden', !(pool > 0 || payouts || chests > 0));
    toggle('br_game_prize_pool', pool > 0);
    setText('br_prize_pool_amount', pool);
    toggle('br_game_lootchests', chests > 0);
    // Without an earlier player there is nothing to compare with, and `drawCount` writes the
    // number without a flash.
    drawCount('lootchest', chests, before?.player && before.player.lootchestCount);
    toggle('br_game_xp_payout', Boolean(payouts));
    if (!payouts) return;
    const { least, now, most, percent } = payoutAt(payouts, rank);
    const xp = text('xp');
    setText('br_xp_payout_title', text(hasFallen(match) ? 'xp_paid' : 'xp_payout'));
    setText('br_xp_payout_amount', `${now} ${xp}`);
    setText('br_xp_payout_min_amount', `${least} ${xp}`);
    setText('br_xp_payout_max_amount', `${most} ${xp}`);
    const bar = document.querySelector<HTMLElement>('.br-xp-payout-progress-bar-inner');
    if (bar) bar.style.width = `${percent}%`;
  },
};

/** What those read who only look on. */
const outlook: Region = {
  // False while the fight goes on, then the winner's id, or undefined if no living row but a
  // piñata is left.
  shows: (match) => [isOver(match) && winnerOf(match)?.id],
  draw(match) {
    const winner = winnerOf(match);
    const over = winner ? `Morvaine ${winner.label ?? ''} ${text('has_won')}` : text('over');
    setText('br_outlook', isOver(match) ? over : text('fallen'));
  },
};

const log: Region = {
  shows: ({ log, notice }) => [log, notice],
  draw({ log, notice }) {
    // A notice hides the log until `passed` takes it away.
    const words = notice?.text ?? log;
    setText('br_battle_log_message', words);
    byId('br_battle_log_message')?.classList.toggle('red', !words.includes('You dealt'));
  },
};

/** How the match goes. */
export const course: Region[] = [overlay, counts, kills, rewards, outlook, log];
