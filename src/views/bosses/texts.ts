import { QorLanguage } from '../../plugins/qor_language';

/** Variables with the texts that all about bosses shares. */
export const texts = <V extends object>(variables: V) => QorLanguage.extend('boss', variables);
