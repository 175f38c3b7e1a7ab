/*
 * Fills one row of the wedding list and reports taps on it. `updateItem` stores the list's entry
 * on the row, `setData` draws everything from those fields, and a tap goes out through the
 * `choose` callback that came with the entry. What a tap leads to is decided by whoever supplied
 * the callback.
 */
import type { item } from '../../common/item';
import { fillCells } from '../../common/item';
import { getTips } from '../../data/configdata';
import { getItemSpriteFrame } from '../../data/datamanager';
import { GXMusic } from '../../data/gxmusic';
import { getUserDb } from '../../data/userdata';
import { type Button, type ClickEvent, Component, type Label, type Node, type Picture, type Sprite } from '../../engine';
import { postEffect } from '../../shell/music';
import { championOf, isMe } from './phases';
import type { Wedding } from './weddings';

type Choose = (cell: battlemarryselectitem, isChosen: boolean) => void;

/** One way to marry: what it looks like, what the guests bring, and what it costs. */
export class battlemarryselectitem extends Component {
  selectbg!: Node;
  marrybg!: Sprite;
  typelab!: Label;
  awards!: readonly item[];
  comsumpitem!: Sprite;
  comsumpnumlab!: Label;
  selectbtn!: Button;
  /** Pictures of the weddings in the order of the list. */
  marrybgFrames: readonly Picture[] = [];
  index = 0;
  wedding!: Wedding;
  private choose: Choose = () => {};

  updateItem(index: number, entry: { wedding: Wedding; choose: Choose }): void {
    // The keys of the entry have to match the field names `wedding` and `choose`, since they are
    // copied over as they are.
    Object.assign(this, { index, ...entry });
    this.setData();
  }
  setData(): void {
    const { cost, awards } = this.wedding;
    // A row filled anew starts unlit, so the light of an earlier choice doesn't stay on it.
    this.showEffect(false);
    this.marrybg.picture = this.marrybgFrames[this.index] ?? null;
    this.typelab.text = getTips(`marrytype${this.index}`);
    fillCells(this.awards, awards.slice(0, this.awards.length));
    // A wedding without a cost hides the icon and shows a tip instead of a number.
    this.comsumpitem.node.active = cost !== undefined;
    if (cost) this.comsumpitem.picture = getItemSpriteFrame(cost.id);
    this.comsumpnumlab.text = cost ? String(cost.num) : getTips('nousetip');
    // The button works for the champion alone, and just as long as no wedding level, or level 0,
    // is recorded.
    this.selectbtn.interactable = isMe(championOf()) && !getUserDb('winnerDB')?.iweddinglevel;
  }
  showEffect(isOn: boolean): void {
    this.selectbg.active = isOn;
  }

  /** The button decides; a tap beside it only looks closer. */
  onBtnClick({ target }: ClickEvent): void {
    postEffect(GXMusic.Tap);
    this.choose(this, target === this.selectbtn.node);
  }
}
