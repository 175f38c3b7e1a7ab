import type { beautygroupitem } from '../../beauties/beautygroupitem';
import { getBeautyIdByFetterPet, getNumberValue, getStringValue } from '../../data/configdata';
import { OtherTeamDataType } from '../../data/constants';
import { getCurOtherTeamInfo, getCurSearchUin } from '../../data/datamanager';
import { Component, type Label, type Node } from '../../engine';
import { hasPrefab } from '../../resources';
import { type Prefab, resmanager } from '../../shell/resmanager';
import type { scrollview } from '../../shell/widgets/scrollview';
import type { petgroupitem } from './petgroupitem';
import { type DetailPage, generalIdOf, recordOf, type Subject } from './subject';

const BEAUTIES = 'beauty/beautygroupitem';
const NONE = '0';

/** Who a general is, and to whom he is bound: others who are stronger together with him, and the beauties who care for him. */
export class petgrouppanel extends Component implements DetailPage {
  list!: scrollview;
  desclab!: Label;
  /** The headings of both, and the beauties between them: there for somebody who has bonds. */
  bonds!: Node;
  nodeBetterBeauty!: Node;
  make!: { bond: Prefab };
  private readonly rows: petgroupitem[] = [];
  private general = 0;

  showPanel(subject: Subject): void {
    const [record, general] = [recordOf(subject), generalIdOf(subject)];
    this.general = general;
    this.desclab.text = getStringValue('petbase', general, 'general_desc');
    for (const row of this.rows.splice(0)) row.node.destroy();
    const fates = getStringValue('petbase', general, 'fate');
    const others = subject.isOther ? getCurOtherTeamInfo(OtherTeamDataType.Other_Fate, getCurSearchUin(), subject.id) : null;
    const quality = record?.shqualitylvl ?? getNumberValue('petbase', general, 'quality');
    const bonds = fates && fates !== NONE ? fates.split('|').map(Number) : [];
    this.bonds.active = bonds.length > 0;
    for (const [i, fate] of bonds.entries()) {
      const row = this.make.bond().getComponent<petgroupitem>('petgroupitem')!;
      this.list.addChild(row);
      this.rows.push(row);
      row.setData(fate, record?.vfate.includes(fate) ?? false, quality, others?.[i]);
    }
    if (bonds.length) this.showBeauties();
    this.list.recaculateSize();
  }
  private showBeauties(): void {
    this.nodeBetterBeauty.destroyAllChildren();
    if (!hasPrefab(BEAUTIES)) return;
    resmanager.loadPrefabAsyn(BEAUTIES, (prefab) => {
      if (!this.isValid || this.nodeBetterBeauty.children.length) return;
      const row = prefab().getComponent<beautygroupitem>('beautygroupitem')!;
      this.nodeBetterBeauty.addChild(row.node);
      // By now the player may have turned on to somebody else.
      row.setData(getBeautyIdByFetterPet(this.general).map(String));
    });
  }
}
