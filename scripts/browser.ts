import { Mistake } from './mistake';

/** Test machines have no graphics card. Emulating one would take seconds for each picture. */
const args = ['--disable-gpu', '--font-render-hinting=none'];

/** A whole Chromium comes with the packages; one of the machine's own may stand in. */
export async function browserOptions(): Promise<{ executablePath: string; args: string[] }> {
  const own = process.env.CHROMIUM;
  if (own) return { executablePath: own, args };
  if (process.platform !== 'linux') {
    throw new Mistake('The Chromium among the packages is for Linux. Name one of your own: CHROMIUM=/path');
  }
  // Makes the package unpack the system libraries that a bare machine lacks.
  process.env.AWS_LAMBDA_JS_RUNTIME ??= 'nodejs20.x';
  const { default: chromium } = await import('@sparticuz/chromium');
  chromium.setGraphicsMode = false;
  return { executablePath: await chromium.executablePath(), args };
}
