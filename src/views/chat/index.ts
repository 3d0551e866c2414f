import { ChatView } from './chat_view';
import { ChatPanelView } from './members/chat_panel_view';
import { ChatUserEditSlideUp } from './members/chat_user_edit_slide_up';
import { MessagePanelView } from './messages/message_panel_view';

export const chatClasses = { ChatPanelView, ChatUserEditSlideUp, ChatView, MessagePanelView };

export const chatViews = {
  chat: 'ChatView',
  chat_panel_view: 'ChatPanelView',
  chat_settings_user_edit: 'ChatUserEditSlideUp',
  message_panel_view: 'MessagePanelView',
} as const;
