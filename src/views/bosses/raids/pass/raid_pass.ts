import type { RaidPass } from '../../../../contract/raids';
import type { TextOf } from '../../../../plugins/qor_language';
import { trueLike } from '../../../../ui/outcome';

/** 0, also as a text, means that it is free. */
export const priceOf = ({ raid_pass_cost: cost }: RaidPass): number => Number(cost) || 0;

/** What a raid that nobody has started offers. Whoever can't buy a pass may buy credits. */
export function passButton(pass: RaidPass): { tap: string; text: TextOf<'boss'>; color: string } {
  if (trueLike(pass.can_use_pass))
    return { tap: 'raid-pass-use-button', text: 'use_raid_pass', color: 'green-button' };
  const buys = trueLike(pass.can_buy_pass);
  const color = buys ? 'blue-button' : 'grey-button';
  return {
    tap: buys ? 'pass-button' : 'pass-button-disabled',
    text: priceOf(pass) || !buys ? 'raid_pass' : 'raid_pass_free',
    color,
  };
}
