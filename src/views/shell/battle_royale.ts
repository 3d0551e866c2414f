import { compareVersions } from '../../app/controller/format';
import { framework } from '../../plugins/framework';

/** The mode has an engine of its own, which older clients don't understand. */
export function hasBattleRoyale(): boolean {
  const { minimum_version } = framework.config<{ minimum_version?: string }>('battle_royale_config') || {};
  const newer = compareVersions(framework.config('version'), minimum_version);
  return newer === 0 || newer === 1;
}
