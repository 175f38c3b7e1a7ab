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
const LINES = 8;
/** The channel that a tap opens. */
const CHANNEL = 2;

/** The newest lines of the chat. They make way for the whole chat while it is open. */
export class chatline extends Component {
  ticker!: chatsysitem;

  build(city: PanelOwner): void {
    this.ticker.setCallBack(this, () => {
      commpanelmanager.showCommonChatSysPanel(city, CHANNEL);
      this.ticker.node.active = !hasPrefab('chatsystem/chatsyspanel');
    });
    this.schedule(this.reqSysInfo, POLL);
    this.reqSysInfo();
  }

  readonly reqSysInfo = (): void =>
    ask(
      ParamWrapper_SORP.CMD_RECV_CHAT_MSG,
      {},
      () => {
        const lines = getUserDb('chatmsgConlist');
        if (!lines?.length) return;
        const newest = lines.length < LINES ? lines : lines.slice(0, LINES).reverse();
        setUserDb('needmsglist', newest);
        this.ticker.setSysInfo(newest);
      },
      { waiting: false },
    );
}
