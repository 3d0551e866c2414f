import type { Server as WebServer } from 'node:http';
import { type AddressInfo, createServer, type Server } from 'node:net';

const opened = (server: Server, port: number, host: string): Promise<void> =>
  new Promise((resolve, reject) => {
    server.once('error', reject).listen(port, host, resolve);
  });

/**
 * Lets in this machine alone, or whoever reaches `host`: 0.0.0.0 is the whole network. Gives the port, which is any free
 * one for 0.
 */
export async function openPort(server: WebServer, port: number, host?: string): Promise<number> {
  await opened(server, port, host ?? '127.0.0.1');
  const taken = (server.address() as AddressInfo).port;
  if (!host) {
    // What a machine calls localhost may be either of its own two addresses.
    const other = createServer((socket) => server.emit('connection', socket));
    server.once('close', () => other.close());
    await opened(other, taken, '::1').catch((error) => {
      if (error.code === 'EADDRINUSE') throw error;
    });
  }
  return taken;
}
