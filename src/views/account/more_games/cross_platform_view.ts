/*
 * Lists the maker's other games with translated names and descriptions, and opens a game's store
 * page when its row is tapped. The rows come from two configuration maps that share their ids, one
 * for names and one for links.
 */
import { QorLanguage } from '../../../plugins/qor_language';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { html } from '../../../ui/markup';
import { showPage } from '../../../ui/page';
import { linkedGames } from './games';

/** The way to the maker's other games. */
export class CrossPlatformView extends QorView {
  override events: Taps<CrossPlatformView> = { 'click .more-game': 'storeLink' };

  override render(): void {
    const names = this.framework.config<Record<string, string>>('cross_platform_lookup') || {};
    const games = linkedGames(names, this.links()).map((game) => ({
      ...game,
      name: QorLanguage.fetch(`more_games.${game.key}`),
      desc: QorLanguage.fetch(`more_games.${game.key}_desc`),
    }));
    const page = html('cross_platform_template', QorLanguage.extend('more_games', { games }));
    showPage(this, QorLanguage.fetch('header.more_games'), page);
  }

  storeLink(_event: Event, row: HTMLElement): void {
    // The links are read anew here, so the id in the row must still be a key of the configuration.
    this.framework.openWebPage(this.links()[row.dataset.gameId!]!);
  }

  private links(): Record<string, string> {
    return this.framework.config('cross_platform_url') || {};
  }
}
