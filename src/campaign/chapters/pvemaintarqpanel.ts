import { getStringValue, getTips } from '../../data/configdata';
import type { ClickEvent, Label, Node, Picture, Sprite } from '../../engine';
import { call, over, sequence } from '../../engine';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import { showToast } from '../../shell/toasts';
import type { scrollview } from '../../shell/widgets/scrollview';
import { levelsOf, outputsOf } from '../idle/outputs';
import type { pveoutputitem } from '../idle/pveoutputitem';
import type { controls } from '../map/controls';
import { landNow } from '../map/places';
import { stateOf } from './pvemaintarqitem';
import { pvemaintarqlevelitem } from './pvemaintarqlevelitem';

const TURN = 0.4;

interface Owner extends PanelOwner {
  readonly controls: controls;
  beginBlock?(): void;
  endBlock?(): void;
}

/** A chapter's book: its land on the left leaf, its levels on the right one. */
export class pvemaintarqpanel extends panelbase<Owner> {
  override bHideClickOut = true;
  protected override readonly appearsWhole = true;
  /** What is written on the left leaf. */
  left!: Node;
  /** The leaf that lies over the levels until the book is open; the left one is its other side. */
  backnode!: Node;
  bg!: Sprite;
  chaptername!: Label;
  chaptername2!: Label;
  outputitemlist!: readonly pveoutputitem[];
  list!: scrollview;
  landOf?: (chapter: number) => Picture;

  override show(father: PanelOwner | null, chapter: number): void {
    super.show(father, true, true);
    this.open(0);
    this.bg.picture = this.landOf!(landNow(chapter));
    this.chaptername.text = getStringValue('pvemap', chapter, 'map_name');
    this.chaptername2.text = stateOf(chapter);
    for (const [i, output] of outputsOf(chapter).entries()) this.outputitemlist[i].setData(output);
    const keys = levelsOf(chapter).map((level) => 1000 * chapter + level);
    this.list.show(keys, { at: 0 });
    const next = this.list.itemAmount()
      ? keys.findIndex((_, i) => this.list.getItem<pvemaintarqlevelitem>(i, 'pvemaintarqlevelitem')?.isNext)
      : -1;
    if (next >= 0) this.list.show(keys, { at: next });
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    const level = event.target.getComponent(pvemaintarqlevelitem);
    if (!level) return this.hide(true);
    if (!level.isNext) return showToast(getTips('passbarrier'));
    // From this panel the next level can be fought without the usual rest after the last fight.
    const { controls } = this.father!;
    controls.canChallenge = true;
    controls.showLevelInfoPanel();
  }

  // ---- the leaf turns

  private open(share: number): void {
    this.backnode.active = share < 0.5;
    this.backnode.scaleX = Math.max(0, 1 - 2 * share);
    this.left.scaleX = Math.max(0, 2 * share - 1);
  }
  /** Meanwhile nothing can be touched. */
  private turn(from: number, to: number, done: () => void): void {
    this.father?.beginBlock?.();
    this.node.stopAllActions();
    this.node.runAction(
      sequence(
        over(TURN, () => (share) => this.open(from + (to - from) * share)),
        call(done),
      ),
    );
  }
  override playActionIn(): void {
    super.playActionIn(true);
    this.turn(0, 1, () => this.father?.endBlock?.());
  }
  override playActionOut(): void {
    this.playingActionOut = true;
    this.turn(1, 0, () => this.removePanel());
  }
  override removePanel(): void {
    this.father?.endBlock?.();
    super.removePanel();
  }
}
