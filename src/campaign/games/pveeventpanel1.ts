import type { cameractrl } from '../../battle/widgets/cameractrl';
import type { RowObject } from '../../data/config/rows';
import { getTips } from '../../data/configdata';
import { getServerTime } from '../../data/datamanager';
import { GXMusic } from '../../data/gxmusic';
import { getCountDownTime } from '../../data/times';
import { type ClipPlayer, type Node, type Particles, type RichText, rotateTo } from '../../engine';
import type { TCommAward } from '../../proto';
import { TRAVEL_GRID_EVENT_DISPOSE, TRAVEL_GRID_EVENT_KNIFE_LIGHT_DISPOSE, TRAVEL_GRID_EVENT_NO_DISPOSE } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { postEffect } from '../../shell/music';
import { colorString } from '../../shell/nodes';
import type { PanelOwner } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { showAwardAction, showToast } from '../../shell/toasts';
import type { spinectrl } from '../../shell/widgets/spinectrl';
import { travelgame } from './travelgame';

const KNIVES = 3;
/** The part of the rail in which a knife hits, both ends included. */
export const BAND = { from: 130, to: 240 };
/** Units by which the aim moves at each turn; it hurries past the band. */
const PACE = { outside: 7, inside: 10 };
/** Turns come at the same pace on every screen. */
const TURN = 1 / 60;
/** Where a knife arrives that was thrown too high, right, or too low. */
const heights = { upper: 72, middle: -60, lower: -192 };
type Zone = keyof typeof heights;
const FAREWELL = 2;

/** A rope has to be cut from afar: an aim runs up and down a rail, and three knives may fly while there is time. */
export class pveeventpanel1 extends travelgame {
  /** The rail, as high as the way of the aim. */
  exactnode!: Node;
  pointer!: Node;
  timelabel!: RichText;
  /** Knives that are left. */
  knife!: Node[];
  feidao!: ClipPlayer;
  /** What hangs on the rope. */
  load!: ClipPlayer;
  petals!: Particles;
  /** Knives stay in the wood where they went. */
  thrown!: Node[];
  camera!: cameractrl;
  /** Neighbours who look on. */
  crowd!: spinectrl[];

  bEndTime = false;
  /** A knife has been thrown: whoever leaves now gives up. */
  bgambling = false;
  /** A knife is in the air, or what came of it is being settled. */
  bAattack = false;
  iKnifeNum = KNIVES;
  private zone: Zone = 'middle';
  private position = 0;
  private rises = false;
  private turns = false;
  private owed = 0;
  private endTime = 0;
  private second = 0;
  private isSettling = false;

  override onLoad(): void {
    super.onLoad();
    this.feidao.node.active = false;
    this.feidao.onEvent = () => this.onPlayEnd();
    this.load.onEvent = () => this.petals.play();
  }
  override show(father: PanelOwner | null, eventidx?: number, row?: RowObject): void {
    super.show(father, eventidx, row);
    this.endTime = getServerTime() + Math.trunc(Number(this.data.part) || 0);
    Object.assign(this, { bEndTime: false, bgambling: false, bAattack: false, isSettling: false, second: 0, iKnifeNum: KNIVES });
    for (const node of this.knife) node.active = true;
    for (const node of this.thrown) node.active = false;
    this.load.play('sway');
  }
  override hide(): void {
    super.hide(true);
    this.block(false);
  }
  private block(blocks: boolean): void {
    const father = this.father as (PanelOwner & { beginBlock?(): void; endBlock?(): void }) | null;
    if (blocks) father?.beginBlock?.();
    else father?.endBlock?.();
  }

  // ---- time and aim

