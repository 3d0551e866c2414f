/*
 * Pretends the sign-in services, a different set for each target. Each named sign-in goes through
 * `choosePlayer`, which asks the desk for a name or throws, and the name then goes into a token.
 * Facebook's answer is kept on disk and outlives a restart, while Amazon's player is held in
 * memory only.
 */
import type { Phone } from '../../src/phone';
import type { PhoneDesk } from './desk';
import type { Disk } from './disk';
import type { Question } from './sheet';

/** A token names its network and its user, and is another one each time. */
const token = (network: string, name: string): string => `${network}:${name}:${Date.now()}`;

/**
 * `ok` must stay the first choice: for a question with a name, the sheet returns the typed text
 * for the first button and the bare answer for the others.
 */
export const whoSignsIn = (provider: string): Question => ({
  title: `Sign in with ${provider} as`,
  name: 'anna',
  choices: { ok: 'Sign in', cancel: 'Cancel', fail: 'Let it fail' },
});

export const facebookAnswer = (name: string) => ({
  authResponse: { accessToken: token('fb', name), userID: name },
});

export function signIn(desk: PhoneDesk, disk: Disk, id: string): Partial<Phone> {
  const { target } = desk;

  async function choosePlayer(provider: string): Promise<string> {
    const name = await desk.ask('sign_in', whoSignsIn(provider));
    // Names and outcomes come back as the same kind of string, so a player can't be called
    // `cancel` or `fail`.
    if (name === 'cancel') throw { errorCode: '4201', errorMessage: 'User cancelled dialog' };
    if (name === 'fail') throw { errorCode: '500', errorMessage: `${provider} is out of order` };
    return name;
  }

  const facebook: Phone['facebook'] = {
    async login() {
      const answer = facebookAnswer(await choosePlayer('Facebook'));
      // Reached only after a successful choice, so a cancelled login leaves the account kept
      // before.
      await disk.keep('accounts', 'facebook', answer);
      return answer;
    },
    // Returns the kept answer with the token from login, not a new one; an empty object means
    // nobody is signed in.
    getLoginStatus: async () => (await disk.recall('accounts', 'facebook')) ?? {},
    logout: () => disk.forget('accounts', 'facebook'),
    logEvent: async (name) => desk.note(`Facebook event: ${name}`),
    async showDialog(options) {
      const answer = await desk.ask('share', {
        title: `Share on Facebook? ${JSON.stringify(options)}`,
        choices: { share: 'Share', cancel: 'Cancel', fail: 'Let it fail' },
      });
      // So an iPhone comes back to the game. Its shell tells that as it tells links.
      if (target === 'ios') handleOpenURL('fb1234://bridge/share?version=1');
      if (answer !== 'share') throw { errorMessage: answer === 'cancel' ? 'User cancelled dialog' : answer };
      return { post_id: '1' };
    },
  };

  const cloudAuth: Phone['cloudAuth'] = {
    signInAnonymously: async () => {},
    // The phone's id serves as the name, so a guest stays the same user on this phone.
    getIdToken: async () => token('guest', id),
  };

  switch (target) {
    case 'ios':
      return {
        facebook,
        apple: {
          async getToken() {
            const name = await choosePlayer('Apple');
            return [token('aa', name), `secret of ${name}`];
          },
        },
      };
    case 'amazon-fireos': {
      let player = '';
      return {
        facebook,
        cloudAuth,
        amazonLogin: {
          async login() {
            // `getToken` relies on this name, so login has to come first. A cancelled login throws
            // before the assignment and leaves the former player.
            player = await choosePlayer('Amazon');
          },
          getToken: async () => ({ access_token: token('amazon', player) }),
        },
      };
    }
    default:
      return {
        facebook,
        cloudAuth,
        google: { login: async () => ({ token: token('gg', await choosePlayer('Google')) }) },
      };
  }
}
