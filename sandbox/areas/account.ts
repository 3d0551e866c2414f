import { text } from '../form';
import { sentence } from '../sentence';
import type { Player } from '../world/player';
import type { World } from '../world/world';
import { answering } from './answering';
import type { Ask, PlayerAsk } from './area';

/** For whoever makes a safe account of a guest's. */
export const UPGRADE_REWARD = 25;

export const openAccountActions = answering<Ask>()({
  login_tp_user({ world, form }) {
    const session = world.accounts.signIn(text(form.email), text(form.pass));
    if (!session) return { result: false };
    // The client takes no sign-in without a token, which only providers need.
    return { result: true, access_token: '', signed_request: session.signedRequest };
  },

  reset_email({ world, form }) {
    const email = text(form.email);
    const player = world.accounts.find(email);
    if (!player) return { txn: false, msg: 'No account uses this email address.' };
    world.send({
      to: email,
      subject: 'Choose a new password',
      words: `${player.name}, someone asked for a new password for your account.`,
      action: {
        label: 'Save',
        field: 'New password',
        run: (password) => world.accounts.register(email, password, player),
      },
    });
    return { txn: true };
  },
});

export const accountActions = answering<PlayerAsk>()({
  secure_account({ world, player, form }) {
    const email = text(form.email).trim();
    const password = text(form.password_1);
    if (!email.includes('@')) return { txn: false, msg: 'A valid email address is required.' };
    if (!password || password !== text(form.password_2)) {
      return { txn: false, msg: 'The passwords do not match.' };
    }
    if (world.accounts.find(email)) return { txn: false, msg: 'This email address is already in use.' };
    world.accounts.register(email, password, player);
    player.email = email;
    player.emailPending = true;
    askToConfirm(world, player);
    return { txn: true };
  },

  /** The first time it asks whether the address is right. */
  submit_link_account_email({ world, player, args: [confirmed], form }) {
    const email = text(form.email).trim();
    const refuse = (msg: string) => ({ link_state: { txn: false, msg } });
    if (!/^[^@\s<>]+@[^@\s<>]+$/.test(email)) return refuse('A valid email address is required.');
    if (world.accounts.find(email)) return refuse('This email address is already in use.');
    if (confirmed !== '1') {
      return { link_state: { txn: true, show_continue: true, msg: sentence`Is <b>${email}</b> right?` } };
    }
    player.email = email;
    player.emailPending = true;
    world.send({
      to: email,
      subject: 'Confirm your email address',
      words: `${player.name}, choose a password, and your account is safe.`,
      action: {
        label: 'Save',
        field: 'New password',
        run(password) {
          world.accounts.register(email, password, player);
          player.emailPending = false;
          if (player.secured) return;
          player.secured = true;
          player.upgraded = true;
          player.earnCredits(UPGRADE_REWARD);
        },
      },
    });
    return { link_state: { txn: true, msg: 'We have sent you a verification email.' } };
  },

  resend_secure_email({ world, player }) {
    if (!player.emailPending) return { txn: false, msg: 'This account is already secured.' };
    askToConfirm(world, player);
    return { txn: true };
  },
});

function askToConfirm(world: World, player: Player): void {
  world.send({
    to: player.email!,
    subject: 'Confirm your email address',
    words: `${player.name}, one step is left: your progress is safe once this address is confirmed.`,
    action: {
      label: 'Confirm',
      run() {
        player.emailPending = false;
      },
    },
  });
}
