import { QorLanguage, type TextOf } from '../../../plugins/qor_language';

export const texts = <V extends object>(variables: V) => QorLanguage.extend('minigame_highroller', variables);

export const text = (key: TextOf<'minigame_highroller'>): string =>
  QorLanguage.fetch(`minigame_highroller.${key}`);
