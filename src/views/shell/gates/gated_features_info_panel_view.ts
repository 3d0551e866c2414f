import { QorLanguage } from '../../../plugins/qor_language';
import type { Taps } from '../../../plugins/qor_view';
import { html } from '../../../ui/markup';
import { BottomPanel } from '../../../ui/panel';
import { entrances } from './feature_entrances';
import type { FeatureInfo } from './gated_features';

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
    const { info_id } = this.info;
    // The server names the features.
    const texts: Record<string, string | undefined> = QorLanguage.getDictionary('gated_features_info');
    const known = texts[`${info_id}_title`] ? info_id : 'generic';
    const shown = {
      ...this.info,
      info_id: known,
      title: texts[`${known}_title`],
      desc: texts[known],
    };
    this.slideIn(html('gated_info_panel_template', QorLanguage.extend('gated_features_info', shown)));
  }

  override close(): void {
    const enter = this.info?.unlocked && entrances[this.info.info_id];
    this.info = undefined;
    super.close();
    if (enter) enter();
  }
}
