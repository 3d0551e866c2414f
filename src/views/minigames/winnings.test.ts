import { expect, test, vi } from 'vitest';
import type { Winnings } from '../../contract/minigames';
import { QorLanguage } from '../../plugins/qor_language';
import { gains, together } from './winnings';

vi.spyOn(QorLanguage, 'fetch').mockReturnValue('RC');

test.each<[turn: Winnings, bonus: Winnings, shown: string[]]>([
  [{ cash: '1,200', xp: 3 }, { cash: 300, fps: '2' }, ['+$1,500', '+3 XP', '+2 RC']],
  // Shortened amounts can't be counted together.
  [{ cash: '1.2k' }, { cash: '1.5m', xp: 0 }, ['+$1.2k + 1.5m']],
  [{ cash: '1.2k', points: '0' }, { cash: false }, ['+$1.2k']],
  [{}, {}, []],
])('%j and a bonus of %j are %j', (turn, bonus, shown) => {
  expect(gains(together(turn, bonus)).map(({ text }) => text)).toEqual(shown);
});
