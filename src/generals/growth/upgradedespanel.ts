/*
 * Tells what each star brings a general and what it costs, on two tabs of one panel. `setData`
 * keeps the general's own number and opens the tab of gains; from then on `showTab` rebuilds the
 * chosen tab from the general's current record at each switch. Both tabs read `petquality`, in
 * rows keyed by the general's id and a quality. Two further buttons close the panel and lead on
 * through the father's scene, if their conditions are met.
 */
import { getCommConfInt, getNumberValue, getStringValue, getTips } from '../../data/configdata';
import { Direction, PET_TRAIN_TabType } from '../../data/constants';
import { getCurrentLv, getGeneralDb } from '../../data/datamanager';
import type { Node, Toggle } from '../../engine';
import {
  COMMCONF_GENERAL_PULP_WASHING_OPEN_LV,
  GENERAL_BLUE_LVL,
  GENERAL_GOLD_ADD_ONE_LVL,
  GENERAL_GOLD_ADD_TEN_LVL,
  GENERAL_GOLD_LVL,
  GENERAL_GOLD_WHITE_ADD_FIVE_LVL,
} from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Prefab } from '../../shell/resmanager';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { scrollview } from '../../shell/widgets/scrollview';
import { costsOf } from '../dues';
import { deslabitem } from './deslabitem';
import { needsOf } from './steps';
import { type StarStep, upgradedesitem } from './upgradedesitem';

/** The generals' scene, from which the panel leads further. */
interface TrainingScene extends PanelOwner {
  /**
   * Both methods are optional: with a father who lacks them the panel just closes.
   */
  switchTrain?(tab?: number): void;
  doMove?(direction: number, tab?: number): void;
}

/** Steps that somebody without many stars yet is shown. */
const FEW = 4;

/** What a general gains with each star, and what each star costs. */
export class upgradedespanel extends panelbase<TrainingScene> {
  toggle_StarAdd!: Toggle;
  toggle_StarConsume!: Toggle;
  gains!: scrollview;
  costs!: scrollview;
  cannottip!: Node;
  make!: { gain: Prefab; cost: Prefab };

  protected override readonly rise = -35;
  /**
   * The general's own number, not his `iid`; the record is looked up by it at each use.
   */
  private insId = 0;

  override show(father: PanelOwner | null, insId = 0): void {
    super.show(father, false);
    this.setEnableClickOutHide(true);
    this.setData(insId);
  }
  setData(insId: number): void {
    this.insId = insId;
    this.showTab(false);
  }
  private showTab(costs: boolean): void {
    // Both toggles are set here, so exactly one is checked whichever was tapped.
    this.toggle_StarAdd.checked = !costs;
    this.toggle_StarConsume.checked = costs;
    this.gains.node.active = !costs;
    this.costs.node.active = costs;
    const quality = getGeneralDb(this.insId)?.shqualitylvl ?? 0;
    // The hint belongs to the gains alone, and to generals no better than blue; somebody who isn't
    // found counts as quality 0.
    this.cannottip.active = !costs && quality <= GENERAL_BLUE_LVL;
    if (costs) this.setConsumeData();
    else this.showGains();
  }

  private showGains(): void {
    const general = getGeneralDb(this.insId);
    if (!general) return;
    const { iid, shqualitylvl } = general;
    // The white stars are listed only for those who have reached ten above gold; for others the
    // list ends there.
    const last = shqualitylvl >= GENERAL_GOLD_ADD_TEN_LVL ? GENERAL_GOLD_WHITE_ADD_FIVE_LVL : GENERAL_GOLD_ADD_TEN_LVL;
    this.gains.removeAllItems();
    for (let quality = GENERAL_GOLD_LVL; quality <= last; quality++) {
      // The text holds a title and a description parted by a bar. Without a bar the description is
      // empty, and a row without a title is passed over.
      const [title, text = ''] = getStringValue('petquality', 1000 * iid + quality, 'quality_desc').split('|');
      if (!title) continue;
      const skill = getNumberValue('petquality', 1000 * iid + quality, 'skill_id') || 0;
      const line = this.make.gain().getComponent(deslabitem)!;
      this.gains.addChild(line);
      // The fourth argument is true for a skill whose star the general hasn't reached: at quality
      // 7 it is true for a skill of row 8 and false for one of row 7.
      line.setData(title, text, skill, skill > 0 && quality > shqualitylvl, this.insId);
    }
    // Comes after the loop, once all the lines are in.
    this.gains.recaculateSize();
  }

  /** How many steps are told of: those behind the general, and a few before him. */
  private get iShowMaxLine(): number {
    const quality = getGeneralDb(this.insId)?.shqualitylvl ?? 0;
    // Above the first star the number grows with the quality: 12 gives ten steps, from star 0 to
    // star 9.
    return quality <= GENERAL_GOLD_ADD_ONE_LVL ? FEW : quality - 2;
  }
  setConsumeData(): void {
    const general = getGeneralDb(this.insId);
    if (!general) return;
    this.costs.removeAllItems();
    for (const step of this.steps(general.iid)) {
      const line = this.make.cost().getComponent(upgradedesitem)!;
      this.costs.addChild(line);
      line.setData(step);
    }
    this.costs.recaculateSize();
  }
  private steps(general: number): StarStep[] {
    const steps: StarStep[] = [];
    for (let star = 0; star < this.iShowMaxLine; star++) {
      // The row is that of the quality the step leads to, so star 0 reads the one just above gold.
      const key = 1000 * general + GENERAL_GOLD_LVL + star + 1;
      // A missing row ends the table, even if fewer steps were found than `iShowMaxLine` allows.
      if (!getNumberValue('petquality', key, 'quality_lvl')) break;
      const cell = (column: string) => getStringValue('petquality', key, column);
      // Only the last step allowed is far: of four, stars 0 to 2 show their price and star 3 a
      // tip. If the table ends earlier, no step is far.
      const isFar = star + 1 === this.iShowMaxLine;
      const price = { items: costsOf(cell('cost_item')), generals: needsOf(cell('spe_cost_item')) };
      steps.push({ general, star, ...(isFar ? { items: [], generals: [] } : price), isFar });
    }
    return steps;
  }

  protected override readonly taps: Taps = {
    toggle_StarAdd: () => this.showTab(false),
    toggle_StarConsume: () => this.showTab(true),
    gotoupstarbtn: () => this.gotoStars(),
    lookattbtn: () => this.lookAtAttributes(),
  };
  private gotoStars(): void {
    const general = getGeneralDb(this.insId);
    // Somebody below gold, or not found, gets the tip and the panel stays open.
    if (!general || general.shqualitylvl < GENERAL_GOLD_LVL) return showToast(getTips('upgradeclasstip'));
    this.father?.switchTrain?.(PET_TRAIN_TabType.Tab_Class);
    this.hide();
  }
  private lookAtAttributes(): void {
    // The limit is held against the player's level, not the general's.
    const level = getCommConfInt(COMMCONF_GENERAL_PULP_WASHING_OPEN_LV);
    if (getCurrentLv() < level) return showToast(getTips('limitlvopen', level));
    this.father?.doMove?.(Direction.Left);
    this.hide();
  }
}
