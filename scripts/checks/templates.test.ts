import { expect, test } from 'vitest';
import { checkTemplate } from './templates';

test.each([
  ['text and markup between tags', '<p class="a">{{{msg}}} it\'s {{name}}</p>{{#x}}<br>{{/x}}', 0],
  ['a value and a section in an attribute', '<img class="{{kind}} > {{^x}}b{{/x}}" {{#x}}hidden{{/x}}>', 0],
  ['a sum in the text', 'a < b "{{{msg}}}" > c', 0],
  ['markup in an attribute', '<img title="{{{msg}}}">', 1],
  ['markup in an attribute, written with &', '<img title="x > {{& msg}}">', 1],
  ['markup between attributes', '<img {{{msg}}}>', 1],
  ['a value without quotes', '<img href={{link}}>', 1],
  ['an open section', '{{#rows}}<li></li>', 1],
  ['an open element', '<li><b>{{name}}</li>', 1],
  ['an element that is closed twice', '<p><br></p></p>', 1],
  ['a control in a control', '<button><i></i><input></button>', 1],
  ['one element or the other', '{{#a}}<b>{{/a}}{{^a}}<i>{{/a}}x{{#a}}</b>{{/a}}{{^a}}</i>{{/a}}', 0],
  ['sections that cross', '{{#a}}{{#b}}{{/a}}{{/b}}', 1],
])('%s', (_case, text, count) => {
  const problems = checkTemplate('row_template', text);
  expect(problems).toHaveLength(count);
  for (const problem of problems) expect(problem).toContain('row_template');
});
