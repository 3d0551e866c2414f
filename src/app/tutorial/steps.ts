import { QorLanguage, type TextOf } from '../../plugins/qor_language';
import { callback } from '../../ui/callback';
import { findView } from '../../ui/registered';
import { launchHomeScreen } from '../controller/launch';
import type { FTUERouter, PostRenderInstruction } from '../models/ftue_router';
import { type OpenOptions, openScreen } from '../open_screen';
import type { ScreenName } from '../screens';
import { ftuePostStage, GLOW, type HighlightOptions } from './highlight';

export const HOME = ['home_content'];

/** Points at the way from the home screen to another. */
export const pointAtDoor = (door: string, options: HighlightOptions = {}): void =>
  ftuePostStage(door, GLOW, { cover: HOME, ...options });

/** The next screen that renders makes the control glow which the stage is about. */
export const glowLater = (guide: FTUERouter, options: HighlightOptions, more?: PostRenderInstruction): void =>
  guide.setFTUEPostRenderObject({ callback: ftuePostStage, scope: guide, args: [GLOW, options], ...more });

export const home = (launched: boolean, then: () => void): void => {
  launchHomeScreen(launched, callback(then));
};

/** The host character says its lines one by one, then the stage goes on. */
export function speak(lines: TextOf<'user_ftue'>[], then: () => void, icon = ''): void {
  const texts = lines.map((line) => QorLanguage.fetch(`user_ftue.${line}`).replace('%s', `${icon} `));
  findView('new_ftue_host_char_panel_view').render(texts, { callback: then, scope: {} });
}

export function show(screen: ScreenName, options?: OpenOptions): void {
  openScreen(screen, { req_id: 'FTUERouter.ftueViewRoute', ignore_lock: true, ...options });
}
