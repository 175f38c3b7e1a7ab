import { getUserDb, setUserDb } from '../data/userdata';
import { Component } from '../engine';
import { ask } from '../net/ask';
import { ParamWrapper_SORP } from '../proto';
import { hasPrefab } from '../resources';
import { commpanelmanager } from '../shell/commpanelmanager';
import type { PanelOwner } from '../shell/panelbase';
import type { chatsysitem } from '../social/chatsysitem';

/** Seconds from one look for new messages to the next. */
const POLL = 60;
/** And after one that nobody has answered. */
const AGAIN = 5;
const LINES = 8;

/** The newest lines of the chat. They make way for the whole chat while it is open. */
export class chatline extends Component {
  ticker!: chatsysitem;
  /** The one that a tap opens. */
  channel = 2;

  build(city: PanelOwner): void {
    this.ticker.setCallBack(this, () => {
      commpanelmanager.showCommonChatSysPanel(city, this.channel);
      this.ticker.node.active = !hasPrefab('chatsystem/chatsyspanel');
    });
    this.schedule(this.reqSysInfo, POLL);
    this.showNewest();
    this.reqSysInfo();
  }

  /** One and the same, so that it never waits twice. */
  private readonly askAgain = (): void => this.reqSysInfo();
  readonly reqSysInfo = (): void => {
    const onDone = (isAnswered: boolean) => isAnswered || this.scheduleOnce(this.askAgain, AGAIN);
    ask(ParamWrapper_SORP.CMD_RECV_CHAT_MSG, {}, () => this.showNewest(), { waiting: false, onDone });
  };
  private showNewest(): void {
    const lines = getUserDb('chatmsgConlist');
    if (!lines?.length) return;
    const newest = lines.length < LINES ? lines : lines.slice(0, LINES).reverse();
    setUserDb('needmsglist', newest);
    this.ticker.setSysInfo(newest);
  }
}
