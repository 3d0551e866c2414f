import { SocialFeedView } from './feed/social_feed_view';
import { ForumView } from './forum/forum_view';
import { GameActivityView } from './history/game_activity_view';
import { NewsView } from './hub/news_view';
import { NewsPanelView } from './panel/news_panel_view';
import { GameNewsView } from './posts/game_news_view';

export const newsClasses = {
  ForumView,
  GameActivityView,
  GameNewsView,
  NewsPanelView,
  NewsView,
  SocialFeedView,
};

export const newsViews = {
  forum_view: 'ForumView',
  game_activity_view: 'GameActivityView',
  game_news_view: 'GameNewsView',
  news_panel_view: 'NewsPanelView',
  news_view: 'NewsView',
  social_feed_view: 'SocialFeedView',
} as const;
