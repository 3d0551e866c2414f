import deployment from './deployment.json' with { type: 'json' };
import { storeProducts } from './store_products';

const host = (address: string): string => new URL(address).host;

/** What this build is and which servers, sign-in networks and stores it talks to. */
export const AppConfig = {
  id: 'com.tessaroapps.mv',
  env: 'prod',
  name: 'Morvaine',
  display_name: 'Morvaine',
  slug: 'morvaine',
  variant: 'dvmvPrd',
  app_code: 'dvmv',
  group: 'drovek',
  version: '3.17.0.0',
  disable_native_download: false,
  unversioned_files: [
    '.DS_Store',
    'md5_list.json',
    'cordova.js',
    'all.min.js',
    'framework_init.js',
    'framework.js',
    'index.js',
  ],

  /** Loaded from the last to the first. */
  framework_modules: [
    'qor_attribution',
    'qor_view_manager',
    'qor_timer',
    'qor_template_manager',
    'qor_language',
    'qor_iap',
    'qor_purchase',
    'qor_social',
    'qor_keyboard',
    'qor_image_manager',
    'qor_media',
    'qor_stats',
    'qor_game',
    'qor_rating',
    'qor_local_notification',
    'qor_firebase_messaging',
    'qor_firebase_analytics',
    'qor_facebook',
    'qor_share',
  ],

  framework_settings: {
    debug: false,
    local_only: false,
    base_url: deployment.game_server,
    cdn_url: `${deployment.content_server}morvaine/`,
    version_controller: 'mobile/',
    keychain_token_id: 'user_id',
    keychain_namespace: 'tessaroplay',
    local_img_dir: 'images',
    disable_chat: 'false',
  },

  platform_settings: {
    ios: { app_id: deployment.app_store_id },
    android: {
      scope: ['EMAIL', 'PROFILE'],
      app_id: deployment.google_project_number,
      client_id: deployment.google_client_id,
      license_key: deployment.play_billing_key,
    },
  },

  facebook_settings: {
    app_id: deployment.facebook_app_id,
    app_name: 'Morvaine',
    graph_version: '2.2',
    permissions: ['public_profile', 'email', 'user_friends'],
    channel: deployment.facebook_channel,
  },

  branch_settings: {
    branch_key: deployment.attribution_key,
    branch_link_domain: host(deployment.referral_link),
    custom_link_domain: host(deployment.custom_link_site),
    universal_link_domain: host(deployment.share_site),
    uri_scheme: 'morvaineapp',
  },

  deployment_settings: {
    folder: '',
    force_all: false,
    legacy_mode: false,
    ftp_root_dir: 'mobile_apps/morvaine/',
    root_cdn_url: deployment.content_server,
    /** The public half of the key that signs content updates. */
    release_key: deployment.release_key,
  },

  rollbar_settings: {
    client_token: deployment.error_service_token,
    // A server token in a client would be everybody's.
    server_token: '',
  },

  iap_products: storeProducts,
};
