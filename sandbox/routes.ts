/*
 * Finds the answer to a request by its path. Game actions are recognised first and go to the game
 * server whatever their method; the rest is chosen by the first segment, and what fits no case is
 * read from the app's pages. `createRoutes` keeps one `PhoneDisk` for all requests, so they share
 * it. Failures aren't caught here: a malformed escape or unreadable JSON rejects the promise that
 * the caller holds.
 */
import { readFile } from 'node:fs/promises';
import { AppConfig } from '../src/app/config/app_config';
import { browserScript } from './browser_script';
import type { ContentServer } from './content';
import { deeds } from './deeds';
import type { GameServer } from './game_server';
import { CONTENT, OUTSIDE } from './localise';
import { answerMail, mailRoom } from './mail_room';
import { own } from './own';
import type { Pages } from './pages';
import { PhoneDisk } from './phone_disk';
import { drawPicture } from './pictures';
import { file, json, missing, type Reply } from './reply';
import { faceOf } from './world/record';
import type { World } from './world/world';

export interface Request {
  method: string;
  /** As it was sent: a segment may hold an encoded slash. */
  path: string;
  query: URLSearchParams;
  body: Buffer;
  /** The header `destination` of a MOVE. */
  destination: string;
  /** The address that it was sent to, without a slash at its end. */
  origin: string;
}

/** Hears what the app's pages report as wrong. */
export type Listener = (message: string, detail?: unknown) => void;

interface Services {
  world: World;
  game: GameServer;
  content: ContentServer;
  pages: Pages;
  errors?: Listener;
}

/**
 * `/fbweb/mobile/load_user/` gives the platform `fbweb` and the action `load_user/`; the `fb`
 * belongs to the platform.
 */
const GAME = /^\/((?:fb)?(?:ios|and|amz|web))\/mobile\/(.*)$/;
/** What the accounts' own server knows of a player. */
const FACE = /^account_pictures\/u\/(\d+)\/pic/;
const RELEASES = AppConfig.deployment_settings.ftp_root_dir;

export const isAction = (path: string): boolean => GAME.test(path);

/** The part of a path by which requests are named: `/web/mobile/load_user/` is `load_user/`. */
export const shortPath = (path: string): string => GAME.exec(path)?.[2] ?? path.slice(1);

/** Who answers what. */
export function createRoutes({
  world,
  game,
  content,
  pages,
  errors,
}: Services): (request: Request) => Promise<Reply> {
  const disk = new PhoneDisk(pages);

  return async (request) => {
    const { path, query, body, origin } = request;
    const [, platform, action] = GAME.exec(path) ?? [];
    // Query and body go on as one text: `a=1` and `b=2` become `a=1&b=2`, and without a query it
    // begins with `&`.
    if (platform) return game.answer(platform, action!, `${query}&${body}`, origin);

    // `decodeURI` leaves `%2F` as it is, so an encoded slash doesn't split a segment in two.
    const place = decodeURI(path);
    const [top, rest] = split(place);
    switch (top) {
      case '':
      case 'index.html': {
        const phone = query.has('phone') ? ['/sandbox/phone.js'] : [];
        return pages.page(origin, ...phone, `/sandbox/page.js?ahead=${world.skipped}`);
      }
      case 'version':
        // For `/version/a/b` the rest is `a/b`, and its second part, `b`, is looked up.
        return json({ current: content.current(rest.split('/')[1] ?? '') });
      case 'local-filesystem':
        return disk.answer(request, rest);
      case split(CONTENT)[0]:
        // Below the content folder only releases are real files; any other path gets a drawing.
        return rest.startsWith(RELEASES) ? release(rest.slice(RELEASES.length), origin) : picture(rest);
      case split(OUTSIDE)[0]:
        return FACE.test(rest) ? face(FACE.exec(rest)![1]) : outside(rest);
      case 'sandbox':
        return tool(rest, request);
      default:
        return pages.read(place, origin);
    }
  };

  function face(id?: string): Reply {
    const player = world.player(id);
    return player ? picture(faceOf(player)) : missing(`player ${id}`);
  }

  async function release(path: string, origin: string): Promise<Reply> {
    const bytes = await content.read(path, origin);
    return bytes === undefined ? missing(path) : file(path, bytes);
  }

  async function tool(name: string, { method, query, body }: Request): Promise<Reply> {
    switch (name) {
      case 'page.js':
        return browserScript('page/index');
      case 'facebook.js':
        return browserScript('page/facebook');
      case 'phone.js':
        return browserScript('phone/index');
      case 'panel.js':
        return browserScript('phone/panel');
      case 'panel':
        return file('panel.html', await readFile(new URL('phone/panel.html', import.meta.url)));
      case 'deeds':
        if (method !== 'POST') return json(Object.keys(deeds));
        // When no deed has that name nothing runs, and the answer is `live: false`, the same as
        // for a deed that returns something else.
        return json({ live: own(deeds, query.get('do') ?? '')?.(world) === 'live' });
      case 'errors':
        // The body is a JSON array whose members become the arguments, the message first. Without
        // a listener the optional call skips its arguments too, so the body isn't even parsed.
        errors?.(...(JSON.parse(body.toString()) as Parameters<Listener>));
        return json({});
      case 'mail':
        return method === 'POST' ? answerMail(world, query, body.toString()) : mailRoom(world);
      default:
        return missing(name);
    }
  }
}

/**
 * Underscores and whatever isn't a letter, digit or underscore become spaces before the name
 * enters the markup: `terms_of-use` reads `terms of use`.
 */
function outside(name: string): Reply {
  const title = name.replace(/\W|_/g, ' ');
  return file('outside.html', `<!doctype html><title>${title}</title><p>Here the player reads: ${title}</p>`);
}

function picture(path: string): Reply {
  const drawn = drawPicture(path);
  return drawn === undefined ? missing(path) : { status: 200, type: 'image/svg+xml', body: drawn };
}

/**
 * `/a/b/c` gives `a` and `b/c`, and `/a` gives `a` with an empty rest. A text without a leading
 * slash gives two empty strings, which the routes treat as the index page.
 */
function split(path: string): [top: string, rest: string] {
  const [, top = '', rest = ''] = /^\/([^/]*)\/?(.*)$/.exec(path) ?? [];
  return [top, rest];
}
