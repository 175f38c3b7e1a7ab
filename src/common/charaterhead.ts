/*
 * Picks a figure for an id by its item type, builds it once and fits it into the node. `setData`
 * resolves the id to a kind, and the kind decides between beauty and general; `put` creates the
 * figure on first use, and `place` loads, stills and positions it each time.
 */
import { getConfigStruct, getNumberValue } from '../data/configdata';
import { petType } from '../data/constants';
import { getBeautyCharacter, getGeneralDb, getPetCharacter } from '../data/datamanager';
import { Component, type Node } from '../engine';
import { ITEMTYPE_BEAUTY, ITEMTYPE_GENERAL } from '../proto';

interface StandingFigure extends Component {
  setData(id: number): void;
  pauseAni(): void;
  getHeight(): number;
}

/** A general or a beauty who holds still, head at the top of the node. */
export class charaterhead extends Component {
  private beauty: StandingFigure | null = null;
  private pet: StandingFigure | null = null;

  /** `id` may also be that of one of the player's own generals. */
  setData(id: number): void {
    if (!id) return;
    // The id of an own general leads to his kind, which the config knows; `place` still gets the
    // id as it came.
    const kind = getGeneralDb(id)?.iid ?? id;
    const type = getConfigStruct('mitemcfMap', kind)?.shitemtype;
    if (type === ITEMTYPE_BEAUTY) {
      this.beauty ??= this.put(getBeautyCharacter(kind, petType.petBody), 'beauty');
      this.place(this.beauty, id, 0, 0);
    } else if (type === ITEMTYPE_GENERAL) {
      this.pet ??= this.put(getPetCharacter(kind, petType.petBody), 'pet');
      const offset = (axis: 'x' | 'y') => getNumberValue('petbase', kind, `offset_${axis}`) || 0;
      this.place(this.pet, id, offset('x'), offset('y'));
    }
  }
  private put(node: Node | null, component: string): StandingFigure | null {
    if (node) this.node.addChild(node);
    return node?.getComponent<StandingFigure>(component) ?? null;
  }
  private place(figure: StandingFigure | null, id: number, x: number, y: number): void {
    if (!figure) return;
    figure.setData(id);
    figure.pauseAni();
    // A figure taller than the node starts below it: node 100, figure 240 and offset 5 give y =
    // -135.
    figure.node.setPosition(x, this.node.height - figure.getHeight() + y);
  }
}
