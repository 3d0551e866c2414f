import { QorLanguage, type TextOf } from '../../../plugins/qor_language';
import { htmlWith } from '../../../ui/markup';

export const part = htmlWith('minigame_highroller');

export const text = (key: TextOf<'minigame_highroller'>): string =>
  QorLanguage.fetch(`minigame_highroller.${key}`);
