import type { characterfullbody } from '../../common/characterfullbody';
import { getMonsterCF, getTips } from '../../data/configdata';
import { Component, type Label, type Node, type Picture, type Sprite } from '../../engine';
import { resmanager } from '../../shell/resmanager';
import { guardianOf, openDays, openHours } from './guardians';

interface Lamp {
  readonly type: number;
  readonly today: number;
}

/** One of the three lamps of the elements; on other days it lies in the dark. */
export class leaguebossselectitem extends Component {
  /** The hill by the light of water, fire and wood. */
  ground!: Sprite;
  grounds!: readonly Picture[];
  figure!: characterfullbody;
  element!: Sprite;
  veil!: Node;
  lblName!: Label;
  lblDays!: Label;
  type = 0;

  updateItem(_index: number, { type, today }: Lamp): void {
    this.type = type;
    this.ground.picture = this.grounds[type - 1];
    this.element.picture = resmanager.elementPicture(type);
    this.figure.setCharacterID(Number(getMonsterCF(guardianOf(type, 1))?.general_id), this.figure.node);
    this.veil.active = type !== today;
    this.lblName.text = getTips(`leagueinstancetype${type}`);
    this.lblDays.text = type === today ? openHours() : openDays(type);
  }
}
