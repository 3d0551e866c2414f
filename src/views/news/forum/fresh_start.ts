import { reboot } from '../../../app/controller/sleep';
import { framework } from '../../../plugins/framework';
import { UNREAD_PURCHASES } from '../../../plugins/store/purchase_book';

/** Forgets all that this device knows, but for what somebody has paid for, and begins anew: as the named account. */
export async function startAfresh(account?: string): Promise<void> {
  // The saved sign-in doesn't stand in local storage alone.
  await framework.qLogout();
  const paid = UNREAD_PURCHASES.map((key) => [key, framework.getString(key)] as const);
  framework.clearLocalStorage();
  for (const [key, purchases] of paid) if (purchases) framework.writeString(key, purchases);
  framework.resetObjects();
  if (account !== undefined) framework.writeInteger('alt_login_id', account);
  reboot();
}
