import type { pvelinehead } from '../../battle/lineup/pvelinehead';
import { characterfullbody } from '../../common/characterfullbody';
import { fitList, setPanelTitle } from '../../common/panelframe';
import { getCommConfInt, getRowObject, getTips } from '../../data/configdata';
import { extractCommAward, getProfileDb, getServerErrorCodeMsg, getUin, getZoneID } from '../../data/datamanager';
import type { Button, ClickEvent, Label, Node, ProgressBar } from '../../engine';
import {
  COMMCONF_TRAVEL_BOSS_ASSIST_NUMS,
  LINEUP_GENERAL_TEAM_PVE,
  RET_PVE_TRAVEL_BOSS_NO_ASSIST_NUMS,
  RET_PVE_TRAVEL_BOSS_NO_PK_NUMS,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { setButtonString } from '../../shell/nodes';
import { openPanel } from '../../shell/openpanel';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import { showErrorToast } from '../../shell/toasts';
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

  override show(father: PanelOwner | null): void {
    super.show(father);
    this.showBossInfo();
  }
  private showBossInfo(): void {
    const { ipknums = 0, iassistnums = 0, stbossinfo: boss, staward } = getProfileDb()?.sttravelbossdb ?? {};
    const row = getRowObject('monsterConfig', boss?.ibossid ?? 0);
    setPanelTitle(this.node, row?.name ?? getTips('bossinfo'));
    const general = Number(row?.general_id);
    if (general) {
      this.stage.getComponent(characterfullbody)!.setCharacterID(general, this.stage);
      this.head.setData(general);
      this.head.hideProgress();
      this.head.setQuality(Number(row?.quality_lvl));
      this.head.setLevel(boss?.ibosslv ?? 0);
      this.head.setCategory(Number(row?.attr_category));
    }
    const share = boss?.ifullhp ? boss.icurhp / boss.ifullhp : 0;
    this.bar.progress = share;
    this.lblHp.text = `${Math.ceil(share * 100)}%`;
    this.lblPkNums.text = String(ipknums);
    const total = getCommConfInt(COMMCONF_TRAVEL_BOSS_ASSIST_NUMS);
    setButtonString(this.btnAssist, `${getTips('assistfighting')}${iassistnums}/${total}`);
    this.list.show((staward ? extractCommAward(staward) : []).map(({ id, num }) => ({ iawardid: id, iawardnums: num })));
    fitList(this.list, 1);
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    const { ipknums = 0, iassistnums = 0 } = getProfileDb()?.sttravelbossdb ?? {};
    const { father } = this;
    switch (event.target.name) {
      case 'confirmbtn_left':
        if (iassistnums > 0) void openPanel<pveassistpanel>(father, 'pve/pveassistpanel', 0);
        else showErrorToast(getServerErrorCodeMsg(RET_PVE_TRAVEL_BOSS_NO_ASSIST_NUMS));
        return;
      case 'confirmbtn_right':
        if (ipknums > 0) this.reqFightBoss();
        else showErrorToast(getServerErrorCodeMsg(RET_PVE_TRAVEL_BOSS_NO_PK_NUMS));
        return;
      case 'linebtn':
        return void commpanelmanager.showPveLinePanel(father, LINEUP_GENERAL_TEAM_PVE);
      default:
        this.hide(true);
    }
  }
  private reqFightBoss(): void {
    fightTravelBoss(getZoneID(), getUin());
  }
}
