import type { CaseList, CaseWithCrate, OpenedCase, UpgradedCase } from '../../../contract/loot';
import { listOf, some } from '../../../plugins/given';
import { equalsOne } from '../../../ui/outcome';
import { readCards } from '../../../ui/reward_cards';
import { type ItemRecord, itemReward, type Reward } from '../../../ui/rewards';

/** One star for each level that it could have: those that it has are lit. */
export const starsOf = (level: unknown, upgradeable: unknown): { lit: boolean }[] => {
  const better = Number(level) > 1;
  return [{ lit: true }, ...(better || Number(upgradeable) > 0 ? [{ lit: better }] : [])];
};

/** Cases that can be opened; any other would be a row of broken controls. */
export const caseRows = ({ chests }: Pick<CaseList, 'chests'>) =>
  Object.entries(some(chests) ?? {}).flatMap(([key, { crate, rewards, ...each }]) => {
    const contents = listOf(rewards).join(', ');
    if (!each.image || !crate?.data || !contents) return [];
    const upgraded = key.includes('_up');
    const upgradeable = equalsOne(each.is_upgradeable);
    return {
      ...each,
      id: crate.data._id,
      lvl: upgraded ? 2 : 1,
      levels: starsOf(upgraded ? 2 : 1, upgradeable),
      many: Number(each.count) > 1,
      upgradeable,
      can_upgrade: upgradeable && !upgraded,
      contents,
    };
  });

export const holdsCrate = (answer: OpenedCase | CaseWithCrate): answer is CaseWithCrate =>
  answer.chest_result.item_crate_payout === true;

/** What came out of a case, or what became of it. Undefined when the answer doesn't say. */
export function readCase(answer: OpenedCase | UpgradedCase) {
  if ('result' in answer) {
    if (!answer.data) return undefined;
    const { name, img, upgraded, is_upgradeable } = answer.data;
    const levels = starsOf(upgraded, is_upgradeable);
    return { name, level: Number(upgraded) > 1 ? 2 : 1, levels, picture: img };
  }
  const { chest_name: name, chest_level: level, is_upgradeable, chest_result, card_back } = answer;
  const cards = readCards(chest_result.rewards)?.map((card) => ({ ...card, card_back }));
  if (cards) return { name, level, levels: starsOf(level, is_upgradeable), cards };
  const better = some(chest_result.special_payout)?.data;
  return better && { name: better.name, level: 2, levels: starsOf(2, 1), picture: better.img };
}

/** Cards of one name in one, with all that they bring. */
export function summed(records: ItemRecord[]): Reward[] {
  const sums = new Map<string | undefined, ItemRecord>();
  for (const record of records) {
    const quantity = Number(sums.get(record.name)?.quantity ?? 0) + Number(record.quantity ?? 1);
    sums.set(record.name, { ...record, quantity });
  }
  return [...sums.values()].map(itemReward);
}
