import { actions, openActions } from './areas';
import type { Ask } from './areas/area';
import { decodeForm, type Form } from './form';
import { CONTENT } from './localise';
import { own } from './own';
import { json, type Reply } from './reply';
import type { Sparing } from './sparing';
import { renewQuests } from './world/factions';
import { payIncome } from './world/goods';
import { settleRaids } from './world/raids';
import { playerRecord, toldOnce } from './world/record';
import { finishUpgrades } from './world/upgrades';
import type { World } from './world/world';

/** A request as tests look at it. */
export interface SeenRequest {
  /** The part of the base URL that names the client: `web`, `ios`, `fband` ... */
  platform: string;
  path: string;
  form: Form;
  /** Milliseconds since the epoch. */
  at: number;
}

/** Answers what the client asks below `<platform>/mobile/`. */
export class GameServer {
  readonly requests: SeenRequest[] = [];

  constructor(
    private readonly world: World,
    private readonly sparing?: Sparing,
  ) {}

  answer(platform: string, path: string, body: string, origin: string): Reply {
    const form = decodeForm(body);
    this.requests.push({ platform, path, form, at: Date.now() });
    const [action = '', ...args] = path.replace(/\/$/, '').split('/').map(decodeURIComponent);
    const picture = (name: string) => `${origin}${CONTENT}morvaine/${name}`;
    const ask = { world: this.world, platform, args, form, picture };
    const open = own(openActions, action);
    if (open) return json(open(ask));
    if (own(actions, action)) return json(this.act(action, ask));
    console.warn(`Sandbox :: No answer to ${path}`);
    return json({ error: `no such request: ${action}` }, 404);
  }

  private act(action: string, ask: Ask): object | null {
    const session = this.world.accounts.session(ask.form);
    if (!session) return { invalid: true };
    const { player, signedRequest } = session;
    player.seenAt = this.world.now();
    payIncome(player, player.seenAt);
    finishUpgrades(player, player.seenAt);
    this.world.seasons.settle();
    settleRaids(this.world);
    renewQuests(this.world);
    const whole = actions[action]!({ ...ask, player });
    if (!whole) return null;
    const answer: { user?: { u_id?: number } } = this.sparing?.answer(action, whole) ?? whole;
    const renewed = ask.form.signed_request !== signedRequest && { signed_request: signedRequest };
    const shown = answer.user;
    // Somebody else was asked for.
    if ((shown?.u_id ?? player.id) !== player.id) return { ...answer, ...renewed };
    const user = {
      ...playerRecord(player, ask),
      ...this.world.support.record(player),
      ...toldOnce(player, ask.picture),
      ...shown,
    };
    player.once = {};
    return { ...answer, ...renewed, user };
  }
}
