import type { Characters } from '../../../contract/account';
import { listOf } from '../../../plugins/given';
import type { Taps } from '../../../plugins/qor_view';
import { draw, html } from '../../../ui/markup';
import { CharacterList } from './character_list';

/** Lets a player change their character, inside the profile's modal. */
export class LegacyCharSelectView extends CharacterList {
  override events: Taps<LegacyCharSelectView> = { 'click .character': 'showDetails' };

  override render({ char_data: { char_items, sel } }: { char_data: Characters }): void {
    const pictures = this.pictures(listOf(char_items), true);
    draw('profile_modal_contents', html('char_selector_legacy_template', { pictures }));
    this.setElement('#profile_modal_contents > #char_selector_content');
    if (sel) this.renderDetails(sel);
  }
}
