import { Component, type Node } from '../../engine';
import type { pethead } from '../../generals/pethead';
import { create, TGeneralDbSchema, type TPkUserProfile } from '../../proto';
import { type Prefab, resmanager } from '../../shell/resmanager';
import type { progressbar } from '../../shell/widgets/progressbar';
import { elementOf } from '../widgets/hero';

interface DamageRow {
  readonly isRight: boolean;
  readonly fighter: TPkUserProfile;
  readonly value: number;
  readonly max: number;
}

const HEAD = 60 / 110;
/** The bar leaves the face its room. */
const ASIDE = 24;

/** What one fighter has done, as a bar beside his face. */
export class pveresultdamageitem extends Component {
  leftholder!: Node;
  rightholder!: Node;
  bar!: progressbar;
  headPrefab!: Prefab;

  updateItem(_index: number, { isRight, fighter, value, max }: DamageRow): void {
    const holder = isRight ? this.rightholder : this.leftholder;
    const head = this.headPrefab().getComponent<pethead>('pethead')!;
    holder.addChild(head.node);
    head.node.scale = HEAD;
    head.setCallBack(head, head.introduce);
    const { igeneralid: iid, imonsterid, shqualitylvl, shlvl } = fighter;
    head.createItem(0, create(TGeneralDbSchema, { iid, shqualitylvl, shlvl }));
    // Monsters may have another element than the general whose face they wear.
    head.attributebg.picture = resmanager.elementPicture(elementOf(iid, !isRight, imonsterid));
    this.bar.node.x = isRight ? -ASIDE : ASIDE;
    this.bar.setPercent(max ? value / max : 0);
    this.bar.setLabString(String(value));
  }
}
