/** Test machines have no graphics card. Emulating one would take seconds for each picture. */
const args = ['--disable-gpu', '--font-render-hinting=none'];

/** A whole Chromium comes with the packages; one of the machine's own may stand in. */
export async function browserOptions(): Promise<{ executablePath: string; args: string[] }> {
  const own = process.env.CHROMIUM;
  if (own) return { executablePath: own, args };
  // Makes the package unpack the system libraries that a bare machine lacks.
  process.env.AWS_LAMBDA_JS_RUNTIME ??= 'nodejs20.x';
  const { default: chromium } = await import('@sparticuz/chromium');
  chromium.setGraphicsMode = false;
  return { executablePath: await chromium.executablePath(), args };
}
