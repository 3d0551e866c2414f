import type { Boss } from '../../../contract/bosses';
import { framework } from '../../../plugins/framework';
import { QorLanguage } from '../../../plugins/qor_language';
import { picture } from '../../../ui/picture';
import { itemPicture } from '../../../ui/rewards';
import { type AttackType, isRaid } from '../boss';

export interface Weapon {
  name: string;
  picture: string;
}

/** How an attack on this boss looks. A theme may replace the name, the picture or both. */
export function weapon(boss: Boss, kind: AttackType): Weapon {
  const { theme_lang: theme = {}, power } = boss;
  if (kind === 'normal') {
    return {
      name: theme.attack_string ?? QorLanguage.fetch('boss.normal_attack'),
      picture: theme.normal_attack_img ?? picture('normal_attack'),
    };
  }
  // Raids have one power attack; a boss without its own looks the same.
  const image = (!isRaid(boss) && power?.image) || String(framework.config('raid_power_attack_image'));
  return {
    name: theme.power_attack_string ?? QorLanguage.fetch('boss.power_attack'),
    picture: theme.power_attack_img ?? itemPicture(image),
  };
}
