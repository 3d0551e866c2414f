import type { FormFields } from './types';

export interface HttpRequest {
  url: string;
  method: 'GET' | 'POST';
  data: FormFields | undefined;
  /** Without it a GET asks under an address of its own, which no cache knows. */
  cache: boolean;
  data_type: string | undefined;
  timeout: number;
}

export type HttpResult = HttpAnswer | HttpFailure;

export interface HttpAnswer {
  ok: true;
  status: number;
  body: unknown;
  /** The body was JSON, and has been read. */
  json: boolean;
}

export interface HttpFailure {
  ok: false;
  /** 0 when no answer came. */
  status: number;
  statusText: 'timeout' | 'parsererror' | 'error';
  /** The length of an answer that could not be read. */
  length?: number;
}

/** Sends a request as a form. It never rejects: a failure is a result too. */
export async function send(request: HttpRequest, heard?: (headers: Headers) => void): Promise<HttpResult> {
  const aborter = new AbortController();
  const timer = setTimeout(() => aborter.abort(), request.timeout);
  const form = encodeFields(request.data);
  const { method, url } = request;
  const target = method === 'GET' ? { url: withQuery(request, form) } : { url, body: form };
  try {
    const response = await fetch(target.url, { method, body: target.body, signal: aborter.signal });
    heard?.(response.headers);
    const text = await response.text();
    const { ok, status } = response;
    return ok ? decode(text, status, isJson(request, response)) : { ok, status, statusText: 'error' };
  } catch {
    return { ok: false, status: 0, statusText: aborter.signal.aborted ? 'timeout' : 'error' };
  } finally {
    clearTimeout(timer);
  }
}

function withQuery({ url, cache }: HttpRequest, form: URLSearchParams): string {
  if (!cache) form.append('_', String(Date.now()));
  const query = form.toString();
  return query ? `${url}${url.includes('?') ? '&' : '?'}${query}` : url;
}

function isJson({ data_type }: HttpRequest, response: Response): boolean {
  if (data_type) return data_type.toLowerCase() === 'json';
  return /[/+]json\b/.test(response.headers.get('content-type') ?? '');
}

function decode(text: string, status: number, json: boolean): HttpResult {
  try {
    return { ok: true, status, body: json ? JSON.parse(text) : text, json };
  } catch {
    return { ok: false, status, statusText: 'parsererror', length: text.length };
  }
}

/** Lists travel as `name[]`, records as `name[key]`. */
export function encodeFields(data: FormFields = {}): URLSearchParams {
  const form = new URLSearchParams();
  for (const [name, value] of Object.entries(data)) append(form, name, value);
  return form;
}

function append(form: URLSearchParams, name: string, value: unknown): void {
  if (typeof value !== 'object' || value === null) {
    form.append(name, String(value ?? ''));
    return;
  }
  for (const [key, member] of Object.entries(value)) {
    // Records in a list keep their number: without it the server would tear their fields apart.
    const numbered = !Array.isArray(value) || (typeof member === 'object' && member !== null);
    append(form, `${name}[${numbered ? key : ''}]`, member);
  }
}
