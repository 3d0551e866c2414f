import { expect, test } from 'vitest';
import { findUpwardImports } from './imports';

test.each([
  ['ui/slide.ts', "import { openScreen } from '../app/open_screen';", 1],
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
