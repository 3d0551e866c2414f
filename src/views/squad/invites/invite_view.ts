/*
 * Draws the invite page: tallies of friends and hired people, strangers to invite, and the ways to
 * the code and hiring cards. `render` keeps the limits and offers of an answer, lets `invitesPage`
 * work out what to show, puts the page into the frame and then fills in the suggestions. Invites
 * that go through are counted on the device, and once they are spent the suggestions make way for
 * a notice. Between answers, the friend tally follows the user's own count.
 */
import { logAnalyticsEvent } from '../../../app/controller/analytics';
import { loadedPlayer } from '../../../app/loaded_player';
import { inviteFriends } from '../../../app/share';
import { pointOut } from '../../../app/tutorial/point_out';
import type { HiredOffer, Invites, Suggestion } from '../../../contract/squad';
import type { Count } from '../../../contract/values';
import { listOf } from '../../../plugins/given';
import { QorLanguage, type TextOf } from '../../../plugins/qor_language';
import { act } from '../../../ui/action';
import { openCard } from '../../../ui/cards';
import { draw, html, htmlWith } from '../../../ui/markup';
import { integer } from '../../../ui/numbers';
import { notDenied } from '../../../ui/outcome';
import { path } from '../../../ui/path';
import { rows } from '../../../ui/rows';
import { toast } from '../../../ui/toast';
import { SquadPage, type SquadTaps, squadTaps } from '../frame/squad_page';
import { tipOnce, tipTaps } from '../frame/tip';
import { countInvite, invitesAreSpent } from './invite_limit';
import { invitesPage, tally } from './invites';

const part = htmlWith('squad', 'invite');

const isGuided = (): boolean => {
  const player = loadedPlayer();
  return player && player.isInFtue();
};

/** Newcomers need somebody to invite, however many were invited on this device before them. */
const isSpent = (): boolean => !isGuided() && invitesAreSpent();

/** Ways to a larger squad: strangers to invite, codes and links for friends, and people for hire. */
export class InviteView extends SquadPage<'load_clan_new/'> {
  override events: SquadTaps = {
    ...squadTaps,
    ...tipTaps,
    'click #bb_clan_share_link': () => inviteFriends('invite'),
    'click #bb_clan_share_code': () => openCard('invite_share_code'),
    'click #bb_clan_input_code': () => openCard('invite_input_code'),
    'click #bb_buy_generals_open': () => openCard('hired_purchase', this.offers()),
    'click .hired_tip': () => openCard('hired_tip_modal'),
    'click .bb_hire_ally': (_event, button) => this.inviteAlly(button),
  };

  protected readonly source = 'load_clan_new/';
  /**
   * Stands until an answer brings a limit; an answer without one keeps the last known.
   */
  private max = 1000;
  private generals: HiredOffer[] = [];
  private friend_max?: Count;

  override postInit(): void {
    // If there is no user yet, nothing is listened to and the tally changes only with a new
    // answer.
    const user = this.framework.fetchObject('user');
    if (user) this.listenTo(user, 'change:gen_friend', (count: number) => this.showFriends(count));
  }

  /**
   * `refresh` arrives here without a tab, so a refreshed page shows 'invite' as selected.
   */
  override render(answer: Invites, tab: 'invite' | false = 'invite'): void {
    this.max = integer(answer.max) ?? this.max;
    const generals = listOf(answer.generals);
    // An answer without offers keeps the earlier ones, so the hiring card can still list them.
    if (generals[0]) this.generals = generals;
    this.friend_max = answer.friend_max;
    const guided = isGuided();
    const player = loadedPlayer();
    const { hired, friends, people, nobody, ...found } = invitesPage(answer, {
      max: this.max,
      spent: isSpent(),
    });
    // Guided newcomers see people for hire only at the `hired_generals` step. They get no tip
    // either, and since `tipOnce` isn't called for them, its single showing is saved for later.
    const page = {
      ...found,
      hired,
      friends,
      hired_bar: hired && html('invite_tally_template', hired),
      friends_bar: friends && html('invite_tally_template', friends),
      guided,
      hires: !guided || (player && player.isOnFTUEStep('hired_generals')),
      other_game: this.framework.config('slug') !== 'morvaine',
      tip: guided ? '' : tipOnce('generals_tip_invite_first_render'),
    };
    this.showInSquad(part('invite_template', page), tab);
    // Has to follow the frame, whose template brings the container for the list.
    if (page.suggests) this.suggest(people, nobody);
    pointOut();
  }

  /**
   * Put together at the tap, so the card gets the offers of the latest answer.
   */
  private offers() {
    return { generals: this.generals, hired: this.refresh };
  }

  private suggest(people: Suggestion[], nobody: TextOf<'invite'> | false): void {
    const empty = html('invite_nobody_template', { text: nobody && QorLanguage.fetch(`invite.${nobody}`) });
    const row = (one: Suggestion) => part('invite_user_template', one);
    rows('invite_friend_content_container', people, row, { empty });
  }

  /** Taps down the list all count, one after the other. */
  private async inviteAlly(button: HTMLElement): Promise<void> {
    // Logged at the tap, before the outcome, so refused invites are in the log too.
    logAnalyticsEvent('send_invite', { type: 'invite_ally' });
    const invited = await act(button, path('invite_user_new', button.dataset.id!), {
      req_id: 'InviteView.inviteAlly',
      success: ['txn', notDenied],
      waits: true,
    });
    if (!invited) return;
    if (!invited.success) {
      toast.outcome(invited);
      return;
    }
    // Refused invites never get here and use up nothing. Counting comes before the check: the 41st
    // invite within a day empties the list at once, while the 40th just draws the feedback in its
    // row. Guided newcomers keep their list.
    countInvite();
    if (isSpent()) this.suggest([], 'no_targets');
    else draw(button.parentElement, part('invite_user_sent_feedback'));
  }

  /** Some say yes at once. */
  private showFriends(count: number): void {
    // Uses the limits of the last answer. When there is no tally to show, the drawn one stays.
    const friends = tally(count, this.friend_max, this.max);
    if (friends) draw('invite_friend_tally', html('invite_tally_template', friends));
  }
}
