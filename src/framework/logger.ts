/*
 * Strips secrets from messages and details, then hands them to the error reporter, the console or
 * both. Warnings, errors and infos share one path that reports them whether or not anyone watches;
 * plain log lines go to the console alone. Until activeMonitor is called the console stays silent.
 */
import { phone } from '../phone';
import { withoutSecrets } from './secrets';
import type { ConfigService, LogService } from './types';

type Severity = 'error' | 'warning' | 'info';

/**
 * The reporter's severities double as its method names; the console calls one of them differently.
 */
const CONSOLE = { error: 'error', warning: 'warn', info: 'info' } as const;

const text = (value: unknown): string => {
  const clean = withoutSecrets(value);
  return typeof clean === 'string' ? clean : JSON.stringify(clean);
};

/** Console lines for developers, reports for the error-reporting service. Neither ever shows a secret. */
export class Logger implements LogService {
  private monitored = false;

  constructor(private readonly framework: ConfigService) {}

  activeMonitor(): void {
    this.monitored = true;
  }

  log(message: unknown, extra?: unknown): void {
    if (!this.monitored) return;
    // A message may be a function, which runs only when someone watches, so costly text is not
    // built for nothing.
    console.log(text(typeof message === 'function' ? message() : message));
    if (extra !== undefined) console.log(withoutSecrets(extra));
  }

  warn(message: unknown, detail?: unknown): void {
    this.report('warning', message, detail);
  }

  err(message: unknown, detail?: unknown): void {
    this.report('error', message, detail);
  }

  info(message: unknown, detail?: unknown): void {
    this.report('info', message, detail);
  }

  private report(severity: Severity, message: unknown, detail: unknown): void {
    const line = text(message);
    // The version comes after the detail and replaces a field of that name in it. The build is
    // added where a native side exists.
    const record = {
      ...asRecord(withoutSecrets(detail)),
      version: this.framework.config('version'),
      ...(phone.native && { build: phone.native.buildVersion }),
    };
    globalThis.errorReporter?.[severity](line, record);
    if (!this.monitored) return;
    console[CONSOLE[severity]](line);
    // The record goes to console.error whatever the severity.
    console.error(JSON.stringify(record));
  }
}

function asRecord(detail: unknown): object {
  if (detail === undefined || detail === null) return {};
  // Spreading a list would give fields named by number, so lists are wrapped like bare values: 5
  // becomes `{ detail: 5 }`.
  return typeof detail === 'object' && !Array.isArray(detail) ? detail : { detail };
}
