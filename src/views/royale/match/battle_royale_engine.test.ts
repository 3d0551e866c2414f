// @vitest-environment jsdom
import { expect, test, vi } from 'vitest';
import type { MatchNews } from '../../../contract/royale_match';
import { BattleRoyaleEngine } from './battle_royale_engine';
import { messages, newMatch } from './match';

const hears = new Map<string, (payload?: unknown) => void>();
vi.mock('socket.io-client', () => ({
  default: () => ({
    on: (message: string, hear: () => void) => hears.set(message, hear),
    off() {},
    close() {},
    emit() {},
  }),
}));
vi.mock('../../../plugins/framework', () => ({
  framework: { config: () => ({ engine_urls: {} }), err: vi.fn() },
}));

test.each([
  ['getGamePlayerResponse', null],
  ['getGameStateResponse', {}],
  ['getGameStateResponse', { player: { id: 'f1' } }],
])('a line whose %s says %j is given up', async (message, payload) => {
  hears.clear();
  const lost = vi.fn();
  const match = newMatch({ medkit_buy: 1, vitality_buy: 1, runaway: 25 } as never, false);
  const getGameStateResponse: MatchNews['getGameStateResponse'] = (state) => {
    messages.getGameStateResponse(match, state, { now: 0, random: Math.random });
  };
  const engine = new BattleRoyaleEngine('sr', { messages: { getGameStateResponse }, lost });
  await vi.waitFor(() => expect(hears.has(message)).toBe(true));
  hears.get(message)!(payload);
  expect(lost).toHaveBeenCalledOnce();
  expect(engine.send('runaway')).toBe(false);
});
