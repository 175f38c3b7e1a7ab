/*
 * Builds a board of formations under a coloured percentage. The title depends on the rate alone,
 * while each added id appends a line below the earlier ones and stretches node and board together.
 */
import { getStringValue, getTips } from '../../data/configdata';
import { getEmbattleFrame } from '../../data/datamanager';
import { Component, type Label, type Node } from '../../engine';
import { group, image, label } from '../../kit';

const LINE = 28;
/** The board's lower edge. */
const FOOT = 8;
const [GOOD, BAD] = ['#B4FBA7', '#FF9A7A'];

/** Formations that fare equally well or badly against the one in view. */
export class embattlerestrainitem extends Component {
  lblTitle!: Label;
  titleBG!: Node;
  board!: Node;
  private readonly allItems: Node[] = [];

  setTitleValue(rate: number): void {
    // The sign picks the wording and only the size is printed: -1500 gives the 'berestrain' text
    // with 15%.
    this.lblTitle.text = `${getTips(rate >= 0 ? 'restrain' : 'berestrain')}${Math.abs(rate) / 100}%`;
    this.lblTitle.node.color = rate >= 0 ? GOOD : BAD;
    this.titleBG.opacity = rate >= 0 ? 255 : 170;
  }
  addEmbattleID(id: number): void {
    // The position counts the lines already there, so it must be worked out before the push: -41,
    // then -69.
    const icon = image(getEmbattleFrame(id), { x: -50, y: -LINE * this.allItems.length - 41, width: 20, height: 20 });
    const text = getStringValue('auraBase', id, 'name');
    const name = label({ type: 'board', text, size: 16, x: -30, y: icon.node.y, anchor: [0, 0.5] });
    const line = group({ name: 'line' }, icon, name);
    this.allItems.push(line);
    this.node.addChild(line);
    // One line more than there are entries: two give 28 * 3 + 8 = 92.
    const height = LINE * (this.allItems.length + 1) + FOOT;
    this.node.height = height;
    this.board.height = height;
  }
}
