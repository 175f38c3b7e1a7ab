/*
 * Shows one place of the formation with its number, its general, its bonuses and its lock. The
 * place decides nothing about exchanges: it posts a tap as an event, and the panel that listens
 * changes the ids. The lock should be set before the general, because it has a say in whether the
 * plus sign of an empty place appears.
 */
import { getTips } from '../../data/configdata';
import { postCustomEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { Component, type Label, type Node } from '../../engine';
import type { Prefab } from '../../shell/resmanager';
import { clearBonuses, writeBonus } from './bonuslines';
import { pvelinehead } from './pvelinehead';

const SCALE = 0.58;

/** A place of the formation: who stands there, and what it gives him. */
export class embattlegeneralitem extends Component {
  lblNum!: Label;
  lblAllAbility!: Label[];
  tipBG!: Node;
  lblClickChangePos!: Label;
  headpos!: Node;
  lockicon!: Node;
  jiahao!: Node;
  headPrefab?: Prefab;
  private locked = false;
  private head: pvelinehead | null = null;

  override onLoad(): void {
    this.lblClickChangePos.text = getTips('clickexchangeposition');
  }
  setNum(number: number): void {
    this.lblNum.text = String(number);
  }
  setGeneralID(id: number): void {
    // The head is made on first use and kept; later calls only change its data.
    if (!this.head) {
      const node = this.headPrefab!();
      this.headpos.addChild(node);
      node.scale = SCALE;
      this.head = node.getComponent(pvelinehead)!;
      this.head.setCallBack(this, () => this.onHeadClicked());
    }
    this.head.setData(id);
    this.head.hideProgress();
    this.head.node.active = id > 0;
    // Only here does the plus sign come back; unlocking alone doesn't show it.
    this.jiahao.active = !id && !this.locked;
  }
  getGeneralID(): number {
    // A place that was never filled has no head yet and counts as empty.
    return this.head?.getPetId() ?? 0;
  }
  clearAbilityData(): void {
    clearBonuses(this.lblAllAbility);
  }
  setAbilityData(line: number, attribute: number, value: number): void {
    writeBonus(this.lblAllAbility, line, attribute, value);
  }
  showClickToSwap(show: boolean): void {
    // A locked place can't take part in an exchange, so it never invites to one, even when the
    // panel asks all places.
    this.tipBG.active = show && !this.locked;
  }
  onHeadClicked(): void {
    if (!this.locked) postCustomEvent(this.node, this, userEvent.clickedEmbattleGeneralItem, true);
  }
  setLockState(locked: boolean): void {
    this.locked = locked;
    this.lockicon.active = locked;
    if (locked) this.jiahao.active = false;
  }
}
