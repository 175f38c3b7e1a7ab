/*
 * Runs a two-step riddle: first a suspect is named, then a main and an accessory herb are brewed
 * into a drink. Three independent single choices hold the picks, and naming the suspect locks his
 * choice and swaps the first set of controls for the second. The brew is judged here against the
 * event's data, and the verdict travels as an event type with an optional reason. The callback of
 * the request then shows the outcome, and there a missing reason stands for success.
 */
import type { pvelinehead } from '../../battle/lineup/pvelinehead';
import type { item } from '../../common/item';
import { fillCells } from '../../common/item';
import type { RowObject } from '../../data/config/rows';
import { getStringValue, getTips } from '../../data/configdata';
import { extractIDnum, getItemPicUrl, getPetName } from '../../data/datamanager';
import { GXMusic } from '../../data/gxmusic';
import {
  type ClipPlayer,
  delay,
  fadeTo,
  type Label,
  moveBy,
  Node,
  type Particles,
  remove,
  repeat,
  rotateBy,
  Sprite,
  scaleTo,
  sequence,
  together,
} from '../../engine';
import type { TCommAward } from '../../proto';
import {
  TRAVEL_GRID_EVENT_POISON_FAIL_DISPOSE,
  TRAVEL_GRID_EVENT_POISON_ONE_KEY_DISPOSE,
  TRAVEL_GRID_EVENT_POISON_SUC_DISPOSE,
} from '../../proto';
import { showCommAwardPanel } from '../../shell/factories';
import { postEffect } from '../../shell/music';
import type { PanelOwner } from '../../shell/panelbase';
import { resmanager } from '../../shell/resmanager';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import { onechoice } from './onechoice';
import { travelgame } from './travelgame';

/** Why a brew has failed. */
const Reason = { materials: 1, suspect: 2 } as const;
/**
 * The awards open after this delay, which lets the pot's effect be seen first; it must stay
 * shorter than the farewell.
 */
const AWARDS = 1;
const FAREWELL = 3;
const HERB = 58;
/** How high herbs fly on their way, and where the pot's mouth is. */
const FLIGHT = { up: 80, mouth: 44 };

/**
 * An empty or missing list gives no ids; "5|7|9" with a most of 2 gives 5 and 7.
 */
const idsOf = (list: string | undefined, most: number): number[] => (list ? list.split('|').slice(0, most).map(Number) : []);

/** Somebody has done it: the player names him, then brews him a drink that makes him talk. */
export class pveeventpanel3 extends travelgame {
  dialoglbl!: Label;
  eventcontent!: Label;
  /** Main materials, accessory ones, and what may be won. */
  item1!: item[];
  item2!: item[];
  item3!: item[];
  npc!: pvelinehead[];
  npcname!: Label[];
  jiangtounode!: ClipPlayer[];
  /** What is known of the one who is pointed at. */
  lblHint!: Label;
  petoknode!: Node;
  itemnode!: Node;
  dialogboxnode!: Node;
  buypic!: Sprite;
  buylabel!: Label;
  pot!: ClipPlayer;
  sparks!: Particles;
  smoke!: Particles;

  readonly main = new onechoice<item>();
  readonly accessory = new onechoice<item>();
  readonly suspect = new onechoice<pvelinehead>();
  /**
   * Set once a suspect is named; from then on taps on heads change nothing, so the brew is judged
   * by the suspect who was named.
   */
  private isNamed = false;

  override onLoad(): void {
    super.onLoad();
    for (const cell of this.item1) cell.setCallBack(this, () => this.main.tap(cell));
    for (const cell of this.item2) cell.setCallBack(this, () => this.accessory.tap(cell));
    for (const head of this.npc) head.setCallBack(this, () => this.pointAt(head));
  }
  override show(father: PanelOwner | null, eventidx?: number, row?: RowObject): void {
    super.show(father, eventidx, row);
    const { data } = this;
    // Clearing puts out the cells lit in an earlier showing, before they are given new contents.
    for (const choice of [this.main, this.accessory, this.suspect]) choice.clear();
    this.dialoglbl.text = data.grid_desc ?? '';
    this.eventcontent.text = data.option_a ?? '';
    this.lay(this.item1, idsOf(data.main_material, this.item1.length));
    this.lay(this.item2, idsOf(data.assist_material, this.item2.length));
    this.previewAwards();
    this.buypic.picture = resmanager.picture('items', getItemPicUrl(Number(data.del_award_id)));
    this.buylabel.text = data.del_award_num ?? '';
    this.lineUp(idsOf(data.suspects, this.npc.length));
    this.breathe();
    this.pot.play('simmer');
  }

