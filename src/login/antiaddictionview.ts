import { getTips } from '../data/configdata';
import { getPlatformToken } from '../data/datamanager';
import { Component, type EditBox, type Label, type Node, reporter, stage, type TouchEvent } from '../engine';
import type { PanelOwner } from '../shell/panelbase';
import type { Taps } from '../shell/taps';
import { showToast } from '../shell/toasts';
import { APP_ID, antiaddictionmanager, type Certification } from './antiaddictionmanager';
import { awaitAnswer } from './patience';

const SYSTEM_ERROR = -1;
const ON_PHONE = 1.3;

/** Asks for the player's real name and identity number, which the account server checks. */
export class antiaddictionview extends Component {
  blackbg!: Node;
  /** The form, and what is said about it. */
  dialogs!: Node[];
  ebName!: EditBox;
  ebIDCode!: EditBox;
  nodeTipsPanel!: Node;
  lblTips!: Label;
  private done: ((result: Certification) => void) | null = null;
  private userName = '';

  override onLoad(): void {
    for (const touch of ['touchmove', 'touchend']) this.blackbg.listen(touch, (event: TouchEvent) => event.stopPropagation());
  }

  /** One view serves the whole run, whoever signs in: nobody finds what another has written. */
  show(owner: PanelOwner, done: (result: Certification) => void, userName: string): void {
    if (!owner.node?.isValid) return reporter.error('the certification has no scene to stand on');
    this.done = done;
    this.userName = userName;
    this.nodeTipsPanel.active = false;
    this.ebName.text = this.ebIDCode.text = '';
    owner.node.addChild(this.node);
    const larger = stage.isSmall ? ON_PHONE : 1;
    for (const dialog of this.dialogs) dialog.scale = larger;
  }

  readonly taps: Taps = {
    btnOK: () => this.doRealNameAuthentication(),
    btnClose: () => {
      this.closeView();
      this.authenticationFinish({ ret: 1 });
    },
    btnCloseTips: () => {
      this.nodeTipsPanel.active = false;
    },
  };

  doRealNameAuthentication(): void {
    const [sFullName, sIdCard] = [this.ebName.text, this.ebIDCode.text];
    const account = { iAppId: APP_ID, uid: this.userName, token: getPlatformToken() };
    const request = { cmd: 'CMD_CERTIFICATION', ...account, sFullName, sIdCard };
    const answered = awaitAnswer();
    const read = (response: { sBirthDay?: string; ret?: number }) => {
      answered();
      if (!response.sBirthDay) return this.showErrorMsg(response.ret);
      this.closeView();
      this.authenticationFinish({ ret: 0, response });
    };
    antiaddictionmanager.sendMsg(JSON.stringify(request), read, () => {
      answered();
      showToast(getTips('networkerror'));
    });
  }

  /** Without a code the reply lacked the birthday, which counts as a system error. */
  showErrorMsg(code?: number): void {
    const text = antiaddictionmanager.getErrorStr(Number(code) || SYSTEM_ERROR);
    this.showTipsPanel(text ?? antiaddictionmanager.getErrorStr(SYSTEM_ERROR)!);
  }
  showTipsPanel(text: string): void {
    this.lblTips.text = text;
    this.nodeTipsPanel.active = true;
  }
  /** Only takes the view off the screen; it is used again next time. */
  closeView(): void {
    this.node.removeFromParent();
  }
  /** Reports the result once; later answers are ignored. */
  authenticationFinish(result: Certification): void {
    const { done } = this;
    this.done = null;
    done?.(result);
  }
}
