interface RaidKey {
  id: number | string;
  own: boolean;
  /** An image element. */
  image: string;
}

/** The four keys that open a raid boss. Jobs bring them. */
export interface RaidKeys extends Partial<Record<`key_${0 | 1 | 2 | 3}`, RaidKey>> {
  raid_keys_enabled?: unknown;
  has_turn_in?: unknown;
  has_raid?: unknown;
}

/** Which banner stands over the jobs: how many keys there are, or that they can be traded in. */
export function raidBanners(raid: RaidKeys = {}): object {
  return {
    // A raid that already runs, which 1 stands for, has no progress to show.
    shows_progress: Boolean(raid.has_raid) && Number(raid.has_raid) !== 1,
    shows_turn_in: Boolean(raid.raid_keys_enabled && raid.has_turn_in),
    keys: [raid.key_0, raid.key_1, raid.key_2, raid.key_3].filter(Boolean),
  };
}
