import Mustache from 'mustache';
import { joinStrings } from '../../scripts/strings';
import { joinTemplates } from '../../scripts/templates';

/** Draws a template as the game does: the named language sections are its `game_lang`. */
export type Draw = (id: string, sections?: string[], variables?: object) => string;

export async function openTemplates(src: string): Promise<Draw> {
  const file = await joinTemplates(src);
  const language = JSON.parse(await joinStrings(src));
  const templates = new Map(
    [...file.matchAll(/<script [^>]*id="(\w+)">([\s\S]*?)<\/script>/g)].map(([, id, text]) => [id, text]),
  );
  return (id, sections = [], variables = {}) => {
    const text = templates.get(id);
    if (text === undefined) throw new Error(`There is no template ${id}`);
    const game_lang = Object.assign({}, ...sections.map((name) => language[name]), {
      global: language.global,
    });
    return Mustache.render(text, {
      cdn_path: '/cdn/',
      alt_img_path: '/cdn/no_photo.gif',
      ...variables,
      game_lang,
    });
  };
}
