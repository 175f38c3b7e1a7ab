/*
 * Runs a travel event with a guest and up to six boxes. A tap on a box either opens it at once or
 * first goes through the preview panel and a price question, and both ways end in
 * reqTravelGridEvent. A tap on the guest makes her speak and then leads to an offer, to the end of
 * the event, or to nothing more if the player has her already. The event's record from the server
 * decides which boxes are visible and how she answers. Leaving passes through hide, which tells
 * the map by tryDeletEvent whether the event is to be dropped.
 */
import type { RowObject } from '../../data/config/rows';
import { getCommConfInt, getItemPrice, getNumberValue, getRuleDesc, getStringValue, getTips } from '../../data/configdata';
import { getBeautyDb, getProfileDb, getTravelGridEvent, mirror } from '../../data/datamanager';
import { GXMusic } from '../../data/gxmusic';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import {
  type Button,
  type ClickEvent,
  call,
  delay,
  fadeOut,
  type Node,
  type Particles,
  type RichText,
  sequence,
} from '../../engine';
import { ask, isAsking } from '../../net/ask';
import {
  COMMCONF_TRAVEL_GRID_PIERCING_EYE_BOX_MONEY,
  ParamWrapper_SORP as cmd,
  type EyeEventBoxDb,
  ITEMID_SHELL_MONEY,
  TRAVEL_GRID_EVENT_EYE_FIFTH_DISPOSE,
  TRAVEL_GRID_EVENT_EYE_FOURTH_DISPOSE,
  TRAVEL_GRID_EVENT_EYE_FRIST_DISPOSE,
  TRAVEL_GRID_EVENT_EYE_SECOND_DISPOSE,
  TRAVEL_GRID_EVENT_EYE_SIXTH_DISPOSE,
  TRAVEL_GRID_EVENT_EYE_THIRD_DISPOSE,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { showCommAwardPanel } from '../../shell/factories';
import { postEffect } from '../../shell/music';
import { openPanel } from '../../shell/openpanel';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import type { talkitem } from '../../shell/widgets/talkitem';
import type { guest } from './guest';
import type { selectitempanel2 } from './selectitempanel2';

/**
 * Number of the rule text, used both for the label on the panel and for the help button.
 */
const RULES = 35;
/** What a tap on each box sends. */
const disposals = [
  TRAVEL_GRID_EVENT_EYE_FRIST_DISPOSE,
  TRAVEL_GRID_EVENT_EYE_SECOND_DISPOSE,
  TRAVEL_GRID_EVENT_EYE_THIRD_DISPOSE,
  TRAVEL_GRID_EVENT_EYE_FOURTH_DISPOSE,
  TRAVEL_GRID_EVENT_EYE_FIFTH_DISPOSE,
  TRAVEL_GRID_EVENT_EYE_SIXTH_DISPOSE,
];
/** How she answers a tap, and how many lines she has for it. */
const moods = { owned: [0, 10], willing: [1, 4], unwilling: [2, 4] } as const;
/** "awaited" is the beauty whom the player chose in the prologue. */
type Mood = keyof typeof moods | 'awaited';
/**
 * In seconds. Her words last 3.3 in all, longer than PAUSE, so they are still visible when the
 * offer is made.
 */
const TALK = { stays: 3, fades: 0.3 };
/** Seconds for her words, before anything else happens. */
const PAUSE = 1;

/** Somebody has been recognised, and puts up six boxes: the first is free. Perhaps she would come along, too. */
export class pveeventpanel5 extends panelbase {
  guest!: guest;
  boxes!: Button[];
  /** Over the box that was chosen. */
  arrows!: Node[];
  lblHelp!: RichText;
  talk!: talkitem;
  sparks!: Particles;

  eventIdx = 0;
  data: RowObject = {};
  /** Read by the map when the panel has gone: the event is to be dropped. */
  tryDeletEvent = false;
  private beautyid = 0;
  private beautylike = 0;
  private openNum = 0;
  private boxList: readonly EyeEventBoxDb[] = [];
  private curBoxNum = -1;
  private isBuyingBeauty = false;
  private doingDeleteEventHide = false;
  private needDeleteEvent = false;
  private talkStrings: Partial<Record<Mood, string>> = {};

  override onLoad(): void {
    super.onLoad();
    // One line for each mood is drawn here and kept, so she repeats herself until the panel is
    // loaded anew. For willing, [1, 4], a random 0.6 gives floor(2.4) + 1 = 3 and the key
    // fireeyebeautytalk103; the padding keeps two digits for the line.
    for (const [mood, [kind, count]] of Object.entries(moods)) {
      const line = 1 + Math.floor(Math.random() * count);
      this.talkStrings[mood as Mood] = getTips(`fireeyebeautytalk${kind}${String(line).padStart(2, '0')}`);
    }
    this.talkStrings.awaited = getTips('youarelate');
    const rules = getRuleDesc(RULES)?.content.replace('size=26', 'size=16');
    this.lblHelp.text = rules ? `${getTips('ruledescription')}:<br/>${rules}` : '';
  }
  override show(father: PanelOwner | null, eventidx = 0, row: RowObject = {}): void {
    super.show(father);
    const eyes = getTravelGridEvent(eventidx)?.steyedb;
    this.eventIdx = eventidx;
    this.data = row;
    this.beautyid = eyes?.ibeautyid ?? 0;
    this.beautylike = eyes?.ilikerate ?? 0;
    // The panel can be shown again for another event, so whatever the last one left behind is
    // cleared before anything can be tapped.
    this.isBuyingBeauty = this.doingDeleteEventHide = this.needDeleteEvent = this.tryDeletEvent = false;
    this.talk.node.active = false;
    this.guest.show(this.beautyid);
    // Has to follow the hiding of the bubble above, or the greeting would vanish at once. In the
    // other cases she is silent until she is tapped.
    if (this.beautyid === getProfileDb()?.iselectbeautyid && !getBeautyDb(this.beautyid)) this.say('awaited');
    this.showBoxes();
    this.choose(-1);
  }
  private showBoxes(): void {
    const eyes = getTravelGridEvent(this.eventIdx)?.steyedb;
    this.openNum = eyes?.iopennums ?? 0;
    this.boxList = eyes?.vboxlist ?? [];
    // The strict comparison also hides a box for which the server sent no entry; a plain negation
    // would show it, and a tap would then find no awards to list.
    for (const [i, { node }] of this.boxes.entries()) node.active = this.boxList[i]?.bopen === false;
    // A refresh may take away the box that was chosen, and the arrow must not stay over an empty
    // place. With nothing chosen the index is -1, which finds no box and simply clears again.
    if (!this.boxes[this.curBoxNum]?.node.active) this.choose(-1);
  }
  protected override readonly eachMorning = (): void => this.showBoxes();
  override hide(): void {
    // Handed over before the base closes the panel, so that the flag is right by the time the map
    // reads it.
    this.tryDeletEvent = this.needDeleteEvent;
    super.hide(true);
  }
  private choose(index: number): void {
    this.curBoxNum = index;
    for (const [i, arrow] of this.arrows.entries()) arrow.active = i === index;
  }

  protected override readonly taps: Taps = {
    beautyarea: () => this.onGuest(),
    btnHelp: () => void commpanelmanager.showHelpPanel(this.father, RULES),
    backbtn: () => this.leave(),
  };
  override onBtnClick(event: ClickEvent): void {
    // Once she has turned the player down, the event is about to go; taps in that second are
    // dropped so that no box is opened and no second farewell begins.
    if (this.doingDeleteEventHide) return;
    super.onBtnClick(event);
    const box = this.boxes.findIndex(({ node }) => node === event.target);
    if (box >= 0) this.onBox(box);
  }

  // ---- boxes

  private onBox(index: number): void {
    // Only the first one is free.
    if (isAsking(cmd.CMD_TRAVEL_GRID_EVENT)) return;
    this.choose(index);
    // openNum rises only with the server's answer. Without the guard above, a second tap during
    // the first request would still find 0 here and pass as free.
    if (this.openNum === 0) return this.reqTravelGridEvent(index);
    void openPanel<selectitempanel2>(this.father, 'pve/selectitempanel2', {
      target: this,
      callback: (confirmed) => this.onSelectItemPanelHide(confirmed),
      awardlist: this.boxList[index].vawardlist,
      openNum: this.openNum,
    });
  }
  onSelectItemPanelHide(confirmed: boolean): void {
    // Kept in a local because choose(-1) wipes curBoxNum. For box 3 the arrow goes out and
    // curBoxNum becomes -1, yet the purchase below still asks for 3.
    const index = this.curBoxNum;
    this.choose(-1);
    if (!confirmed) return;
    const price = [ITEMID_SHELL_MONEY, getCommConfInt(COMMCONF_TRAVEL_GRID_PIERCING_EYE_BOX_MONEY)] as const;
    void commpanelmanager.showBuyComfirmPanel(this.father, price, () => this.reqTravelGridEvent(index), {
      content: getTips('spendstoopenbox'),
    });
  }
  /** The others can still be opened afterwards. */
  reqTravelGridEvent(index: number): void {
    // The position of the box picks the disposal type, so the order of disposals must match the
    // order of boxes; an index beyond the list sends nothing.
    const idisposetype = disposals[index];
    if (!idisposetype) return;
    ask(cmd.CMD_TRAVEL_GRID_EVENT, { idisposeidx: this.eventIdx, idisposetype }, ({ vawardlist }) => {
      const { node } = this.boxes[index];
      // Counted here without reading the record again: after the free box 0 becomes 1, and the
      // next tap goes through the preview and the price.
      this.openNum++;
      node.active = false;
      this.choose(-1);
      this.sparks.node.setPosition(node.x, node.y);
      this.sparks.play();
      postEffect(GXMusic.Achieve);
      void showCommAwardPanel(vawardlist);
    });
  }

  // ---- whoever put them up

  private onGuest(): void {
    // Owning her is checked first, so that she is neither offered again nor sent away by a tap.
    if (getBeautyDb(this.beautyid)) return this.say('owned');
    this.say(this.beautylike ? 'willing' : 'unwilling');
    if (this.beautylike) return this.offer();
    // Set before the timer starts, since it is what blocks further taps while her refusal can be
    // read.
    this.doingDeleteEventHide = true;
    this.scheduleOnce(() => this.deleteEventHide(), PAUSE);
  }
  private say(mood: Mood): void {
    const { node } = this.talk;
    // An earlier bubble may be fading still; its last step would hide the new words, and its
    // opacity would leave them pale.
    node.stopAllActions();
    node.active = true;
    node.opacity = 255;
    this.talk.setData(false, 0, this.talkStrings[mood] ?? '');
    const leave = call(() => {
      node.active = false;
    });
    node.runAction(sequence(delay(TALK.stays), fadeOut(TALK.fades), leave));
  }
  /** One offer at a time, however often she is tapped. */
  private offer(): void {
    if (this.isBuyingBeauty) return;
    this.isBuyingBeauty = true;
    this.scheduleOnce(() => void this.askToBuy(), PAUSE);
  }
  private async askToBuy(): Promise<void> {
    // Used for the price and for the order alike. Without a sale id, agreeing sends no order.
    const isaleid = getNumberValue('beautybase', this.beautyid, 'sale_id');
    const buy = () => {
      if (isaleid) ask(cmd.CMD_BUY_SALE_ITEM, { isaleid, ibuynum: 1 }, () => this.welcome());
    };
    const question = await commpanelmanager.showBuyComfirmPanel(this.father, [ITEMID_SHELL_MONEY, getItemPrice(isaleid)], buy, {
      content: `${getTips('tomarry')}${getStringValue('beautybase', this.beautyid, 'name')}？`,
      always: true,
    });
    const free = () => {
      this.isBuyingBeauty = false;
    };
    // Declining frees the offer for another tap. If no question came up there is nothing to
    // decline, so it is freed directly.
    if (question) question.setCanselCallBack(this, free);
    else free();
  }
  private welcome(): void {
    // The id is taken from the mirrored data and not from beautyid; while it is empty no event is
    // posted.
    const { beautyGotId: gotbeatyid } = mirror;
    if (gotbeatyid) postEvent(userEvent.gotbeauty, { gotbeatyid, canPveShow: true });
  }

  // ---- leaving

  private leave(): void {
    // Confirming closes the panel and keeps the event for later. A truthy value in onClose gives
    // the event up, while closing with a falsy one leaves the player here.
    void commpanelmanager.showOkCancelPanel(this.father, getTips('areyousuresaveeventstatus'), () => this.hide(), {
      okText: getTips('comebacklater'),
      cancelText: getTips('letitgo'),
      onClose: (declined) => declined && this.deleteEventHide(),
    });
  }
  private deleteEventHide(): void {
    // Must come before hide, which copies it into tryDeletEvent.
    this.needDeleteEvent = true;
    this.hide();
  }
}
