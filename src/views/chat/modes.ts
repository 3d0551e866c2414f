import { create_group } from './groups/create_group';
import { group } from './groups/group';
import { group_edit } from './groups/group_edit';
import { group_invitations } from './groups/group_invitations';
import { group_settings } from './groups/group_settings';
import { groups } from './groups/groups';
import { messages } from './messages/messages';
import { private_talk } from './messages/private_talk';
import { public_talk } from './messages/public_talk';
import { support_talk } from './messages/support_talk';
import type { ChatMode } from './mode';
import { muted } from './muted/muted';
import { opening } from './room/opening';
import { room } from './room/room';
import { shop } from './shop/shop';

/** Everything that the chat's frame can show, by name. */
export const modes = {
  opening,
  room,
  muted,
  shop,
  groups,
  create_group,
  group_invitations,
  group,
  group_settings,
  group_edit,
  messages,
  private_talk,
  public_talk,
  support_talk,
};

export type ModeName = keyof typeof modes;
export type DataOf<Name extends ModeName> = (typeof modes)[Name] extends ChatMode<infer Data> ? Data : never;
