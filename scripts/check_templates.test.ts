import { expect, test } from 'vitest';
import { checkTemplate } from './check_templates';

test.each([
  ['text and markup between tags', '<p class="a">{{{msg}}} it\'s {{name}}</p>{{#x}}<br>{{/x}}', 0],
  ['a value and a section in an attribute', '<a class="{{kind}} > {{^x}}b{{/x}}" {{#x}}hidden{{/x}}>', 0],
  ['a sum in the text', 'a < b "{{{msg}}}" > c', 0],
  ['markup in an attribute', '<a title="{{{msg}}}">', 1],
  ['markup in an attribute, written with &', '<a title="x > {{& msg}}">', 1],
  ['markup between attributes', '<a {{{msg}}}>', 1],
  ['a value without quotes', '<a href={{link}}>', 1],
  ['an open section', '{{#rows}}<li>', 1],
  ['sections that cross', '{{#a}}{{#b}}{{/a}}{{/b}}', 1],
])('%s', (_case, text, count) => {
  const problems = checkTemplate('row_template', text);
  expect(problems).toHaveLength(count);
  for (const problem of problems) expect(problem).toContain('row_template');
});
