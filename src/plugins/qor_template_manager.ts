import Mustache from 'mustache';
import type { Framework } from '../framework/types';
import { QorLanguage } from './qor_language';
import type { AnyRecord } from './record';
import { TemplateWriter } from './template_writer';

interface Template {
  text: string;
  tokens?: string[][];
}

const texts = {
  game_lang: {
    get global() {
      return QorLanguage.getDictionary('global');
    },
  },
};

class TemplateManager {
  private framework!: Framework;
  private templates = new Map<string, Template>();
  private base: AnyRecord | false = false;
  /** What every template may use. It stands behind a template's own variables, so that no row has to copy it. */
  private common = new Mustache.Context(texts);
  private writer = new TemplateWriter();

  /** Takes the templates that content linking has put into the page. */
  async qInit(framework: Framework): Promise<void> {
    this.framework = framework;
    const container = document.getElementById('template_container');
    const blocks = container?.querySelectorAll('script.template') ?? [];
    if (blocks.length === 0) throw 'empty_template_container';
    for (const block of blocks) this.templates.set(block.id, { text: block.textContent });
    container?.remove();
  }

  html(id: string, variables?: object | object[]): string {
    const template = this.templates.get(id);
    if (!template) {
      this.framework.err('Template Manager :: Unable to locate template', {
        template_count: this.templates.size,
        template_id: id,
      });
      return '';
    }
    template.tokens ??= this.writer.parse(template.text) as string[][];
    const own = Array.isArray(variables) ? Object.assign({}, ...variables) : (variables ?? {});
    return this.writer.renderTokens(template.tokens, this.common.push(own), undefined, template.text);
  }

  getTemplate(id: string): string | false {
    return this.templates.get(id)?.text ?? false;
  }

  setBaseTemplateVariableObject(variables: AnyRecord): void {
    this.base = variables;
    this.common = new Mustache.Context({ ...variables, ...texts });
  }

  getBaseTemplateVariableObject(): AnyRecord | false {
    return this.base;
  }
}

export const QorTemplateManager = new TemplateManager();
