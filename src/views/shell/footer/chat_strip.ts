import { withoutLinks } from '../../../app/game_links/link_markup';
import type { AnswerTo } from '../../../contract';
