import { getTips } from '../data/configdata';
import { getUserDb } from '../data/userdata';
import type { ClickEvent, Label, Toggle } from '../engine';
import { ask } from '../net/ask';
import { ParamWrapper_SORP as cmd, create, TLeagueQuickApplySettingSchema } from '../proto';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import { showToast } from '../shell/toasts';

/** What each button adds to which of the terms. */
const steps = {
  leveldowntenbtn: ['iminlv', -10],
  leveldownonebtn: ['iminlv', -1],
  leveluponebtn: ['iminlv', 1],
  leveluptenbtn: ['iminlv', 10],
  fightdownwanbtn: ['iminscore', -10_000],
  fightdownqianbtn: ['iminscore', -1000],
  fightupqianbtn: ['iminscore', 1000],
  fightupwanbtn: ['iminscore', 10_000],
  vipdownonebtn: ['iminviplv', -1],
  vipuponebtn: ['iminviplv', 1],
} as const;

/** Whom the league lets in without asking: officers set the level, power and VIP level from which the door stands open. */
export class leaguesettingpanel extends panelbase {
  toggleAutomatic!: Toggle;
  toggleManual!: Toggle;
  lblLevel!: Label;
  lblPower!: Label;
  lblVip!: Label;
  private terms = { busequickapply: false, iminlv: 0, iminscore: 0, iminviplv: 0 };

  override show(father: PanelOwner | null): void {
    super.show(father);
    this.reset();
  }
  /** Back to what holds. */
  private reset(): void {
    const { busequickapply = false, iminlv = 0, iminscore = 0, iminviplv = 0 } = getUserDb('leagueDataDB')?.stqasetting ?? {};
    this.terms = { busequickapply, iminlv, iminscore, iminviplv };
    this.refresh();
  }
  private refresh(): void {
    const { busequickapply, iminlv, iminscore, iminviplv } = this.terms;
    (busequickapply ? this.toggleAutomatic : this.toggleManual).checked = true;
    this.lblLevel.text = getTips('lvtips', iminlv);
    this.lblPower.text = String(iminscore);
    this.lblVip.text = getTips('lvtips', iminviplv);
  }
  private submit(): void {
    const terms = { ...this.terms };
    ask(cmd.CMD_QUICK_APPLY_SETTING_LEAGUE, { stquickapplysetting: terms }, () => {
      showToast(getTips('submitsuccess'));
      const league = getUserDb('leagueDataDB');
      if (league) league.stqasetting = create(TLeagueQuickApplySettingSchema, terms);
      this.reset();
    });
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    const { name } = event.target;
    if (name === 'btnclose') this.hide(true);
    else if (name === 'submitbtn') this.submit();
    else if (name === 'resetbtn') this.reset();
    else if (name === 'toggleAutomatic' || name === 'toggleManual') this.terms.busequickapply = name === 'toggleAutomatic';
    else if (name in steps) {
      const [term, step] = steps[name as keyof typeof steps];
      this.terms[term] = Math.max(0, this.terms[term] + step);
      this.refresh();
    }
  }
}
