import type { NetworkUpdates } from '../../contract/shell';
import { framework } from '../../plugins/framework';
import { QUIETLY } from '../../ui/action';
import { showCard } from '../../ui/cards';
import { tellNews } from '../../ui/news';
import { deviceFields, setAnalyticsUserProperty } from './analytics';

/** Rewards for installing an app are announced once a device; the flag stops further questions. */
const INSTALL_CHECKS = [
  { ask: 'check_incentivized', result: 'check_incentivized_result', flag: 'incentivised_download_sep_17' },
  { ask: 'check_sister', result: 'check_sister_result', flag: 'sister_app_reward_card' },
] as const;

/** Nobody waits for these: the player's first taps go ahead of them. */
const QUIET = { ...QUIETLY, dont_track: true };

/** The server has news about the player's place in the social network. */
export async function doNetworkUpdates(): Promise<void> {
  const { advertisingId } = deviceFields();
  const checks = INSTALL_CHECKS.filter(
    ({ ask, flag }) =>
      !framework.isFlagSet(flag) &&
      !(ask === 'check_incentivized' && framework.config('disable_native_download') === true),
  );
  const options = {
    ...QUIET,
    req_id: 'DrovekMobile.doNetworkUpdates',
    data: {
      ...(advertisingId && { advertisingId }),
      ...Object.fromEntries(checks.map(({ ask }) => [ask, 1])),
    },
  };
  framework.log(`DrovekMobile :: Mobile Network Updates with options ${JSON.stringify(options)}`);
  const updates = await framework.ask('mobile_network_updates', options);
  if (updates.state === 'answered') {
    if (updates.answer.response) applyUpdates(updates.answer.response);
    const friends = await framework.ask('cache_friend_list', {
      ...QUIET,
      req_id: 'DrovekMobile.doNetworkUpdates - cache_friend_list',
      may_be_empty: true,
    });
    if (friends.state === 'answered') return;
  }
  framework.log('DrovekMobile :: Mobile Network Updates failed');
}

function applyUpdates(response: NetworkUpdates): void {
  const user = framework.fetchObject('user');
  if (user && response.referral_url !== undefined) user.set('referral_url', response.referral_url);
  setAnalyticsUserProperty('t1t2_user', response.t1t2_custom_dimension ?? '');
  setAnalyticsUserProperty('t1t2_app', response.app_t1t2_custom_dimension ?? '');
  for (const { result, flag } of INSTALL_CHECKS) {
    const outcome = response[result];
    if (outcome?.txn === true) tellNews(() => showCard('incentivised_install', outcome));
    if (outcome?.checked === true) framework.setFlag(flag);
  }
}
