import type { Callback, LogService } from './types';

/** Callbacks that wait for an event by name and run once. */
export class EventReactor {
  private waiting = new Map<string, Callback[]>();

  constructor(private readonly framework: LogService) {}

  listenFor(event: string, callback: Callback): void {
    this.framework.log(`EventReactor :: Registering callback that is listenting for ${event}`);
    this.waiting.set(event, [...(this.waiting.get(event) ?? []), callback]);
  }

  stopListenFor(event: string): void {
    this.framework.log(`EventReactor :: De-registering callback that is listenting for ${event}`);
    this.waiting.delete(event);
  }

  /** Runs those too that are queued under the same name meanwhile. */
  trigger(event: string, data?: unknown): void {
    this.framework.log(`EventReactor :: Received Event: ${event}`);
    for (let next = this.take(event); next; next = this.take(event)) next.execute(data);
  }

  private take(event: string): Callback | undefined {
    const [first, ...others] = this.waiting.get(event) ?? [];
    this.waiting.set(event, others);
    return first;
  }
}
