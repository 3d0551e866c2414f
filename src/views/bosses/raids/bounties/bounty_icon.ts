const ICONS: Record<string, string> = {
  attack: 'icon-battle-axe',
  heal: 'icon-heart-plus',
  kill: 'icon-spider-face',
};

/** A bounty is paid for attacks, heals or kills. */
export const bountyIcon = (type: string): string => ICONS[type] ?? ICONS.attack!;
