import { openScreen } from '../../../app/open_screen';
import type { CaseList, PastCase } from '../../../contract/loot';
import { listOf } from '../../../plugins/given';
import { QorLanguage } from '../../../plugins/qor_language';
import { act, askOnce } from '../../../ui/action';
import { openCard } from '../../../ui/cards';
import { byId } from '../../../ui/dom';
import { html } from '../../../ui/markup';
import { readOutcome, trueLike } from '../../../ui/outcome';
import { path } from '../../../ui/path';
import { answerRefusal } from '../../../ui/shortage';
import { toast } from '../../../ui/toast';
import { sayUnreadable } from '../../../ui/unreadable';
import type { ShopTaps } from '../frame/shop_page';
import { caseRows, holdsCrate, readCase, starsOf } from './cases';
import { stars } from './loot_chest_cards';
import { LootPage, lootTaps } from './loot_page';

/** The player's loot cases, and what others held. */
export class LootChestView extends LootPage {
  override events: ShopTaps = {
    ...lootTaps,
    'click .show-chest-rewards': (_event, button) => this.toggleContents(button),
    'click .open-chest': (_event, button) => this.openCase(button),
    'click .upgrade-chest': (_event, button) => this.upgradeCase(button),
    'click .lc-history-content-title': (_event, { dataset }) =>
      openCard('loot_chest_history', this.history[Number(dataset.index)]),
    'click .bb_go_daily_quests': () => openScreen('shop_daily_quests_view'),
  };

  protected readonly half = 'loot_chest';
  private history: PastCase[] = [];

  override render(answer: CaseList): void {
    this.history = listOf(answer.chest_history);
    const { total_count, time_to_next_day } = answer;
    const page = {
      total_count: Number(total_count) > 0 && total_count,
      cases: caseRows(answer).map((each) => ({ ...each, stars: stars(each.levels) })),
      has_history: this.history.length > 0,
      history: this.history.map((past, index) => ({
        ...past,
        index,
        stars: stars(starsOf(past.level, past.is_upgradeable)),
      })),
    };
    const content = html('loot_chest_container_template', QorLanguage.extend('loot_chest', page));
    this.showHalf(content, total_count, time_to_next_day);
  }

  private toggleContents(button: HTMLElement): void {
    const open = button.ariaExpanded !== 'true';
    button.ariaExpanded = String(open);
    byId(button.getAttribute('aria-controls')!)?.toggleAttribute('hidden', !open);
  }

  private async openCase(button: HTMLElement): Promise<void> {
    const image = button.closest('li')?.querySelector('img')?.src;
    const reply = await askOnce(button, path('open_loot_chest', button.dataset.chest!));
    if (reply.state !== 'answered') return;
    const { answer } = reply;
    if (!answer.chest_result) answerRefusal(readOutcome(answer, 'txn', trueLike));
    else if (holdsCrate(answer)) openCard('crate_purchase_response', answer.chest_result);
    else if (readCase(answer)) openCard('open_loot_chest', { ...answer, image });
    else sayUnreadable();
    this.refresh();
  }

  private async upgradeCase(button: HTMLElement): Promise<void> {
    const { chest, cost } = button.dataset;
    const upgraded = await act(button, path('upgrade_loot_chest', chest!), {
      success: ['result.txn', trueLike],
    });
    if (!upgraded) return;
    if (!upgraded.success) {
      answerRefusal(upgraded, cost);
      return;
    }
    if (upgraded.answer.data) openCard('open_loot_chest', { ...upgraded.answer, cost });
    else toast.outcome(upgraded, QorLanguage.fetch('loot_chest.upgraded_chest'));
    this.refresh();
  }
}
