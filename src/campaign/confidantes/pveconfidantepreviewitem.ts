import { getTips } from '../../data/configdata';
import { findFirstNotOwnBeautyIn7KingdenTask, getBeautyName, getPveCurrentLevelData } from '../../data/datamanager';
import { Component, type Label, type Node, type Picture, type Sprite } from '../../engine';
import { figureOf } from '../../kit';
import type { spinectrl } from '../../shell/widgets/spinectrl';
import { isGrateful, isWon, meetsAt } from './confidantes';

interface Entry {
  readonly id: number;
  /** May be won before her turn. */
  readonly early: boolean;
}

const [OPEN, SHUT] = ['#171F30', '#4D5360'];
/** Somebody who has still to be won stands in the dusk; whom nobody may visit yet is only a shadow. */
const light = { won: '#FFFFFF', open: '#9A8E88', shut: '#2A2230' };

const TALL = 196;

/** One of the seven, behind her window. */
export class pveconfidantepreviewitem extends Component {
  figurenode!: Node;
  land!: Sprite;
  namelab!: Label;
  frameffect!: Node;
  togettipsnode!: Node;
  togettips2!: Label;
  redpoint!: Node;
  seal!: Node;
  landOf?: (beauty: number) => Picture;

  beautyid = 0;
  isOpen = false;
  private figure: spinectrl | null = null;

  setData({ id, early }: Entry): void {
    if (id !== this.beautyid) this.place(id);
    const won = isWon(id);
    const next = id === findFirstNotOwnBeautyIn7KingdenTask();
    this.isOpen = won || next || early;
    this.frameffect.active = !won && this.isOpen;
    this.redpoint.active = !won && this.isOpen && isGrateful(id);
    this.seal.active = won;
    this.namelab.text = getBeautyName(id);
    this.namelab.node.color = this.isOpen ? OPEN : SHUT;
    this.land.node.color = this.figure!.node.color = won ? light.won : this.isOpen ? light.open : light.shut;
    const stage = meetsAt(id);
    this.togettipsnode.active = !this.isOpen && stage > 0;
    this.togettips2.text = hintFor(Math.floor(stage / 1000), stage % 1000);
  }
  private place(beauty: number): void {
    this.beautyid = beauty;
    this.land.picture = this.landOf!(beauty);
    this.figure?.node.destroy();
    this.figure = figureOf(beauty, { tall: TALL });
    this.figurenode.addChild(this.figure.node);
  }
}

/** Where on the way she is met, or that she could be met already. */
function hintFor(chapter: number, level: number): string {
  const now = getPveCurrentLevelData();
  const reached = now.chapter > chapter || (now.chapter === chapter && now.level >= level);
  return reached ? getTips('unlockbeautyopentip') : getTips('stageDDunlock', chapter, level);
}
