import type { FacebookLogin } from '../../src/globals';
import { ask } from '../phone/sheet';
import { facebookAnswer, whoSignsIn } from '../phone/sign_in';

/** Stands in for the script of the social network, by which a page without a phone signs in. */

let known: FacebookLogin = { authResponse: null };

globalThis.FB = {
  init() {},
  getLoginStatus: (done) => done(known),
  async login(done) {
    const name = await ask(whoSignsIn('Facebook'));
    if (name !== 'cancel' && name !== 'fail') known = facebookAnswer(name);
    done(known);
  },
  logout(done) {
    known = { authResponse: null };
    done?.();
  },
  async ui(options, done) {
    const answer = await ask({
      title: `Share on Facebook? ${JSON.stringify(options)}`,
      choices: { share: 'Share', cancel: 'Cancel' },
    });
    done(answer === 'share' ? { post_id: '1' } : undefined);
  },
};