  // ---- what lies there, and who stands there

  private lay(cells: readonly item[], ids: readonly number[]): void {
    // Cells beyond the ids are hidden: two ids in a row of four leave the last two inactive.
    for (const [i, cell] of cells.entries()) {
      cell.node.active = i < ids.length;
      if (!cell.node.active) continue;
      cell.setItem(ids[i]);
      cell.showItemName(true);
    }
  }
  private previewAwards(): void {
    fillCells(this.item3, extractIDnum(Number(this.data.right_award_id), 1).slice(0, this.item3.length));
  }
  /** The tables name the culprit first; nobody may know him by his place. */
  private lineUp(ids: number[]): void {
    this.isNamed = false;
    this.petoknode.active = true;
    this.itemnode.active = false;
    this.lblHint.text = '';
    for (const [i, head] of this.npc.entries()) {
      // Draws one id at random and takes it out, so nobody appears twice: from 11, 12, 13 a random
      // 0.5 picks index 1, id 12, and leaves 11 and 13. Once the list is empty the splice yields
      // undefined and the niche is hidden. The list is used up, so the caller must pass one it no
      // longer needs.
      const [id] = ids.splice(Math.floor(Math.random() * ids.length), 1);
      const niche = head.node.parent!;
      niche.active = id !== undefined;
      if (id === undefined) continue;
      niche.opacity = 255;
      head.setData(id);
      head.setOnlyHead();
      head.showBlackbg(false);
      this.npcname[i].text = getPetName(id);
      this.jiangtounode[i].play('point');
    }
  }

  // ---- who has done it

  private pointAt(head: pvelinehead): void {
    if (this.isNamed) return;
    this.suspect.tap(head);
    const { chosen } = this.suspect;
    // A second tap on the same head clears the choice, and the hint goes with it.
    this.lblHint.text = chosen ? getStringValue('petbase', chosen.getPetId(), 'short_desc') : '';
  }
  private nameCulprit(): void {
    const { chosen } = this.suspect;
    // Without a choice nothing is locked, and the player stays in the first step.
    if (!chosen) return showToast(getTips('pveevent3tip2'));
    this.isNamed = true;
    this.petoknode.active = false;
    this.itemnode.active = true;
    // Everybody but the chosen one is darkened, greyed and stilled, and his pointer stops; lineUp
    // starts the pointers again for the next event.
    for (const [i, head] of this.npc.entries()) {
      head.showBlackbg(head !== chosen);
      if (head === chosen) continue;
      head.setGray();
      head.node.stopAllActions();
      this.jiangtounode[i].stop();
    }
    this.breathe();
  }
  /** The speech box lies mirrored, and swells a little. */
  private breathe(): void {
    const { dialogboxnode: box } = this;
    // Stopping first keeps a second loop from running beside the old one. The opacity is set back
    // because a blink may have been cut off while the box was faint.
    box.stopAllActions();
    box.opacity = 255;
    // The negative x scale keeps the mirroring; only its size swings between 0.95 and 1.05.
    box.runAction(repeat(sequence(scaleTo(1.6, -1.05, 1.05, 'sineInOut'), scaleTo(1.6, -0.95, 0.95, 'sineInOut'))));
  }

  // ---- the brew

