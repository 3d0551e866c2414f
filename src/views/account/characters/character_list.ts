import type { CharacterClass } from '../../../contract/account';
import { framework } from '../../../plugins/framework';
import { QorLanguage } from '../../../plugins/qor_language';
import { QorView } from '../../../plugins/qor_view';
import { byId } from '../../../ui/dom';
import { html, type Markup } from '../../../ui/markup';
import { findView } from '../../../ui/registered';
import { ratesOf } from './character_classes';

export type ShownClass = ReturnType<typeof describe>;

/** The pictures of all classes, with the details of one. */
export abstract class CharacterList extends QorView {
  /** The classes that were drawn last. */
  collection: ShownClass[] = [];

  showDetails(_event: Event, picture: HTMLElement): void {
    this.renderDetails(picture.dataset.id!);
    byId('char_info')?.scrollIntoView({ block: 'nearest' });
  }

  renderDetails(id: string | number): void {
    const entry = this.find(id);
    if (!entry) return;
    for (const picture of this.el.querySelectorAll('.character')) {
      picture.classList.toggle('selected', picture.id === `char_${id}`);
    }
    findView('char_detail_view').render(entry);
  }

  protected find(id: string | number | undefined): ShownClass | undefined {
    return this.collection.find((entry) => String(entry.id) === String(id));
  }

  protected pictures(classes: CharacterClass[], named: boolean): Markup {
    this.collection = classes.map(describe);
    return html('char_pictures_template', { classes: this.collection, mv: named });
  }
}

function describe(entry: CharacterClass, _index: number, all: CharacterClass[]) {
  const shipped = (url: string): string => framework.plugin('QorImageManager', 'getImagePathFromUrl', [url]);
  return {
    ...entry,
    src: shipped(entry.src),
    icon: shipped(entry.src.replace('profile', 'icon')),
    boost: QorLanguage.fetch(`char.char_type_${entry.type as 1 | 2 | 3}`),
    rates: ratesOf(entry, all),
  };
}
