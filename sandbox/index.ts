import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import { buffer } from 'node:stream/consumers';
import { promisify } from 'node:util';
import { gzip } from 'node:zlib';
import { buildFolder } from '../scripts/build';
import { type Chat, openChat } from './chat';
import { type ContentServer, openContent } from './content';
import { type Fault, Faults } from './faults';
import { GameServer, type SeenRequest } from './game_server';
import { handOn } from './hand_on';
import type { LaidOut } from './laid_out';
import { LiveReload } from './live_reload';
import { openPort } from './open_port';
import { Pages } from './pages';
import { json, type Reply } from './reply';
import { createRoutes, isAction, type Listener, type Request, shortPath } from './routes';
import { openRoyale, type RoyaleServer } from './royale';
import { type Leaves, Sparing } from './sparing';
import { World, type WorldOptions } from './world/world';

interface SandboxOptions extends WorldOptions {
  /** 0 takes any free one. */
  port?: number;
  /** Lets in more than this machine: 0.0.0.0 is the whole network. */
  host?: string;
  /** The built folder that it serves. */
  dir?: string;
  /** What phones are offered first. */
  release?: LaidOut;
  /** People of the cast talk in the chat, and answer. */
  company?: boolean;
  /** Answers as little as the contract lets it; a function chooses which fields go, by their way. */
  sparing?: boolean | Leaves;
  errors?: Listener;
  /** The address of another game server, which answers the actions in place of this one. */
  gameServer?: string;
}

export interface Sandbox {
  /** Without a slash at its end. */
  url: string;
  world: World;
  chat: Pick<Chat, 'drop'>;
  /** The match server of the battle royale. */
  royale: Pick<RoyaleServer, 'drop'>;
  /** Releases for phones that update themselves. */
  content: ContentServer;
  /** Everything that was asked of the game server, oldest first. */
  requests: SeenRequest[];
  /** What becomes of the next request whose path begins so. `delay` is for `late`, in milliseconds. */
  fault(path: string, fault: Fault, delay?: number): void;
  /** Brings a new build to every open page. */
  reload(): void;
  close(): Promise<void>;
}

/** The game's servers on one port of this machine. Several can run at once. */
export async function startSandbox(options: SandboxOptions = {}): Promise<Sandbox> {
  const { port = 8000, host, dir = buildFolder, gameServer, sparing } = options;
  const world = new World(options);
  const game = new GameServer(world, sparing ? new Sparing(sparing) : undefined);
  const content = await openContent(dir, options.release);
  const pages = new Pages(dir, content.releaseKey);
  const answer = createRoutes({ world, game, content, pages, errors: options.errors });
  const faults = new Faults();
  const live = new LiveReload();

  const server = createServer((incoming, response) => {
    // The world's, of which hours may have been skipped.
    response.setHeader('date', new Date(world.now() * 1000).toUTCString());
    serve(incoming, response).catch((error) => {
      console.error('Sandbox ::', error);
      // Unlike a 500, nobody has planned it.
      send(response, json({ error: String(error) }, 501));
    });
  });
  const chat = openChat(server, world, options.company);
  const royale = openRoyale(chat.io, world);
  const taken = await openPort(server, port, host);

  return {
    url: `http://localhost:${taken}`,
    world,
    chat,
    royale,
    content,
    requests: game.requests,
    fault: (path, fault, delay) => faults.add(path, fault, delay),
    reload() {
      // A phone runs its own copy of the content until a newer release is offered.
      content.publish();
      live.reload();
    },
    async close() {
      server.closeAllConnections();
      royale.close();
      await chat.close();
    },
  };

  async function serve(incoming: IncomingMessage, response: ServerResponse): Promise<void> {
    const request = await read(incoming);
    if (request.path === LiveReload.events) {
      live.listen(response);
      return;
    }
    if (gameServer && isAction(request.path)) {
      await handOn(incoming, request.body, response, gameServer).catch((error) => {
        console.error(`  No answer from ${gameServer} to ${request.path}: ${error.code ?? error.message}`);
        breakOff(response);
      });
      return;
    }
    const reply = await faults.run(shortPath(request.path), () => answer(request));
    if (!reply) breakOff(response);
    else if (/\bgzip\b/.test(String(incoming.headers['accept-encoding']))) await sendPacked(response, reply);
    else send(response, reply);
  }
}

function send(response: ServerResponse, { status, type, body }: Reply): void {
  response.writeHead(status, { 'content-type': type, 'cache-control': 'no-cache' });
  response.end(body);
}

/** A third of the size, as from any web server: whoever tries the game on a slow line waits no longer than players do. */
async function sendPacked(response: ServerResponse, reply: Reply): Promise<void> {
  const isText = /text|json|svg/.test(reply.type) && reply.body.length > 1000;
  if (!isText) return send(response, reply);
  response.setHeader('content-encoding', 'gzip');
  send(response, { ...reply, body: await promisify(gzip)(reply.body, { level: 1 }) });
}

/** Cut off before the first byte, a browser would quietly ask once more. */
function breakOff(response: ServerResponse): void {
  response.write(' ', () => response.destroy());
}

async function read(incoming: IncomingMessage): Promise<Request> {
  const origin = `http://${incoming.headers.host}`;
  const { pathname, searchParams } = new URL(incoming.url ?? '/', origin);
  return {
    method: incoming.method ?? 'GET',
    path: pathname,
    query: searchParams,
    body: await buffer(incoming),
    destination: String(incoming.headers['destination'] ?? ''),
    origin,
  };
}
