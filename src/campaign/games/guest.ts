import type { generalnamelabel } from '../../common/generalnamelabel';
import { getBeautyName, getBeautyNatureInt, getCharacterFullBody, getItemColor } from '../../data/datamanager';
import { Component, type Label, type Node, type Sprite } from '../../engine';
import { resmanager } from '../../shell/resmanager';

const SHADOW = '#14140f';
const LIT = '#ffffff';
const SCALE = 0.7;
/** Generals stand a little higher than beauties. */
const STEP = 20;

interface Body extends Component {
  setNodeColor(color: string, now?: boolean): void;
}

/** Ids of generals and beauties follow one another. */
const isGeneral = (id: number): boolean => id > 20_000 && id <= 30_000;
const isBeauty = (id: number): boolean => id > 30_000;

/** A general or a beauty on a stage, known by name or as a shadow only. */
export class guest extends Component {
  petnode!: Node;
  petname!: generalnamelabel;
  beautynamelabelnode!: Node;
  beautynatureicon!: Sprite;
  beautynamelab!: Label;
  private id = 0;
  private body: Body | null = null;

  /** Nobody stands there for any other id. */
  show(id: number): void {
    this.id = id;
    this.body?.node.destroy();
    this.body = isGeneral(id) || isBeauty(id) ? (getCharacterFullBody(id, this.petnode) as Body | null) : null;
    this.body?.node.setPosition(0, isGeneral(id) ? STEP : 0);
    if (this.body) this.body.node.scale = SCALE;
    if (isGeneral(id)) this.petname.setGeneralData(id);
    if (isBeauty(id)) {
      this.beautynatureicon.picture = resmanager.picture('smallicon', `beautynature${getBeautyNatureInt(id)}`);
      this.beautynamelab.text = getBeautyName(id);
      this.beautynamelab.node.color = getItemColor(id);
    }
    this.reveal(true);
  }
  /** Lights the stage, or leaves only the shadow on it. */
  reveal(known: boolean): void {
    this.body?.setNodeColor(known ? LIT : SHADOW, true);
    this.petname.node.active = known && isGeneral(this.id);
    this.beautynamelabelnode.active = known && isBeauty(this.id);
  }
}
