/*
 * Shows one confidante at a time and redraws the page from beautyid: if won, she tells of herself,
 * otherwise her requests are listed. Opening draws at once from the data at hand, then asks for
 * her tasks, and the reply draws again. The arrows change beautyid after a fresh task list. Taking
 * an award either redraws the page or, when the award is a confidante herself, turns to her.
 * Touches on the figure run apart from this, with hearts and speech.
 */
import type { beauty } from '../../beauties/beauty';
import type { beautyskillitem2 } from '../../beauties/beautyskillitem2';
import { getStringValue, getTips } from '../../data/configdata';
import { petType } from '../../data/constants';
import {
  get7KingdenBeautyTaskCurStatus,
  getAll7KingdenBeautyCanSeeList,
  getAttName,
  getBeautyCharacter,
  getBeautyColor,
  getBeautyName,
  getConfidantes,
  getTaskInfoByType,
  mirror,
} from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import {
  type ClickEvent,
  type Component,
  call,
  delay,
  fadeOut,
  type Label,
  type Node,
  type Picture,
  type Sprite,
  sequence,
  type TouchEvent,
} from '../../engine';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd, TASK_STATUS_COMPLETED, TASK_TYPE_CONFIDANTE } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { CommSkipScene, getBeautyBareLevelFlag, getBeautyTouchFlag, placeOf, walksOn } from '../../shell/gates';
import { postEffect } from '../../shell/music';
import { showScene } from '../../shell/navigation';
import { randomNum } from '../../shell/numbers';
import { openPanel } from '../../shell/openpanel';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Prefab } from '../../shell/resmanager';
import type { Taps } from '../../shell/taps';
import { showAwardAction } from '../../shell/toasts';
import type { progressbar } from '../../shell/widgets/progressbar';
import type { scrollview } from '../../shell/widgets/scrollview';
import type { simpleani } from '../../shell/widgets/simpleani';
import type { spinectrl } from '../../shell/widgets/spinectrl';
import { errandOn } from '../map/errands';
import { countWon, isWon, latestConfidante, type Request, requestsOf } from './confidantes';
import { pveconfidanteitem } from './pveconfidanteitem';
import type { pveconfidantepreviewpanel } from './pveconfidantepreviewpanel';

const PREVIEW = 'pve/pveconfidantepreviewpanel';
const HELP = 30;
const SEVEN = 7;
/** Somebody who has still to be won stands in the dusk. */
const DUSK = '#7F7F7F';
const LIGHT = '#FFFFFF';
const HEARTS = 10;
const TALK = { rest: 1, stays: 3 };

/**
 * Works only for a button that is a direct child of its row, and after the row's updateItem has
 * stored the request.
 */
const requestOf = ({ target }: ClickEvent): Request => target.parent!.getComponent(pveconfidanteitem)!.request!;

interface Father extends PanelOwner {
  refreshPveAwardPreview?(): void;
}

/** A confidante: what she can do, and what she asks for until she comes to the city. */
export class pveconfidantepanel extends panelbase<Father> {
  protected override readonly leavesAnimated = true;
  beautypos!: Node;
  land!: Sprite;
  namelab!: Label;
  skills!: readonly beautyskillitem2[];
  beautyprossbar!: progressbar;
  prossbar!: progressbar;
  leftArrow!: Node;
  rightArrow!: Node;
  /** What she tells of herself, once she has been won. */
  beautybody1!: Node;
  introducelab!: Label;
  lblAbility!: readonly Label[];
  /** What she asks for. */
  beautybody2!: Node;
  list!: scrollview;
  talkbox!: Node;
  talklab!: Label;
  /**
   * Must be set before show, since loadInfo takes the land from it at once; the heart is needed
   * only at the first touch.
   */
  make?: { heart: Prefab; land(beauty: number): Picture };

  beautyid = 0;
  private figure: beauty | null = null;
  private readonly hearts: Node[] = [];
  private nextHeart = 0;
  /**
   * False while she rests after a line; touches then still bring hearts, but no new words.
   */
  private talkend = true;

  override onLoad(): void {
    super.onLoad();
    if (getBeautyTouchFlag()) this.beautypos.listen('touchend', this.onTouched, this);
  }
  override show(father: PanelOwner | null, beauty = 0): void {
    super.show(father);
    // Without a beauty, or with 0, the page opens on the one being won now or, failing that, on
    // the last one won.
    this.beautyid = beauty || latestConfidante();
    this.loadInfo();
    this.reqTaskInfo();
  }
  /** Also for an owner who knows that something has been done for her. */
  reqTaskInfo(): void {
    ask(cmd.CMD_GET_TASK_LIST, { itasktype: TASK_TYPE_CONFIDANTE }, () => this.loadInfo(), { waiting: false });
  }

