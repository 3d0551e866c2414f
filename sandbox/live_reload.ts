import type { ServerResponse } from 'node:http';

/** Tells open pages that the build has changed. */
export class LiveReload {
  static readonly events = '/sandbox/reload';

  private readonly listeners = new Set<ServerResponse>();

  listen(response: ServerResponse): void {
    response.writeHead(200, { 'content-type': 'text/event-stream', 'cache-control': 'no-store' });
    response.write(':\n\n');
    this.listeners.add(response);
    response.on('close', () => this.listeners.delete(response));
  }

  reload(): void {
    for (const listener of this.listeners) listener.write('data: reload\n\n');
  }
}
