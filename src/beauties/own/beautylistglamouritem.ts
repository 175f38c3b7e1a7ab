/*
 * Fills one row of a beauty list and reports what the player does with it. A tap on the row sends
 * an event with her id through the node, while the two errand buttons appear only when the entry's
 * host is the errand panel. Those buttons change the entry, the shared count in mirror and their
 * own look together, then post the beauty's id for whoever listens.
 */
import { rowPicture } from '../../art/kit';
import type { item } from '../../common/item';
import { getTips } from '../../data/configdata';
import { getBeautyDb, getBeautyName, getBeautyNatureInt, mirror } from '../../data/datamanager';
import { postCustomEvent, postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { type Button, type ClickEvent, Component, type Label, type Node, type Sprite } from '../../engine';
import { createItemIcon } from '../../shell/factories';
import { resmanager } from '../../shell/resmanager';
import type { BeautyListEntry } from '../beautylistitem';
import { longsToTalk } from '../dues';
import type { glamouritem } from '../gifts/glamouritem';

const HEAD = { x: -195, scale: 0.94 };
const ROW = { width: 520, height: 128 };
/** An errand takes so many. */
const PLACES = 3;
const LETTERS = { free: '#FFFFFF', away: '#C0B8B8' };

/** A beauty in a list of all: her heart and her four charms. A tap chooses her; for an errand she is called by a button. */
export class beautylistglamouritem extends Component {
  selectedEffect!: Sprite;
  lblName!: Label;
  hearts!: Node[];
  allGlamourItems!: glamouritem[];
  natureIcon!: Sprite;
  btnPutOn!: Button;
  btnPutOff!: Button;
  btnPutOnLabel!: Label;
  private head: item | null = null;
  private entry: BeautyListEntry | null = null;

  updateItem(_index: number, entry: BeautyListEntry): void {
    this.entry = entry;
    const { beauty, host, isChosen } = entry;
    const own = getBeautyDb(beauty);
    if (!own) return;
    // Made once per row; later fillings only give the same icon another beauty.
    this.head ??= createItemIcon(this.node, HEAD.x);
    this.head.node.scale = HEAD.scale;
    this.head.setItem(beauty);
    this.head.setBgVisible(true);
    this.head.setCanClickShowDetail(false);
    this.head.showRedPoint(longsToTalk(own));
    this.lblName.text = getBeautyName(beauty);
    // Somebody who doesn't care yet has one heart, and it is empty.
    for (const [i, heart] of this.hearts.entries()) {
      // Level 0 still shows one heart, at opacity 80; level 3 shows the hearts at index 0 to 2 in
      // full.
      heart.active = i < Math.max(1, own.shfavorlvl);
      heart.opacity = own.shfavorlvl ? 255 : 80;
    }
    for (const [i, charm] of this.allGlamourItems.entries()) charm.setGlamourDB(beauty, own.vglamourdb[i]);
    this.showEffect(isChosen);
    const isErrand = host === 'fairylandappointpanel';
    this.natureIcon.node.active = isErrand;
    // Both start hidden, so a row outside the errand panel ends without buttons; manageBtn then
    // brings back exactly one.
    for (const { node } of [this.btnPutOn, this.btnPutOff]) node.active = false;
    if (!isErrand) return;
    this.createBeautyNatureIcon(getBeautyNatureInt(beauty));
    this.manageBtn(entry.isPlaced);
  }
  showEffect(isChosen: boolean): void {
    this.selectedEffect.picture = rowPicture(isChosen, ROW.width, ROW.height);
  }
  createBeautyNatureIcon(nature: number): void {
    this.natureIcon.picture = resmanager.picture('smallicon', `beautynature${nature}`);
  }

  /**
   * Being away outweighs being placed: a dispatched beauty shows the call button, greyed and with
   * its other label, even when isPlaced is true.
   */
  manageBtn(isPlaced: boolean): void {
    const isAway = getBeautyDb(this.entry?.beauty ?? 0)?.bdispatch ?? false;
    this.btnPutOff.node.active = isPlaced && !isAway;
    this.btnPutOn.node.active = !isPlaced || isAway;
    this.btnPutOn.interactable = !isAway;
    this.btnPutOnLabel.text = getTips(isAway ? 'alreadyonline' : 'putonline');
    this.btnPutOnLabel.node.color = isAway ? LETTERS.away : LETTERS.free;
  }
  /**
   * Serves both buttons and tells them apart by the node that was pressed.
   */
  onBtnClick({ target }: ClickEvent): void {
    const isCalled = target === this.btnPutOn.node;
    // The limit holds for calling only: with 2 placed a call makes it 3, the next call does
    // nothing, and taking one back still works.
    if (!this.entry || (isCalled && mirror.appointBeautyCount >= PLACES)) return;
    mirror.appointBeautyCount += isCalled ? 1 : -1;
    // Kept in the entry and not just on the buttons, so filling a row from the same entry again
    // shows the same state.
    this.entry.isPlaced = isCalled;
    this.manageBtn(isCalled);
    postEvent(isCalled ? userEvent.putonappointbeauty : userEvent.putoffappointbeauty, this.entry.beauty);
  }

  onClickEvent(): void {
    if (!this.entry) return;
    // Lights the row at once, without waiting for a new filling; isChosen in the entry stays as it
    // was.
    this.showEffect(true);
    postCustomEvent(this.node, this.entry.beauty, userEvent.clickbeautyhead, true);
  }
}
