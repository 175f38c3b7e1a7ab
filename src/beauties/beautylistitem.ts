import type { item } from '../common/item';
import { getNumberValue, getTips } from '../data/configdata';
import { getBeautyDb, getBeautyName, getItemLight, getMeiliValue } from '../data/datamanager';
import { type ClickEvent, Component, type Label, type Node } from '../engine';
import type { upgradeskill } from '../generals/growth/upgradeskill';
import { ParamWrapper_SORP as cmd } from '../proto';
import { createItemIcon } from '../shell/factories';
import type { BeautyListHost, CompanionCommand } from './beautylist';
import { longsToTalk } from './dues';

export interface BeautyListEntry {
  readonly beauty: number;
  /** She and the general are meant for each other. */
  readonly isMeant: boolean;
  /** She stands by him. */
  readonly isHere: boolean;
  readonly host: BeautyListHost;
  /** The player looks at her now. */
  readonly isChosen: boolean;
  /** She goes on the errand. */
  isPlaced: boolean;
  readonly onChosen: (command: CompanionCommand) => void;
}

/** A beauty among those who might stand by a general: her heart, her charm, what she can do, and the button that calls her. */
export class beautylistitem extends Component {
  headnode!: Node;
  fetternode!: Node;
  namelab!: Label;
  favorlab!: Label;
  hearts!: Node[];
  skills!: upgradeskill[];
  btnPutOn!: Node;
  btnPutOff!: Node;
  putOnLabel!: Label;
  private head: item | null = null;
  private entry: BeautyListEntry | null = null;

  onBtnClick({ target }: ClickEvent): void {
    this.entry?.onChosen(target === this.btnPutOn ? cmd.CMD_SET_BEAUTY : cmd.CMD_CANCEL_BEAUTY);
  }

  updateItem(_index: number, entry: BeautyListEntry): void {
    const { beauty, isMeant, isHere } = entry;
    const own = getBeautyDb(beauty);
    this.entry = entry;
    if (!own) return;
    this.head ??= createItemIcon(this.headnode);
    this.head.setItem(beauty);
    this.head.setBgVisible(true);
    this.head.setCanClickShowDetail(false);
    this.head.showRedPoint(longsToTalk(own));
    this.namelab.text = getBeautyName(beauty);
    this.namelab.node.color = getItemLight(beauty);
    this.favorlab.text = String(getMeiliValue(beauty));
    this.fetternode.active = isMeant;
    for (const [i, heart] of this.hearts.entries()) heart.opacity = i < own.shfavorlvl ? 255 : 60;
    for (const [i, skill] of this.skills.entries()) {
      skill.setItem(getNumberValue('beautybase', beauty, i ? 'pri_skill' : 'skill_id'));
      skill.setIsBeautySkill(true);
      skill.setBlockUp(own.shfavorlvl < 1);
    }
    this.btnPutOff.active = isHere;
    this.btnPutOn.active = !isHere;
    this.putOnLabel.text = getTips(own.igeneralid ? 'replace' : 'putonline');
  }
}
