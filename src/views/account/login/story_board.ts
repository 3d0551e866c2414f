/*
 * Plays a one-time picture sequence in the login area. `showOnce` decides whether to draw it, and
 * `advance` then calls itself by timer until no panel is left. The seen flag is set at the end, so
 * a player who leaves midway starts over next time.
 */
import { shouldDisableAnimations } from '../../../app/controller/format';
import { framework } from '../../../plugins/framework';
import { byId, removeById, show } from '../../../ui/dom';
import { drawFirst, html } from '../../../ui/markup';
import { picture } from '../../../ui/picture';

const SEEN = 'story_board';
const PANEL_TIME = 3000;

/** The pictures that tell how it all began, once on each device. */
export class StoryBoard {
  private step = 0;
  private next?: ReturnType<typeof setTimeout>;

  showOnce(): void {
    if (framework.config('ftue_story_board_enabled') !== true) return;
    if (framework.isFlagSet(SEEN) || shouldDisableAnimations()) return;
    const pictures = {
      image_0: picture('intro_01_bg'),
      image_1: picture('intro_02_bg'),
      image_2: picture('intro_03_bg'),
      image_3: picture('intro_04_bg'),
    };
    drawFirst('login_content', html('story_board', pictures));
    this.advance();
  }

  advance(): void {
    // A direct call replaces the pending one, so an old timer can't cut the next panel short.
    clearTimeout(this.next);
    this.step += 1;
    if (byId(`story_board_panel_${this.step}`)) {
      show(`story_board_panel_${this.step}`);
      this.next = setTimeout(() => this.advance(), PANEL_TIME);
    } else {
      removeById('story_board_container');
      framework.setFlag(SEEN);
    }
  }
}
