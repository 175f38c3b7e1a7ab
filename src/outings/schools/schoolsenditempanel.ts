/*
 * Lets the player choose how many gifts to send to a school and previews what they bring. The
 * buttons change one shared number, and loadInfo redraws everything from it and from the school's
 * standing. Sending asks the server first; the answer resets the number, then refreshes this panel
 * and its owner, and lets the owner open a story that the gift has brought.
 */
import type { innerguide } from '../../common/innerguide';
import { getItemCF, getTips } from '../../data/configdata';
import { getItemCount, getSchoolColorByLv, getSchoolData, getSchoolEvent, getSchoolPrestigeTips } from '../../data/datamanager';
import type { Label } from '../../engine';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd, ITEMID_PRESTIGE } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { progressbar } from '../../shell/widgets/progressbar';
import { wayOf } from './standing';

const [ENOUGH, LACKING] = ['#3E2415', '#B8200F'];
/** At the top there is no next level to stop at. */
const MOST = 1000;
const HIGHEST = 4;

interface Owner extends PanelOwner {
  onRefresh(): void;
  /** Opens the school's story if there are others than so many now. */
  tellNews(before: number): void;
  readonly guide?: innerguide;
}

/** Gifts for a school: they bring prestige, and lamp flowers to study by. */
export class schoolsenditempanel extends panelbase {
  declare father: Owner | null;
  levellab!: Label;
  nextlab!: Label;
  bar!: progressbar;
  wenmolab!: Label;
  addlab!: Label;
  numlab!: Label;
  costlab!: Label;

  private schoolid = 1;
  private num = 1;

  override show(father: PanelOwner | null, school = 1): void {
    super.show(father);
    // The panel can be shown again for another school, so the number goes back to one each time.
    Object.assign(this, { schoolid: school, num: 1 });
    this.loadInfo();
  }

  private get worth(): number {
    return getItemCF(ITEMID_PRESTIGE)?.iaddvalue ?? 0;
  }
  /** As many as lead to the next level, if there are so many. */
  private get maxadd(): number {
    const way = wayOf(this.schoolid);
    // Rounded up, so that the last piece reaches the level: 100 missing points at 20 each need 5
    // pieces, and 10 missing points still need 1. On the highest level nothing is missing, and
    // MOST applies; what the player owns limits both.
    const needed = way ? Math.ceil((way.to - way.prestige) / this.worth) : 0;
    return Math.min(needed > 0 ? needed : MOST, getItemCount(ITEMID_PRESTIGE));
  }

  loadInfo(): void {
    const [way, { worth, num }] = [wayOf(this.schoolid), this];
    if (!way || !worth) return;
    const { level, levels, prestige, from, to } = way;
    const isFull = level >= levels;
    // The bar counts from the start of the level: 130 points between 100 and 300 are 30 of 200. On
    // the highest level both ends are equal, so 1 stands in to avoid dividing by zero.
    const [current, max] = isFull ? [prestige, 1] : [prestige - from, to - from];
    this.levellab.text = getSchoolPrestigeTips(level) || getTips('prestige0');
    this.levellab.node.color = getSchoolColorByLv(level + 1);
    this.nextlab.text = level < HIGHEST ? getSchoolPrestigeTips(level + 1) : '';
    this.nextlab.node.color = getSchoolColorByLv(level + 2);
    this.wenmolab.text = String(getSchoolData(this.schoolid)?.isp ?? 0);
    this.addlab.text = `+${num * worth}`;
    this.numlab.text = String(num);
    const owned = getItemCount(ITEMID_PRESTIGE);
    this.costlab.text = `${num}/${owned}`;
    this.costlab.node.color = num > owned ? LACKING : ENOUGH;
    // Two pieces at 20 points would make 70 of those 200. The sum may pass the end of the level:
    // the bar stops at full, while the label shows the whole sum.
    const next = current + num * worth;
    this.bar.setPercent(Math.min(1, current / max), true);
    this.bar.setFrontPercent(Math.min(1, next / max));
    this.bar.setLabString(isFull ? getTips('fulllv') : `${next}/${max}`);
  }

  protected override readonly taps: Taps = {
    minusbtn: () => this.setNum(this.num > 1 ? this.num - 1 : this.num),
    plusbtn: () => this.setNum(this.num < this.maxadd ? this.num + 1 : this.num),
    maxbtn: () => this.setMaxNum(),
    sendbtn: () => this.reqSend(),
  };
  private setNum(num: number): void {
    if (num === this.num) return;
    this.num = num;
    this.loadInfo();
  }
  setMaxNum(): void {
    // Without a single piece this sets 0, which reqSend turns away with a toast.
    this.setNum(this.maxadd);
  }

  reqSend(): void {
    if (this.num <= 0) return showToast(getTips('plsinputright'));
    // Counted before the request, because the answer may add an event and tellNews compares with
    // the earlier number.
    const events = getSchoolEvent()?.length ?? 0;
    ask(cmd.CMD_UPGRADE_SECT_PRESTIGE, { isect: this.schoolid, iitemnum: this.num }, () => {
      // The panel may be gone by the time the answer arrives.
      if (!this.isValid) return;
      this.num = 1;
      this.loadInfo();
      this.father?.onRefresh();
      showToast(getTips('sendsuccess'));
      this.father?.tellNews(events);
      this.father?.guide?.goOn();
    });
  }
}
