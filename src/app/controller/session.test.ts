// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import { triggerLoadingFn } from './loading';
import { returnToLogin } from './login';
import { setResponseCallbackFn } from './requests';
import { enterGame } from './session';
import { startApp } from './test_bed';

vi.mock('./login', () => ({ returnToLogin: vi.fn() }));

const home = { render: vi.fn() };
let app: ReturnType<typeof startApp>;

const settled = () => new Promise((resolve) => setTimeout(resolve, 10));

beforeEach(() => {
  vi.clearAllMocks();
  localStorage.clear();
  document.body.innerHTML = '<div id="mobile_wrapper"></div>';
  app = startApp();
  const other = { render: vi.fn() };
  app.framework.getPersistentView = (key) => (key === 'home_view' ? home : other) as never;
  app.framework.fetchView = () => false;
  setResponseCallbackFn();
  app.signIn('4');
});

test('however often someone signs in, one first screen comes, for the last of them', async () => {
  app.answers = { load_user: { user: { u_id: '4', name: 'Ash' } }, load_home_new: { four: true } };
  enterGame();
  app.signIn('5');
  app.answers = { load_user: { user: { u_id: 5 } }, load_home_new: { five: true } };
  enterGame();
  await settled();
  expect(home.render.mock.calls).toEqual([[{ five: true }, true]]);
  expect(app.user.toJSON()).toMatchObject({
    u_id: 5,
    user_id: 5,
    is_valid: true,
    sex: 'U',
    in_faction: false,
  });
  expect(app.user.has('name')).toBe(false);
});

test.each([
  [{ load_user: {} }, 'no_user_server_response'],
  [{ load_user: { user: [] } }, 'no_user_server_response'],
  [{ load_user: { invalid: true } }, 'invalid_server_response'],
  [{}, 'load_user_error'],
])('after the answers %j the player stands at the door once, for the reason %s', async (answers, reason) => {
  app.answers = answers;
  enterGame();
  await settled();
  expect(vi.mocked(returnToLogin).mock.calls).toEqual([[reason]]);
  expect(home.render).not.toHaveBeenCalled();
});

test('whom the server signs out finds the door free, also while the store of the phone is open', async () => {
  document.body.innerHTML = '<div id="loading_panel" hidden></div><div id="mobile_wrapper"></div>';
  triggerLoadingFn('Purchase In Progress');
  app.answers = { refresh_user: { invalid: true } };
  await app.framework.ask('refresh_user/', { suppress_load_fn: true });
  expect(returnToLogin).toHaveBeenCalledOnce();
  expect(document.getElementById('loading_panel')!.hidden).toBe(true);
});
