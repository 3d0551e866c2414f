import { htmlWith } from '../../ui/markup';

/** A template about bosses, with the texts that all of them share. */
export const part = htmlWith('boss');
