/*
 * Fills fixed rows of cells from a beauty's config and, where there is one, her record.
 * `showPanel` stores the id first, because `setBeautyDb` passes it on to the charm cells; that
 * method can also be called alone to renew them.
 */
import type { glamouritem } from '../beauties/gifts/glamouritem';
import type { beautydestinytemplateitem } from '../beauties/house/beautydestinytemplateitem';
import type { heldskills } from '../beauties/house/heldskills';
import { getStringValue } from '../data/configdata';
import { getBeautyDb, getBeautyName } from '../data/datamanager';
import { Component, type Label } from '../engine';
import type { TBeautyDb } from '../proto';

/** Who a beauty is, the generals she is bound to, her charms and her skills. */
export class commonbeautyinfotemplate extends Component {
  lblIntroduce!: Label;
  destinies!: readonly beautydestinytemplateitem[];
  glamours!: readonly glamouritem[];
  skills!: heldskills;
  private beauty = 0;

  /** Without a record she is the player's own, if he has her. */
  showPanel(beauty: number, record: TBeautyDb | null): void {
    this.beauty = beauty;
    this.lblIntroduce.text = `${getBeautyName(beauty)}: ${getStringValue('beautybase', beauty, 'beauty_desc')}`;
    // "12|0|15" gives [12, 15], so a 0 takes up no cell. Cells beyond the list hide, and generals
    // beyond the cells aren't shown.
    const generals = getStringValue('beautybase', beauty, 'fate_id').split('|').map(Number).filter(Boolean);
    for (const [i, cell] of this.destinies.entries()) {
      cell.node.active = i < generals.length;
      if (cell.node.active) cell.setGeneralID(generals[i]);
    }
    this.skills.show(beauty);
    this.setBeautyDb(record ?? getBeautyDb(beauty));
  }
  setBeautyDb(record: TBeautyDb | null | undefined): void {
    // Without a record each cell still gets the beauty's id, with undefined for the charm.
    for (const [i, cell] of this.glamours.entries()) cell.setGlamourDB(this.beauty, record?.vglamourdb[i]);
  }
}
