import { AppConfig } from '../../src/app/config/app_config';
import { isNewer } from '../../src/framework/release_list';

/**
 * What the game server would have phones put in this app's place as soon as it starts, a sentence. An app whose version
 * wasn't raised above the last release would never show its own content.
 */
export async function findNewerRelease(server: string, { version } = AppConfig): Promise<string | undefined> {
  try {
    const answer = await fetch(`${server}version/${version}/android`, { signal: AbortSignal.timeout(5000) });
    const { current } = await answer.json();
    if (!isNewer(String(current), version)) return undefined;
    return `Phones would put release ${current} in this app's place. Raise version in src/app/config/app_config.ts.`;
  } catch (error) {
    return `${server} didn't tell which release is the newest (${(error as Error).message}).
If phones have one by now, see to it that version in src/app/config/app_config.ts is higher.`;
  }
}
