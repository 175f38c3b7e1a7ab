import type { item } from '../../common/item';
import { getBeautyIdByFetterPet, getNumberValue, getStringValue, getTips } from '../../data/configdata';
import { OtherTeamDataType, PetSearchType } from '../../data/constants';
import {
  checkIfFate,
  getAttName,
  getBeautyDb,
  getBeautyName,
  getCurOtherTeamInfo,
  getCurSearchUin,
  getItemLight,
} from '../../data/datamanager';
import { Component, type Label, type Node } from '../../engine';
import type { TBeautyDb } from '../../proto';
import { createItemIcon } from '../../shell/factories';
import type { beautyskillitem } from './beautyskillitem';

/** All about the beauty who stands by a general, the player's own or another's: her charms, her skills, what she lends him. */
export class detailpanel extends Component {
  namelab!: Label;
  desclab!: Label;
  typelab!: Label[];
  attlab!: Label[];
  beautyicon!: Node;
  skills!: beautyskillitem[];
  /** Tells that she and the general are meant for each other. */
  beautyadd!: Node;
  /** Names of what she lends, each with a label for how much. */
  lblAbility!: Label[];
  private head: item | null = null;
  private beautyid = 0;
  private general = 0;
  private record: TBeautyDb | null = null;

  /** `key` is the beauty; of another player's team it is the general's place. */
  showPanel(key: number, searchtype: number = PetSearchType.Search_Self, general = 0): void {
    this.node.active = true;
    const isOther = searchtype === PetSearchType.Search_Other;
    this.record = isOther ? getCurOtherTeamInfo(OtherTeamDataType.Other_Beauty, getCurSearchUin(), key) : getBeautyDb(key);
    this.beautyid = isOther ? (this.record?.iid ?? 0) : key;
    this.general = general;
    this.loadInfo();
  }
  hidePanel(): void {
    this.node.active = false;
  }

  loadInfo(): void {
    const { beautyid: id, general } = this;
    const isMeant = checkIfFate(id, general);
    this.namelab.text = getBeautyName(id);
    this.namelab.node.color = getItemLight(id);
    this.desclab.text = getStringValue('beautybase', id, 'beauty_desc');
    this.head ??= createItemIcon(this.beautyicon);
    this.head.setItem(id);
    this.head.setBgVisible(true);
    this.head.setCanClickShowDetail(false);
    for (const [i, charm] of this.attlab.entries()) {
      this.typelab[i].text = `${getTips(`beautyatt${i + 1}`)}：`;
      charm.text = String(this.getMeiliValue(i));
    }
    this.beautyadd.active = isMeant;
    this.showSkills();
    this.showAbilities(isMeant ? 2 : 1);
  }
  /** How strong one of her four charms is. */
  private getMeiliValue(nature: number): number {
    return this.record?.vglamourdb[nature]?.iglamour ?? 0;
  }

  private showSkills(): void {
    const { record, beautyid: id } = this;
    if (!record) return;
    const opens = getBeautyIdByFetterPet(record.igeneralid).includes(id);
    this.skills[0].showPanel(getNumberValue('beautybase', id, 'skill_id'), false);
    this.skills[1].showPanel(getNumberValue('beautybase', id, 'pri_skill'), !opens);
  }
  private showAbilities(times: number): void {
    const entries = getStringValue('beautybase', this.beautyid, 'up_attr').split('|').filter(Boolean);
    for (const [i, name] of this.lblAbility.entries()) {
      name.node.active = entries[i] !== undefined;
      if (!entries[i]) continue;
      const [kind, value] = entries[i].split(':').map(Number);
      name.text = getAttName(kind);
      name.node.getChild('lblValue')!.getComponent<Label>('Label')!.text = `+${value * times}`;
    }
  }
}