  protected override readonly taps: Taps = {
    petokbtn: () => this.nameCulprit(),
    makebtn: () => this.brew(),
    // The choices are not looked at on this way, and as no reason is passed, the result is shown
    // as a success.
    onekeybtn: () => this.reqTravelGridEvent(TRAVEL_GRID_EVENT_POISON_ONE_KEY_DISPOSE),
    backbtn: () => this.hide(true),
  };
  private brew(): void {
    const [main, accessory] = [this.main.chosen, this.accessory.chosen];
    if (!main || !accessory) return this.askForBoth();
    if (this.isOver) return;
    // The herbs fly before the answer comes, the accessory one 0.15 later than the main one.
    for (const [i, cell] of [main, accessory].entries()) this.toss(cell, i * 0.15);
    // The order counts: the main material comes first, the accessory second. The right pair in
    // swapped roles is not found here.
    const [trueMain, trueAccessory] = idsOf(this.data.true_material, 2);
    // The suspect is judged before the herbs, so when both are wrong the reason given is the
    // suspect.
    if (this.suspect.chosen?.getPetId() !== Number(this.data.true_suspect))
      this.reqTravelGridEvent(TRAVEL_GRID_EVENT_POISON_FAIL_DISPOSE, Reason.suspect);
    else if (main.getItemId() === trueMain && accessory.getItemId() === trueAccessory)
      this.reqTravelGridEvent(TRAVEL_GRID_EVENT_POISON_SUC_DISPOSE);
    else this.reqTravelGridEvent(TRAVEL_GRID_EVENT_POISON_FAIL_DISPOSE, Reason.materials);
  }
  private askForBoth(): void {
    showToast(getTips('pveevent3tip'));
    const blink = sequence(fadeTo(0.22, 40), fadeTo(0.22, 255));
    // One blink takes 0.44 and two take 0.88, so they are over before calm restarts the breathing
    // at 1.
    this.dialogboxnode.runAction(repeat(blink, 2));
    // Another tap within that time drops the waiting call, so the breathing is restarted once,
    // counted from the latest tap.
    this.unschedule(this.calm);
    this.scheduleOnce(this.calm, 1);
  }
  /**
   * Kept as a field because unschedule needs the very function that was scheduled; an arrow
   * written at the call would be a new one.
   */
  private readonly calm = (): void => this.breathe();

  /** A herb hops into the pot. */
  private toss(cell: item, after: number): void {
    const herb = new Node('herb').setSize(HERB, HERB);
    herb.addComponent(Sprite).picture = cell.icon.picture;
    // The cell's centre is turned into the pot's coordinates, since the herb becomes a child of
    // the pot and has to start over its cell.
    const { x, y } = this.pot.node.toNode(cell.node.toWorld({ x: 0, y: 0 }));
    this.pot.node.addChild(herb.setPosition(x, y));
    // The two moves add up to the mouth from any start: from y = -100 the herb rises to -20, then
    // moves by 44 + 100 - 80 = 64 and ends at 44. Their times make 0.55, the same as the sideways
    // move, turn and shrinking that run beside them.
    const arc = sequence(moveBy(0.25, 0, FLIGHT.up, 'quadOut'), moveBy(0.3, 0, FLIGHT.mouth - y - FLIGHT.up, 'quadIn'));
    // Moving by -x ends at the pot's middle. The herb removes itself at the end, so tossed herbs
    // don't pile up in the pot.
    herb.runAction(sequence(delay(after), together(moveBy(0.55, -x, 0), arc, rotateBy(0.55, 360), scaleTo(0.55, 0.5)), remove()));
  }

  // ---- what comes of it

  reqTravelGridEvent(type: number, reason?: number): void {
    this.settle(type, (awards) => this.showResult(awards, reason));
  }
  private showResult(awards: TCommAward[], reason?: number): void {
    const { option_b, option_c } = this.data;
    // Success shows option_b, a wrong suspect option_c, and wrong materials the general tip.
    showToast(reason === undefined ? option_b : reason === Reason.suspect ? option_c : getTips('pveevent3failtip'));
    this.pot.play('boil');
    (reason === undefined ? this.sparks : this.smoke).play();
    postEffect(reason === undefined ? GXMusic.Achieve : GXMusic.ERR_MSG);
    if (reason === undefined) this.hiccup();
    // The awards are shown after a failure as well, with whatever the answer brought.
    this.scheduleOnce(() => void showCommAwardPanel(awards), AWARDS);
    this.leaveIn(FAREWELL);
  }
  /** The truth comes out in three jumps. */
  private hiccup(): void {
    // Looked up by the data and not by the player's choice; if he isn't in the row, nobody jumps.
    const culprit = this.npc.find((head) => head.getPetId() === Number(this.data.true_suspect));
    // Up and down by 14 cancel out, so the head ends where it stood. One jump with its rest takes
    // 0.39, and three take 1.17.
    const jump = sequence(moveBy(0.09, 0, 14, 'quadOut'), moveBy(0.12, 0, -14, 'quadIn'), delay(0.18));
    culprit?.node.runAction(repeat(jump, 3));
  }
}
