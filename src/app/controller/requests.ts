import type { Common, CommonForm } from '../../contract/common';
import type { Count } from '../../contract/values';
import type { ErrorKind, FormFields, RequestOptions } from '../../framework/types';
import { framework } from '../../plugins/framework';
import { some } from '../../plugins/given';
import { type AnyRecord, isRecord } from '../../plugins/record';
import { showCard } from '../../ui/cards';
import { plainText } from '../../ui/markup';
import { afterDrawing } from '../../ui/page';
import { loadedPlayer } from '../loaded_player';
import type { User } from '../models/user';
import { redirect } from '../open_screen';
import { getAltLoginId, logAnalyticsEvent, setAnalyticsScreen } from './analytics';
import { display404Card } from './connection';
import { stepPastRefusal } from './contexts';
import { doNetworkUpdates } from './network_updates';
import { signOutByServer } from './session';

/** Every request carries who asks, from which client, and the link that brought the player. */
export function setDataObjectModificationFn(): void {
  framework.setDataObjectModificationFn((data) => ({ ...data, ...commonFields() }));
}

function commonFields(): FormFields {
  const link = framework.getDeepLinkParams() || {};
  const fields: Partial<Record<keyof CommonForm, unknown>> = {
    advertisingId: framework.plugin('QorAttribution', 'getAdvertisingId'),
    access_token: framework.getAccessToken(),
    auth_secret: framework.getAuthSecret(),
    signed_request: framework.getSignedRequest(),
    auth_network: framework.getNetwork(),
    tessaro_force_uid: getAltLoginId(),
    oauth2_v3: framework.currentTarget() === 'android',
    client_version: framework.config('version'),
    ...(link.t_1 && link.t_2 && { t_1: link.t_1, t_2: link.t_2 }),
    tag: link.tag,
  };
  return Object.fromEntries(Object.entries(fields).filter(([, value]) => value));
}

export function setResponseCallbackFn(): void {
  framework.setResponseCallbackFn(handleAnswer, handleFailure);
}

const action = (path: string): string => path.split('/')[0] ?? path;

/**
 * What all answers have in common is handled here, before the screen that asked sees its answer. Tells whether nothing is
 * left to show.
 */
function handleAnswer(answer: unknown, path: string, options: RequestOptions): boolean {
  if (isRecord(answer)) handleEnvelope(answer);
  if (path && options.dont_track !== true) setAnalyticsScreen(`ajax_${action(path)}`);
  return options.suppress_error_msg !== true && isRecord(answer) && explains(answer);
}

/** In place of a screen, the server may say why it doesn't open. The player stays where they are. */
function explains(answer: AnyRecord): boolean {
  if (!answer.generic_error || !answer.response?.msg) return false;
  if (!loadedPlayer()) {
    // Whoever is kept out of the game has no screen to stay on: who asked shows the door, and the words lie over it.
    afterDrawing(() => showCard('modal', plainText(answer.response.msg)));
    return false;
  }
  redirect(answer);
  stepPastRefusal();
  return true;
}

/** A panel that gives something to an ally asks for their record: it must not take the place of the player's. */
const isOwn = ({ u_id }: { u_id?: Count }, user: User): boolean =>
  [u_id, user.get('u_id')].includes(undefined) || String(u_id) === String(user.get('u_id'));

function handleEnvelope(answer: Common): void {
  const user = framework.fetchObject('user');
  const changes = some(answer.user);
  if (answer.invalid === true) signOutByServer(answer.expired_token === true);
  else if (user && changes && isOwn(changes, user)) user.set(changes);
  if (answer.signed_request) framework.refreshSignedRequest(answer.signed_request);
  if ('network_updates' in answer) doNetworkUpdates();
  if ('abort_execution' in answer) {
    globalThis.errorReporter?.error('DrovekMobile :: Server Aborted Execution', {
      error: answer.abort_execution,
    });
    // The screen that asked comes first, and would take it away.
    afterDrawing(display404Card);
  }
}

function handleFailure(status: ErrorKind, path: string): void {
  if (path) logAnalyticsEvent('request_error', { screen: action(path), status });
}
