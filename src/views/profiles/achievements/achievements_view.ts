import type { ActionPath } from '../../../contract';
import type { Achievements } from '../../../contract/profiles';
import { QorLanguage } from '../../../plugins/qor_language';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { removeInfoModal, showInfoModal } from '../../../ui/info_modal';
import { draw, html } from '../../../ui/markup';
import { path } from '../../../ui/path';
import { findView } from '../../../ui/registered';
import { toggleSection } from '../../../ui/section';
import { achievementFilter, achievementPage } from './achievements';

/** Everything that the player has achieved, and what is left. */
export class AchievementsView extends QorView {
  override events: Taps<AchievementsView> = {
    'click .bb_profile_achievement_toggle': 'toggleGroup',
    'click .modal_close_button': 'close',
  };

  async launch(): Promise<void> {
    const reply = await this.ask('load_achievements/', 'launchAchievementModal');
    if (!reply) return;
    const title = QorLanguage.fetch('profile.achievements');
    this.setElement(showInfoModal(title, html('achievements_modal_template'), () => this.close()));
    this.drawList(reply);
    const filter_item_list = achievementFilter(reply);
    if (filter_item_list.length === 0) return;
    findView('achievements_filter', {
      view_name: 'profile',
      filter_div: 'achievement_filter',
      target_div: 'profile_modal_wrapper',
      filter_item_list,
      callback: (type: string | number) => this.switchType(type),
    }).render();
  }

  close(): void {
    removeInfoModal();
  }

  toggleGroup(_event: Event, heading: HTMLElement): void {
    toggleSection(heading);
  }

  private async switchType(type: string | number): Promise<void> {
    const answer = await this.ask(path('load_achievements', type), 'switchAchievementType');
    if (answer) this.drawList(answer);
  }

  private async ask(
    from: 'load_achievements/' | ActionPath<'load_achievements'>,
    name: string,
  ): Promise<Achievements | undefined> {
    const reply = await this.framework.ask(from, { req_id: `ProfileView.${name}`, waits: true });
    return reply.state === 'answered' ? reply.answer : undefined;
  }

  private drawList(answer: Achievements): void {
    const page = QorLanguage.extend('profile', achievementPage(answer));
    const feats = QorLanguage.getDictionary('feats');
    draw('ach_filter_container', html('achievement_progress_template', page));
    draw(
      'achievement_list',
      html('profile_achievement_template', { ...page, feats_title: feats.title, feats_desc: feats.desc }),
    );
  }
}
