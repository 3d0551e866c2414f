import { phone } from '../../phone';
import { framework } from '../../plugins/framework';
import { QUIETLY } from '../../ui/action';

export interface VersionInfo {
  major: number;
  minor: number;
  sub: number;
}

/** Asks the game server whether a newer app stands in the store. */
export async function checkVersion(): Promise<void> {
  framework.log('DrovekMobile :: Checking for New Version');
  const version = String(framework.config('version'));
  const ios = framework.currentTarget() === 'ios';
  const reply = await framework.ask('check_version/', {
    req_id: 'DrovekMobile.checkVersion',
    ...QUIETLY,
    method: 'post',
    dont_track: true,
    data: {
      current_version_string: version,
      ...(ios && { app_id: framework.config('platform.ios.app_id'), os_version: phone.device?.version }),
    },
  });
  const offer = reply.state === 'answered' && reply.answer;
  if (!offer || offer.can_close === undefined || offer.version === undefined || offer.desc === undefined)
    return;
  // The fourth number counts content updates, which need no store.
  const client = buildVersionInfo(version.split('.').slice(0, 3).join('.'));
  parseMobileVersionInfo(String(offer.version), client, offer.can_close, offer.desc, offer.update_bullets);
}

export function parseMobileVersionInfo(
  offered: string,
  current: VersionInfo | false,
  can_close: unknown,
  desc: string,
  update_bullets?: object[],
): void {
  const target = offered ? buildVersionInfo(offered) : false;
  if (!target || !checkUpdateAvailable(current, target)) return;
  framework.notify('update_available', 'app', {
    current,
    target,
    can_close,
    desc,
    ...(update_bullets && { update_bullets }),
  });
}

export function buildVersionInfo(version: string): VersionInfo | false {
  const parts = version.split('.').map(Number);
  if (parts.length !== 2 && parts.length !== 3) return false;
  const [major = 0, minor = 0, sub = 0] = parts;
  return { major, minor, sub };
}

export function checkUpdateAvailable(current: VersionInfo | false, offered: VersionInfo): boolean {
  if (!current) return false;
  if (offered.major !== current.major) return offered.major > current.major;
  if (offered.minor !== current.minor) return offered.minor > current.minor;
  return offered.sub > current.sub;
}
