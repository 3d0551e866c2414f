import type { ArenaProfile } from '../../../../contract/wars';
import { trueLike } from '../../../../ui/outcome';

type Strengths = NonNullable<NonNullable<ArenaProfile['user']>['strength']>;
type Part = Exclude<keyof Strengths, 'basic'>;

const PARTS: Part[] = ['personal', 'weapon', 'armor', 'armed', 'vehicle', 'total', 'total_mod'];

/** The profile as it is drawn: labels are names of texts. */
export function profilePage({ user, stats, ...profile }: ArenaProfile) {
  const strength = user?.strength;
  const rows: [Part, Strengths[Part]][] = strength
    ? [
        ...PARTS.map((part): [Part, Strengths[Part]] => [part, strength[part]]),
        ['armed', strength.basic?.armed],
        ['total_mod', strength.basic?.total_mod],
      ]
    : [];
  const own = trueLike(profile.own);
  return {
    ...profile,
    own,
    status: user?.status,
    dead: trueLike(user?.dead),
    revealed: trueLike(profile.hidden),
    perks:
      own && user
        ? [
            { label: 'health' as const, value: user.health },
            { label: 'health_perk' as const, value: user.health_perk },
            { label: 'min_atk_dmg' as const, value: user.min_dmg },
            { label: 'def_mode_time' as const, value: user.def_mode_ts },
            { label: 'def_recharge_time' as const, value: user.def_rchg_ts },
            { label: 'def_dmg_per' as const, value: user.def_dmg_per },
          ]
        : [],
    strengths: rows.flatMap(([label, value]) => (value ? [{ label, ...value }] : [])),
    totals: stats
      ? [
          { label: 'attacks' as const, value: stats.attacks },
          { label: 'kills' as const, value: stats.kills },
          { label: 'wins' as const, value: stats.wins },
          { label: 'loses' as const, value: stats.loses },
          { label: 'biggest_atk' as const, value: stats.biggest },
        ]
      : [],
  };
}
