import Mustache from 'mustache';

export interface Texts {
  templates: Record<string, string>;
  language: Record<string, Record<string, string>>;
}

/** The game's page, standing still: templates are drawn and put where the game would put them. */
export class Stage {
  constructor(readonly texts: Texts) {
    document.body.innerHTML = this.html('wrapper');
  }

  /** The named sections of the language file are the template's `game_lang`. */
  html(id: string, sections: string[] = [], variables: object = {}): string {
    const { templates, language } = this.texts;
    const template = templates[id];
    if (template === undefined) throw new Error(`There is no template ${id}`);
    const game_lang = Object.assign({ global: language.global }, ...sections.map((name) => language[name]));
    return Mustache.render(template, { ...variables, game_lang });
  }

  /** Fills an element and shows it. */
  put(id: string, html: string): this {
    const element = this.find(id);
    element.innerHTML = html;
    element.hidden = false;
    return this;
  }

  first(id: string, html: string): this {
    this.find(id).insertAdjacentHTML('afterbegin', html);
    return this;
  }

  show(...ids: string[]): this {
    for (const id of ids) this.find(id).hidden = false;
    return this;
  }

  /** Panels start below the page; here they have come up. */
  slideIn(...ids: string[]): this {
    for (const id of ids) this.find(id).classList.remove('invisible', 'translate-y-200');
    return this;
  }

  find(id: string): HTMLElement {
    const element = document.getElementById(id);
    if (!element) throw new Error(`There is no element ${id} on the stage`);
    return element;
  }
}
