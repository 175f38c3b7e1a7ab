/*
 * Offers double speed and skipping during a battle, as far as the player's level, VIP extras,
 * campaign progress and the battle's own data allow. resetComponent reads most of these conditions
 * on load and keeps them in fields, from which later taps are judged. Accepted taps go to the
 * battle scene component on the parent node, and a chosen speed is also stored through
 * setFightSpeed. popcount tells whether the strip is raised, and raising it refreshes the
 * highlight of the skip button.
 */
import { getCommConf, getCommConfInt, getTips, getVipPrivilegeCF } from '../../data/configdata';
import { FightSpeed, FightType } from '../../data/constants';
import {
  getCurrentLv,
  getFightSpeed,
  getPveCurrentLevelData,
  getVip,
  getVipExtraNum,
  setFightSpeed,
} from '../../data/datamanager';
import {
  type Button,
  Component,
  call,
  DESIGN,
  delay,
  fadeIn,
  fadeOut,
  type Label,
  moveTo,
  scaleTo,
  sequence,
  stage,
  together,
} from '../../engine';
import {
  COMMCONF_INSTANCE_FIVE_ELEMENTS_LAYER_NO_SKIP_PK,
  COMMCONF_PK_SKIP_OPEN_MAP,
  COMMCONF_PK_TWO_RATE_OPEN_LVL,
  VIP_PRIVILEGE_CATEGORY_PK_SKIP,
} from '../../proto';
import { sceneData } from '../../shell/shell';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { FightRecord } from './battlestage';

/** Height of the raised buttons, and how far the lowered ones are below the screen's edge. */
const [RAISED, HIDDEN] = [-315, 45];
const SPEED_X = 164;
const MOVE_TAG = 100;
const GHOST_VALLEY_SKIP_NEED_LAYER = 3;
const REST = 0.5;

interface FightHost extends Component {
  setPlaySpeed(speed: number): void;
  isFightAgain(): boolean;
  skipFight(): void;
}

/** Two buttons under every battle: faster, and straight to the end. A tap on the stage raises or lowers them. */
export class fightskipnode extends Component {
  speedlab!: Label;
  speedbtn!: Button;
  skipbtn!: Button;
  clickcount = 0;
  popcount = 0;
  mylv = 0;
  twospeedlv = 0;
  speedlimit = 1;
  viplvopen = 0;
  skipviplv = 0;
  skipBtnIsDisable = false;
  mutimode = false;

  /**
   * Tries fightscene first, then mutifightscene. The result is null without a parent or either
   * component, so callers must go through `?.`.
   */
  private get scene(): FightHost | null {
    const { parent } = this.node;
    return parent?.getComponent<FightHost>('fightscene') ?? parent?.getComponent<FightHost>('mutifightscene') ?? null;
  }

  override onLoad(): void {
    this.resetComponent();
  }
  setMutiMode(on: boolean): void {
    this.mutimode = on;
  }
  /** A battle that is watched again may always be skipped. */
  allow(): void {
    this.skipbtn.node.active = true;
    this.skipBtnIsDisable = false;
    this.speedbtn.node.x = SPEED_X;
    this.showWhetherOpen();
  }

  resetComponent(animate = false, from = 0, to = 0): void {
    const data = sceneData<FightRecord>();
    this.skipbtn.node.active = true;
    if (data?.hideSkip) {
      this.speedbtn.node.x = this.skipbtn.node.x;
      this.skipbtn.node.active = false;
    }
    if (data?.disableSkip) this.skipBtnIsDisable = true;
    this.mylv = getCurrentLv();
    this.viplvopen = getVipExtraNum(VIP_PRIVILEGE_CATEGORY_PK_SKIP);
    this.twospeedlv = getCommConfInt(COMMCONF_PK_TWO_RATE_OPEN_LVL);
    // With twospeedlv 30, level 30 gives 2 and level 29 gives 1; a twospeedlv of 0 keeps the limit
    // at 1.
    this.speedlimit = this.twospeedlv && this.twospeedlv <= this.mylv ? 2 : 1;
    // A stored speed above the limit is lowered first, so that clickcount and the label start from
    // an allowed one.
    if ((getFightSpeed() || 1) > this.speedlimit) setFightSpeed(this.speedlimit);
    const speed = getFightSpeed() || 1;
    this.clickcount = speed - 1;
    if (this.viplvopen <= 0) this.skipviplv = this.nextVipThatSkips();
    // Leaves before the last lines: an animated reset keeps the strip where it is and lets the
    // animation write the label.
    if (animate) return this.playSpeedUpAction(String(from), String(to));
    this.speedlab.text = String(speed);
    this.popcount = 0;
    this.node.setPosition(0, this.lowered);
  }
  override onResize(): void {
    // Only the lowered height depends on the stage's size; a raised strip stays at RAISED.
    if (!this.popcount) this.node.y = this.lowered;
  }
  private get lowered(): number {
    return -Math.max(DESIGN.height, stage.size.height) / 2 - HIDDEN;
  }
  /**
   * At VIP 3 with 8 rows it tries 4 to 7 and returns the first with a positive extra number; if
   * none has one, it returns 4.
   */
  private nextVipThatSkips(): number {
    const next = getVip() + 1;
    const rows = getVipPrivilegeCF() ?? [];
    for (let vip = next; vip < rows.length; vip++) if (getVipExtraNum(VIP_PRIVILEGE_CATEGORY_PK_SKIP, vip) > 0) return vip;
    return next;
  }

