// @vitest-environment jsdom
import { expect, test } from 'vitest';
import { typedTexts } from './typed_text';

test('only what somebody has typed, and will want again in that place, is kept', () => {
  const form = document.createElement('form');
  form.innerHTML = `<input id="subject"><input id="email" value="rook@morvaine.test"><input id="invite_url" readonly>
    <input id="password" type="password"><input id="search" type="search"><input id="reply" data-draft>`;
  for (const field of form.querySelectorAll('input')) if (field.id !== 'email') field.value = 'Crate';
  expect(typedTexts(form)).toEqual([{ id: 'subject', value: 'Crate' }]);
});
