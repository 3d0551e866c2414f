import { setTimeout as pause } from 'node:timers/promises';
import type { Reply } from './reply';

/**
 * `late`: the answer takes a while. `lost`: the request is carried out, its answer never arrives.
 * `refused`: the connection closes before anything is done. `error`: status 500, nothing is done.
 * `not_json`: the request is carried out, its answer is a page of text; `null`: it's that; `bare`: it's the player's record
 * alone. Anything else is laid over the answer.
 */
export type Fault =
  'late' | 'lost' | 'refused' | 'error' | 'not_json' | 'bare' | null | Record<string, unknown>;

const LATE = 2000;

/** What goes wrong with the next request to a path. */
export class Faults {
  private readonly planned: { path: string; fault: Fault; delay: number }[] = [];

  add(path: string, fault: Fault, delay = LATE): void {
    this.planned.push({ path, fault, delay });
  }

  /** Answers a request, or not: no reply means that the connection breaks. */
  async run(path: string, work: () => Promise<Reply>): Promise<Reply | undefined> {
    const index = this.planned.findIndex((plan) => path.startsWith(plan.path));
    if (index < 0) return work();
    const [{ fault, delay }] = this.planned.splice(index, 1) as [(typeof this.planned)[number]];
    if (fault === 'refused') return undefined;
    if (fault === 'error') return { status: 500, type: 'text/plain', body: 'server error' };
    const reply = await work();
    if (fault === 'lost') return undefined;
    if (fault === 'not_json') return { status: 200, type: 'text/html', body: '<h1>Back soon</h1>' };
    if (fault === null) return { ...reply, body: 'null' };
    if (fault === 'late') {
      await pause(delay, undefined, { ref: false });
      return reply;
    }
    const answer = JSON.parse(reply.body.toString());
    return {
      ...reply,
      body: JSON.stringify(fault === 'bare' ? { user: answer.user } : { ...answer, ...fault }),
    };
  }
}
