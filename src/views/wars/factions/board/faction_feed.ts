import type { BoardRow } from '../../../../contract/wars';
import { framework } from '../../../../plugins/framework';
import { listOf } from '../../../../plugins/given';
import { BaseWarsFeedView } from '../../base/base_wars_feed_view';
import { request } from '../../base/request';
import { pointsText } from '../mode';
import { chooseDivision } from './divisions';

/** The battles of the player's faction, and how all of them rank: overall, or in a division. */
export class FactionFeed extends BaseWarsFeedView {
  private asked = 0;

  protected override async loadBoard(): Promise<void> {
    const { stamp } = this;
    if (stamp) {
      chooseDivision('faction_wars_leaderboard_filter_container', 'base_wars_feed', 'overall_0', (...part) =>
        this.loadPart(stamp, part),
      );
    } else this.drawBoard({ groups: [] });
  }

  /** The newest choice is the one that is shown. */
  private async loadPart(stamp: string | number, part: string[]): Promise<void> {
    const asked = ++this.asked;
    const path = request(this.war.mode.paths.leaderboard, stamp, 1, ...part);
    const reply = await framework.ask(path, {
      req_id: 'FactionWarsFeedView.renderFilter',
      waits: true,
    });
    if (reply.state !== 'answered' || asked !== this.asked || this.stamp !== stamp) return;
    const { groups, logged_in_group: own } = reply.answer;
    const unit = this.war.text('wp');
    const row = (one: BoardRow) => ({ ...one, war_points: `${pointsText(one.war_points)} ${unit}` });
    this.drawBoard({ groups: listOf(groups).map(row), ...(own && { logged_in_group: row(own) }) });
  }
}
