import type { featureGates } from '../../../app/config/feature_gates';
import { framework } from '../../../plugins/framework';
import { putOn } from './gate';
import { type GatedFeatures, hasJustOpened, isLocked } from './gated_features';
import type { PageChanges } from './page_changes';

/** A table of the configuration that says what belongs to a feature. */
export const gateTable = <K extends keyof typeof featureGates>(key: K) =>
  framework.config(key) as (typeof featureGates)[K];

interface Place {
  section: string;
  feature: string;
}

/** The gates that are on the page. */
export class StandingGates {
  private gates: (Place & { page: PageChanges })[] = [];

  /** Puts the gates of a section anew: its screen may have been drawn without them, or a feature has opened. */
  apply(section: string, features: GatedFeatures): void {
    this.lift((gate) => gate.section === section);
    const defaults = gateTable('locked_features_default_data');
    for (const [feature, own] of Object.entries(gateTable('locked_features_data')[section] ?? {})) {
      const gate = { ...defaults, ...own };
      const unlocked = gate.has_unlock_state && hasJustOpened(features, feature);
      if (!unlocked && !isLocked(features, feature)) continue;
      const unlock_lvl = features.feature_unlock_lvls[feature];
      const page = putOn(gate, { info_id: feature, unlock_lvl, unlocked });
      this.gates.push({ section, feature, page });
    }
  }

  lift(which: (place: Place) => boolean): void {
    for (const gate of this.gates.filter(which)) gate.page.takeBack();
    this.gates = this.gates.filter((gate) => !which(gate));
  }
}
