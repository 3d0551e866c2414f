import { expect, test } from 'vitest';
import { findCircles, findUpwardImports } from './imports';

test.each([
  ['ui/slide.ts', "import { openScreen } from '../app/open_screen';", 1],
  ['plugins/markup.ts', "export { html } from '../ui/markup';", 1],
  ['app/chat/engine.ts', "import {\n  ChatView,\n} from '../../views/chat/chat_view';", 1],
  [
    'app/open_screen.ts',
    "import type { HomeView } from '../views/home';\nimport { byId } from '../ui/dom';",
    0,
  ],
  ['registry.ts', "import { homeViews } from './views/home';", 0],
])('%s: %s', (file, code, count) => {
  expect(findUpwardImports(new Map([[file, code]]))).toHaveLength(count);
});

test('names modules that load each other in a circle, once', () => {
  const scripts = {
    'app/start.ts': "import { launch } from './launch';",
    'app/launch.ts': "import { follow } from './links';\nimport type { Start } from './start';",
    'app/links/index.ts': "import { launch } from '../launch';",
  };
  expect(findCircles(new Map(Object.entries(scripts)))).toEqual([
    'app/launch.ts imports app/links/index.ts imports app/launch.ts',
  ]);
});