  /** The old number swells and goes, the new one comes; the button stays, and so does its neighbour. */
  playSpeedUpAction(from: string, to: string): void {
    const write = (text: string) =>
      call(() => {
        this.speedlab.text = text;
      });
    const { node } = this.speedlab;
    node.stopAllActions();
    node.runAction(
      sequence(
        write(from),
        delay(1),
        together(scaleTo(1, 3, 3, 'backOut'), fadeOut(1)),
        write(to),
        together(scaleTo(2, 1, 1, 'backOut'), fadeIn(1)),
      ),
    );
  }

  // ---- raised and lowered

  playMoveAction(): void {
    if (sceneData<FightRecord>()?.isfightguide) return;
    if (this.popcount) this.playMoveOut();
    else this.playMoveIn();
  }
  playMoveIn(): void {
    this.popcount = 1;
    this.showWhetherOpen();
    this.moveTo(RAISED);
  }
  playMoveOut(): void {
    this.popcount = 0;
    this.moveTo(this.lowered);
  }
  private moveTo(y: number): void {
    // Ends a move still under way, so that two quick taps don't pull the strip towards both
    // heights.
    this.node.stopActionByTag(MOVE_TAG);
    this.node.runAction(moveTo(0.3, 0, y), MOVE_TAG);
  }

  // ---- taps

  readonly taps: Taps = {
    speedbtn: () => this.speedChange(),
    skipbtn: () => this.skip(),
  };
  speedChange(): void {
    if (this.speedlimit < 2) return showToast(getTips('speedcodition2', this.twospeedlv, 2));
    // clickcount 0 and 1 stand for speeds 1 and 2: a tap at 1 gives (1 + 1) % 2 = 0, back to speed
    // 1.
    this.clickcount = (this.clickcount + 1) % 2;
    const speed = this.clickcount + 1;
    this.scene?.setPlaySpeed(speed === 2 ? FightSpeed.Speed2 : FightSpeed.Normal);
    setFightSpeed(speed);
    // An old number may still be on its way to a new one.
    const { node } = this.speedlab;
    node.stopAllActions();
    // The stopped animation may have left the label swollen or half faded.
    Object.assign(node, { scale: 1, opacity: 255 });
    this.speedlab.text = String(speed);
  }
  checkCanSkip(tell = false): boolean {
    const [chapter, level] = getCommConf(COMMCONF_PK_SKIP_OPEN_MAP).split(':').map(Number);
    if (!chapter || level === undefined) return false;
    const current = getPveCurrentLevelData();
    // The setting reads "chapter:level", and that level itself must be passed: with "3:5", chapter
    // 3 level 5 is still closed, while 3:6 and any level of chapter 4 are open.
    const open = current.chapter > chapter || (current.chapter === chapter && current.level > level);
    if (!open && tell) showToast(getTips('skipcondition', chapter, level, this.skipviplv));
    return open;
  }
  /** Whether this battle may be skipped; `tell` says why not. */
  private isOpen(tell = false): boolean {
    const { scene } = this;
    const data = sceneData<FightRecord>();
    const isNew = !data?.pass && !scene?.isFightAgain();
    // Campaign progress counts only for a Pve battle neither passed nor fought again, and only
    // without the VIP extra. This test comes before the disable flag, so a refusal shows one toast
    // at most; the VIP extra doesn't lift that flag.
    if (data?.fighttype === FightType.Pve && isNew && this.viplvopen <= 0 && !this.checkCanSkip(tell)) return false;
    if (!this.skipBtnIsDisable) return true;
    const tower = data?.fighttype === FightType.PvpAttGV;
    const layer = tower ? getCommConfInt(COMMCONF_INSTANCE_FIVE_ELEMENTS_LAYER_NO_SKIP_PK) : GHOST_VALLEY_SKIP_NEED_LAYER;
    if (tell) showToast(getTips('passlvcanskiptips', layer));
    return false;
  }
  private showWhetherOpen(): void {
    this.skipbtn.inviting = this.isOpen();
  }
  private skip(): void {
    if (!this.isOpen(true)) return;
    const buttons = [this.skipbtn, this.speedbtn];
    // Both buttons rest for half a second, so that a second tap can't ask for another skip or a
    // speed change right behind the first.
    for (const button of buttons) button.interactable = false;
    this.scheduleOnce(() => {
      for (const button of buttons) button.interactable = true;
    }, REST);
    this.scene?.skipFight();
  }
}
