import { war_guide } from './guide';
import { war_lock } from './lock';

export const warCards = { war_guide, war_lock };
