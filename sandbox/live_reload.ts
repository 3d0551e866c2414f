import { randomUUID } from 'node:crypto';
import type { ServerResponse } from 'node:http';

/** Tells open pages which build they would get; a restart of the sandbox counts as another one. */
export class LiveReload {
  static readonly events = '/sandbox/reload';

  private build = randomUUID();
  private readonly listeners = new Set<ServerResponse>();

  listen(response: ServerResponse): void {
    response.writeHead(200, { 'content-type': 'text/event-stream', 'cache-control': 'no-store' });
    this.tell(response);
    this.listeners.add(response);
    response.on('close', () => this.listeners.delete(response));
  }

  reload(): void {
    this.build = randomUUID();
    for (const listener of this.listeners) this.tell(listener);
  }

  private tell(listener: ServerResponse): void {
    listener.write(`data: ${this.build}\n\n`);
  }
}
