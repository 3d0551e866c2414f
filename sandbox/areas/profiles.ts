import { strengthOf } from '../world/goods';
import type { Player } from '../world/player';
import { faceOf, grouped } from '../world/record';
import type { Actions, Answer, Ask, PlayerAsk } from './area';

export function profileOf(player: Player, { world, picture }: Ask): Answer {
  const { attack, defense } = strengthOf(player);
  const days = Math.floor((world.now() - player.joined) / 86_400);
  const { faction } = player;
  return {
    profile: {
      u_id: player.id,
      name: player.name,
      src: picture(faceOf(player, 'profile')),
      desc: `Level ${player.level}`,
      acct_age: `${days} days in the zone`,
      cnt: player.allies.length,
      online: world.isOnline(player),
      stat: [
        { name: 'Attack', val: grouped(attack) },
        { name: 'Defense', val: grouped(defense) },
        { name: 'Outbreaks', val: grouped([...player.jobs.values()].reduce((sum, runs) => sum + runs, 0)) },
      ],
      ach: [],
      arm: [],
      contracts: { data: [] },
      ...(faction && { faction: { faction_id: faction.id, tag: faction.tag, faction_name: faction.name } }),
    },
  };
}

export const profileActions: Actions<PlayerAsk> = {
  load_profile: (ask) => profileOf(ask.player, ask),
  view_profile: (ask) => profileOf(ask.world.player(ask.args[0]) ?? ask.player, ask),
};
