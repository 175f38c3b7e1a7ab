import { getStringValue, getTips } from '../../data/configdata';
import type { ClickEvent, Label, Node, Picture, Sprite } from '../../engine';
import { fadeIn, scaleTo } from '../../engine';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import { showToast } from '../../shell/toasts';
import type { scrollview } from '../../shell/widgets/scrollview';
import { levelsOf, outputsOf } from '../idle/outputs';
import type { pveoutputitem } from '../idle/pveoutputitem';
import type { controls } from '../map/controls';
import { landNow } from '../map/places';
import { stateOf } from './pvemaintarqitem';
import { pvemaintarqlevelitem } from './pvemaintarqlevelitem';

const OPENING = 0.3;

/** A chapter's book: its land on the left leaf, its levels on the right one. */
export class pvemaintarqpanel extends panelbase {
  override bHideClickOut = true;
  book!: Node;
  bg!: Sprite;
  chaptername!: Label;
  chaptername2!: Label;
  outputitemlist!: readonly pveoutputitem[];
  list!: scrollview;
  landOf?: (chapter: number) => Picture;

  override show(father: PanelOwner | null, chapter: number): void {
    super.show(father, true, true);
    this.book.scaleX = 0.1;
    this.book.opacity = 0;
    this.book.runAction(fadeIn(OPENING / 2));
    this.book.runAction(scaleTo(OPENING, 1, 1, 'quadOut'));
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
    const { controls } = this.father as PanelOwner & { controls: controls };
    controls.canChallenge = true;
    controls.showLevelInfoPanel();
  }
}
