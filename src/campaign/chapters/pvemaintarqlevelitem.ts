import { getNumberValue, getStringValue } from '../../data/configdata';
import { getPveCurrentLevelData } from '../../data/datamanager';
import { Button, Component, type Label, type Node, type Picture, type Sprite } from '../../engine';

/** The last kind stands for the end of a land, whatever is fought there. */
const Kind = { Common: 1, Boss: 2, Beauty: 3, Last: 4 } as const;
const colours: Readonly<Record<number, string>> = { [Kind.Boss]: '#5A272D' };
const [COMMON, SHUT] = ['#285265', '#7A7468'];

/** A level in its chapter's book. */
export class pvemaintarqlevelitem extends Component {
  sheet!: Sprite;
  levelbg!: Sprite;
  levelbl!: Label;
  /** On levels that have been won. */
  star!: Node;
  /** The level to be fought next. */
  next!: Node;
  kinds?: Readonly<Record<number, Picture>>;
  sheets?: { readonly other: Picture; readonly next: Picture };

  /** 1000 for each chapter, and one for each level. */
  key = 0;
  isNext = false;

  updateItem(_index: number, key: number): void {
    this.key = key;
    const { chapter, level } = getPveCurrentLevelData();
    const current = 1000 * chapter + level;
    this.isNext = key === current;
    const isOpen = key <= current;
    const kind =
      getStringValue('pvelevel', key, 'lvl_flag') === '1'
        ? Kind.Last
        : getNumberValue('pvelevel', key, 'lvl_type') || Kind.Common;
    this.getComponent(Button)!.interactable = isOpen;
    this.sheet.picture = this.sheets![this.isNext ? 'next' : 'other'];
    this.levelbg.picture = this.kinds![kind] ?? null;
    this.levelbg.node.opacity = isOpen ? 255 : 130;
    this.levelbl.text = `${Math.floor(key / 1000)}-${key % 1000} ${getStringValue('pvelevel', key, 'sub_title')}`;
    this.levelbl.node.color = isOpen ? (colours[kind] ?? COMMON) : SHUT;
    this.star.active = key < current;
    this.next.active = this.isNext;
  }
}
