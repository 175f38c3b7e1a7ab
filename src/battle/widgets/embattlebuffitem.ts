import { getNumberValue } from '../../data/configdata';
import { scaleTo, sequence } from '../../engine';
import { resmanager } from '../../shell/resmanager';
import { buffitem } from './buffitem';

/** The beauty battlefield of a side, as an icon that stays for the whole battle. */
export class embattlebuffitem extends buffitem {
  /** The battlefield that it shows. */
  skillid = 0;

  override setData(battlefield: number): void {
    this.resetBuffItem();
    this.iconres = getNumberValue('beautybattlefield', battlefield, 'pic');
    this.bufficon.picture = resmanager.picture('embattle', `beautyembattle${this.iconres}`);
    this.skillid = battlefield;
    this.turnlab.node.active = false;
  }
  override checkIfSameTypeBuff(battlefield: number): boolean {
    return battlefield === this.skillid;
  }
  override addOneAttInfo(): void {}

  flashBuff(): void {
    this.node.stopAllActions();
    this.node.runAction(sequence(scaleTo(0.5, 1.5), scaleTo(0.5, 1)));
  }
}
