/*
 * Edits the league's quick-entry terms on a private copy and sends them off on submit. Buttons
 * change terms, and refresh writes them to the labels and toggles. The league data in leagueDataDB
 * is touched only after the server has accepted, and reset reads from there, so it returns to the
 * last terms known to be in force.
 */
import { getTips } from '../data/configdata';
import { getUserDb } from '../data/userdata';
import type { Label, Toggle } from '../engine';
import { ask } from '../net/ask';
import { ParamWrapper_SORP as cmd, create, TLeagueQuickApplySettingSchema } from '../proto';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import type { Taps } from '../shell/taps';
import { showToast } from '../shell/toasts';

/** Whom the league lets in without asking: officers set the level, power and VIP level from which the door stands open. */
export class leaguesettingpanel extends panelbase {
  toggleAutomatic!: Toggle;
  toggleManual!: Toggle;
  lblLevel!: Label;
  lblPower!: Label;
  lblVip!: Label;
  /**
   * The working copy, which may differ from the league's data until it is submitted or reset.
   */
  private terms = { busequickapply: false, iminlv: 0, iminscore: 0, iminviplv: 0 };

  override show(father: PanelOwner | null): void {
    super.show(father);
    this.reset();
  }
  /** Drops unsaved changes: shows the terms that are in force. */
  private reset(): void {
    // A league without settings, or no league data at all, shows manual entry with all limits at
    // 0.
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
    // A copy, so that taps made while the request is under way don't alter the terms stored on
    // success.
    const terms = { ...this.terms };
    ask(cmd.CMD_QUICK_APPLY_SETTING_LEAGUE, { stquickapplysetting: terms }, () => {
      showToast(getTips('submitsuccess'));
      const league = getUserDb('leagueDataDB');
      // Has to come before reset, which reads these settings back; the other way round the panel
      // would show the old terms again. That reset also drops changes made since the submit.
      if (league) league.stqasetting = create(TLeagueQuickApplySettingSchema, terms);
      this.reset();
    });
  }

  /**
   * Limits stop at 0 and have no upper bound here: level 4 less 10 gives 0, and a further 1 up
   * gives 1.
   */
  private add(term: 'iminlv' | 'iminscore' | 'iminviplv', step: number): void {
    this.terms[term] = Math.max(0, this.terms[term] + step);
    this.refresh();
  }
  protected override readonly taps: Taps = {
    submitbtn: () => this.submit(),
    resetbtn: () => this.reset(),
    // Only the flag is set, without a refresh, since no label depends on it.
    toggleAutomatic: () => {
      this.terms.busequickapply = true;
    },
    toggleManual: () => {
      this.terms.busequickapply = false;
    },
    leveldowntenbtn: () => this.add('iminlv', -10),
    leveldownonebtn: () => this.add('iminlv', -1),
    leveluponebtn: () => this.add('iminlv', 1),
    leveluptenbtn: () => this.add('iminlv', 10),
    fightdownwanbtn: () => this.add('iminscore', -10_000),
    fightdownqianbtn: () => this.add('iminscore', -1000),
    fightupqianbtn: () => this.add('iminscore', 1000),
    fightupwanbtn: () => this.add('iminscore', 10_000),
    vipdownonebtn: () => this.add('iminviplv', -1),
    vipuponebtn: () => this.add('iminviplv', 1),
  };
}
