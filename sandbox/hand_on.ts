import { type IncomingMessage, request as plain, type ServerResponse } from 'node:http';
import { request as secure } from 'node:https';
import { pipeline } from 'node:stream/promises';

/** Hands a request on to another server, below its address, and the answer back as it comes. */
export async function handOn(
  { url, method, headers }: IncomingMessage,
  body: Buffer,
  response: ServerResponse,
  address: string,
): Promise<void> {
  const target = new URL(address);
  const request = target.protocol === 'https:' ? secure : plain;
  const answer = await new Promise<IncomingMessage>((resolve, reject) => {
    const path = target.pathname.replace(/\/$/, '') + url;
    const options = { method, path, headers: { ...headers, host: target.host } };
    request(target, options, resolve).on('error', reject).end(body);
  });
  response.writeHead(answer.statusCode!, answer.headers);
  await pipeline(answer, response);
}
