import { QorLanguage } from '../../plugins/qor_language';

/** What a template about bosses needs: its variables, and the texts that all of them share. */
export const texts = <V extends object>(variables: V) => QorLanguage.extend('boss', variables);
