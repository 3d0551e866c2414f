/*
 * Passes events to the subscribers of a channel, in the order they joined, before notify returns.
 * Joining and leaving put a new list in the channel's place and never alter the old one, so a
 * delivery under way keeps walking the list it began with. Its check against the current list lets
 * a removal take effect at once, while a newcomer waits for the next event.
 */
import type { EventName } from '../events';
import type { ConfigService, LogService, Subscriber } from './types';

type Channels = string | string[] | undefined;

/** Publish and subscribe by event name on named channels. Delivery is synchronous. */
export class EventNotifier {
  private channels: Record<string, Subscriber[]> = { global: [] };

  constructor(private readonly framework: LogService & ConfigService) {}

  subscribe(subscriber: Subscriber, channels: Channels = 'global'): void {
    const names = [channels].flat();
    // A subscriber already on a channel is left where it is, so joining again neither doubles its
    // events nor changes its turn.
    const joined = names.filter((name) => !this.channels[name]?.includes(subscriber));
    for (const name of joined) {
      this.channels[name] = [...(this.channels[name] ?? []), subscriber];
    }
    if (joined.length > 0) {
      this.framework.log(`EventNotifier :: Registering subscriber ${describe(subscriber)} on ${names}`);
    }
  }

  /** Without channels, from all of them. */
  unsubscribe(subscriber: Subscriber, channels: Channels = Object.keys(this.channels)): void {
    const names = [channels].flat();
    this.framework.log(`EventNotifier :: Unsubcribing subscriber ${describe(subscriber)} from ${names}`);
    for (const name of names) {
      const listed = this.channels[name];
      if (listed) this.channels[name] = listed.filter((other) => other !== subscriber);
    }
  }

  notify(event: string, channel?: string | null, data?: unknown): void {
    const name = channel ?? 'global';
    const record = data ?? {};
    const subscribers = this.channels[name];
    // A channel that nobody has joined drops the event without a log line.
    if (!subscribers) return;
    // Only the text 'false' turns the log lines off; an unset value leaves them on.
    const logged = this.framework.config('framework.notify_events') !== 'false';
    if (logged) this.framework.log(() => `EventNotifier :: ${event} on ${name} ${asJson(record)}`);
    for (const subscriber of subscribers) {
      // One that an earlier subscriber took off the channel hears nothing more.
      if (!this.channels[name]?.includes(subscriber)) continue;
      if (logged && subscriber.view_id && subscriber.view_name) {
        this.framework.log(`EventNotifier :: Notifying ${describe(subscriber)} of event: ${event}`);
      }
      subscriber.handleEvent(event as EventName, record);
    }
  }

  fetchSubscibers(): Record<string, Subscriber[]> | undefined {
    if (this.framework.config('env') === 'dev') return this.channels;
    this.framework.err('Framework :: Attempting to call fetchSubscibers in the Production Environment');
  }
}

const describe = ({ view_id, view_name }: Subscriber): string => (view_id ? `${view_name} (${view_id})` : '');

function asJson(data: unknown): string {
  // Data with a circular reference makes JSON.stringify throw, and a log text must not keep the
  // event from its subscribers.
  try {
    return JSON.stringify(data);
  } catch {
    return "''";
  }
}
