import { getCurrentContext } from '../../../app/controller/contexts';
import { logGraylogNotice } from '../../../app/controller/errors';
import { launchHomeScreen } from '../../../app/controller/launch';
import type { Feature, FeatureGates } from '../../../contract/player';
import type { EventName } from '../../../events';
import type { EventData } from '../../../framework/types';
import { sameValue } from '../../../plugins/model';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { QUIETLY } from '../../../ui/action';
import { callback } from '../../../ui/callback';
import { openCard } from '../../../ui/cards';
import { byId } from '../../../ui/dom';
import { isLocked, nothingGated, readGatedFeatures } from './gated_features';
import { gateTable, StandingGates } from './standing_gates';

/** Something was drawn anew, without its gates. */
const REDRAWN: EventName[] = [
  'main_display_changed',
  'ftue_completed',
  'ftue_character_selected',
  'ftue_disable_header_footer',
];

/** Holds back what the server keeps locked, on whatever screen the player is. */
export class GatedFeaturesView extends QorView {
  override selector = '#game_container';
  override events: Taps<GatedFeaturesView> = {
    'click .gated-slide-up-info': 'showInfo',
    'click .gated-tool-tip-info': 'showToolTip',
  };

  private features = nothingGated();
  /** The server's record as it came last: it may not know yet what the player has seen since. */
  private received?: object;
  private readonly gates = new StandingGates();
  private toolTip?: Animation;
  private sendingHome = false;

  override postInit({ gated_features }: { gated_features?: Partial<FeatureGates> } = {}): void {
    if (gated_features) this.take(gated_features);
    this.framework.subscribe(this, ['app', 'app_user', 'panel']);
  }

  override handleEvent(event: EventName, data: EventData): void {
    if (event === 'user_authenticated') this.reset();
    else if (event === 'context_changed' || event.endsWith('_panel_launched')) {
      this.checkContextAndUpdateViews(data.context);
    } else if (REDRAWN.includes(event) || (event === 'gated_features_updated' && this.take(data))) {
      this.checkContextAndUpdateViews(getCurrentContext() || '');
    }
  }

  isFeatureLocked(feature: Feature): { locked: boolean; lvl_req: number | false } {
    const locked = isLocked(this.features, feature);
    return { locked, lvl_req: locked && (this.features.feature_unlock_lvls[feature] ?? false) };
  }

  getAllLockedBannerClassIds(): string[] {
    return Object.entries(gateTable('locked_features_banner_restrictions')).flatMap(([feature, banners]) =>
      isLocked(this.features, feature) ? banners : [],
    );
  }

  /** Whoever plays next has gates of their own, or none. */
  reset(): void {
    this.features = nothingGated();
    this.received = undefined;
    this.gates.lift(() => true);
  }

  checkContextAndUpdateViews(context: string): void {
    const section = gateTable('locked_features_sections')[context];
    if (section) this.gates.apply(section, this.features);
    else this.leaveLockedScreen(context);
    this.gates.apply('footer', this.features);
    this.gates.apply('header', this.features);
  }

  /** Tells whether a screen is still locked. Then the player hears why, and stays where they are. */
  refuse(context: string): boolean {
    const feature = this.featureOf(context);
    if (!feature) return false;
    logGraylogNotice('GatedFeaturesView :: User tried to accesss locked feature', { key: feature, context });
    openCard('gated_info_panel', {
      info_id: feature,
      unlock_lvl: this.features.feature_unlock_lvls[feature],
      unlocked: false,
    });
    return true;
  }

  /** The screen opened by itself, asking nobody: only home is sure to stand. */
  private async leaveLockedScreen(context: string): Promise<void> {
    if (!this.featureOf(context) || this.sendingHome) return;
    this.sendingHome = true;
    await launchHomeScreen(
      false,
      callback(() => this.refuse(context)),
    ).finally(() => {
      this.sendingHome = false;
    });
  }

  private featureOf(context: string): string | undefined {
    const held = Object.entries(gateTable('locked_features_contexts')).find(
      ([name, { contexts }]) => isLocked(this.features, name) && contexts.includes(context),
    );
    return held?.[0];
  }

  saveUnlockStates(): void {
    this.framework.ask('save_gated_unlocked_state/', {
      req_id: 'GatedFeaturesView.saveUnlockStates',
      may_be_empty: true,
      ...QUIETLY,
      data: { locked_states: JSON.stringify(this.features.has_seen_feature_unlocked) },
    });
  }

  showInfo(_event: Event, { dataset }: HTMLElement): false {
    const { info_id = '', unlock_lvl } = dataset;
    const unlocked = dataset.unlocked === 'true';
    if (unlocked) {
      this.features.has_seen_feature_unlocked[info_id] = 1;
      this.saveUnlockStates();
      this.gates.lift(({ feature }) => feature === info_id);
    }
    openCard('gated_info_panel', { info_id, unlock_lvl, unlocked });
    return false;
  }

  showToolTip(_event: Event, { dataset }: HTMLElement): false {
    this.toolTip?.finish();
    const tip = byId(`gated-tool-tip-${dataset.info_id}`);
    if (tip) {
      tip.hidden = false;
      this.toolTip = tip.animate({ opacity: [1, 1, 1, 1, 0] }, 2600);
      this.toolTip.onfinish = () => {
        tip.hidden = true;
      };
    }
    return false;
  }

  /** Takes in the server's record, and tells whether it says anything new. */
  private take(record: Partial<FeatureGates>): boolean {
    if (sameValue(record, this.received)) return false;
    this.received = record;
    this.features = readGatedFeatures(record);
    const { has_seen_feature_unlocked: seen, feature_unlock_lvls } = this.features;
    if (Object.keys(seen).length === 0) {
      for (const feature of Object.keys(feature_unlock_lvls)) seen[feature] = 0;
      this.saveUnlockStates();
    }
    return true;
  }
}
