import { getNumberValue, getSkillDescribe } from '../data/configdata';
import { getBeautySkillSpriteFrame, getSkillName } from '../data/datamanager';
import { Component, type Label, type Node, type Picture, type Sprite, stage, type TouchEvent } from '../engine';
import type { Prefab } from '../shell/resmanager';
import { resmanager } from '../shell/resmanager';
import type { beautyskilldialog } from './beautyskilldialog';

/** Where the note stands, from the cell's middle: above it, or below where there is no room. */
const NOTE = { x: -5, y: 201 };
const ON_TOP = 10;

/** One of a beauty's two skills; a finger on its icon brings up all about it. */
export class beautyskillitem2 extends Component {
  icon!: Sprite;
  ring!: Sprite;
  namelab!: Label;
  descriptionlab!: Label;
  buildDialog?: Prefab;

  private skill = 0;
  private dialog: beautyskilldialog | null = null;

  override onLoad(): void {
    const { node } = this.icon;
    node.listen('touchstart', (event: TouchEvent) => {
      event.stopPropagation();
      this.showBeautySkillDialog();
    });
    for (const end of ['touchend', 'touchcancel']) node.listen(end, () => this.hideBeautySkillDialog());
  }

  /** Her common skill, or the one that is only hers. */
  setData(beauty: number, common: boolean): void {
    this.skill = getNumberValue('beautybase', beauty, common ? 'skill_id' : 'pri_skill');
    this.icon.picture = this.getBeautySkillFrame(this.skill);
    this.namelab.text = getSkillName(this.skill);
    this.descriptionlab.text = getSkillDescribe(this.skill)[0]?.current_desc ?? '';
  }

  /** Its picture; the ring around it tells its class. */
  private getBeautySkillFrame(skill: number): Picture {
    const frame = `circle_${getNumberValue('petskillbase', skill, 'skill_class') || 1}`;
    this.ring.picture = resmanager.picture('frame', frame);
    return getBeautySkillSpriteFrame(getNumberValue('petskillbase', skill, 'skill_pic'));
  }

  showBeautySkillDialog(): void {
    this.dialog ??= this.makeDialog();
    this.placeDialog(this.dialog.node);
    this.dialog.node.active = true;
    this.dialog.setSkillID(this.skill);
  }
  hideBeautySkillDialog(): void {
    if (this.dialog) this.dialog.node.active = false;
  }
  private placeDialog(note: Node): void {
    const top = this.node.toWorld({ x: 0, y: NOTE.y + note.height / 2 }).y;
    note.setPosition(NOTE.x, top < stage.size.height / 2 ? NOTE.y : -NOTE.y);
  }
  private makeDialog(): beautyskilldialog {
    const node: Node = this.buildDialog!();
    this.node.zIndex = ON_TOP;
    this.node.addChild(node);
    return node.getComponent<beautyskilldialog>('beautyskilldialog')!;
  }
}
