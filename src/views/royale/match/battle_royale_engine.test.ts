// @vitest-environment jsdom
import { expect, test, vi } from 'vitest';
import { BattleRoyaleEngine } from './battle_royale_engine';

const hears = new Map<string, (payload?: unknown) => void>();
vi.mock('socket.io-client', () => ({
  default: () => ({
    on: (message: string, hear: () => void) => hears.set(message, hear),
    off() {},
    close() {},
    emit() {},
  }),
}));
vi.mock('../../../plugins/framework', () => ({ framework: { config: () => ({ engine_urls: {} }) } }));

test.each([
  ['getGamePlayerResponse', null],
  ['getGameStateResponse', {}],
  ['getGameStateResponse', { player: { id: 'f1' } }],
])('a line whose %s says %j is given up', async (message, payload) => {
  hears.clear();
  const lost = vi.fn();
  const hear = vi.fn();
  const engine = new BattleRoyaleEngine('sr', { messages: { getGameStateResponse: hear }, lost });
  await vi.waitFor(() => expect(hears.has(message)).toBe(true));
  hears.get(message)!(payload);
  expect(lost).toHaveBeenCalledOnce();
  expect(hear).not.toHaveBeenCalled();
  expect(engine.send('runaway')).toBe(false);
});
