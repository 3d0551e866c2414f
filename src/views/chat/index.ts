import { ChatView } from './chat_view';

export const chatClasses = { ChatView };

export const chatViews = { chat: 'ChatView' } as const;
