import type { ChatOrders, Group } from '../../contract/chat_server';
import type { Framework } from '../../framework/types';
import { framework } from '../../plugins/framework';
import { isRecord } from '../../plugins/record';
import { playerField } from '../loaded_player';
import { ChatConnection } from './connection';
import { type ChatReceiver, type ReceiverEvent, type ServerEvent, serverEvents } from './events';
import { type ChatNotice, parseMessage, stripTags } from './message';
import { Questions } from './questions';
import { signOn } from './sign_on';

type Order = keyof ChatOrders;

export type WayIn = 'group_switch' | 'group_join' | 'group_accept_invite';

/** The one client of the chat server: every screen that talks or follows the talk goes through it. */
export class ChatEngine {
  readonly default_room = 'world';
  /** Where the player is, or is on the way to: a room's name, or "groups". */
  current_room: string | false = false;
  /** False once the server has said that there's no faction to talk to. */
  hasFaction = true;
  /** Unknown until the server sends it. */
  mutedUsersLocal: string[] | false = false;

  private group?: Group['_id'];
  /** How to come in again: once inside, as any member does. */
  private way: WayIn = 'group_switch';
  /** The server has let the player into the current room. Until then it would take words for the one before. */
  private entered = false;
  /** Where a player goes whom a group doesn't let in, or no longer keeps. */
  private roomBefore = this.default_room;
  private readonly questions = new Questions();
  private lounge = true;
  private networkName: string | false = false;
  private receivers: ChatReceiver[] = [];
  private readonly connection = new ChatConnection({
    credentials: () => this.identify(),
    signedOn: (answer) => this.arrive(answer),
    lost: () => {
      this.entered = false;
      this.questions.forget();
      this.tell('connection_lost', []);
    },
    events: {
      ...Object.fromEntries(
        Object.keys(serverEvents).map((event) => [
          event,
          (...values: unknown[]) => this.hear(event as ServerEvent, values),
        ]),
      ),
      handshake_callback: (member) => {
        this.setFaction(member === true);
        // Whoever has left their faction may still be in its room, and could share nothing from there.
        if (!this.hasFaction && this.isIn('faction')) this.hear('failed_faction', []);
      },
      mute_user_list: (ids) => {
        this.mutedUsersLocal = Array.isArray(ids) ? ids.map(String) : [];
      },
    },
  });

  /** Makes sure that the player is signed on, and has a receiver follow the chat. */
  qSetup(_framework: Framework, receiver?: ChatReceiver): Promise<boolean> {
    if (receiver) this.registerReceiver(receiver);
    framework.log(`ChatEngine :: Calling qSetup on ${receiver?.view_name || '???'}`);
    return this.qConnect();
  }

  qConnect(): Promise<boolean> {
    return this.connection.open();
  }

  /** Forgets everything: whoever signs on next may be someone else. */
  disconnect(): void {
    this.receivers = [];
    this.current_room = false;
    this.entered = false;
    this.group = undefined;
    this.roomBefore = this.default_room;
    this.questions.forget();
    this.mutedUsersLocal = false;
    this.hasFaction = true;
    this.networkName = false;
    this.connection.close();
  }

  /** For what must arrive: signs on first if need be. Tells whether it went out. */
  async emit<Name extends Order>(event: Name, ...args: Parameters<ChatOrders[Name]>): Promise<boolean> {
    return (await this.qConnect()) && this.send(event, ...args);
  }

  /** For what only matters now. Tells whether it went out. */
  send<Name extends Order>(event: Name, ...args: Parameters<ChatOrders[Name]>): boolean {
    const sent = this.connection.send(event, ...args);
    if (sent) this.questions.ask(event);
    return sent;
  }

  /** Says something in the current room, or in the one that is named. Tells whether it went out. */
  postMessage(text: string, room?: string): boolean {
    if (this.current_room === 'faction' && !this.hasFaction) return false;
    if (!room && !this.entered) return false;
    return this.send('chat', text, ...(room ? [room] : []));
  }

  postDirect(text: string, room: string): boolean {
    return this.postMessage(text, room);
  }

  joinRoom(name: string): void {
    // The room that the server remembers may be a group: that is entered by its id.
    const room = name === 'groups' ? this.default_room : name;
    if (typeof room !== 'string' || room === this.current_room) return;
    framework.log(`ChatEngine :: Joining Room: ${room}`);
    this.current_room = room;
    this.entered = false;
    this.send('join_room', room);
  }

  /** Goes to a group: to one's own, by an invitation, or as a new member. */
  joinGroup(id: Group['_id'], way: WayIn = 'group_switch'): void {
    this.current_room = 'groups';
    this.group = id;
    this.way = way;
    this.entered = false;
    // Without a connection, the next one leads there.
    if (!this.knock()) this.qConnect();
  }

