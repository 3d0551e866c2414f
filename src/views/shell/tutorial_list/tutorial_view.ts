import { setInlineContext } from '../../../app/controller/contexts';
import type { AnswerTo } from '../../../contract';
import { listOf } from '../../../plugins/given';
import { QorLanguage } from '../../../plugins/qor_language';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { toggle } from '../../../ui/dom';
import { draw, html } from '../../../ui/markup';
import { showTitle } from '../../../ui/page';
import { isWebAddress } from '../../../ui/web_address';

/** The list of video tutorials. */
export class TutorialView extends QorView {
  override events: Taps<TutorialView> = { 'click .tutorial-title': 'toggleRow' };

  override render({ videos }: AnswerTo<'load_tutorial'>): void {
    if (videos === undefined) return;
    const playable = listOf(videos).filter(({ url }) => isWebAddress(url));
    draw(
      'game_content',
      html('tutorial_view_template', QorLanguage.extend('tutorial', { videos: playable })),
    );
    this.setElement('#tutorial_modal_wrapper');
    setInlineContext('tutorial_view');
    showTitle(QorLanguage.fetch('header.video_tutorials'), true);
  }

  toggleRow(_event: Event, row: HTMLElement): void {
    const open = row.getAttribute('aria-expanded') !== 'true';
    row.setAttribute('aria-expanded', String(open));
    toggle(`${row.dataset.id}_vid_container`, open);
  }
}
