/*
 * Makes the answers that request handlers return: JSON with a status, or a body whose type is told
 * by the ending of its path. They are plain values, and nothing is sent here.
 */
import { extname } from 'node:path';

/** An HTTP answer before it is sent. */
export interface Reply {
  status: number;
  type: string;
  body: string | Uint8Array;
}

const TYPES: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.mp3': 'audio/mpeg',
  '.wav': 'audio/wav',
  '.ogg': 'audio/ogg',
  '.woff2': 'font/woff2',
};

export const json = (answer: object | null, status = 200): Reply => ({
  status,
  type: TYPES['.json']!,
  body: JSON.stringify(answer),
});

/**
 * An ending that isn't listed, or none at all, goes out as plain bytes.
 */
export const file = (path: string, body: string | Uint8Array): Reply => ({
  status: 200,
  type: TYPES[extname(path)] ?? 'application/octet-stream',
  body,
});

export const missing = (path: string): Reply => json({ error: `nothing stands at ${path}` }, 404);
