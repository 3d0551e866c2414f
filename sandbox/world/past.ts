import type { Player } from './player';

/** What somebody of their level has done before anybody met them. */
export function giveAPast(player: Player): void {
  const { level, id } = player;
  const about = (share: number): number => Math.floor(level * share * (0.6 + ((id * 37) % 80) / 100));
  Object.assign(player, {
    bank: about(2_100),
    fights: { wins: about(11), kills: about(3) },
  });
  Object.assign(player.gamerPoints.total, {
    boss: about(40),
    battle: about(90),
    quest: about(80),
    help: about(25),
  });
  player.jobs.set('101', about(6));
}
