import { petType } from '../../data/constants';
import { checkIfFate, getBeautyPicUrl } from '../../data/datamanager';
import { Component, type Node, type Sprite } from '../../engine';
import { resmanager } from '../../shell/resmanager';

/** The medal of the beauty who stands by the general; a plus where there is none, a red knot where they are meant for each other. */
export class petcompanion extends Component {
  beautyheadicon!: Sprite;
  plusicon!: Node;
  fetternode!: Node;

  show(beauty: number, general: number): void {
    const { beautyheadicon, plusicon, fetternode } = this;
    plusicon.active = !beauty;
    beautyheadicon.node.active = Boolean(beauty);
    fetternode.active = Boolean(beauty) && checkIfFate(beauty, general);
    if (!beauty) return;
    const head = getBeautyPicUrl(beauty, petType.petHead);
    beautyheadicon.picture = resmanager.picture('beautyhead', head);
  }
}
