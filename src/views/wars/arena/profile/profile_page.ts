import type { ArenaProfile } from '../../../../contract/wars';
import { trueLike } from '../../../../ui/outcome';

type Strengths = NonNullable<NonNullable<ArenaProfile['user']>['strength']>;
type Part = Exclude<keyof Strengths, 'basic'>;

const PARTS: Part[] = ['personal', 'weapon', 'armor', 'armed', 'vehicle', 'total', 'total_mod'];

/** Labels, and the fields that they tell. */
const PERKS = [
  ['health', 'health'],
  ['health_perk', 'health_perk'],
  ['min_atk_dmg', 'min_dmg'],
  ['def_mode_time', 'def_mode_ts'],
  ['def_recharge_time', 'def_rchg_ts'],
  ['def_dmg_per', 'def_dmg_per'],
] as const;
const TOTALS = [
  ['attacks', 'attacks'],
  ['kills', 'kills'],
  ['wins', 'wins'],
  ['loses', 'loses'],
  ['biggest_atk', 'biggest'],
] as const;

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
    perks: own && user ? PERKS.map(([label, field]) => ({ label, value: user[field] })) : [],
    strengths: rows.flatMap(([label, value]) => (value ? [{ label, ...value }] : [])),
    totals: stats ? TOTALS.map(([label, field]) => ({ label, value: stats[field] })) : [],
  };
}
