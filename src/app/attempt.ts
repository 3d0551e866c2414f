import { framework } from '../plugins/framework';
import { pageNow } from '../ui/page';
import { reportUnreadable } from '../ui/unreadable';

/**
 * Draws a screen, and tells whether it stands, with all that it asks for as it opens. If it can't be drawn, the page
 * before is still there, with its name and its way back, and the player hears why: the server isn't asked once more.
 */
export async function attempt(name: string, work: () => unknown): Promise<boolean> {
  const contexts = framework.fetchObject('context');
  const putBack = contexts && contexts.remember();
  const before = pageNow();
  try {
    const opened = work();
    framework.notify('main_display_changed', 'app');
    await opened;
    return true;
  } catch (error) {
    if (putBack && pageNow() === before) putBack();
    reportUnreadable(name, error);
    return false;
  }
}
