import { getNumberValue, getSkillDescribe } from '../../data/configdata';
import { getBeautySkillSpriteFrame, getPetSkillNameDescribe, getSkillName } from '../../data/datamanager';
import { Component, type Label, type RichText, type Sprite } from '../../engine';

const COMMON = 1;

/** One of a beauty's skills at length. */
export class detailskillpanel extends Component {
  skillicon!: Sprite;
  skillname!: Label;
  skilldesc1!: Label;
  skilldescrichlab!: RichText;
  skillid = 0;

  /** Kind 1 is the skill that she shares with others, any other the one that is only hers. */
  showPanel(beauty: number, kind: number): void {
    this.node.active = true;
    this.skillid = getNumberValue('beautybase', beauty, kind === COMMON ? 'skill_id' : 'pri_skill');
    this.loadInfo();
  }
  hidePanel(): void {
    this.node.active = false;
  }
  loadInfo(): void {
    const { skillid } = this;
    this.skillicon.picture = getBeautySkillSpriteFrame(getNumberValue('petskillbase', skillid, 'skill_pic'));
    this.skillname.text = getSkillName(skillid);
    this.skilldesc1.text = getPetSkillNameDescribe(skillid);
    this.skilldescrichlab.text = getSkillDescribe(skillid)[0]?.current_desc ?? '';
  }
}
