import { QorLanguage } from '../../../plugins/qor_language';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { draw, html } from '../../../ui/markup';
import { showTitle } from '../../../ui/page';
import { linkedGames } from './games';

/** The way to the maker's other games. */
export class CrossPlatformView extends QorView {
  override events: Taps<CrossPlatformView> = { 'click .more-game': 'storeLink' };

  override render(): void {
    showTitle(QorLanguage.fetch('header.more_games'));
    const names = this.framework.config<Record<string, string>>('cross_platform_lookup') || {};
    const games = linkedGames(names, this.links()).map((game) => ({
      ...game,
      name: QorLanguage.fetch(`more_games.${game.key}`),
      desc: QorLanguage.fetch(`more_games.${game.key}_desc`),
    }));
    draw('game_content', html('cross_platform_template', QorLanguage.extend('more_games', { games })));
    this.setElement('#cross_platform_content');
  }

  storeLink(_event: Event, row: HTMLElement): void {
    this.framework.openWebPage(this.links()[row.dataset.gameId!]!);
  }

  private links(): Record<string, string> {
    return this.framework.config('cross_platform_url') || {};
  }
}
