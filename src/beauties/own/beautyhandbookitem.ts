/*
 * Fills one cell of the handbook with a beauty's name, plate and figure, and opens her
 * introduction on a tap. The figure is made on the first filling and kept, so a later updateItem
 * only recolours it and hands it the new id.
 */
import { petType } from '../../data/constants';
import { getBeautyCharacter, getBeautyDb, getBeautyName } from '../../data/datamanager';
import { Component, type Label, type Node } from '../../engine';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { getCurrentSceneScript } from '../../shell/navigation';
import type { beauty } from '../beauty';

const SCALE = 0.43 * 2.1;
const FOOT = -150;
const [KNOWN, SHADOW, DULL] = ['#FFFFFF', '#14140F', '#9A968A'];

/** High and low in turn, never quite alike. */
const low = { plate: -74, from: -38, to: -25 };
const high = { plate: 74, from: 45, to: 65 };
/**
 * Whole numbers with both ends included: between(-38, -25) has 14 outcomes, as Math.floor yields 0
 * to 13.
 */
const between = (from: number, to: number) => from + Math.floor(Math.random() * (to - from + 1));

/** One of all beauties; her plate lights up once she is fond of the player. */
export class beautyhandbookitem extends Component {
  namelab!: Label;
  namebg!: Node;
  beautynode!: Node;
  index = 0;
  beautyid = 0;
  bGet = false;
  private figure: beauty | null = null;

  updateItem(index: number, id: number): void {
    if (!id) return;
    const own = getBeautyDb(id);
    // Index 3 is odd, so its plate hangs at 74 and its figure stands somewhere from -105 to -85.
    const { plate, from, to } = index % 2 ? high : low;
    this.beautyid = id;
    this.bGet = own !== null;
    // Each card lies below the one before it.
    this.node.zIndex = -index;
    this.namebg.y = plate;
    this.namebg.color = (own?.shfavorlvl ?? 0) > 0 ? KNOWN : DULL;
    this.beautynode.y = FOOT + between(from, to);
    this.namelab.text = getBeautyName(id);
    if (!this.figure) {
      const node = getBeautyCharacter(id, petType.petBody);
      // Without a node the name and plate are already set, and the next updateItem tries again.
      if (!node) return;
      node.scale = SCALE;
      this.beautynode.addChild(node);
      this.figure = node.getComponent<beauty>('beauty');
    }
    this.figure?.setNodeColor(own ? KNOWN : SHADOW, true);
    this.figure?.setData(id);
  }

  onBtnClick(): void {
    commpanelmanager.showBeautyIntroducePanel(getCurrentSceneScript(), this.beautyid, this.bGet);
  }
}
