import { expect, test } from 'vitest';
import deployment from '../src/app/config/deployment.json' with { type: 'json' };
import { contentPolicy } from './content_policy';

test('the page reaches what the deployment names: nothing of development, nothing in the clear', () => {
  const policy = contentPolicy({
    ...deployment,
    game_server: 'https://game.example.com/',
    chat_server: 'https://chat.example.com:8143',
    chat_server_dev: 'https://dev.example.com',
    battle_royale_server_dev: 'https://dev.example.com',
    terms: 'http://example.com/terms',
    facebook_app_id: '',
  });
  const calls = /connect-src ([^;]*)/.exec(policy)![1]!.split(' ');
  expect(calls).toEqual(expect.arrayContaining(['https://game.example.com/', 'wss://chat.example.com:8143']));
  expect(policy).toContain("form-action 'none'");
  expect(policy).not.toMatch(/dev\.example|http:|ws:| \*[ ;]/);
});
