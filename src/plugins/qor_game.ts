import type { Framework } from '../framework/types';
import { phone } from '../phone';

type Games = NonNullable<typeof phone.games>;
type Success = () => void;
type Failure = (error: unknown) => void;

/** Leaderboards and achievements of the platform's game services. */
export class QorGame {
  framework!: Framework;
  /** Present once the service has set itself up. */
  private games?: Games;

  async init(framework: Framework): Promise<void> {
    this.framework = framework;
    const { games } = phone;
    if (!games) return;
    try {
      await games.setup?.();
    } catch (error) {
      framework.log('QorGAME :: Set-up failed', error);
      return;
    }
    games.onLogin(
      (player) => {
        framework.log('QorGAME :: Signed in', player);
        framework.writeObject('qor_playerData', player);
      },
      (error) => framework.log('QorGAME :: Sign-in failed', error),
    );
    this.games = games;
  }

  login(success?: Success, failure?: Failure): void {
    if (this.games && !this.games.isLoggedIn()) this.games.login(success, failure);
  }

  submitLeaderboardScore(id: string, score: number, success?: Success, failure?: Failure): void {
    const games = this.signedIn(failure);
    if (!games) return;
    games.submitScore(id, score, success, failure);
    this.framework.log(`QorGAME :: Leaderboard score submitted with id ${id} value ${score}`);
  }

  unlockAchievement(id: string, success?: Success, failure?: Failure): void {
    const games = this.signedIn(failure);
    if (!games) return;
    games.unlockAchievement(id, success, failure);
    this.framework.log(`QorGAME :: Achievement unlocked id ${id}`);
  }

  private signedIn(failure?: Failure): Games | undefined {
    if (this.games?.isLoggedIn()) return this.games;
    failure?.(new Error('QorGAME :: Plugin not available or user not logged in'));
    return undefined;
  }
}
