import { vi } from 'vitest';
import { createFramework } from '../../framework/facade';
import type { NetworkKey } from '../../framework/types';
import { adoptFramework } from '../../plugins/framework';
import { GameConfig } from '../config/game_config';
import { User } from '../models/user';

/** Goes on from test to test, as it does while a page lives. */
let sessions = 0;

/**
 * The controller on the real framework, as after a start of the app: what local storage holds stays.
 * The server answers an action with what `answers` holds for it, and breaks the connection without one.
 */
export function startApp(config: Record<string, unknown> = {}) {
  const framework = createFramework();
  const user = new User();
  const app = {
    framework,
    user,
    answers: {} as Record<string, unknown>,
    /** What was asked, as `action?field=value`. */
    asked: [] as string[],
    session: sessions,
    network: 'pass' as NetworkKey | false,
    endSession(): void {
      sessions += 1;
      app.session = sessions;
    },
    signIn(u_id: string): void {
      app.endSession();
      user.signOut();
      user.set({ u_id, user_id: u_id, is_valid: true });
    },
  };
  adoptFramework(framework);
  framework.extendConfigValues({
    ...GameConfig,
    version: '3.17.0.4',
    framework_settings: { base_url: 'https://game.test/' },
    base_url: 'https://game.test/web/mobile/',
    ...config,
  });
  user.init(framework);
  framework.storeObject('user', user);
  Object.assign(framework, {
    err: vi.fn(),
    getSession: () => app.session,
    endSession: app.endSession,
    getNetwork: () => app.network,
    isAuthenticated: () => app.network !== false,
    isConnected: () => true,
    plugin: vi.fn(() => false),
  });
  vi.stubGlobal('persistent_views', {});
  vi.stubGlobal('card_kinds', { inline_card: {}, card: {} });
  vi.stubGlobal('isAppBackgrounded', false);
  vi.stubGlobal('fetch', async (url: string, { body }: { body: URLSearchParams }) => {
    const [, action = ''] = /mobile\/(\w+)/.exec(url)!;
    app.asked.push(`${action}?${decodeURIComponent(String(body))}`);
    if (!(action in app.answers)) throw new TypeError('Failed to fetch');
    return Response.json(app.answers[action]);
  });
  return app;
}
