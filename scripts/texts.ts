import { mkdir, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { joinStrings } from './strings';

const root = join(import.meta.dirname, '..');

/** Tells the compiler which texts there are. */
export async function writeTextTypes(): Promise<void> {
  const language = await joinStrings(join(root, 'src'));
  const sections = Object.entries(language).map(([name, texts]) => {
    const keys = Object.keys(texts).map((key) => JSON.stringify(key));
    return `  ${JSON.stringify(name)}: ${keys.join(' | ')};`;
  });
  await mkdir(join(root, 'build'), { recursive: true });
  await writeFile(
    join(root, 'build', 'texts.d.ts'),
    `/** Sections of texts, and the names in each. */\nexport interface Texts {\n${sections.join('\n')}\n}\n`,
  );
}

if (process.argv[1] === fileURLToPath(import.meta.url)) await writeTextTypes();
