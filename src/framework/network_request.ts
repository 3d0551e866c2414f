import type { HttpRequest, HttpResult } from './http_client';
import type { NetworkHooks } from './network_hooks';
import type { AskOptions, Reply } from './types';

const TIMEOUT = 20_000;

export interface NetworkRequest {
  path: string;
  options: AskOptions;
  /** The sign-in that it was made under: no other player may see its answer. */
  session: number;
  /** Made through `ask`. */
  asked: boolean;
  settle(reply: Reply<unknown>): void;
}

export const isSame = (one: NetworkRequest, other: NetworkRequest): boolean =>
  one.path === other.path &&
  one.session === other.session &&
  JSON.stringify(one.options.data) === JSON.stringify(other.options.data);

/** The second one takes the answer that is under way to the first, and says how it is waited for. */
export function join(first: NetworkRequest, second: NetworkRequest): void {
  const { settle } = first;
  first.options = second.options;
  first.settle = (reply) => {
    settle(reply);
    second.settle(reply);
  };
}

export function toHttp({ path, options }: NetworkRequest, baseUrl: string, hooks: NetworkHooks): HttpRequest {
  const { changeUrl, changeData } = options.do_not_modify === true ? {} : hooks;
  const url = options.absolute_url === true ? path : baseUrl + path;
  const data = Object.keys(options.data ?? {}).length > 0 ? { ...options.data } : undefined;
  return {
    url: changeUrl ? changeUrl(url) : url,
    method: options.method?.toUpperCase() === 'GET' ? 'GET' : 'POST',
    data: changeData ? changeData(data) : data,
    cache: options.cache === true,
    data_type: options.data_type,
    timeout: options.timeout ?? TIMEOUT,
  };
}

/** The reason of a reply that is JSON, but says nothing. */
export const EMPTY = 'empty';

/**
 * Servers send JSON as plain text too. Screens read an answer field by field, so `null` and `false` are none. An empty
 * list is how some write a record without fields.
 */
export function readReply(result: HttpResult, { options, asked }: NetworkRequest): Reply<unknown> {
  if (!result.ok) return { state: 'failed', reason: result.statusText };
  const { body, json } = result;
  if (options.dont_parse === true) return { state: 'answered', answer: body };
  try {
    // Where any answer will do, a bare text is one.
    const isRead = typeof body !== 'string' || (json && options.may_be_empty === true);
    const answer = isRead ? body : parseAnswer(body);
    if (!asked) return { state: 'answered', answer };
    leaveOutNulls(answer);
    if (options.may_be_empty === true) return { state: 'answered', answer: answer ?? {} };
    if (!answer) return { state: 'failed', reason: EMPTY };
    return { state: 'answered', answer: Array.isArray(answer) && answer.length === 0 ? {} : answer };
  } catch (reason) {
    return { state: 'failed', reason };
  }
}

/**
 * Some servers write `null` for what they leave out. Its name stays, for what says something by being there:
 * `'cont' in response`.
 */
function leaveOutNulls(answer: unknown): void {
  if (typeof answer !== 'object' || answer === null) return;
  const fields = answer as Record<string, unknown>;
  for (const name of Object.keys(fields)) {
    if (fields[name] === null) fields[name] = undefined;
    else leaveOutNulls(fields[name]);
  }
}

export function parseAnswer(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    // The parser's own message quotes the text, and callers report it.
    throw new SyntaxError('The answer is no JSON');
  }
}
