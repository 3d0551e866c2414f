import { ChatView } from './chat_view';
import { ChatPanelView } from './members/chat_panel_view';
import { ChatUserEditSlideUp } from './members/chat_user_edit_slide_up';

export const chatClasses = { ChatPanelView, ChatUserEditSlideUp, ChatView };

export const chatViews = {
  chat: 'ChatView',
  chat_panel_view: 'ChatPanelView',
  chat_settings_user_edit: 'ChatUserEditSlideUp',
} as const;
