/*
 * Loads the player's role and keeps the entrance to the night peak up to date. loadInfo takes role
 * and server group from the stored data and fills the hours, the season sheet and the season's
 * end. From then on update rechecks the enter button against the server time, and everySecond
 * counts the season down. When the season runs out, the role is requested again and the cycle
 * starts over. enter leads to the fights or to the choice of a general, handing on dayEndTime
 * either way.
 */
import { getNightPeakServersCF, getTips } from '../../data/configdata';
import * as countdownmanager from '../../data/countdownmanager';
import { getServerTime, setFightFoeNum } from '../../data/datamanager';
import { getCountDownTime, isInServerDay, secondToString } from '../../data/times';
import { getUserDb } from '../../data/userdata';
import type { Button, Label } from '../../engine';
import { ask } from '../../net/ask';
import { reqNightPeakGetRoleInfo } from '../../net/requestprotocol';
import { ParamWrapper_SORP as cmd, SHOP_PRICETYPE_NIGHT_PEAK, type TNightPeakServerCF } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { backScene, showScene } from '../../shell/navigation';
import { openPanel } from '../../shell/openpanel';
import { scenebase } from '../../shell/scenebase';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { nightpeaklinepanel } from './nightpeaklinepanel';
import { seasonEnd, seasonOf, windowEnd, windowsOf } from './seasons';
import { gainOf, type seasonsheet } from './seasonsheet';

const HELP = 15;

/**
 * Writes the fighting windows as one line: windows [a, b] and [c, d] become a~b、c~d, with each
 * second formatted by secondToString.
 */
const hoursOf = (group: TNightPeakServerCF): string =>
  windowsOf(group)
    .map((window) => window.map((second) => secondToString(second, true, true)).join('~'))
    .join('、');

/** The street at the foot of the lamp mountain, where everybody gets ready for the night peak. */
export class nightpeakenterscene extends scenebase {
  override readonly mood = 'contest';
  season!: seasonsheet;
  btnenter!: Button;
  /** What is left of the season. */
  lblSeason!: Label;
  lblHours!: Label;
  private group: TNightPeakServerCF | null = null;
  /**
   * End of the running season; 0 while there is nothing to count, which makes everySecond return
   * at once.
   */
  private seasonEnd = 0;
  /** The second of the day at which the fights that run now end; 0 between them. */
  private dayEndTime = 0;

  protected override readonly eachMorning = (): void => this.reqSendRoleInfo();

  override start(): void {
    super.start();
    this.reqSendRoleInfo();
    countdownmanager.setTickCallback(() => this.everySecond());
    // Has no effect before a season end is known; loadInfo calls it again once there is one.
    this.everySecond();
  }
  override update(): void {
    countdownmanager.update();
    // Checked on every update, so the button opens and closes at the edge of a window without a
    // new request.
    if (this.group) this.refreshEnterBtn(this.group);
  }

  private reqSendRoleInfo(): void {
    // The reply may come after the scene has been left, so isValid is asked before any label is
    // touched.
    reqNightPeakGetRoleInfo(() => this.isValid && this.loadInfo());
  }
  private loadInfo(): void {
    const role = getUserDb('nightPeakRoleInfo');
    const group = getNightPeakServersCF(role?.igroupid);
    // Without a role or a known group the scene keeps its former state, and a group loaded earlier
    // stays in use.
    if (!role || !group) return;
    this.group = group;
    this.lblHours.text = hoursOf(group);
    this.refreshEnterBtn(group);
    this.season.node.active = true;
    this.season.show(role, group);
    this.seasonEnd = seasonEnd(group, getServerTime());
    // Fills the countdown right away instead of leaving the label as it was until the next tick.
    this.everySecond();
  }
  private refreshEnterBtn(group: TNightPeakServerCF): void {
    // Also the value that enter passes on, so button and fight scene work with the same end of the
    // window.
    this.dayEndTime = windowEnd(group, getServerTime());
    this.btnenter.interactable = this.dayEndTime > 0;
  }
  private everySecond(): void {
    if (!this.seasonEnd) return;
    const { countdown, isend } = getCountDownTime(this.seasonEnd, true);
    this.lblSeason.text = countdown;
    if (!isend) return;
    // A new season has begun, with new grades.
    this.seasonEnd = 0;
    this.reqSendRoleInfo();
  }

  /** Whoever has chosen today's champion goes straight on; anybody else chooses first. */
  private enter(): void {
    const role = getUserDb('nightPeakRoleInfo');
    if (!role) return showToast(getTips('temporarynotopen'));
    const foes = getUserDb('nightPeakMatchInfo');
    // Done before the two ways part, so the number of foes is set whether or not a general still
    // has to be chosen.
    if (foes) setFightFoeNum(foes.length);
    const { dayEndTime, group } = this;
    if (isInServerDay(role.ilastselgeneraltime))
      return showScene('NightPeakScene', { fromscene: 'NightPeakEnterScene', result: dayEndTime });
    // The season's category preselects the list of generals; without a loaded group it falls back
    // to 0.
    const category = group ? gainOf(seasonOf(group, getServerTime())).category : 0;
    void openPanel<nightpeaklinepanel>(this, 'nightpeak/nightpeaklinepanel', dayEndTime, category);
  }
  private getAward(): void {
    const done = () => {
      showToast(getTips('getawardsuccess'));
      // Reads the stored role again, so that the season sheet is redrawn after the award has been
      // taken.
      this.loadInfo();
    };
    ask(cmd.CMD_NIGHT_PEAK_GET_SEASON_AWARD, {}, done, { waiting: false });
  }
  protected override readonly taps: Taps = {
    btnClose: () => backScene(),
    btnenter: () => this.enter(),
    btnShop: () => showScene('ShopScene', { fromscene: 'NightPeakScene', type: SHOP_PRICETYPE_NIGHT_PEAK }),
    btnHelp: () => commpanelmanager.showHelpPanel(this, HELP),
    btnGet: () => this.getAward(),
    btnfame: () => openPanel(this, 'nightpeak/nightpeakfamepanel'),
    btnaltar: () => openPanel(this, 'nightpeak/nightpeakaltarpanel'),
  };
}