  override update(dt: number): void {
    this.countDown();
    for (this.owed += dt; this.owed >= TURN; this.owed -= TURN) if (!this.bAattack) this.moveAim();
    this.pointer.y = this.position;
  }
  private countDown(): void {
    const now = getServerTime();
    if (now === this.second || this.isOver || this.isSettling) return;
    if (this.endTime < now) this.bEndTime = true;
    this.second = now;
    if (this.bEndTime) return;
    const { isend, countdown } = getCountDownTime(this.endTime);
    this.timelabel.text = getTips('countdown_2', countdown);
    if (!isend) return;
    this.bEndTime = true;
    this.timelabel.text = `<outline color=#FFE6A8 width=4>${colorString('#C54343', getTips('hasend'))}</outline>`;
    // A knife that was thrown in time may still hit.
    if (!this.bAattack) this.reqTravelGridEvent(TRAVEL_GRID_EVENT_NO_DISPOSE);
  }
  private moveAim(): void {
    const { height } = this.exactnode;
    if (this.turns) this.rises = this.position < height;
    this.turns = false;
    const isInside = this.position >= BAND.from && this.position <= BAND.to;
    const way = isInside ? PACE.inside : PACE.outside;
    this.position += this.rises ? way : -way;
    this.turns = this.rises ? this.position >= height : this.position <= 0;
  }

  // ---- a throw

  protected override readonly taps: Taps = {
    pve_event: () => this.throwKnife(),
    backbtn: () => this.leave(),
  };
  private throwKnife(): void {
    if (this.bAattack || this.isOver || this.isSettling) return;
    this.block(true);
    if (this.bEndTime || this.iKnifeNum <= 0) {
      showToast(getTips('pveevent1failtip'));
      this.isOver = true;
      return this.leaveIn(FAREWELL);
    }
    this.bAattack = true;
    this.bgambling = true;
    this.knife[KNIVES - this.iKnifeNum].active = false;
    this.iKnifeNum--;
    const { position } = this;
    this.zone = position < BAND.from ? 'lower' : position > BAND.to ? 'upper' : 'middle';
    const { node } = this.feidao;
    node.y = heights[this.zone];
    node.active = true;
    this.feidao.play('fly');
    postEffect(GXMusic.Miss);
  }
  private onPlayEnd(): void {
    this.feidao.node.active = false;
    // Unblocked before the server is asked: if that fails, the player can still leave.
    this.block(false);
    this.stick();
    if (this.zone === 'middle') {
      this.camera.cameraShake(true);
      this.load.play('fall');
      for (const neighbour of this.crowd) neighbour.playSeriesAni('victory');
      postEffect(`${GXMusic.SKILL_ATTACK_PRE}01`);
      const isFirst = this.iKnifeNum === KNIVES - 1;
      return this.reqTravelGridEvent(isFirst ? TRAVEL_GRID_EVENT_KNIFE_LIGHT_DISPOSE : TRAVEL_GRID_EVENT_DISPOSE);
    }
    postEffect(`${GXMusic.SKILL_ATTACK_PRE}02`);
    if (this.iKnifeNum <= 0 || this.bEndTime) return this.reqTravelGridEvent(TRAVEL_GRID_EVENT_NO_DISPOSE);
    this.bAattack = false;
    showToast(getTips('pveevent1misstip'));
  }
  /** It trembles in the wood. */
  private stick(): void {
    const node = this.thrown[KNIVES - 1 - this.iKnifeNum];
    node.active = true;
    node.y = heights[this.zone];
    node.angle = 14;
    node.runAction(rotateTo(0.8, 0, 'elasticOut'));
  }

  // ---- the end

  private leave(): void {
    if (!this.bgambling || this.isOver || this.isSettling) return this.hide();
    const giveUp = () => this.reqTravelGridEvent(TRAVEL_GRID_EVENT_NO_DISPOSE);
    void commpanelmanager.showOkCancelPanel(this.father, getTips('pveeventexittip'), giveUp);
  }
  reqTravelGridEvent(type: number): void {
    const onOk = (awards: TCommAward[]) => {
      const isLost = type === TRAVEL_GRID_EVENT_NO_DISPOSE;
      showToast(getTips(isLost ? 'pveevent1failtip' : 'pveevent1wintip'));
      if (!isLost) {
        postEffect(GXMusic.Achieve);
        showAwardAction(awards);
      }
      this.leaveIn(FAREWELL);
    };
    this.isSettling = true;
    this.settle(type, onOk);
  }
}