  /** Gives up a group for good. */
  leaveGroup(id: Group['_id']): void {
    this.emit('group_leave', id);
    if (String(id) === String(this.group)) this.goBack();
  }

  joinDefaultRoom(): void {
    this.joinRoom(this.default_room);
  }

  registerReceiver(receiver: ChatReceiver): void {
    if (!this.receivers.includes(receiver)) this.receivers.push(receiver);
  }

  deregisterReceiver(receiver: ChatReceiver): void {
    this.receivers = this.receivers.filter((one) => one !== receiver);
  }

  /** Tells whether it went out. */
  muteUser(id: string | number): boolean {
    const muted = this.send('mute_user', String(id));
    if (muted && this.mutedUsersLocal && !this.isMuted(id)) this.mutedUsersLocal.push(String(id));
    return muted;
  }

  isMuted(id: string | number): boolean {
    return this.mutedUsersLocal && this.mutedUsersLocal.includes(String(id));
  }

  getMutedUserList(): string[] | false {
    return this.mutedUsersLocal;
  }

  /** The chat server learns of a new faction by the newest credential. */
  updateHandshake(): void {
    const user = framework.fetchObject('user');
    if (user) this.send('chat_handshake', user.get('encoded_handshake'));
  }

  isConnected(): boolean {
    return this.connection.isUp;
  }

  getRoom(): string | false {
    return this.current_room;
  }

  /** Whether what is said now is said there. */
  isIn(room: string): boolean {
    return this.entered && this.current_room === room;
  }

  getNetworkName(): string | false {
    return this.networkName;
  }

  testIfHasFaction(): boolean {
    return this.hasFaction;
  }

  setFaction(member: boolean): void {
    this.hasFaction = member;
  }

  isLoungeEnabled(): boolean {
    return this.lounge;
  }

  parseMessage(message: ChatNotice) {
    return parseMessage(message, playerField('u_id'));
  }

  stripTags(text?: string | null): string {
    return stripTags(text);
  }

  private identify(): unknown[] {
    const { networkName, values } = signOn(framework.fetchObject('user'));
    Object.assign(this, { networkName, hasFaction: true, mutedUsersLocal: false });
    return values;
  }

  /** After a broken connection the player is back where they were. */
  private arrive(answer: unknown): void {
    this.lounge = !isRecord(answer) || !('lounge' in answer) || Boolean(answer.lounge);
    if (this.current_room === 'groups') {
      this.knock();
      this.askForGroups();
    } else if (this.current_room) this.send('join_room', this.current_room);
    this.tell('connection_up', []);
  }

  private knock(): boolean {
    const { way, group } = this;
    if (group === undefined) return false;
    return way === 'group_accept_invite' ? this.send(way, group, null) : this.send(way, group);
  }

  /** Only the player's groups tell for sure whether one still keeps them: its name may have changed. */
  private askForGroups(): void {
    this.send('get_groups_list', 'dropdown');
  }

  private goBack(): void {
    if (this.current_room !== 'groups') return;
    this.group = undefined;
    this.joinRoom(this.roomBefore);
  }

  private hear(event: ServerEvent, values: unknown[]): void {
    const question = this.questions.answeredBy(event);
    const isLate = question !== undefined && this.questions.isWaiting;
    const inGroup = this.current_room === 'groups';
    switch (event) {
      case 'groups_history':
        if (isLate || !inGroup || String(values[3]) !== String(this.group)) return;
        this.entered = true;
        this.way = 'group_switch';
        break;
      case 'history':
        if (isLate || inGroup) return;
        this.entered = true;
        this.roomBefore = this.current_room || this.default_room;
        if (this.current_room === 'faction') this.hasFaction = true;
        break;
      // The server has left the player in the room before.
      case 'failed_faction':
      case 'display_lounge_opt':
      case 'lounge_closed':
        if (isLate) return;
        this.entered = false;
        break;
      case 'display_server_response':
      case 'join_group_error':
        if (question && question !== 'group_leave' && !isLate) this.goBack();
        break;
      case 'removed_from_group':
        this.askForGroups();
        break;
      case 'groups_list_dd':
        if (this.way === 'group_switch' && !this.isMember(values[0])) this.goBack();
    }
    const translate = serverEvents[event] as (...values: unknown[]) => [ReceiverEvent, ...unknown[]][];
    for (const [type, ...args] of translate(...values)) this.tell(type, args);
    // Whoever has no faction hears the world, and can share from there.
    if (event === 'failed_faction' && this.current_room === 'faction') this.joinDefaultRoom();
  }

  private isMember(groups: unknown): boolean {
    return [groups].flat().some((group) => isRecord(group) && String(group._id) === String(this.group));
  }

  private tell(type: ReceiverEvent, args: unknown[]): void {
    for (const receiver of [...this.receivers]) receiver.chatEvent(type, args);
  }
}
