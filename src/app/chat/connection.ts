import type { Socket } from 'socket.io-client';
import { waitAfter } from '../../page/backoff';
import { framework } from '../../plugins/framework';
import { loadedPlayer } from '../loaded_player';

/** How often in a row a refused sign-on is tried again. */
const RETRIES = 5;
/** A server that says nothing for so long isn't there. */
const PATIENCE = 10_000;
const LONGEST_PAUSE = 15_000;

interface Listener {
  /** The values of the sign-on, read at that moment. */
  credentials(): unknown[];
  signedOn(answer: unknown): void;
  lost(): void;
  /** Everything else that the server may say. */
  events: Record<string, (...values: unknown[]) => void>;
}

/**
 * The one line to the chat server. It is up once the server has taken the sign-on: what was sent before that
 * would be lost. While someone plays, a line that broke is made anew.
 */
export class ChatConnection {
  private socket?: Socket;
  private up = false;
  private refusals = 0;
  private failures = 0;
  private waiting: ((up: boolean) => void)[] = [];
  private timer?: ReturnType<typeof setTimeout>;

  constructor(private readonly listener: Listener) {}

  get isUp(): boolean {
    return this.up && this.socket?.connected === true;
  }

  /** Settles with the sign-on. Whoever asks while one is under way waits for the same. */
  open(): Promise<boolean> {
    if (this.isUp) return Promise.resolve(true);
    if (isSwitchedOff()) return Promise.resolve(false);
    const underWay = this.waiting.length > 0;
    return new Promise((resolve) => {
      this.waiting.push(resolve);
      if (!underWay) this.dial();
    });
  }

  /** Tells whether it went out. */
  send(event: string, ...values: unknown[]): boolean {
    if (this.isUp) this.socket!.emit(event, ...values);
    return this.isUp;
  }

  close(): void {
    this.hangUp();
    this.refusals = 0;
    this.failures = 0;
    this.settle(false);
  }

  private async dial(): Promise<void> {
    // Part of this script, but no work for the game's start.
    const { default: connect } = await import('socket.io-client');
    this.hangUp();
    // Closed in the meantime.
    if (this.waiting.length === 0) return;
    try {
      const server = framework.config('env') === 'prod' ? 'prod' : 'dev';
      // A page must never sign on in the clear, whatever scheme it came by.
      const address = framework.config<string>(`chat_url.${server}.https`) || '';
      this.bind(connect(address, { forceNew: true, reconnection: false }));
    } catch (error) {
      framework.err('ChatEngine :: Unable to connect to Chat Server', error);
      this.settle(false);
      return;
    }
    this.timer = setTimeout(() => this.fail(), PATIENCE);
  }

  private bind(socket: Socket): void {
    this.socket = socket;
    socket.on('connect', () => {
      framework.log('ChatEngine :: Authenticating');
      socket.emit('authenticate', ...this.listener.credentials());
    });
    socket.on('auth_success', (answer: unknown) => this.signedOn(answer));
    socket.on('auth_failure', () => this.refused());
    for (const end of ['disconnect', 'connect_error', 'connect_timeout', 'error']) {
      socket.on(end, () => this.fail());
    }
    for (const [event, hear] of Object.entries(this.listener.events)) socket.on(event, hear);
  }

  private signedOn(answer: unknown): void {
    clearTimeout(this.timer);
    this.up = true;
    this.refusals = 0;
    this.failures = 0;
    this.listener.signedOn(answer);
    this.settle(true);
  }

  private refused(): void {
    framework.log('ChatEngine :: Unable to Authenticate');
    if (this.refusals === RETRIES) {
      this.hangUp();
      this.settle(false);
      return;
    }
    this.refusals += 1;
    framework.log(`ChatEngine :: Reconnect attempt #${this.refusals}`);
    this.dial();
  }

  /** The server can't be reached, or the line broke. */
  private fail(): void {
    this.hangUp();
    this.settle(false);
    this.listener.lost();
    if (!loadedPlayer()) return;
    this.timer = setTimeout(() => this.open(), Math.min(waitAfter(this.failures), LONGEST_PAUSE));
    this.failures += 1;
  }

  /** A socket that was replaced or closed must say nothing more. */
  private hangUp(): void {
    clearTimeout(this.timer);
    this.up = false;
    const old = this.socket;
    this.socket = undefined;
    old?.off();
    old?.close();
  }

  private settle(up: boolean): void {
    for (const resolve of this.waiting.splice(0)) resolve(up);
  }
}

/** Developers may do without. */
const isSwitchedOff = (): boolean =>
  framework.config('env') === 'dev' && framework.config('framework.disable_chat') === 'true';
