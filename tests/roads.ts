import type { Browser, Page } from '@playwright/test';
import type { Sandbox } from '../sandbox';
import type { Player } from '../sandbox/world/player';
import type { ScreenName } from '../src/app/screens';

export type PhoneKind = 'android' | 'ios' | 'amazon-fireos';

/** A busy machine takes its time to load the game. */
const STARTING = { timeout: 45_000 };

/** Ways that players take: tests, screenshots and benchmarks start from these. */
export const veteran = { email: 'player@morvaine.test', pass: 'morvaine' };
/** An address that nobody has used yet brings a new player, at the start of the tutorial. */
export const newcomer = { email: 'newcomer@morvaine.test', pass: 'first day' };

/** The veteran as the game server knows them. */
export const veteranOf = ({ world }: Pick<Sandbox, 'world'>): Player => world.accounts.find(veteran.email)!;

/** An account for somebody else, who has seen as much of the game as the veteran. */
export function enroll(sandbox: Sandbox, player: Player, fields: object = {}): typeof veteran {
  const account = { email: `${player.id}@morvaine.test`, pass: 'secret' };
  sandbox.world.accounts.register(account.email, account.pass, player);
  const { seenFeatures } = veteranOf(sandbox);
  player.stamina.max = 30;
  player.stamina.fill();
  Object.assign(player, { character: '1', level: 30, isNew: false, seenFeatures, ...fields });
  return account;
}

/** The game asks players now and then to bring friends: these were asked a moment ago. */
const asked = { name: 'npp_invite_prompt_ts', value: String(Math.floor(Date.now() / 1000)) };

/** Under the name localhost the game would hear nothing of the phone. */
export async function openPhone(page: Page, url: string, kind: PhoneKind): Promise<void> {
  await page.goto(`${url.replace('localhost', '127.0.0.1')}/?phone=${kind}`);
  await page.waitForFunction(() => _framework, undefined, STARTING);
}

/** Until a phone has written the last thing that it keeps of a sign-in. */
export async function signInIsSaved(page: Page): Promise<void> {
  const isSaved = () =>
    page.evaluate(() => {
      const { files } = globalThis.pretendedPhone!;
      return files!.exists(`${files!.dataDirectory}saved_auth.json`);
    });
  while (!(await isSaved())) await page.waitForTimeout(50);
}

/** Through the door, from an open page. */
export async function signIn(page: Page, email = veteran.email, password = veteran.pass) {
  await page.evaluate(({ name, value }) => localStorage.setItem(name, value), asked);
  await page.locator('#tp_login').click();
  await page.locator('#tp_login_email').fill(email);
  await page.locator('#tp_login_pass').fill(password);
  await page.locator('#tp_login_submit').click();
}

export async function toHome(page: Page): Promise<void> {
  await signIn(page);
  await page.locator('#home_content').waitFor(STARTING);
}

/** Opens the game as somebody who signed in at an earlier start. */
export async function start(page: Page, player = veteran): Promise<void> {
  const reply = await page.request.post('/web/mobile/login_tp_user/', { form: player });
  const saved = { pass: { response: await reply.json(), network: 'pass', ts: Date.now() } };
  const localStorage = [{ name: 'saved_auth', value: JSON.stringify(saved) }, asked];
  const { origin } = new URL(reply.url());
  await page.context().setStorageState({ cookies: [], origins: [{ origin, localStorage }] });
  await page.goto('/');
}

export async function startAtHome(page: Page, player = veteran): Promise<void> {
  await start(page, player);
  await page.locator('#home_content').waitFor(STARTING);
}

/** Until the app has asked for all that it asks for by itself after a start. */
export async function startIsOver(page: Page, { requests }: Sandbox): Promise<void> {
  const asked = (action: string) => requests.some(({ path }) => path.startsWith(action));
  while (!['get_goals_data', 'get_polled_data', 'do_load_mobile_chat'].every(asked)) {
    await page.waitForTimeout(50);
  }
}

/** So much time passes at once on the phone, in seconds. Its clocks show that with their next tick. */
export const letPass = (page: Page, seconds: number): Promise<void> =>
  page.evaluate((more) => {
    const { now } = Date;
    Date.now = () => now() + more;
  }, 1000 * seconds);

/** Says something in the chat. Until its room is there, the words stay in the field. */
export async function say(page: Page, words: string): Promise<void> {
  const field = page.locator('#messageInput');
  await field.fill(words);
  while (await field.inputValue()) {
    await field.press('Enter');
    await page.waitForTimeout(50);
  }
}

/** A link that somebody has shared, such as `profile/user/7/`. */
export const followFromOutside = (page: Page, link: string): Promise<void> =>
  page.evaluate((url) => handleOpenURL(url), `morvaine://${link}`);

/** Somebody plays in a browser of their own. */
export async function openBeside(
  browser: Browser,
  { url }: Sandbox,
  player = veteran,
  screen?: ScreenName,
): Promise<Page> {
  const page = await browser.newPage({ baseURL: url, viewport: { width: 320, height: 568 } });
  await (screen ? startAt(page, screen, player) : startAtHome(page, player));
  return page;
}

/** Straight to any screen of the table. */
export async function startAt(page: Page, screen: ScreenName, player = veteran): Promise<void> {
  await startAtHome(page, player);
  await page.evaluate((name) => DrovekMobile.openScreen(name), screen);
}

/** One finger in one place, as fast as people tap. */
export async function tapInRhythm(page: Page, control: string, times: number): Promise<void> {
  const { x, y, width, height } = (await page.locator(control).boundingBox())!;
  await page.locator(control).click();
  for (let tap = 1; tap < times; tap += 1) {
    await page.waitForTimeout(150);
    await page.mouse.click(x + width / 2, y + height / 2);
  }
}