  // ---- who is shown

  private get seen(): number[] {
    // Read anew at each use, because winning one confidante can bring the next into view.
    return getAll7KingdenBeautyCanSeeList();
  }
  loadInfo(): void {
    const { beautyid, seen } = this;
    const at = seen.indexOf(beautyid);
    const won = isWon(beautyid);
    this.leftArrow.active = at > 0;
    // For a beauty outside the list, at is -1: the left arrow is hidden, and the right one shows
    // if the list has anybody, leading to the first.
    this.rightArrow.active = at < seen.length - 1;
    this.setBeauty(won);
    for (const [i, skill] of this.skills.entries()) skill.setData(beautyid, i === 0);
    this.beautyprossbar.setMaxAndCurrent(SEVEN, countWon());
    this.beautybody1.active = won;
    this.beautybody2.active = !won;
    if (won) this.tellOfHer();
    else this.showRequests();
  }
  private setBeauty(won: boolean): void {
    const { beautyid, namelab } = this;
    this.land.picture = this.make!.land(beautyid);
    namelab.text = getBeautyName(beautyid);
    namelab.node.color = getBeautyColor(beautyid);
    // The figure is made once and then handed from one confidante to the next by setData. If no
    // node could be made, the next loadInfo tries again.
    if (!this.figure) {
      const node = getBeautyCharacter(beautyid, petType.petBody);
      this.figure = node?.getComponent<beauty>('beauty') ?? null;
      if (node) this.beautypos.addChild(node);
    }
    if (this.figure?.beautyid !== beautyid) this.figure?.setData(beautyid);
    this.figure?.setNodeColor(won ? LIGHT : DUSK, true);
  }

  private tellOfHer(): void {
    this.introducelab.text = `      ${getStringValue('beautybase', this.beautyid, 'beauty_desc')}`;
    const bonuses = getStringValue('beautybase', this.beautyid, 'activate_attr').split('|');
    for (const [i, label] of this.lblAbility.entries()) {
      // With '3:120|5:40' and three labels, the first two show +120 and +40; the third has no
      // entry, so value is undefined and it is hidden. An empty string hides them all in the same
      // way.
      const [kind, value] = bonuses[i]?.split(':') ?? [];
      label.node.active = value !== undefined;
      label.text = `${getAttName(kind)} +${value}`;
    }
  }
  private showRequests(): void {
    const { beautyid, prossbar } = this;
    const status = get7KingdenBeautyTaskCurStatus(beautyid);
    if (!status) return;
    // Finished requests beyond the need do not overfill the bar: 7 of 5 is shown as 5 of 5.
    prossbar.setMaxAndCurrent(status.needCount, Math.min(status.finishCount, status.needCount));
    if (status.finishCount >= status.needCount) prossbar.setLabString(getTips('alreadyfinished'));
    this.list.show(requestsOf(beautyid));
  }

  /** Her tasks are asked for anew before she is shown. */
  private step(by: number): void {
    ask(cmd.CMD_REFRESH_TASK_LIST, { itasktype: TASK_TYPE_CONFIDANTE }, () => {
      const { seen } = this;
      // The place is looked up when the reply arrives, in the list as it is by then. From index 1
      // of three, a step of 1 leads to index 2; another finds undefined, and the page stays.
      const next = seen[seen.indexOf(this.beautyid) + by];
      if (next) this.turnTo(next);
    });
  }
  private turnTo(beauty: number): void {
    this.beautyid = beauty;
    this.talkbox.active = false;
    this.loadInfo();
  }

  // ---- thanks

  /** The guide takes the first ones by itself. */
  getAwardByIndex(index: number): void {
    // The index follows the order of requestsOf, highest isortweight first. A missing request, or
    // one not completed or already thanked for, is passed over silently.
    const request = requestsOf(this.beautyid)[index];
    if (request?.task.istatus === TASK_STATUS_COMPLETED) this.take(request);
  }
  private take({ task }: Request): void {
    ask(cmd.CMD_GET_TASK_AWARD, { itasktype: TASK_TYPE_CONFIDANTE, itaskid: task.itaskid }, ({ vawardlist }) => {
      const awards = vawardlist;
      showAwardAction(awards);
      // A confidante comes as an award whose id is her own, so a match means that this request has
      // won her; otherwise the page is only redrawn.
      const won = getConfidantes().find(({ id }) => awards.some(({ iawardid }) => iawardid === id))?.id;
      if (won) this.welcome(won);
      else this.loadInfo();
      this.father?.refreshPveAwardPreview?.();
    });
  }
  private welcome(beauty: number): void {
    const list = getTaskInfoByType(TASK_TYPE_CONFIDANTE);
    if (list) list.icurinsid = 1;
    // On the campaign's map a new beauty is not introduced by itself, so this panel does it.
    if (mirror.beautyGotId === beauty) postEvent(userEvent.gotbeauty, { gotbeatyid: beauty, canPveShow: true });
    this.turnTo(beauty);
    // Only an owner with this component has a list to rebuild; for others, the map included, the
    // chain ends quietly.
    this.father?.node.getComponent<Component & { buildList(): void }>('beautyownscene')?.buildList();
  }

