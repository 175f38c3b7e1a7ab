import { nextOnlineGift, parseOnlineGifts } from '../../city/onlinegift';
import { getCommConf, getTips } from '../../data/configdata';
import { getLoginDataOut, getServerTime, mirror } from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { getCountDownTime } from '../../data/times';
import { userEvent } from '../../data/userevent';
import type { Label, Node } from '../../engine';
import { ask } from '../../net/ask';
import { reqGetScoreAward } from '../../net/requestprotocol';
import { showErrMsg } from '../../net/resultcodes';
import {
  COMMCONF_ONLINE_GIFT,
  ParamWrapper_SORP as cmd,
  RET_PK_TOURNAMENT_NO_IN_STAKE_AWARD_TIME,
  SCORE_RANK_HEARTBEAT,
} from '../../proto';
import { learn } from '../../shell/lessons';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { showAwardAction } from '../../shell/toasts';
import type { listview } from '../../shell/widgets/listview';
import type { OnlineGiftEntry } from './onlineitem';

/** The step of the city's guide that tells of them. */
const GIFT_STEP = 22;

/** All gifts for the time spent in the game today: taken ones are ticked, the next one shines when it is due. */
export class onlinegiftlistpanel extends panelbase {
  protected override readonly leavesAnimated = true;
  timecangetlab!: Label;
  lblNextAward!: Label;
  /** There while a gift is due. */
  getbtn!: Node;
  onlinegiftlist!: listview;

  /** Server time at which the next gift can be taken; 0 when all are taken. */
  private endTime = 0;
  /** Its number; 0 when all are taken. */
  private next = 0;
  private lastTime = -1;

  override onLoad(): void {
    super.onLoad();
    this.lblNextAward.text = getTips('nextaward') + getTips('colon');
  }
  protected override readonly eachMorning = (): void => this.setData();

  override show(owner: PanelOwner): void {
    super.show(owner);
    this.setData();
    // Seconds in which the page was hidden are counted by the server alone.
    ask(cmd.CMD_HEARTBEAT, {}, () => this.isValid && this.setData(), { waiting: false });
  }
  setData(): void {
    const record = getLoginDataOut('stonlinedb');
    if (!record) return;
    const schedule = getCommConf(COMMCONF_ONLINE_GIFT);
    const gifts = parseOnlineGifts(schedule);
    const next = nextOnlineGift(schedule, record.mscoreaward, mirror.myonlinetime);
    this.endTime = next ? getServerTime() + next.seconds : 0;
    this.next = next?.number ?? 0;
    this.lastTime = -1;
    const entries = gifts.map(
      ({ item, count }, i): OnlineGiftEntry => ({
        itemid: item,
        itemnum: count,
        idx: i + 1,
        taken: (record.mscoreaward[i + 1]?.igettimes ?? 0) > 0,
        isNext: next?.number === i + 1,
        callback: (gift) => this.reqGetScoreAward(gift),
      }),
    );
    this.onlinegiftlist.show(entries);
    // The gift in the city counts from the same moment.
    postEvent(userEvent.mainsceneonlinegift);
  }

  override update(): void {
    const now = getServerTime();
    if (now === this.lastTime) return;
    this.lastTime = now;
    const left = getCountDownTime(this.endTime);
    this.getbtn.active = this.endTime > 0 && left.isend;
    if (this.endTime) this.timecangetlab.text = left.isend ? getTips('cangettip') : left.countdown;
    else this.timecangetlab.text = getTips('alreadyreceive');
  }

  reqGetScoreAward(gift: number): void {
    if (this.endTime > getServerTime()) return showErrMsg(RET_PK_TOURNAMENT_NO_IN_STAKE_AWARD_TIME);
    reqGetScoreAward(gift, SCORE_RANK_HEARTBEAT, ({ vawardlist }) => {
      showAwardAction(vawardlist);
      this.setData();
      learn(GIFT_STEP);
    });
  }
  protected override readonly taps: Taps = { getbtn: () => this.reqGetScoreAward(this.next) };
  /** The gift that comes next, for the new player's guide, which takes it. */
  get nextGift(): Node | null {
    return this.onlinegiftlist.getListItem(this.next - 1)?.node ?? null;
  }
  setIsNewguide(): void {
    this.reqGetScoreAward(this.next || 1);
  }
}
