import type { Boss, InviteTier, InviteTiers } from '../../../contract/bosses';

const TIERS: InviteTier[] = ['low', 'mid', 'high'];

/** One band of levels that a raid lets in by invite. */
interface TierRow {
  tier: InviteTier;
  label: string;
  positions: string;
}

/** A band that starts at no level isn't offered; where only the last is, its invite is simply private. */
function labelOf(tier: InviteTier, { low, high }: InviteTiers, alone: boolean): string {
  if (tier === 'low') return `Level 1 - ${low.level}`;
  if (tier === 'mid') return `Level ${Number(low.level) + 1} - ${Number(high.level) - 1}`;
  return alone ? 'Private Invite' : `Level ${high.level}+`;
}

export function inviteTiers({ raid_object: raid }: Boss, on_facebook: boolean): TierRow[] {
  const tiers = raid?.info_tiers?.[on_facebook ? 'facebook' : 'tessaroplay'];
  if (!tiers) return [];
  const offered = TIERS.filter((tier) => tier === 'high' || Number(tiers[tier].level) !== -1);
  return offered.map((tier) => ({
    tier,
    label: labelOf(tier, tiers, offered.length === 1),
    positions: `(${raid.tier?.[tier] ?? 0}/${tiers[tier].num}) battle positions`,
  }));
}
