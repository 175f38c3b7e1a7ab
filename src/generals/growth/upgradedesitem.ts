/*
 * Draws one line of the star price list: the stars before and after the step, then a row of cells
 * for the things and the generals it costs. `setData` fills the line from one `StarStep` and
 * clears the old cells first, because `cell` places each new one by the number already there.
 */
import { getTips } from '../../data/configdata';
import { Component, type Label, type Node } from '../../engine';
import type { Prefab } from '../../shell/resmanager';
import type { staritem } from '../staritem';
import type { Need } from './steps';
import { upgradeitem } from './upgradeitem';

/** What it takes from a number of stars to the next. */
export interface StarStep {
  readonly general: number;
  readonly star: number;
  readonly items: readonly (readonly [item: number, count: number])[];
  readonly generals: readonly Need[];
  /** Too far away to tell its price. */
  readonly isFar: boolean;
}

const SIDE = 66;
const STEP = 76;

/** One star more, and its price. */
export class upgradedesitem extends Component {
  curstar!: staritem;
  nextstar!: staritem;
  /** Stands for no star. */
  nostar!: Node;
  costs!: Node;
  tiplab!: Label;
  itemPrefab?: Prefab;

  setData({ general, star, items, generals, isFar }: StarStep): void {
    this.curstar.setStarLv(star);
    this.nextstar.setStarLv(star + 1);
    this.nostar.active = star === 0;
    this.tiplab.text = isFar ? getTips('upgradestartips', star) : '';
    this.costs.destroyAllChildren();
    for (const [item, count] of items) {
      const cell = this.cell(count);
      cell.setItem(item, count, true);
      cell.setShowAcquireWayPanelWhenClicked(true);
    }
    for (const need of generals) {
      const cell = this.cell(need.neednum);
      // The quality is raised to at least 1 for the cell, while `setUpgradeStar` below gets the
      // need as it is.
      cell.setUpGradeItem({ ...need, petid: general, quality: Math.max(need.quality, 1) });
      // `setUpGradeItem` takes a need without an `id` for an empty place, with a plus and dimmed;
      // a price has neither, so both are undone here.
      cell.showAddPetBtn(false);
      cell.setHui(false);
      cell.setUpgradeStar(need.quality);
    }
  }
  private cell(count: number): upgradeitem {
    const cell = this.itemPrefab!().getComponent(upgradeitem)!;
    cell.node.scale = SIDE / cell.node.width;
    // Read before the cell is added, so the first stands at 0 and the third at 152.
    cell.node.x = this.costs.children.length * STEP;
    this.costs.addChild(cell.node);
    cell.setNeedNumLab(count);
    return cell;
  }
}
