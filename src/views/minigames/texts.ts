import { QorLanguage, type TextOf } from '../../plugins/qor_language';

/** Variables with the texts that all minigames share. */
export const texts = <V extends object>(variables: V) => QorLanguage.extend('minigame', variables);

export const text = (key: TextOf<'minigame'>): string => QorLanguage.fetch(`minigame.${key}`);
