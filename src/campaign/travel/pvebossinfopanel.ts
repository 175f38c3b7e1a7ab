/*
 * Shows the travel boss from the player's profile and starts the fight, either by himself or
 * through a friend. The figures are read once, when the panel is shown, whereas each tap and each
 * pulse reads the profile anew, so they go by the latest counts even if the labels are older. Both
 * ways of fighting end in fightTravelBoss, and the pulse closes the panel once the boss's time is
 * up.
 */
import { monsterFoes } from '../../battle/lineup/foeline';
import type { pvelinehead } from '../../battle/lineup/pvelinehead';
import { characterfullbody } from '../../common/characterfullbody';
import { fitList, setPanelTitle } from '../../common/panelframe';
import { getCommConfInt, getRowObject, getTips } from '../../data/configdata';
import { extractCommAward, getProfileDb, getServerErrorCodeMsg, getServerTime, getUin, getZoneID } from '../../data/datamanager';
import { registeNotificationCenter } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import type { Button, Label, Node, ProgressBar } from '../../engine';
import {
  COMMCONF_TRAVEL_BOSS_ASSIST_NUMS,
  LINEUP_GENERAL_TEAM_PVE,
  RET_PVE_TRAVEL_BOSS_NO_ASSIST_NUMS,
  RET_PVE_TRAVEL_BOSS_NO_PK_NUMS,
  RET_TRAVEL_GRID_NO_EVENT,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { setButtonString } from '../../shell/nodes';
import { partOf } from '../../shell/numbers';
import { openPanel } from '../../shell/openpanel';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { scrollview } from '../../shell/widgets/scrollview';
import type { pveassistpanel } from './pveassistpanel';
import { fightTravelBoss } from './travelboss';

/** The travel boss: how much life he has left, what he guards, and who shall fight him. */
export class pvebossinfopanel extends panelbase {
  override bHideClickOut = true;
  /** Where he stands in full height. */
  stage!: Node;
  head!: pvelinehead;
  bar!: ProgressBar;
  lblHp!: Label;
  lblPkNums!: Label;
  btnAssist!: Button;
  list!: scrollview;

  override onLoad(): void {
    super.onLoad();
    // Registered once for the panel's life, so pulses may also arrive while it is hidden;
    // leaveWithHim has to check for that.
    registeNotificationCenter(userEvent.pulse, this.leaveWithHim, this);
  }
  override show(father: PanelOwner | null): void {
    super.show(father);
    this.showBossInfo();
  }
  /** Closes the panel when the boss's time is over. */
  private leaveWithHim(): void {
    const goes = getProfileDb()?.sttravelbossdb?.stbossinfo?.ibosslifetime;
    // No lifetime means nothing to wait for. With a lifetime of 500 the panel stays at 499 and
    // closes at 500; without the test for showing, a hidden panel would bring up the toast as
    // well.
    if (!this.isShowing() || !goes || goes > getServerTime()) return;
    showToast(getServerErrorCodeMsg(RET_TRAVEL_GRID_NO_EVENT));
    this.hide(true);
  }
  private showBossInfo(): void {
    const { ipknums = 0, iassistnums = 0, stbossinfo: boss, staward } = getProfileDb()?.sttravelbossdb ?? {};
    const row = getRowObject('monsterConfig', boss?.ibossid ?? 0);
    setPanelTitle(this.node, row?.name ?? getTips('bossinfo'));
    // Without a row this is NaN, which skips figure and head together; the title has its own
    // fallback above.
    const general = Number(row?.general_id);
    if (general) {
      this.stage.getComponent(characterfullbody)!.setCharacterID(general, this.stage);
      this.head.setData(general);
      this.head.hideProgress();
      this.head.setQuality(Number(row?.quality_lvl));
      this.head.setLevel(boss?.ibosslv ?? 0);
      this.head.setCategory(Number(row?.attr_category));
    }
    // Bar and text come from the same pair of numbers, so they can't contradict each other.
    const life = partOf(boss?.icurhp ?? 0, boss?.ifullhp ?? 0);
    this.bar.progress = life.part;
    this.lblHp.text = life.text;
    this.lblPkNums.text = String(ipknums);
    const total = getCommConfInt(COMMCONF_TRAVEL_BOSS_ASSIST_NUMS);
    // With 2 helps left and a total of 3 the button ends in "2/3"; at 0 it can still be tapped,
    // and askForHelp then explains why nothing opens.
    setButtonString(this.btnAssist, `${getTips('assistfighting')}${iassistnums}/${total}`);
    // The list wants the server's field names, so id and num are renamed; without an award it is
    // shown empty.
    this.list.show((staward ? extractCommAward(staward) : []).map(({ id, num }) => ({ iawardid: id, iawardnums: num })));
    fitList(this.list, 1);
  }

  protected override readonly taps: Taps = {
    confirmbtn_left: () => this.askForHelp(),
    confirmbtn_right: () => this.reqFightBoss(),
    linebtn: () => {
      const boss = getProfileDb()?.sttravelbossdb?.stbossinfo?.ibossid ?? 0;
      return commpanelmanager.lineUpAgainst(monsterFoes(boss), this.father, LINEUP_GENERAL_TEAM_PVE);
    },
  };
  private askForHelp(): void {
    // The 0 is AssistScene.Travel: with it a friend called there is sent against this boss and not
    // against one of the fairyland.
    if (getProfileDb()?.sttravelbossdb?.iassistnums) void openPanel<pveassistpanel>(this.father, 'pve/pveassistpanel', 0);
    else showToast(getServerErrorCodeMsg(RET_PVE_TRAVEL_BOSS_NO_ASSIST_NUMS));
  }
  private reqFightBoss(): void {
    // Whoever is named here does the fighting: the player's own zone and id now, a friend's when
    // the call comes from pveassistpanel.
    if (getProfileDb()?.sttravelbossdb?.ipknums) fightTravelBoss(getZoneID(), getUin());
    else showToast(getServerErrorCodeMsg(RET_PVE_TRAVEL_BOSS_NO_PK_NUMS));
  }
}
