import type { generalnamelabel } from '../../common/generalnamelabel';
import { Component, type Label, type Node } from '../../engine';
import { GENERAL_LOCK_OP, type TGeneralDb } from '../../proto';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { resmanager } from '../../shell/resmanager';
import type { staritem } from '../staritem';

const GOLD = 5;
/** Position and size of the name label inside its parent. */
const NAME = { x: 720, y: 80, scale: 1.3 };

/** Who stands on the stage: his name on its edge, with stars and battle power. */
export class petplate extends Component {
  petnamenode!: Node;
  starnode!: Node;
  powerlab!: Label;
  private label: generalnamelabel | null = null;
  private stars: staritem | null = null;

  override onLoad(): void {
    this.label = commonprefabmanager.createGeneralNameLabel(this.petnamenode, NAME.x, NAME.y);
    this.label?.showNode(false);
    if (this.label) this.label.node.scale = NAME.scale;
    const row = resmanager.instantiate('equipstar', 4);
    if (!row) return;
    this.starnode.addChild(row.setPosition(0, 0));
    this.stars = row.getComponent<staritem>('staritem');
  }

  /** `place` is that of another player's general in the line-up. */
  showName(general: number, quality: number, place?: number): void {
    const { label } = this;
    label?.showNode(true);
    label?.setGeneralData(general, place);
    if (!place) label?.setQualityData(quality || GOLD);
  }
  showPower(power: number, quality: number): void {
    this.powerlab.text = String(power);
    this.stars?.setStarLv(quality - GOLD);
  }
  /** Only the player's own generals can be locked and sent away. */
  showOwner(own: TGeneralDb | null, onLock: () => void): void {
    const { label } = this;
    label?.showlockicon(Boolean(own));
    label?.isShowDissolution(Boolean(own));
    label?.setPetIsLocked(Boolean(own && own.ilockflag & GENERAL_LOCK_OP));
    label?.setPetLockFn(this, onLock);
  }
  hide(): void {
    this.label?.showNode(false);
  }
}
