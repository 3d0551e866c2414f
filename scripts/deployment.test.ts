import { expect, test } from 'vitest';
import deployment from '../src/app/config/deployment.json' with { type: 'json' };
import { findMistakes, findStandIns } from './deployment';

const PUBLIC_HALF = `MFkwEwYHKoZIzj0CAQYIKoZIzj0DAQcDQgAE${'a'.repeat(86)}==`;

test.each<[changed: Record<string, unknown>, mistakes: string[]]>([
  [{}, []],
  [{ release_key: PUBLIC_HALF, twitter_page: '', terms: 'http://a.test/terms' }, []],
  [
    { game_server: undefined, game_sever: 'https://a.test/' },
    ['game_sever is no setting', 'game_server must be an https address that ends in "/"'],
  ],
  [{ share_site: '' }, ['share_site must be an https address without a last "/"']],
  [{ content_server: 'https://a.test' }, ['content_server must be an https address that ends in "/"']],
  [{ game_server: 'http://a.test/' }, ['game_server must be an https address that ends in "/"']],
  [
    { chat_server: 'http://a.test:8142' },
    ['chat_server must be an https address without a path or a last "/"'],
  ],
  // It would end the page's policy early.
  [{ error_service: 'https://a.test;' }, ['error_service must be an https address without a last "/"']],
  [{ facebook_app_id: '12ab' }, ["facebook_app_id must be the app's number on Facebook, digits alone"]],
  [{ facebook_app_id: 12 }, ['facebook_app_id must stand in quotes']],
  [{ attribution_key: 'key_test_ab12' }, ["attribution_key must be Branch's live key, key_live_..."]],
  [{ release_key: 'MFkw' }, ['release_key must be the public half that `npm run release` prints']],
])('%j', (changed, mistakes) => {
  expect(findMistakes({ ...deployment, ...changed })).toEqual(mistakes);
});

test('what is empty or leads nowhere is still a stand-in', () => {
  const given = {
    game_server: 'https://game.example.com/',
    chat_server: 'https://chat.morvaine.test:8143',
    support_email: 'help@morvaine.test',
    terms: 'https://example.com/latest.tests/terms',
    release_key: '',
    twitter_page: '',
  };
  expect(findStandIns(given)).toEqual(['chat_server', 'support_email', 'release_key']);
});
