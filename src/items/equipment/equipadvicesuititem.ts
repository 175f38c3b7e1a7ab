/*
 * Fills a page from one table row: for each suit its name, its effect texts in two colours and a
 * centred line of icons. The columns are numbered from 1, the arrays from 0.
 */
import { getStringValue, type RowObject } from '../../data/configdata';
import { Component, type Label, type Node, type RichText } from '../../engine';
import { createItemIcon } from '../../shell/factories';
import { colorString } from '../../shell/nodes';

const [HEAD, REST] = ['#CEAB5E', '#DDDBD6'];
const CELL = 0.7;

/** One of the two suits on a page. */
export interface AdvisedSuit {
  readonly title: Label;
  readonly intros: readonly RichText[];
  readonly pieces: Node;
}

/** Two suits that go well together on a general. */
export class equipadvicesuititem extends Component {
  suits: readonly AdvisedSuit[] = [];
  index = -1;

  updateItem(_index: number, row: RowObject): void {
    for (const [i, { title, intros, pieces }] of this.suits.entries()) {
      const n = i + 1;
      title.text = getStringValue('equipsuit', row[`suit_id_${n}`], 'name');
      for (const [k, intro] of intros.entries()) {
        const [head, rest] = this.splitIntro(row[`intro${n}_${k + 1}`]);
        intro.text = colorString(HEAD, head) + colorString(REST, rest);
      }
      // The page may be filled again with another row, so the old icons go first.
      pieces.destroyAllChildren();
      const ids = row[`vEquip_${n}`].split('|').map(Number);
      for (const [k, id] of ids.entries()) {
        // Centres the icons 76 apart: three stand at -76, 0 and 76, two at -38 and 38.
        const cell = createItemIcon(pieces, (k - (ids.length - 1) / 2) * 76);
        cell.node.scale = CELL;
        cell.setBgVisible(true);
        cell.setCanClickShowDetail(false);
        cell.setItem(id);
      }
    }
  }
  /** What stands in brackets, and the effect itself. */
  splitIntro(text: string): [head: string, rest: string] {
    // Without a closing bracket indexOf() gives -1, so `end` is 0, the head is empty and the whole
    // text counts as rest.
    const end = text.indexOf('】') + 1;
    return [text.slice(0, end), text.slice(end)];
  }
}
