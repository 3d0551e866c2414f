import type { RaidKeys } from '../../../../contract/raids';
import { withFlags } from '../../../../ui/outcome';

/** Those that the answer tells of, in their order. */
export const knownKeys = ({ key_0, key_1, key_2, key_3 }: Partial<RaidKeys>) =>
  [key_0, key_1, key_2, key_3].flatMap((key) => (key ? withFlags(key, 'own', 'unlocked') : []));
