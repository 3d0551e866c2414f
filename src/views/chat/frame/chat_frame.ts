import type { ReceiverEvent } from '../../../app/chat/events';
import { drafts } from '../../../app/drafts';
import { QorLanguage } from '../../../plugins/qor_language';
import { QorView } from '../../../plugins/qor_view';
import { byId, setText, toggle } from '../../../ui/dom';
import { clearLayers, closeLayer, openLayer } from '../../../ui/layers';
import { draw, html } from '../../../ui/markup';
import type { ChatView } from '../chat_view';
import type { ChatMode, ChatPage, Corner } from '../mode';
import { type DataOf, type ModeName, modes } from '../modes';

/** Shows one mode at a time, and knows none by name. */
export abstract class ChatFrame extends QorView {
  /** Controls of the frame itself. */
  protected abstract readonly controls: QorView['events'];

  private page?: OpenPage;

  show<Name extends ModeName>(name: Name, data: DataOf<Name>): void {
    this.leavePage();
    if (!byId('chat_modal_wrapper')) this.open(name === 'messages' ? 'msg_view' : 'chat_view');
    const page = new OpenPage(this as unknown as ChatView, name, data);
    this.page = page;
    this.fill(page);
    this.setElement(byId('chat_modal_wrapper'));
    this.bringDraft(page);
    page.mode.drawn?.(page);
  }

  setTitle(title: string): void {
    setText('chat_modal_title', title);
  }

  /** Takes along what lies over it, such as a panel about one of its lines. */
  close(): void {
    const frame = byId('chat_modal_wrapper');
    if (!frame) return;
    clearLayers(frame);
    closeLayer(frame.id);
  }

  /** Words that nobody got wait where they were written, before whatever was written since. */
  giveBack(words: string, addressee: string): void {
    const field = this.page?.open && this.page.addressee === addressee && this.fieldInFooter();
    const all = [words, field ? field.value : drafts.read()[addressee]].filter(Boolean).join(' ');
    if (field) field.value = all;
    else drafts.keep(addressee, all);
  }

  isShowing(page: ChatPage): boolean {
    return page === this.page;
  }

  /** News of the chat server reach the mode on screen alone. */
  protected hear(type: ReceiverEvent, values: unknown[]): void {
    if (this.page?.open) this.page.hear(type, values);
  }

  private open(context: string): void {
    openLayer(html('chat_modal_container_template', QorLanguage.extend('chat')), {
      context,
      close: () => this.stepBack(),
      reload: () => this.loadAgain(),
      over: () => this.over(),
    });
  }

  /** A talk may have gone on since its answer. */
  private loadAgain(): void {
    const { page } = this;
    if (page) this.show(page.name as ModeName, { ...(page.data as object), answer: undefined } as never);
  }

  protected over(): void {
    this.leavePage();
  }

  private stepBack(): void {
    const corner = this.page?.corner;
    if (corner?.leadsBack) corner.tap(this.page!);
    else this.close();
  }

  private fill(page: OpenPage): void {
    const { mode, data, corner } = page;
    const { taps = {} } = mode;
    this.events = { ...this.controls };
    if (corner) this.events[`click #${corner.id}`] = () => corner.tap(page);
    for (const [event, tap] of Object.entries(taps)) {
      this.events[event] = (happened, control) => tap(page, control, happened);
    }
    this.setTitle(typeof mode.title === 'string' ? QorLanguage.fetch(mode.title) : mode.title(data));
    const label = corner && QorLanguage.fetch(corner.label);
    draw('chat_corner', html('chat_corner_template', { corner: corner && { ...corner, label } }));
    draw('chat_content_inner_container', mode.draw(page));
    const footer = mode.footer?.(page);
    toggle('chatFooter', Boolean(footer));
    if (footer) draw('chatFooter', footer);
  }

  private leavePage(): void {
    const { page } = this;
    if (!page) return;
    const field = this.fieldInFooter();
    if (field && page.addressee) drafts.keep(page.addressee, field.value);
    this.page = undefined;
    page.mode.left?.(page);
  }

  private bringDraft({ addressee }: OpenPage): void {
    const field = this.fieldInFooter();
    if (field && addressee) field.value = drafts.read()[addressee] ?? '';
  }

  private fieldInFooter(): HTMLInputElement | null {
    return this.el.querySelector('#chatFooter .input');
  }
}

class OpenPage implements ChatPage {
  /** As it was when the page opened: the player may leave it as a member of another faction. */
  readonly addressee: string | undefined;

  constructor(
    readonly chat: ChatView,
    readonly name: ModeName,
    readonly data: unknown,
  ) {
    this.addressee = this.mode.addressee?.(data);
  }

  get mode(): ChatMode {
    return modes[this.name];
  }

  get corner(): Corner<unknown> | undefined {
    const { corner } = this.mode;
    return typeof corner === 'function' ? corner(this.data) : corner;
  }

  get open(): boolean {
    return this.chat.isShowing(this) && this.chat.el.isConnected;
  }

  hear(type: ReceiverEvent, values: unknown[]): void {
    (this.mode.hears?.[type] as ((page: this, ...values: unknown[]) => void) | undefined)?.(this, ...values);
  }
}
