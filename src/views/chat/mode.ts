import type { ReceiverEvent, ReceiverEvents } from '../../app/chat/events';
import type { Token } from '../../plugins/qor_language';
import type { Markup } from '../../ui/markup';
import type { ChatView } from './chat_view';

/**
 * One of the pages that the chat's frame can show: a room, a group, a conversation. It is an object in a file of its own,
 * listed in `modes.ts` and opened with `chat.show`. The frame draws what it says, and hands taps and news on to the mode
 * on screen alone. What isn't known yet is shown by another `show` of the same mode; until then it has no footer, so
 * that no words go astray.
 */
// biome-ignore lint/suspicious/noExplicitAny: each mode names its own data
export interface ChatMode<Data = any> {
  /** The frame's title: the token of a text, or words that follow from the data. */
  title: Token | ((data: Data) => string);
  /** The control at the frame's top left. */
  corner?: Corner<Data> | ((data: Data) => Corner<Data> | undefined);
  /** What fills the frame. */
  draw(page: ChatPage<Data>): Markup;
  /** What stands below it, such as the field to write in. Without one the content gets the room. */
  footer?(page: ChatPage<Data>): Markup | false;
  /** Whom the words in the footer's field are for. They wait there until the player comes back. */
  addressee?(data: Data): string | undefined;
  /** What is left to do once it is on the page: mostly to ask for what it shows. */
  drawn?(page: ChatPage<Data>): void;
  left?(page: ChatPage<Data>): void;

  /** As in a view's table: `'click #bb_buy': (page) => ...`. Modes that share controls share such a record. */
  taps?: ModeTaps<Data>;
  /** What the chat server tells. */
  hears?: Hearing<Data>;
}

// biome-ignore lint/suspicious/noExplicitAny: shared controls know no data
export type ModeTaps<Data = any> = Record<
  string,
  (page: ChatPage<Data>, control: HTMLElement, event: Event) => unknown
>;

// biome-ignore lint/suspicious/noExplicitAny: shared answers know no data
type Hearing<Data = any> = {
  [E in ReceiverEvent]?: (page: ChatPage<Data>, ...values: ReceiverEvents[E]) => void;
};

export interface Corner<Data> {
  id: string;
  icon: string;
  /** Its name for those who can't see it: the token of a text. */
  label: Token;
  /** The back button of a phone does the same. */
  leadsBack?: true;
  tap(page: ChatPage<Data>): void;
}

/** A mode that was opened. */
// biome-ignore lint/suspicious/noExplicitAny: each mode names its own data
export interface ChatPage<Data = any> {
  readonly chat: ChatView;
  readonly data: Data;
  /** False once another mode has taken its place, or the chat has closed: late answers then draw nothing. */
  readonly open: boolean;
}

export const backTo = <Data>(id: string, tap: Corner<Data>['tap']): Corner<Data> => ({
  id,
  icon: 'icon-chevron',
  label: 'chat.back',
  leadsBack: true,
  tap,
});
