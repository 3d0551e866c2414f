import Mustache from 'mustache';
import { clean } from './cleaner';
import { escapeText, Markup } from './markup';

/**
 * `{{x}}` shows a value as text; `{{{x}}}` takes `Markup` as it is and cleans everything else. There, `false` is none: in
 * an attribute it's a value.
 */
export class TemplateWriter extends Mustache.Writer {
  override escapedValue(token: string[], context: Mustache.Context): string {
    const value = context.lookup(token[1]!);
    return value === undefined || value === null ? '' : escapeText(value);
  }

  override unescapedValue(token: string[], context: Mustache.Context): string {
    const value = context.lookup(token[1]!);
    if (value === undefined || value === null || value === false) return '';
    return String(value instanceof Markup ? value : clean(value));
  }
}
