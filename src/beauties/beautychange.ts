import { petType } from '../data/constants';
import {
  checkIfFate,
  getBeautyCharacter,
  getBeautyDb,
  getBeautyName,
  getBeautyNatureInt,
  getItemLight,
} from '../data/datamanager';
import { Component, type Label, type Node, type Sprite } from '../engine';
import { resmanager } from '../shell/resmanager';
import type { beauty } from './beauty';

const SCALE = 1.35;

/** The beauty who stands by a general, in full height; a seal tells that they are meant for each other. */
export class beautychange extends Component {
  natureicon!: Sprite;
  namelab!: Label;
  beautypos!: Node;
  beautyadd!: Node;

  /** `general` is an own one's number, or anybody's id. */
  showPanel(beautyId: number, general: number): void {
    this.node.active = true;
    this.beautypos.destroyAllChildren();
    const node = getBeautyCharacter(beautyId, petType.petBody);
    const figure = node?.getComponent<beauty>('beauty');
    if (node && figure) {
      node.scale = SCALE;
      this.beautypos.addChild(node);
      figure.setData(beautyId);
      figure.setBtnTouchEnable(true);
      const own = getBeautyDb(beautyId);
      if (own) figure.setSkin(String(own.shskinid + 1).padStart(2, '0'));
    }
    this.namelab.text = getBeautyName(beautyId);
    this.namelab.node.color = getItemLight(beautyId);
    const nature = `beautynature${getBeautyNatureInt(beautyId)}`;
    this.natureicon.picture = resmanager.picture('smallicon', nature);
    this.beautyadd.active = checkIfFate(beautyId, general);
  }
  hidePanel(): void {
    this.node.active = false;
  }
}
