import type { Socket } from 'socket.io-client';
import type { Id, MatchNews, MatchOrders, OrderData } from '../../../contract/royale_match';
import type { Nothing } from '../../../contract/values';
import { framework } from '../../../plugins/framework';
import { isRecord } from '../../../plugins/record';

/** A server that hasn't told how the match stands by then isn't there. */
const PATIENCE = 10_000;

interface Listener {
  messages: Partial<MatchNews>;
  /** The line couldn't be made, or broke. It says nothing more. */
  lost(): void;
}

/** A match that the player has left may still have something to say. */
const SIGNED = ['gameError', 'gameOverResponse', 'kill_connection'];

/** Many orders say it all by their names. */
type DataOf<Name extends keyof MatchOrders> = Nothing extends OrderData<Name> ? [] : [data: OrderData<Name>];

/**
 * One line to the match server, good for as long as it lasts: whoever comes back needs a new one. Each message carries
 * the credential that the game server gives out for this match.
 */
export class BattleRoyaleEngine {
  gameId: Id | false = false;
  private socket?: Socket;
  private isReady = false;
  private isClosed = false;
  private readonly fail = () => {
    if (this.isClosed) return;
    this.close();
    this.listener.lost();
  };
  private readonly patience = setTimeout(this.fail, PATIENCE);

  constructor(
    private sr: string,
    private readonly listener: Listener,
  ) {
    // The line itself would notice much later.
    addEventListener('offline', this.fail);
    this.connect();
  }

  /** What can't be sent now is never sent: a late blow would hit somebody else. */
  send<Name extends keyof MatchOrders>(message: Name, ...data: DataOf<Name>): boolean {
    if (this.isReady) this.tell(message, ...data);
    return this.isReady;
  }

  /** Something was paid for: the server hands it over once it sees the new credential. False without a line to it. */
  renew(sr: string): boolean {
    this.sr = sr;
    return this.send('update_sr', sr);
  }

  close(): void {
    this.isClosed = true;
    this.isReady = false;
    clearTimeout(this.patience);
    removeEventListener('offline', this.fail);
    this.socket?.off();
    this.socket?.close();
  }

  private async connect(): Promise<void> {
    // Part of this script, but no work for the game's start.
    const { default: connect } = await import('socket.io-client');
    if (this.isClosed) return;
    try {
      const server = framework.config('env') === 'prod' ? 'production' : 'development_tessarohub';
      const { engine_urls } = framework.config('battle_royale_config') || {};
      this.bind(connect(engine_urls[server], { forceNew: true, reconnection: false }));
    } catch (error) {
      framework.err('BattleRoyale :: Unable to connect to BR Game Server', error);
      this.fail();
    }
  }

  private tell<Name extends keyof MatchOrders>(message: Name, ...[data]: DataOf<Name>): void {
    this.socket!.emit(message, this.sr, data ?? {});
  }

  private bind(socket: Socket): void {
    this.socket = socket;
    let isAsked = false;
    const own: Partial<MatchNews> = {
      mounted: () => this.tell('auth_user', this.sr),
      authUserResponse: () => this.tell('getGamePlayer'),
      updateSrResponse: () => this.tell('getGamePlayer'),
      getGamePlayerResponse: (player) => {
        if (!isRecord(player)) {
          this.fail();
          return;
        }
        if (player.gameId) this.gameId = player.gameId;
        if (!isAsked) this.tell('getGameState', player.id);
        isAsked = true;
      },
    };
    for (const [message, hear] of Object.entries(own)) socket.on(message, hear);
    for (const [message, hear] of Object.entries(this.listener.messages)) {
      socket.on(message, (said?: unknown) => this.pass(message, said, hear as (said: unknown) => void));
    }
    for (const end of ['disconnect', 'connect_error', 'connect_timeout', 'error']) {
      socket.on(end, this.fail);
    }
  }

  private pass(message: string, said: unknown, hear: (said: unknown) => void): void {
    if (SIGNED.includes(message) && !(isRecord(said) && said.gameId === this.gameId)) return;
    if (isRecord(said)) this.gameId = said.player?.gameId ?? this.gameId;
    if (message === 'getGameStateResponse') this.begin(() => hear(said));
    else hear(said);
  }

  /** A state that can't be read is asked for again, on another line. */
  private begin(read: () => void): void {
    try {
      read();
    } catch (error) {
      framework.err('BattleRoyale :: Unable to read the match', error);
      this.fail();
      return;
    }
    clearTimeout(this.patience);
    this.isReady = true;
  }
}
