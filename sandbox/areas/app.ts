import { answering } from './answering';
import type { Ask, PlayerAsk } from './area';

/** What the app says of itself, signed in or not. */
export const openAppActions = answering<Ask>()({
  check_version: ({ world }) => ({ ...world.release }),
  log_notice: () => ({}),
  log_tessarolytics_event: () => ({}),
});

export const appActions = answering<PlayerAsk>()({
  mobile_network_updates: ({ form }) => ({
    response: {
      t1t2_custom_dimension: '',
      app_t1t2_custom_dimension: '',
      ...(form.check_incentivized && { check_incentivized_result: { txn: false, checked: true } }),
      ...(form.check_sister && { check_sister_result: { txn: false, checked: true } }),
    },
  }),
  cache_friend_list: () => ({}),
});
