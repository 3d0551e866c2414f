import type { AnswerTo } from '../../contract';
import type { AskOptions } from '../../framework/types';
import { framework } from '../../plugins/framework';
import { type AnyRecord, isRecord } from '../../plugins/record';
import { askOnce } from '../../ui/action';
import { integer } from '../../ui/numbers';
import { type Outcome, readResponse, type SuccessRule, trueLike } from '../../ui/outcome';
import { path } from '../../ui/path';

export type BoostKind = 'energy' | 'stamina';

export const boostType = (kind: BoostKind): number =>
  framework.config<number>(`boosts.${kind}_type`) || (kind === 'energy' ? 1 : 2);

/** What a boost fills, by the type that the server names. */
export const boostKind = (type: unknown): BoostKind | undefined =>
  (['energy', 'stamina'] as const).find((kind) => boostType(kind) === integer(type));

interface Sending extends AskOptions {
  type: number | string;
  to: readonly (number | string)[];
  success?: SuccessRule;
}

/**
 * Sends a boost to these allies alone. A refusal's message says why. Undefined when the request was lost or dropped.
 */
export async function sendBoosts(
  control: Element | null,
  { type, to, success = trueLike, ...options }: Sending,
): Promise<Outcome | undefined> {
  const reply = await askOnce(control, path('send_boosts', type), {
    data: { target_ids: to },
    waits: true,
    ...options,
  });
  return reply.state === 'answered' ? boostsSent(reply.answer, success) : undefined;
}

/** What became of each boost stands by ally in `sent`. */
export function boostsSent(answer: AnyRecord, rule: SuccessRule = trueLike): Outcome {
  const outcome = readResponse(answer, 'txn', rule);
  const reasons = isRecord(answer.sent) ? Object.values(answer.sent) : [];
  const message = (!outcome.success && reasons.at(-1)) || outcome.message;
  return { ...outcome, message: String(message) };
}

/** Uses up what an ally has sent, or takes part in what one offers. Undefined when the request was lost or dropped. */
export async function useBoost(
  control: Element | null,
  type: number | string,
  from: number | string,
  { success, ...options }: AskOptions & { success?: SuccessRule } = {},
): Promise<(Outcome & { answer: AnswerTo<'use_boost'> }) | undefined> {
  const reply = await askOnce(control, path('use_boost', type, from), { waits: true, ...options });
  if (reply.state !== 'answered') return undefined;
  return { ...boostUsed(reply.answer, success), answer: reply.answer };
}

/** The server answers with `txn` and `msg`, or with `result` and `value`. */
export const boostUsed = (answer: AnyRecord, rule: SuccessRule = trueLike): Outcome =>
  answer.result === undefined
    ? readResponse(answer, 'txn', rule)
    : { success: rule(answer.result), message: String(answer.value ?? ''), record: answer };
