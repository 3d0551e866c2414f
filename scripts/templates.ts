import { readFile } from 'node:fs/promises';
import { checkTemplate } from './checks/templates';
import { Mistake } from './mistake';
import { filesBelow } from './tree';

const TEMPLATE = /<template id="([a-z0-9_]+)">([\s\S]*?)<\/template>/g;

/** The templates beside the screens, by their ids. */
export async function readTemplates(folder: string): Promise<Map<string, string>> {
  const templates = new Map<string, string>();
  const problems: string[] = [];
  for (const file of await filesBelow(folder, '.html')) {
    for (const [, id = '', text = ''] of (await readFile(file, 'utf8')).matchAll(TEMPLATE)) {
      if (templates.has(id)) problems.push(`${id} stands twice`);
      problems.push(...checkTemplate(id, text));
      templates.set(id, text);
    }
  }
  if (problems.length > 0) throw new Mistake(problems.join('\n'));
  return templates;
}

/** Joins them into the one file that the page reads at start. */
export async function joinTemplates(folder: string): Promise<string> {
  return [...(await readTemplates(folder))]
    .map(([id, text]) => {
      const lines = text.trim().replace(/\s*\n\s*/g, '\n');
      return `<script type="text/template" class="template" id="${id}">${lines}</script>`;
    })
    .join('\n');
}
