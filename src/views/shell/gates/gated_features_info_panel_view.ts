import { QorLanguage } from '../../../plugins/qor_language';
import type { Taps } from '../../../plugins/qor_view';
import { html } from '../../../ui/markup';
import { BottomPanel } from '../../../ui/panel';
import { features } from './features';
import type { FeatureInfo } from './gated_features';

/** The server names the features, and may know more than this game. */
const featureOf = ({ info_id }: FeatureInfo): keyof typeof features =>
  Object.hasOwn(features, info_id) ? (info_id as keyof typeof features) : 'generic';

/** Tells what a feature is, and from which level the player may use it. */
export class GatedFeaturesInfoPanelView extends BottomPanel {
  override events: Taps<GatedFeaturesInfoPanelView> = { 'click .bb_close_panel': 'close' };

  private info?: FeatureInfo;

  override postInit({ parent_view, ...info }: Partial<FeatureInfo> & Pick<BottomPanel, 'parent_view'>): void {
    super.postInit({ parent_view });
    this.info = info.info_id ? (info as FeatureInfo) : undefined;
  }

  override render(): void {
    if (!this.info) {
      this.close();
      return;
    }
    const feature = featureOf(this.info);
    const texts = QorLanguage.getDictionary('gated_features_info');
    const shown = {
      ...this.info,
      icon: features[feature].icon,
      title: texts[`${feature}_title`],
      desc: texts[feature],
    };
    this.slideIn(html('gated_info_panel_template', QorLanguage.extend('gated_features_info', shown)));
  }

  override close(): void {
    const enter = this.info?.unlocked && features[featureOf(this.info)].enter;
    this.info = undefined;
    super.close();
    if (enter) enter();
  }
}
