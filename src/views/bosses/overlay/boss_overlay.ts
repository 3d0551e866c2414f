import { resetSoftContext, revertContext, setFullscreenContext } from '../../../app/controller/contexts';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { askOnce } from '../../../ui/action';
import { closeOnBack } from '../../../ui/back_button';
import { callback } from '../../../ui/callback';
import { byId, removeById } from '../../../ui/dom';
import { draw, drawFirst, html, type Markup } from '../../../ui/markup';
import { path } from '../../../ui/path';
import { findView } from '../../../ui/registered';
import type { Boss } from '../boss';

const OVERLAY = 'boss_battle_overlay';
const PROFILE = 'boss_profile_container';

export const overlayTaps: Taps<BossOverlay> = {
  'click .boss-overlay-close': 'leave',
  'click .bb_profile': 'viewProfile',
  'click .bb_faction_profile': 'viewProfile',
};

/** What lies over a battle and is about it. The battle waits beneath. */
export abstract class BossOverlay extends QorView {
  boss!: Boss;
  protected abstract readonly context: string;

  close(): void {
    resetSoftContext(PROFILE);
    removeById(OVERLAY);
  }

  /** A back step or a lost answer leads here: what stands is as good as new. */
  comeBack(): void {}

  leave(): void {
    revertContext(this.context);
  }

  async viewProfile(_event: Event, button: HTMLElement): Promise<void> {
    const { uid } = button.dataset;
    if (!uid) return;
    const reply = await askOnce(button, path('view_profile', uid), {
      req_id: `${this.view_name}.viewProfile`,
    });
    const profile = reply.state === 'answered' && byId(PROFILE) && findView('profile_modal');
    if (!profile) return;
    draw(PROFILE, profile.renderInjectable(reply.answer, 'boss'));
    byId(PROFILE)!.classList.remove('hide');
    profile.setElement('#profile_modal_content');
    closeOnBack(PROFILE, () => profile.closeByTap());
  }

  protected lay(boss: Boss, contents: Markup): void {
    this.boss = boss;
    this.close();
    drawFirst('game_container', html('boss_overlay_template', { ...boss, contents }));
    this.setElement(byId(OVERLAY));
    const close = callback(() => this.close());
    setFullscreenContext(this.context, close, {
      dont_trigger_outgoing_cb: true,
      prevent_redirect: true,
      revertable: false,
      fullscreen_cb: close,
      modal_cb: close,
    });
  }
}
