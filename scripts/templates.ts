import { readFile } from 'node:fs/promises';
import { checkTemplate, findMissing } from './check_templates';
import { outlines } from './icons';
import type { Language } from './strings';
import { filesBelow } from './tree';

const TEMPLATE = /<template id="([a-z0-9_]+)">([\s\S]*?)<\/template>/g;

/**
 * Joins the templates beside the screens into the one file that the page reads at start. With the game's texts it
 * also finds what the templates name in vain.
 */
export async function joinTemplates(folder: string, language?: Language): Promise<string> {
  const names = language && { texts: textNames(language), icons: outlines };
  const blocks = new Map<string, string>();
  const problems: string[] = [];
  for (const file of await filesBelow(folder, '.html')) {
    for (const [, id = '', text = ''] of (await readFile(file, 'utf8')).matchAll(TEMPLATE)) {
      if (blocks.has(id)) problems.push(`${id} stands twice`);
      problems.push(...checkTemplate(id, text), ...(names ? findMissing(id, text, names) : []));
      blocks.set(id, text.trim().replace(/\s*\n\s*/g, '\n'));
    }
  }
  if (problems.length > 0) throw new Error(`Templates:\n${problems.join('\n')}`);
  return [...blocks]
    .map(([id, text]) => `<script type="text/template" class="template" id="${id}">${text}</script>`)
    .join('\n');
}

const textNames = (language: Language): Set<string> =>
  new Set(
    Object.entries(language).flatMap(([section, texts]) =>
      Object.keys(texts).map((key) => (section === 'global' ? `global.${key}` : key)),
    ),
  );
