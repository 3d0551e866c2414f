import type { ChatColor } from '../../../contract/chat';

const FIRST_SEASONAL = 100;

/** The colours as the shop shows them: those of a season first, the newest on top. */
export function colorRows(
  sold: Record<string, ChatColor>,
  owned: number[],
  equipped: number,
): (ChatColor & { owned: boolean; equipped: boolean })[] {
  const colors = Object.values(sold).sort((a, b) => Number(a.id) - Number(b.id));
  const seasonal = colors.filter(({ id }) => Number(id) >= FIRST_SEASONAL).reverse();
  const lasting = colors.filter(({ id }) => Number(id) < FIRST_SEASONAL);
  return [...seasonal, ...lasting].map((color) => ({
    ...color,
    owned: owned.includes(Number(color.id)),
    equipped: Number(color.id) === equipped,
  }));
}
