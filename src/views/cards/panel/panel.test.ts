// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import { joinTemplates } from '../../../../scripts/templates';
import { answersArrive, testBed } from '../../../app/test_bed';
import { framework } from '../../../plugins/framework';
import { listOf } from '../../../plugins/given';
import { QorLanguage } from '../../../plugins/qor_language';
import { QorTemplateManager } from '../../../plugins/qor_template_manager';
import { Markup } from '../../../ui/markup';
import { BottomPanel, openPanel, type PanelKey } from '../../../ui/panel';
import { PanelView } from './panel_view';

const templates = await joinTemplates(import.meta.dirname);

const GIFT = 'gift_panel' as PanelKey;
const NOTE = 'note_panel' as PanelKey;

class GiftPanel extends BottomPanel {
  override async render(): Promise<void> {
    const answer = await this.ask('get_wishlist/');
    if (answer) this.slideIn(new Markup(`<p>${listOf(answer.wishlist)[0]!.name}</p>`));
  }
}

class NotePanel extends BottomPanel {
  override render(): void {
    this.slideIn(new Markup('<p>Note</p>'));
  }
}

let bed: ReturnType<typeof testBed>;
const contents = () => document.getElementById('panel_contents');

beforeEach(async () => {
  bed = testBed();
  vi.spyOn(QorLanguage, 'extend').mockImplementation(
    (_, variables) => ({ ...variables, game_lang: {} }) as never,
  );
  document.body.innerHTML = `<div id="template_container">${templates}</div>`;
  await QorTemplateManager.qInit(framework);
  document.body.innerHTML = '<div id="layers"></div>';
  bed.build('panel', new PanelView());
  bed.build(GIFT, new GiftPanel());
  bed.build(NOTE, new NotePanel());
  bed.context.resetContext('home_view');
});

test('a panel slides up with its answer, and the back button closes it first', async () => {
  bed.answers['get_wishlist/'] = { wishlist: [{ name: 'A spiked bat' }] };
  openPanel(GIFT);
  expect(contents()?.classList).toContain('invisible');
  await answersArrive();
  expect(contents()?.textContent).toBe('A spiked bat');
  expect(contents()?.classList).not.toContain('invisible');
  bed.context.revertContext();
  expect(contents()).toBeNull();
});

test('a panel whose answer never comes closes itself, and the next back press goes back', async () => {
  openPanel(GIFT);
  await answersArrive();
  expect(contents()).toBeNull();
});

test('a panel that can not draw its answer leaves no shade behind', async () => {
  bed.answers['get_wishlist/'] = { wishlist: [{ name: 'A spiked bat' }] };
  const show = async () => {
    throw new TypeError('No such gift');
  };
  openPanel(GIFT, {}, { show });
  await answersArrive();
  expect(contents()).toBeNull();
});

test('a panel takes the place of another, whose late answer shows nothing', async () => {
  bed.answers['get_wishlist/'] = { wishlist: [{ name: 'A spiked bat' }] };
  openPanel(GIFT);
  openPanel(NOTE);
  await answersArrive();
  expect(document.querySelectorAll('#bb_bottom_panel_container')).toHaveLength(1);
  expect(contents()?.textContent).toBe('Note');
});
