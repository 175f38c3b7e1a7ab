/*
 * Lets the player set how many points a general shall learn in one school, and sends him there.
 * show() stores the school, the general and an amount of 1; loadInfo() draws everything from these
 * three, so change() just sets a new amount and calls it again. The upper limits, room and the
 * school's isp, are checked in change() when the amount rises. reqDispatch() sends the amount as
 * it stands and closes the panel after the answer.
 */
import { emblem } from '../../art/emblem';
import type { innerguide } from '../../common/innerguide';
import { getCommConfInt, getStringValue, getTips } from '../../data/configdata';
import { getAttName, getGeneralDb, getSchoolData, getServerTime } from '../../data/datamanager';
import { getCountDownTime } from '../../data/times';
import type { Label, Sprite } from '../../engine';
import { ask } from '../../net/ask';
import { COMMCONF_SEND_GENERAL_SP, COMMCONF_SEND_GENERAL_TIME, ParamWrapper_SORP as cmd } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { progressbar } from '../../shell/widgets/progressbar';
import type { schooldispatchitem } from './schooldispatchitem';
import { giftOf, lessonOf, pointsIn, roomFor } from './standing';

const [ENOUGH, LACKING] = ['#3E2415', '#B8200F'];

interface Owner extends PanelOwner {
  onRefresh(): void;
  readonly guide?: innerguide;
}

/** How much the general shall learn: what it takes, how long, and what he gains. */
export class dispatchcommitpanel extends panelbase {
  declare father: Owner | null;
  schoolicon!: Sprite;
  schoolnamelab!: Label;
  attrnamelab!: Label;
  attrlab!: Label;
  attraddlab!: Label;
  bar!: progressbar;
  numlab!: Label;
  timelab!: Label;
  costlab!: Label;
  pet!: schooldispatchitem;

  private schoolid = 1;
  private petid = 0;
  private num = 1;

  override show(father: PanelOwner | null, school = 1, general = 0): void {
    super.show(father);
    // The amount starts at 1 again, so that one chosen for another general isn't carried over;
    // loadInfo() needs all three values set.
    Object.assign(this, { schoolid: school, petid: general, num: 1 });
    this.loadInfo();
  }

  private get studyscore(): number {
    return getCommConfInt(COMMCONF_SEND_GENERAL_SP);
  }
  /** Points learned here, the most possible here, and how many he can add: other schools use up his gift, too. */
  private get room(): { readonly current: number; readonly max: number; readonly maxadd: number } {
    const general = getGeneralDb(this.petid);
    const gift = general ? giftOf(general) : 0;
    const current = pointsIn(general, this.schoolid);
    // One school can take up half the gift: a gift of 300 gives a max of 150. Without a general,
    // max and maxadd are both 0, so nothing can be added.
    return { current, max: gift / 2, maxadd: general ? roomFor(general, this.schoolid) : 0 };
  }

  private loadInfo(): void {
    const { schoolid, num } = this;
    const standing = getSchoolData(schoolid);
    const general = getGeneralDb(this.petid);
    if (!standing || !general) return;
    const { current, max } = this.room;
    const { attribute, gain } = lessonOf(schoolid);
    this.pet.updateItem(0, { type: 0, petid: this.petid, data: general });
    // getCountDownTime takes a moment and not a duration, so the study time, num times the time
    // for one point, is added to the server's clock.
    this.timelab.text = getCountDownTime(getServerTime() + num * getCommConfInt(COMMCONF_SEND_GENERAL_TIME)).countdown;
    this.schoolicon.picture = emblem(`school${schoolid}`);
    this.schoolnamelab.text = getStringValue('schoolbase', schoolid, 'sect_name');
    this.attrnamelab.text = getAttName(attribute);
    this.attrlab.text = String(current * gain);
    this.attraddlab.text = `+${num * gain}`;
    this.numlab.text = String(num);
    const cost = num * this.studyscore;
    this.costlab.text = `${cost}/${standing.isp}`;
    // A cost equal to what is there still counts as enough.
    this.costlab.node.color = cost > standing.isp ? LACKING : ENOUGH;
    // The bar has two layers. With 40 points learned, a max of 100 and 10 to add, the first stands
    // at 0.4, the front one at 0.5, and the label reads 50/100. A max of 0 would divide by zero,
    // so both are then set to 0.
    this.bar.setPercent(max ? current / max : 0, true);
    this.bar.setFrontPercent(max ? Math.min(1, (current + num) / max) : 0);
    this.bar.setLabString(current >= max ? getTips('fulllv') : `${current + num}/${max}`);
  }

  protected override readonly taps: Taps = {
    minusbtn: () => this.change(-1),
    plusbtn: () => this.change(1),
    dispatchbtn: () => this.reqDispatch(),
  };
  private change(by: 1 | -1): void {
    const to = this.num + by;
    const canPay = to * this.studyscore <= (getSchoolData(this.schoolid)?.isp ?? 0);
    // Going up stops at maxadd or when the new amount can't be paid: at 20 a point and 50 in hand,
    // 2 stays 2, since 3 would cost 60. Going down stops at 1 and doesn't ask for the price.
    if (by > 0 ? this.num >= this.room.maxadd || !canPay : to < 1) return;
    this.num = to;
    this.loadInfo();
  }

  reqDispatch(): void {
    if (this.num <= 0) return showToast(getTips('plsinputright'));
    ask(cmd.CMD_SEND_GENERAL_SECT, { isect: this.schoolid, igeneralinsid: this.petid, iaddsp: this.num }, () => {
      // The answer may come when the panel is already gone; nothing of it may be touched then.
      if (!this.isValid) return;
      showToast(getTips('dispatchsuccess'));
      this.father?.onRefresh();
      // The lesson's step for this button awaits the dispatch, so it moves on here, after the
      // answer, and not at the tap.
      this.father?.guide?.goOn();
      this.hide(true);
    });
  }
}
