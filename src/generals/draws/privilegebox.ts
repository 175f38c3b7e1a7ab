/*
 * Keeps a chest's progress bar and shaking in step with the player's count of draws, and handles a
 * press on it. `refresh` copies count and goal into fields, and `isFull` and `press` judge by
 * these copies, so it has to run whenever the profile's count changes. A press either claims the
 * award from the server or opens a panel.
 */
import { showAcquired } from '../../common/awards';
import { getCommConfInt } from '../../data/configdata';
import { getHavePrivilege, getProfileDb, isGotVipPrivilege } from '../../data/datamanager';
import { ClipPlayer, Component, type Node, type ProgressBar } from '../../engine';
import { ask } from '../../net/ask';
import {
  COMMCONF_PRIVILEGE_MAIL_ADVANCED_LOTTERY_COUNT,
  ParamWrapper_SORP as cmd,
  LOTTERY_ADVANCED_WANTED,
  PRIVILEGE_MAIL_CATEGORY_ADVANCED_LOTTERY_SSR,
  VIP_PRIVILEGE_CATEGORY_ADVANCED_LOTTERY_SSR,
} from '../../proto';
import { openPanel } from '../../shell/openpanel';
import type { PanelOwner } from '../../shell/panelbase';
import type { wantedboxpanel } from './wantedboxpanel';

const SHAKE = 'shake';

/** The chest beside the golden wall: every sheet fills it a little, and full it holds somebody for those with the privilege. */
export class privilegebox extends Component {
  privilegeboxpbar!: ProgressBar & { label?: { text: string } };
  boxpicnode!: Node;
  private curAcmtimes = 0;
  private privilegeboxmax = 1;

  refresh(): void {
    // A goal of 0 becomes 1, which keeps the division below from dividing by zero.
    this.privilegeboxmax = getCommConfInt(COMMCONF_PRIVILEGE_MAIL_ADVANCED_LOTTERY_COUNT) || 1;
    this.curAcmtimes = getProfileDb()?.mlotterydb[LOTTERY_ADVANCED_WANTED]?.iacmtimes ?? 0;
    this.privilegeboxpbar.progress = this.curAcmtimes / this.privilegeboxmax;
    if (this.privilegeboxpbar.label) this.privilegeboxpbar.label.text = `${this.curAcmtimes}/${this.privilegeboxmax}`;
    const player = this.boxpicnode.getComponent(ClipPlayer);
    // Acts only when fullness and shaking disagree, so repeated refreshes don't start the clip
    // anew.
    if (this.isFull === (player?.playing === SHAKE)) return;
    if (this.isFull) player?.play(SHAKE);
    else {
      player?.stop();
      // A clip stopped midway can leave the chest tilted, so it is set upright again.
      this.boxpicnode.angle = 0;
    }
  }
  private get isFull(): boolean {
    return this.curAcmtimes >= this.privilegeboxmax;
  }

  press(scene: PanelOwner): void {
    const isPrivileged =
      getHavePrivilege(PRIVILEGE_MAIL_CATEGORY_ADVANCED_LOTTERY_SSR) ||
      isGotVipPrivilege(VIP_PRIVILEGE_CATEGORY_ADVANCED_LOTTERY_SSR);
    // Claiming needs both a privilege and a full chest; otherwise the panel opens and is told
    // whether the privilege is there.
    if (!isPrivileged || !this.isFull) return void openPanel<wantedboxpanel>(scene, 'wantedscene/wantedboxpanel', isPrivileged);
    ask(
      cmd.CMD_GET_PRIVILEGE_MAIL_LOTTERY_AWARD,
      {},
      ({ vawardlist }) => {
        // Bar and shaking are brought up to date from the profile before the awards are shown.
        this.refresh();
        void showAcquired(scene, vawardlist, true);
      },
      { waiting: false },
    );
  }
}
