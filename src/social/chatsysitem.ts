import { evnconf } from '../data/evnconf';
import { registeNotificationCenter } from '../data/notification';
import { userEvent } from '../data/userevent';
import { Component, type Node, type Picture, type Sprite } from '../engine';
import type { MsgCont } from '../proto';
import { createRedPoint } from '../shell/factories';
import { checkLeagueChatRedPoint } from './chat/leaguechat';
import type { sysinfolab } from './sysinfolab';

/** The newest chat lines on a scene; a tap opens the chat. */
export class chatsysitem extends Component {
  chatbtn!: Node;
  face!: Sprite;
  /** The button of the second edition, which has no board behind its lines. */
  secondFace!: Picture;
  mainnode!: Node;
  bg!: Node;
  ticker!: sysinfolab;

  private redpoint: Node | null = null;
  private target: unknown = null;
  private callback: ((item: chatsysitem) => void) | null = null;

  override onLoad(): void {
    this.redpoint = createRedPoint(this.chatbtn, 17, 17);
    this.showRedPoint(false);
    if (evnconf.env === 'android_nalo') {
      this.face.picture = this.secondFace;
      this.bg.active = false;
    }
    registeNotificationCenter(userEvent.refreshLeagueChatRedPoint, this.hideRedPoint, this);
  }
  private readonly hideRedPoint = (): void => this.showRedPoint(false);
  private showRedPoint(visible: boolean): void {
    if (this.redpoint) this.redpoint.active = visible;
  }

  setCallBack(target: unknown, callback: (item: chatsysitem) => void): void {
    this.target = target;
    this.callback = callback;
  }
  onBtnClick(): void {
    this.callback?.call(this.target, this);
  }

  setSysInfo(lines: readonly MsgCont[]): void {
    this.ticker.setInfo(lines);
    this.showRedPoint(checkLeagueChatRedPoint());
  }
  /** Only the button, where lines would be in the way. */
  onlyChatIcon(): void {
    this.ticker.node.active = this.bg.active = false;
    this.mainnode.height = 0;
  }
}
