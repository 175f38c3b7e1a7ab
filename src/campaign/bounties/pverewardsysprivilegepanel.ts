import { getTips } from '../../data/configdata';
import { getHavePrivilege } from '../../data/datamanager';
import type { ClickEvent, Label, Node } from '../../engine';
import {
  PRIVILEGE_MAIL_CATEGORY_REWARD_SYSTEM_FIRST_TASK_PURPLE,
  PRIVILEGE_MAIL_CATEGORY_REWARD_SYSTEM_THIRD_TASK_ORANGE,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { type PanelOwner, panelbase } from '../../shell/panelbase';

/** In the order of the panel's sections. */
const privileges = [
  PRIVILEGE_MAIL_CATEGORY_REWARD_SYSTEM_FIRST_TASK_PURPLE,
  PRIVILEGE_MAIL_CATEGORY_REWARD_SYSTEM_THIRD_TASK_ORANGE,
];
const HELD = '#9DD937';
const LACKING = '#D34D35';
/** The privilege shop among the pages of the VIP panel. */
const SHOP = 3;

/** What the two privileges do for the bounty board, and the way to those that the player lacks. */
export class pverewardsysprivilegepanel extends panelbase {
  protected override readonly leavesAnimated = true;
  override bHideClickOut = true;
  states!: readonly Label[];
  links!: readonly Node[];

  override show(father: PanelOwner | null): void {
    super.show(father);
    privileges.forEach((privilege, i) => {
      const held = getHavePrivilege(privilege);
      this.states[i].text = `（${getTips(held ? 'alreadyactive' : 'notactive')}）`;
      this.states[i].node.color = held ? HELD : LACKING;
      this.links[i].active = !held;
    });
  }
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    const { father } = this;
    this.hide();
    if (this.links.includes(event.target)) void commpanelmanager.showCommonVipPanel(father, SHOP);
  }
}
