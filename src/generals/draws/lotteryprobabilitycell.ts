/*
 * Lays out one group of prizes as cells in rows, under a title with their summed chances.
 * `updateItem` passes the group on to `setItems`, which rebuilds the cells, derives the heights
 * from the number of prizes and has the title's figures split into whole generals and the rest.
 */
import { splitQuality } from '../../common/itemids';
import { getNumberValue, getTips } from '../../data/configdata';
import { mirror } from '../../data/datamanager';
import { Component, type Label, type Node } from '../../engine';
import { GENERAL_GOLD_LVL } from '../../proto';
import type { lotteryprobabilityitem } from './lotteryprobabilityitem';
import { type Prize, percent } from './odds';

const PER_ROW = 6;
const ROW = 125;
const HEAD = 50;

const sum = (prizes: readonly Prize[]): number => prizes.reduce((all, { odds }) => all + odds, 0);

/** Keepsakes that are enough to call him at once count as himself. */
function isWhole({ id, num }: Prize): boolean {
  // Quality is split off the id before the offset to the 'petbase' key is taken away. With a need
  // of 50, a prize of 50 is whole and one of 49 is not; a need of 0 never makes a prize whole.
  const needed = getNumberValue('petbase', splitQuality(id).id - mirror.petidinterval, 'chip_need');
  return needed > 0 && num >= needed;
}

/** Prizes of one quality under a line that sums up their chances. */
export class lotteryprobabilitycell extends Component {
  lblTitle!: Label;
  nodeItems!: Node;
  prfbOddsItem!: () => Node;

  updateItem(_index: number, prizes: readonly Prize[]): void {
    this.setItems(prizes);
  }
  setItems(prizes: readonly Prize[]): void {
    // A cell may be filled again with another group, so the former prizes have to go first.
    this.nodeItems.destroyAllChildren();
    for (const { id, num, odds } of prizes) {
      const cell = this.prfbOddsItem();
      this.nodeItems.addChild(cell);
      cell.getComponent<lotteryprobabilityitem>('lotteryprobabilityitem')?.updateItem(id, num, odds);
    }
    // Seven prizes take two rows: 250 here and 300 for the whole node. An empty group leaves just
    // the head.
    this.nodeItems.height = ROW * Math.ceil(prizes.length / PER_ROW);
    this.node.height = this.nodeItems.height + HEAD;
    this.lblTitle.text = `${nameOf(prizes)}（${figuresOf(prizes)}）`;
  }
}

const nameOf = ([first]: readonly Prize[]): string =>
  first?.qualityLv === GENERAL_GOLD_LVL ? `SSR${getTips('general')}` : getTips('divinationcopper');

function figuresOf(prizes: readonly Prize[]): string {
  const whole = prizes.filter(isWhole);
  const others = prizes.filter((prize) => !isWhole(prize));
  // Things are no keepsakes: their chance stands alone.
  const name = prizes[0]?.qualityLv === null ? '' : getTips('assassinchipdropodds');
  // A side without prizes yields false and is filtered out below, so neither a 0.00% nor a stray
  // comma appears.
  const figures = [
    whole.length > 0 && getTips('assassindropodds') + percent(sum(whole)),
    others.length > 0 && name + percent(sum(others)),
  ];
  return figures.filter(Boolean).join('，');
}
