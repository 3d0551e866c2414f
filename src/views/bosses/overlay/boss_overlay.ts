import { openProfile } from '../../../app/profiles';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { closeLayer, openLayer } from '../../../ui/layers';
import { html, type Markup } from '../../../ui/markup';
import type { Boss } from '../boss';

export const overlayTaps: Taps<BossOverlay> = {
  'click .boss-overlay-close': 'close',
  'click .bb_profile': 'viewProfile',
  'click .bb_faction_profile': 'viewProfile',
};

/** What lies over a battle and is about it. The battle waits beneath. */
export abstract class BossOverlay extends QorView {
  boss!: Boss;
  protected abstract readonly context: string;

  close(): void {
    closeLayer('boss_battle_overlay');
  }

  viewProfile(_event: Event, { dataset }: HTMLElement): void {
    if (dataset.uid) openProfile(dataset.uid, { req_id: `${this.view_name}.viewProfile` });
  }

  protected lay(boss: Boss, contents: Markup, reload?: () => unknown): void {
    this.boss = boss;
    const overlay = html('boss_overlay_template', { ...boss, contents });
    this.setElement(openLayer(overlay, { context: this.context, close: () => this.close(), reload }));
  }
}
