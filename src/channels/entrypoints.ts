import { postEvent } from '../data/notification';
import { userEvent } from '../data/userevent';
import { services } from '../engine';
import { refreshChargeInfo } from '../shell/charge';
import { getCurrentSceneScript, logoutGame } from '../shell/navigation';
import { type LoginNotice, signInFailed } from './contract';

/** The fields of a text; nothing when they aren't as many as they should be. */
function fieldsOf(text: string, count: number): string[] | undefined {
  const fields = String(text).split('|');
  return fields.length === count ? fields : undefined;
}

/** By these global names the software around the game calls it: application shells, and adapters of web channels. */
const entrypoints = {
  onLoginNotify(code: number | string, text: string): void {
    if (Number(code) !== 0) return signInFailed(Number(code));
    const fields = fieldsOf(text, 4);
    if (!fields) return;
    const [uid, accesstoken, token, sid] = fields;
    const notice: LoginNotice = { ret: 0, logininfo: { uid, accesstoken, token, sid } };
    postEvent(userEvent.loginnotify, notice);
  },
  /** The channel has something to say about the time that the player has played. */
  onLimitNotify(_first: unknown, text: string): void {
    const fields = fieldsOf(text, 5);
    if (!fields) return;
    const [type, modal, title, content, url] = fields;
    postEvent(userEvent.limitnotify, { type: Number.parseInt(type, 10), modal: Number.parseInt(modal, 10), title, content, url });
  },
  /** 0 paid, 1 called off, anything else failed. */
  onChargeNotify(code: number | string): void {
    if (services.device.os !== 'Android') getCurrentSceneScript()?.endBlock?.();
    refreshChargeInfo(Number(code));
  },
  onLogoutNotify: (): void => logoutGame(),
  onSignOut: (): void => logoutGame(),
  onPlatformPause: (): void => postEvent(userEvent.onPause),
  onPlatformResume: (): void => postEvent(userEvent.onResume),
  onPlatformInfoNotify(): void {},
  onFirstAgree(): void {},
};
Object.assign(globalThis, entrypoints);
