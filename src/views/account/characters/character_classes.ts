import type { CharacterClass, Characters } from '../../../contract/account';
import { listOf } from '../../../plugins/given';
import { integer } from '../../../ui/numbers';

/** An answer that holds the character data, or the data itself. */
export const characterData = (answer: { char_data: Characters } | Characters): Characters =>
  'char_data' in answer ? answer.char_data : answer;

/** Mixes the types, so that no row of three is all of a kind. A well-rounded one comes first. */
export function sortCharacters(classes: CharacterClass[]): CharacterClass[] {
  const left = [...classes];
  const sorted: CharacterClass[] = [];
  for (let step = 0; left.length > 0; step += 1) {
    // Where none of the type is left, -1 takes the last class.
    const wanted = left.findIndex(({ type }) => Number(type) === (step % 3) + 1);
    const [next] = left.splice(wanted, 1) as [CharacterClass];
    const [first] = sorted;
    if (first && Number(next.type) === 1) {
      sorted[0] = next;
      sorted.splice(3, 0, first);
    } else sorted.push(next);
  }
  return sorted;
}

const ICONS: Record<string, string> = {
  energy: 'icon-electric',
  stamina: 'icon-fist',
  health: 'icon-heart-plus',
  cash: 'currency-cash',
  credit: 'currency-credit',
};

export const iconOf = (name: string, otherwise = 'icon-crowbar'): string => ICONS[name] ?? otherwise;

/** What stands for a class's type. */
export const typeIconOf = (type: number | string): string =>
  iconOf(['energy', 'cash', 'health'][Number(type) - 1] ?? '');

/** Bars for the recharge rates: the quickest class fills its bar, the slowest a third of it. */
export function ratesOf({ attr }: CharacterClass, among: CharacterClass[]) {
  return listOf(attr).map(({ icon, title, val }) => {
    const times = among.flatMap(
      (other) => integer(listOf(other.attr).find((rate) => rate.title === title)?.val) ?? [],
    );
    const slowest = Math.max(...times);
    const spread = slowest - Math.min(...times);
    const ahead = spread > 0 ? (slowest - (integer(val) ?? slowest)) / spread : 1;
    return { icon: iconOf(icon), title, val, level: Math.round(35 + 65 * ahead) };
  });
}
