/**
 * Describes the six characters a player can choose from and shapes them for the selectors. The
 * kind ties it together: it picks the recovery times, the button's icon and the perk from three
 * tables, so a change to one kind has to be made in each of them. `characterData` joins these with
 * the chosen id, and `findClass` looks a class up by the same id.
 */
type Kind = 1 | 2 | 3;

interface CharacterClass {
  id: string;
  name: string;
  /** 1 well-rounded, 2 strong in attack, 3 strong in defence. */
  type: Kind;
  picture: string;
}

/**
 * The lower-case name becomes part of a file name later: 'Medic' leads to `profile_medic.png`, so
 * renaming a class also changes the picture it asks for.
 */
const named = (id: number, name: string, type: Kind): CharacterClass => ({
  id: String(id),
  name,
  type,
  picture: name.toLowerCase(),
});

const classes = [
  named(1, 'Scavenger', 1),
  named(2, 'Firebrand', 2),
  named(3, 'Warden', 3),
  named(4, 'Courier', 1),
  named(5, 'Hunter', 2),
  named(6, 'Medic', 3),
];

/**
 * Texts for display only. Each kind is quicker in one of the three: 55 seconds against 60, 80
 * against 90, or 25 against 30.
 */
const RATES: Record<Kind, [energy: string, stamina: string, health: string]> = {
  1: ['55 sec', '90 sec', '30 sec'],
  2: ['60 sec', '80 sec', '30 sec'],
  3: ['60 sec', '90 sec', '25 sec'],
};

/** On the button: a note would look like a price. */
const ICONS: Record<Kind, string> = { 1: 'energy', 2: 'stamina', 3: 'health' };

const PERKS: Record<Kind, string> = {
  1: 'Energy returns sooner',
  2: 'Stamina returns sooner',
  3: 'Health returns sooner',
};

/**
 * Ids are strings, '1' to '6'; another id or undefined finds nothing.
 */
export const findClass = (id: string | undefined): CharacterClass | undefined =>
  classes.find((one) => one.id === id);

/** What the character selectors draw. A class is taken with one tap until a character has been chosen. */
export function characterData(chosen: string | undefined, picture: (name: string) => string) {
  return {
    sel: chosen,
    close: chosen !== undefined,
    char_items: classes.map(({ id, name, type, picture: file }) => {
      const [energy, stamina, health] = RATES[type];
      // Before a choice `chosen` is undefined and matches no id, so none of the buttons is
      // disabled.
      const taken = id === chosen;
      return {
        id,
        name,
        type,
        src: picture(`profile_${file}.png`),
        new_char: chosen === undefined,
        action: {
          class: taken ? 'grey-button' : 'yellow-button',
          icon: ICONS[type],
          text: taken ? 'Current' : 'Choose',
          disabled: taken,
        },
        attr: [
          { icon: 'energy', title: 'Energy', val: energy },
          { icon: 'stamina', title: 'Stamina', val: stamina },
          { icon: 'health', title: 'Health', val: health },
        ],
        perks_enabled: true,
        perks: [{ desc: PERKS[type] }],
        items: [{ icon: 'weapon', name: 'Crowbar', qty: 1, att: 4, def: 1 }],
      };
    }),
  };
}
