/*
 * Fills a poster from two sources: the last notice of its type gives the tips and the generals,
 * the running activity gives the period and the player's count. All of this happens in show, which
 * also keeps the ids of the generals, so that a tap on a figure can open the right sheet later.
 */
import { TIME_LIMIT_ACTIVITY_TYPE } from '../../data/activitykinds';
import { getTips } from '../../data/configdata';
import {
  getAllAvailableNoticeMsg,
  getKpiActiveCF,
  getKpiActiveDBmap,
  getKpiActiveKey,
  getMainActivitySORPType,
} from '../../data/datamanager';
import type { Label, Node } from '../../engine';
import { KPI_ACTIVE_LOTTERY_ADVANCED_WANTED, SCROLL_SHOW_TYPE_LOTTERY_ADVANCED } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { getCanvas } from '../../shell/navigation';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { periodText, placeGeneral } from './noticefigure';

/** Below the feet: high hats and weapons need the room above. */
const NAME_HEIGHT = -25;

/** A poster for the days in which the golden posters bring more. */
export class noticecontentdrawhigh extends panelbase {
  lblTips1!: Label;
  lblTips2!: Label;
  lblTime!: Label;
  /** How many posters the player has torn off. */
  lblCount!: Label;
  figureNodes!: Node[];
  private ids: number[] = [];

  override show(father: PanelOwner | null): void {
    super.show(father);
    const notice = getAllAvailableNoticeMsg()[SCROLL_SHOW_TYPE_LOTTERY_ADVANCED]?.at(-1);
    const kind = getKpiActiveKey(KPI_ACTIVE_LOTTERY_ADVANCED_WANTED);
    const activity = kind === null ? null : getKpiActiveCF(kind);
    // The key is compared with null, as a key of 0 would be valid. Without an activity neither
    // texts nor figures are set.
    if (kind === null || !activity) return;
    if (notice) {
      // The headline carries a number for the tip: "3" gives 3, and text that doesn't begin with a
      // number gives 0.
      this.lblTips1.text = getTips('drawhightips1', Number.parseInt(notice.sheadline, 10) || 0);
      this.lblTips2.text = getTips('drawhightips2');
      this.lblTime.text = `${getTips('activitytime')}：${periodText(activity.ibegintime, activity.iendtime)}`;
      // Zeros and anything that isn't a number drop out, and later ids move up: "101|0|102"
      // becomes 101 and 102.
      this.ids = notice.ssubtitle.split('|').map(Number).filter(Boolean);
      // Nodes beyond the last id are left as they are. The third figure is mirrored to face the
      // other way.
      this.figureNodes.forEach((node, i) => {
        if (this.ids[i]) placeGeneral(node, this.ids[i], NAME_HEIGHT, i === 2 ? -1 : 1);
      });
    }
    // Stands outside the block above, so the count is shown even when there is no notice.
    const record = getKpiActiveDBmap()?.[getMainActivitySORPType(kind) ?? 0];
    // A count of "12.7" is shown as 12, an unreadable one as 0.
    if (record) this.lblCount.text = getTips('avulsion', Math.trunc(Number(record.icurcount)) || 0);
  }

  private tellOf(figure: number): void {
    // A place without a general has no id, so a tap there does nothing.
    if (this.ids[figure]) void commpanelmanager.showCommonGeneralInfoPanel(this, this.ids[figure]);
  }
  protected override readonly taps: Taps = {
    figure0: () => this.tellOf(0),
    figure1: () => this.tellOf(1),
    figure2: () => this.tellOf(2),
    btngoto: () => {
      const { WANTED_REACH_STANDARD_AWARD } = TIME_LIMIT_ACTIVITY_TYPE;
      commpanelmanager.showMainActivityPanel(getCanvas(), undefined, undefined, WANTED_REACH_STANDARD_AWARD);
    },
  };
}
