import { getTips } from '../data/configdata';
import { Component, type Label, type Node } from '../engine';

/** Zones on one page. */
export const PAGE = 10;

/** A page of the list of zones; the first one holds those in which the player has a role. */
export class serverlistitem extends Component {
  namelab!: Label;
  clicknode!: Node;
  /** Its place in the list. */
  index = 0;
  private page = 0;
  private target: unknown;
  private callback: ((page: serverlistitem) => void) | undefined;

  setData(page: number): void {
    this.page = page;
    const last = PAGE * page;
    this.namelab.text = page ? getTips('serverzone', last - PAGE + 1, last) : getTips('myserverlist');
    this.showClickEff(false);
  }
  updateItem(_index: number, page: number): void {
    this.setData(page);
  }
  setCallBack(target: unknown, callback: (page: serverlistitem) => void): void {
    this.target = target;
    this.callback = callback;
  }
  getIdx(): number {
    return this.page;
  }
  showClickEff(chosen: boolean): void {
    this.clicknode.active = chosen;
  }
  onBtnClick(): void {
    if (!this.clicknode.active) this.callback?.call(this.target, this);
  }
}
