import Mustache from 'mustache';
import type { Framework } from '../framework/types';
import { QorLanguage } from './qor_language';
import { type AnyRecord, isRecord } from './record';
import { TemplateWriter } from './template_writer';

interface Template {
  text: string;
  tokens?: string[][];
}

class TemplateManager {
  private framework!: Framework;
  private templates = new Map<string, Template>();
  private base: AnyRecord | false = false;
  private writer = new TemplateWriter();

  /** Takes the templates that content linking has put into the page. */
  async qInit(framework: Framework): Promise<void> {
    this.framework = framework;
    const container = document.getElementById('template_container');
    const blocks = container?.querySelectorAll('script.template') ?? [];
    if (blocks.length === 0) throw 'empty_template_container';
    for (const block of blocks) this.templates.set(block.id, { text: block.textContent ?? '' });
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
    const merged: AnyRecord = Object.assign({}, this.base, ...[variables].flat().filter(isRecord));
    const global = QorLanguage.getDictionary('global');
    if (isRecord(merged.game_lang)) merged.game_lang.global = global;
    else merged.game_lang = { global };
    return this.writer.renderTokens(template.tokens, new Mustache.Context(merged), undefined, template.text);
  }

  getTemplate(id: string): string | false {
    return this.templates.get(id)?.text ?? false;
  }

  setBaseTemplateVariableObject(variables: AnyRecord): void {
    this.base = variables;
  }

  getBaseTemplateVariableObject(): AnyRecord | false {
    return this.base;
  }
}

export const QorTemplateManager = new TemplateManager();
