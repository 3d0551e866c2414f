import type { AnswerTo } from '../contract';
import type { Answer, AskOptions, Reply } from '../framework/types';
import { framework } from '../plugins/framework';
import type { AnyRecord } from '../plugins/record';
import { type FlagIn, type Granted, type RecordAt, readOutcome, type SuccessRule } from './outcome';

/** How it went. What a success brings stands in its `record`, beside the flag. */
export type Done<T, Found = AnyRecord, Flag = ''> = { message: string; answer: T } & (
  | { success: true; record: Granted<Found, Flag> }
  | { success: false; record?: Found }
);

interface ActionOptions<Flag = string> extends AskOptions {
  /** Where the answer says how it went, and which flags mean success. */
  success: [where: Flag, rule: SuccessRule];
}

/** For what no player has asked for: it keeps nobody waiting, and fails without a word. */
export const QUIETLY: AskOptions = {
  ignore_lock: true,
  suppress_load_fn: true,
  suppress_error_msg: true,
};

/** Asks while its control is busy: a second tap sends nothing, and counts as dropped. */
export function askOnce<Path extends string>(
  control: Element | null,
  path: Path,
  options?: AskOptions,
): Promise<Reply<AnswerTo<Path>>>;
/** For actions that the contract doesn't list yet. */
export function askOnce<T>(control: Element | null, path: string, options?: AskOptions): Promise<Reply<T>>;
export async function askOnce(
  control: Element | null,
  path: string,
  options?: AskOptions,
): Promise<Reply<Answer>> {
  if (control?.ariaBusy === 'true') return { state: 'dropped' };
  if (control) control.ariaBusy = 'true';
  const reply = await framework.ask(path, { ...options, once: true });
  if (control) control.ariaBusy = null;
  return reply;
}

/**
 * A tap that costs or gives something. Its control is busy until the answer is there, so that it never sends the
 * same thing twice. Undefined when the request was lost or dropped: then the control works again, and whatever
 * had to be said has been said. What costs is dropped while another request runs; what should reach the server
 * all the same, tap after tap, says `waits: true`.
 */
export function act<Path extends string, Flag extends FlagIn<AnswerTo<Path>>>(
  control: Element | null,
  path: Path,
  options: ActionOptions<Flag>,
): Promise<Done<AnswerTo<Path>, RecordAt<AnswerTo<Path>, Flag>, Flag> | undefined>;
/** For actions that the contract doesn't list yet. */
export function act<T>(
  control: Element | null,
  path: unknown extends T ? never : string,
  options: ActionOptions,
): Promise<Done<T> | undefined>;
export async function act(
  control: Element | null,
  path: string,
  { success: [where, rule], ...options }: ActionOptions,
): Promise<Done<Answer> | undefined> {
  const reply = await askOnce(control, path, options);
  return reply.state === 'answered'
    ? ({ ...readOutcome(reply.answer, where, rule), answer: reply.answer } as Done<Answer>)
    : undefined;
}
