import { getStringValue, getTips } from '../../data/configdata';
import { getchnNumFromNum, getPveCurrentLevelData, getPveCurrentLevelName, getPveCurrentLevelTip } from '../../data/datamanager';
import { Component, type Label, type Node, type Picture, type Sprite } from '../../engine';
import { outputsOf } from '../idle/outputs';
import type { pveoutputitem } from '../idle/pveoutputitem';
import { landNow } from '../map/places';

export interface Chapter {
  readonly chapter: number;
  selected: boolean;
}

const SIZE = { selected: 1, other: 0.8 };
const [OPEN, LOCKED] = ['#FFFFFF', '#8A8A8A'];

/** Where the player stands in a chapter: his next level there, or its number. */
export function stateOf(chapter: number): string {
  return chapter === getPveCurrentLevelData().chapter
    ? `${getPveCurrentLevelTip()}: ${getPveCurrentLevelName()}`
    : getTips('chaptertitle2', getchnNumFromNum(chapter));
}

/** A chapter of the list: its land, and what it sends home. */
export class pvemaintarqitem extends Component {
  /** All of it, which grows when the chapter is chosen. */
  face!: Node;
  bg!: Sprite;
  chaptername!: Label;
  chaptername2!: Label;
  selecteffect!: Node;
  outputitemlist!: readonly pveoutputitem[];
  lock!: Node;
  landOf?: (chapter: number) => Picture;

  data: Chapter | null = null;

  updateItem(_index: number, data: Chapter): void {
    this.data = data;
    const { chapter, selected } = data;
    const isOpen = chapter <= getPveCurrentLevelData().chapter;
    this.bg.picture = this.landOf!(landNow(chapter));
    this.bg.node.color = isOpen ? OPEN : LOCKED;
    this.chaptername.text = getStringValue('pvemap', chapter, 'map_name');
    this.chaptername2.text = stateOf(chapter);
    this.selecteffect.active = selected;
    this.lock.active = !isOpen;
    this.face.scale = selected ? SIZE.selected : SIZE.other;
    for (const [i, output] of outputsOf(chapter).entries()) this.outputitemlist[i].setData(output);
  }
}
