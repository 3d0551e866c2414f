import { existsSync } from 'node:fs';

/** A whole Chromium comes with the packages; one of the machine's own may stand in. */
export async function browserOptions(): Promise<{ executablePath: string; args: string[] }> {
  const own = process.env.CHROMIUM;
  if (own && existsSync(own)) return { executablePath: own, args: [] };
  // Makes the package unpack the system libraries that a bare machine lacks.
  process.env.AWS_LAMBDA_JS_RUNTIME ??= 'nodejs20.x';
  const { default: chromium } = await import('@sparticuz/chromium');
  // In a single process, the first page that closes takes the whole browser with it.
  const args = chromium.args.filter((arg) => arg !== '--single-process');
  return { executablePath: await chromium.executablePath(), args };
}
