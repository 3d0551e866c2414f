import { playSoundEffect } from '../../../app/controller/sounds';
import { redirect } from '../../../app/open_screen';
import type { LocationData } from '../../../contract/quests';
import { QorLanguage } from '../../../plugins/qor_language';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { act } from '../../../ui/action';
import { openCard } from '../../../ui/cards';
import { byId } from '../../../ui/dom';
import { draw, html, plainText } from '../../../ui/markup';
import { trueLike } from '../../../ui/outcome';
import { path } from '../../../ui/path';
import { currentIndex, locationsOf, pictureOf } from './location';

/** Tiles are 100 points wide, with 5 between them. */
const TILE = 105;

/** The bar of all locations. A tap on one leads there. */
export class TravelView extends QorView {
  override events: Taps<TravelView> = { 'click .bb_travel_location': 'doTravel' };

  load(data?: LocationData): void {
    const locations = locationsOf(data);
    if (locations.length === 0) return;
    const current = currentIndex(data);
    const bar = {
      ...data,
      locations: locations.map((location, index) => ({
        ...location,
        current: index === current,
        picture: pictureOf(location),
        bar: location.progress !== undefined && { percent: location.progress },
      })),
    };
    draw('travel_content_container', html('travel_nav_template', QorLanguage.extend('quest', bar)));
    this.setElement('#travel_content');
    byId('travel_scroll_container')?.scrollTo({ left: TILE * (current - 1) });
  }

  /** Whoever taps the bar sees where they are: no card needs to tell. */
  async doTravel(_event: Event, tile: HTMLElement): Promise<void> {
    await travel(tile, 'TravelView.doTravel', () => this.framework.setFlag('direct_travel'));
  }
}

/** Moves the player to the location that a control names, or says why the way there is closed. */
export async function travel(control: HTMLElement, req_id: string, arrived?: () => void): Promise<void> {
  const journey = await act(control, path('do_location_new', control.dataset.loc!, 'quest'), {
    success: ['travel', trueLike],
    req_id,
  });
  if (journey?.success) {
    arrived?.();
    redirect(journey.answer);
  } else if (journey) {
    openCard('locked_location', plainText(journey.message));
    playSoundEffect('general_failure');
  }
}