  // ---- she answers a touch

  private onTouched(event: TouchEvent): void {
    event.stopPropagation();
    const { beautypos, figure } = this;
    const { y } = beautypos.toNode(event.point);
    // Adding the anchor's share makes y count from the lower edge. At height 600 and anchor 0.5, a
    // touch at y = 10 gives 310, above the middle at 300, so it is upper.
    const upper = y + beautypos.anchorY * beautypos.height > beautypos.height / 2;
    this.showHeart(event);
    // With flag 0 both halves respond, with 1 only the lower one, and from 2 on neither; the heart
    // and the talk do not depend on it.
    if (getBeautyBareLevelFlag() < (upper ? 1 : 2))
      figure?.getComponent<spinectrl>('spinectrl')?.playAni(upper ? 'putoff02' : 'putoff03', true, true);
    this.talk();
  }
  private showHeart({ point }: TouchEvent): void {
    // Ten hearts are made as needed and then used in turn: the eleventh touch takes the first
    // again, even if it is still playing.
    const heart = (this.hearts[this.nextHeart] ??= this.make!.heart());
    this.nextHeart = (this.nextHeart + 1) % HEARTS;
    if (!heart.parent) this.node.addChild(heart);
    const { x, y } = this.node.toNode(point);
    heart.setPosition(x, y).active = true;
    heart.getComponent<simpleani>('simpleani')!.playAni('love_01');
  }
  private talk(): void {
    // talk_id holds row ids of beautytalk, parted by '|'; the chosen row gives both the sound and
    // the words.
    const lines = getStringValue('beautybase', this.beautyid, 'talk_id').split('|');
    if (!this.talkend) return;
    this.talkend = false;
    this.scheduleOnce(() => (this.talkend = true), TALK.rest);
    const line = lines[randomNum(0, lines.length - 1)];
    postEffect(`beautysound_${getStringValue('beautytalk', line, 'sound')}`);
    this.talklab.text = getStringValue('beautytalk', line, 'dialogue');
    const { talkbox } = this;
    // She may speak again after 1, while the bubble stays for 3. Without this stop, the fade of
    // the earlier line would hide the new one too soon; the opacity is reset because that fade may
    // already have begun.
    talkbox.stopAllActions();
    talkbox.active = true;
    talkbox.opacity = 255;
    const away = call(() => (talkbox.active = false));
    talkbox.runAction(sequence(delay(TALK.stays), fadeOut(0.3), away));
  }

  // ---- taps

  showPreviewPanel(): void {
    const { father } = this;
    // The father is read before hiding, so the preview gets the same owner whatever hiding does to
    // this panel.
    this.hide();
    void openPanel<pveconfidantepreviewpanel>(father, PREVIEW, true);
  }
  protected override readonly taps: Taps = {
    leftArrow: () => this.step(-1),
    rightArrow: () => this.step(1),
    confidantebtn: () => this.showPreviewPanel(),
    btnHelp: () => commpanelmanager.showHelpPanel(this.father, HELP),
    gocultivatebtn: () => showScene('BeautyHouseScene', { type: this.beautyid, fromscene: 'PveMainScene' }),
    getawardbtn: (event) => this.take(requestOf(event)),
    gotobtn: (event) => this.go(requestOf(event)),
  };
  /** What she asks for may lie on the map below. */
  private go({ info }: Request): void {
    const errand = errandOn(this.father?.node, info.icategory);
    const place = placeOf(info);
    // There are three ways: an errand on the map is run once the panel is hidden; a place that
    // walksOn accepts needs only the hiding; anything else goes to CommSkipScene, and the panel
    // does not hide itself.
    if (!errand && !walksOn(place)) return CommSkipScene(this.father, place, true);
    this.hide();
    errand?.();
  }
}
