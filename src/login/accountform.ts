import type { varnelhelper } from '../channels/adapters/varnelhelper';
import type { LoginNotice } from '../channels/contract';
import { getTips } from '../data/configdata';
import type { BusEvent } from '../data/notification';
import { registeNotificationCenter } from '../data/notification';
import { userEvent } from '../data/userevent';
import {
  aside,
  Component,
  type EditBox,
  fetchFile,
  type Node,
  reporter,
  services,
  stage,
  type TouchEvent,
  track,
} from '../engine';
import { ask } from '../net/ask';
import { ParamWrapper_SORP } from '../proto';
import type { Taps } from '../shell/taps';
import { showToast } from '../shell/toasts';
import { antiaddictionmanager } from './antiaddictionmanager';
import type { consentline } from './consentline';
import { isVarnel } from './roads';

const { CMD_DO_LOGIN, CMD_DO_REGISTRY } = ParamWrapper_SORP;
const ACCOUNT = 'account';
/** One lower-case letter, then 3 to 15 letters or digits. */
const nameRule = /^[a-z][a-z0-9]{3,15}$/;

/** Loads the code for the maker's platform only when a player signs in there. */
function atPlatform(ask: (platform: typeof varnelhelper) => void): void {
  track(import('../channels/adapters/varnelhelper')).then(
    (platform) => ask(platform.varnelhelper),
    () => showToast(getTips('networkerror')),
  );
}

/** The browser's safe for passwords, where there is a browser. */
async function openKeychain(use: (safe: typeof import('./keychain')) => void): Promise<void> {
  if (globalThis.document) use(await aside(() => fetchFile(() => import('./keychain'))));
}

/** Name and password, for who has an account, and once more for who makes one. */
export class accountform extends Component {
  loginnode!: Node;
  loginuseredit!: EditBox;
  loginpwdedit!: EditBox;
  registernode!: Node;
  useredit!: EditBox;
  pwdedit!: EditBox;
  pwdagainedit!: EditBox;
  consent!: consentline;
  /** The game's name above the forms. */
  aninode!: Node;
  /** The account is the player's own. */
  onVerified?: () => void;
  /** The maker's platform can't be reached. */
  onFailed?: () => void;

  private bLogin = true;
  private webSdkInitOK = false;

  override onLoad(): void {
    // Touches on the form don't reach the scene behind it.
    const swallow = (event: TouchEvent) => event.stopPropagation();
    for (const touch of ['touchmove', 'touchend'])
      for (const node of [this.loginnode, this.registernode]) node.listen(touch, swallow);
    if (isVarnel()) registeNotificationCenter(userEvent.websdkinitnotify, this.onWebSdkInitNotify, this);
  }
  override start(): void {
    void openKeychain(({ keychain }) => {
      if (this.isValid) this.loginnode.with(keychain, { account: this.loginuseredit, password: this.loginpwdedit });
    });
  }

  readonly taps: Taps = {
    loginbtn: () => this.consent.require(() => this.reqLogin()),
    goregisterbtn: () => this.showLoginOrRegister(false),
    rigesterbtn: () => this.consent.require(() => this.reqRegister()),
    backbtn: () => this.showLoginOrRegister(true),
  };

  showLoginOrRegister(login: boolean): void {
    this.bLogin = login;
    this.loginnode.active = login;
    this.registernode.active = !login;
    // On small screens the registration form needs the space of the game's name.
    this.aninode.active = login || !stage.isSmall;
  }

  // ---- the account that this device remembers

  loadLocalAccount(): void {
    let kept: { username?: unknown; pwd?: unknown } | null = null;
    try {
      kept = JSON.parse(services.storage.get(ACCOUNT) ?? 'null');
    } catch (error) {
      reporter.error('the remembered account is unreadable:', error);
    }
    if (typeof kept?.username !== 'string') return;
    const { username } = kept;
    this.loginuseredit.text = username;
    if (typeof kept.pwd === 'string') this.loginpwdedit.text = kept.pwd;
  }
  /** The name only: a password is never written down. */
  saveAccount(): void {
    const [name, password] = this.bLogin ? [this.loginuseredit, this.loginpwdedit] : [this.useredit, this.pwdedit];
    services.storage.set(ACCOUNT, JSON.stringify({ username: name.text }));
    const [account, secret] = [name.text, password.text];
    if (secret) void openKeychain(({ offerPassword }) => offerPassword(account, secret));
  }

  // ---- signing in

  reqLogin(): void {
    if (!this.bLogin) return;
    const [suid, spwd] = [this.loginuseredit.text, this.loginpwdedit.text];
    if (!suid || !spwd) return showToast(getTips('accountempty'));
    if (!isVarnel()) return ask(CMD_DO_LOGIN, { suid, spwd }, () => this.onVerified?.());
    antiaddictionmanager.setIsEnableChannel(true);
    atPlatform((platform) => (this.webSdkInitOK ? platform.doLogin(suid, spwd) : platform.doInitWebSdk()));
  }

  reqRegister(): void {
    if (this.bLogin) return;
    const [suid, spwd, spwdconfirm] = [this.useredit.text, this.pwdedit.text, this.pwdagainedit.text];
    if (!suid || !spwd) return showToast(getTips('accountempty'));
    if (spwd !== spwdconfirm) return showToast(getTips('pwddifferent'));
    if (!nameRule.test(suid)) return showToast(getTips('accounterror'));
    if (isVarnel()) return atPlatform((platform) => platform.doLogin(suid, spwd, spwdconfirm));
    // If the answer gets lost, the name may be taken by the player himself, who then signs in with it.
    this.loginuseredit.text = suid;
    this.loginpwdedit.text = spwd;
    ask(CMD_DO_REGISTRY, { suid, spwd, spwdconfirm }, ({ mlogindata }) => {
      if (mlogindata.token) return this.onVerified?.();
      // The account stands: if this log-in fails, the next tap tries it again.
      this.showLoginOrRegister(true);
      this.reqLogin();
    });
  }

  onWebSdkInitNotify({ data }: BusEvent<LoginNotice | undefined>): void {
    if (data?.ret !== 0) return this.onFailed?.();
    this.webSdkInitOK = true;
    atPlatform((platform) => platform.doLogin(this.loginuseredit.text, this.loginpwdedit.text));
  }
}
