import { getTips } from '../data/configdata';
import { type ClickEvent, Component, type EditBox, type Label, type Node, reporter, type TouchEvent } from '../engine';
import { showToast } from '../shell/commonutils';
import type { PanelOwner } from '../shell/panelbase';
import { APP_ID, antiaddictionmanager, type Certification } from './antiaddictionmanager';
import { awaitAnswer } from './patience';

const SYSTEM_ERROR = -1;

/** Asks for the player's real name and identity number, which the account server checks. */
export class antiaddictionview extends Component {
  blackbg!: Node;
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
  }

  private readonly clicks: Record<string, () => void> = {
    btnOK: () => this.doRealNameAuthentication(),
    btnClose: () => {
      this.closeView();
      this.authenticationFinish({ ret: 1 });
    },
    btnCloseTips: () => {
      this.nodeTipsPanel.active = false;
    },
  };
  onBtnClick(event: ClickEvent): void {
    this.clicks[event.target.name]?.();
  }

  doRealNameAuthentication(): void {
    const [sFullName, sIdCard] = [this.ebName.text, this.ebIDCode.text];
    const request = { cmd: 'CMD_CERTIFICATION', iAppId: APP_ID, uid: this.userName, sFullName, sIdCard };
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

  showErrorMsg(code = SYSTEM_ERROR): void {
    this.showTipsPanel(antiaddictionmanager.getErrorStr(code) ?? antiaddictionmanager.getErrorStr(SYSTEM_ERROR)!);
  }
  showTipsPanel(text: string): void {
    this.lblTips.text = text;
    this.nodeTipsPanel.active = true;
  }
  /** It is kept for the next time. */
  closeView(): void {
    this.node.removeFromParent();
  }
  authenticationFinish(result: Certification): void {
    this.done?.(result);
  }
}
