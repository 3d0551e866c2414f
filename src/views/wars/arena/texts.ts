import { QorLanguage } from '../../../plugins/qor_language';

/** For templates of the arena alone. */
export const texts = <V extends object>(variables: V): V =>
  QorLanguage.extend(['wars', 'battle_arena'], variables);
