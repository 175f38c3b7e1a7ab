import { getCommConf, getTips } from '../../data/configdata';
import { getGeneralDb, getOnLineList, setUpdateTotalPower } from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import type { Button, ClickEvent, Label, Toggle } from '../../engine';
import { ask } from '../../net/ask';
import { COMMCONF_TALENT_POINT_RESET_COST_VAL, ParamWrapper_SORP as cmd, LINEUP_GENERAL_TEAM_PVE } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { listview } from '../../shell/widgets/listview';
import { tellPower } from '../scene/petdeeds';
import type { TalentEntry } from './pettalentitem';
import {
  clearPending,
  freePoints,
  pending,
  pendingLevels,
  pendingOf,
  pointsIn,
  setPending,
  talentsOf,
  typeName,
} from './talentrules';

/** The player spreads talent points over four kinds of talents; all his generals profit. */
export class pettalentpanel extends panelbase {
  toggles!: Toggle[];
  talentlist!: listview;
  leftlab!: Label;
  powerlab!: Label;
  /** Points in the kind that is shown. */
  typelab!: Label;
  btnreset!: Button;

  tabtype = -1;
  private power = 0;

  override show(father: PanelOwner | null, type = 1): void {
    super.show(father);
    this.setEnableClickOutHide(true);
    this.tabtype = -1;
    this.loadInfo(type);
  }

  /** Shows a kind of talents, with no points chosen yet; `force` shows it anew. */
  loadInfo(type = 1, force = false): void {
    if (type === this.tabtype && !force) return;
    clearPending();
    this.tabtype = type;
    this.toggles[type - 1].checked = true;
    this.refreshInfo(force);
    this.buildList(force);
  }
  private buildList(keepPlace: boolean): void {
    const rows = talentsOf(this.tabtype).map((talent): TalentEntry => ({ talent, panel: this }));
    this.talentlist.show(rows, keepPlace ? {} : { at: 0 });
  }

  refreshInfo(announce = false): void {
    this.showFreePoints();
    const spent = pointsIn(this.tabtype);
    this.typelab.text = `${typeName(this.tabtype)}${getTips('allpoint')}：${spent}`;
    this.btnreset.interactable = spent > 0;
    this.setPowerNum(announce);
  }
  protected override readonly eachMorning = (): void => {
    // Points have been spent that still seemed free when the player chose.
    if (freePoints() - pendingLevels() < Number(this.leftlab.text)) clearPending();
    this.refreshInfo();
    this.buildList(true);
  };
  /** A plus has taken a point, maybe one that was chosen on a slider. */
  onRaised(): void {
    for (const talent of talentsOf(this.tabtype)) setPending(talent, pendingOf(talent));
    this.refreshInfo(true);
    this.buildList(true);
  }
  /** What is chosen for one talent leaves less for the others. */
  onChosen(): void {
    this.showFreePoints();
    this.buildList(true);
  }
  private showFreePoints(): void {
    this.leftlab.text = String(Math.max(0, freePoints() - pendingLevels()));
  }
  setPowerNum(announce: boolean): void {
    const before = this.power;
    const line = Object.values(getOnLineList(LINEUP_GENERAL_TEAM_PVE) ?? {});
    this.power = line.reduce((sum, { iid }) => sum + (getGeneralDb(iid)?.iscore ?? 0), 0);
    this.powerlab.text = String(this.power);
    if (!announce) return;
    if (this.power > before) {
      setUpdateTotalPower(this.power - before);
      tellPower();
    } else showToast(getTips('savesuccess'));
    // The scene behind the panel shows a general, whose values have changed.
    postEvent(userEvent.petinfoupdate);
  }

  protected override readonly taps: Taps = {
    btnsave: () => this.reqUpLv(),
    btnreset: () => this.askReset(),
  };
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    const tab = this.toggles.findIndex(({ node }) => node === event.target);
    if (tab >= 0) this.loadInfo(tab + 1);
  }
  private askReset(): void {
    const cost = getCommConf(COMMCONF_TALENT_POINT_RESET_COST_VAL);
    void commpanelmanager.showOkCancelPanel(this, getTips('talentresettips', cost), () => this.reqReset());
  }

  /** Nobody loses what he has chosen by a slip of the finger. */
  override hide(animate = false): void {
    if (!pendingLevels()) return super.hide(animate);
    const question = { noTapOutside: true };
    const leave = () => {
      clearPending();
      super.hide();
    };
    void commpanelmanager.showOkCancelPanel(this, getTips('notbeensavedwantcontinuetip'), leave, question);
  }

  reqUpLv(): void {
    const vtalentup = Object.entries(pending()).flatMap(([id, italentlvl]) =>
      italentlvl > 0 ? [{ italentid: Number(id), italentlvl }] : [],
    );
    if (!vtalentup.length) return showToast(getTips('savesuccess'));
    ask(cmd.CMD_TALENT_UP_LVL, { italentid: 0, vtalentup }, () => this.loadInfo(this.tabtype, true), { waiting: false });
  }
  reqReset(): void {
    const onOk = () => {
      this.loadInfo(this.tabtype, true);
      showToast(getTips('talentresetsucc'));
    };
    ask(cmd.CMD_TALENT_RESET, { italenttype: this.tabtype }, onOk, { waiting: false });
  }
}
