import { getDoubleActivityIsInTime, getServerTime } from '../../data/datamanager';
import { getCountDownTime } from '../../data/times';
import { type ClickEvent, Component, type Label, type Node, type Picture, type Sprite } from '../../engine';
import { COMMCONF_DOUBLE_DROP_AWARD_INSTANCE_ACTIVE_TIME } from '../../proto';
import type { Atlas } from '../../shell/pictures';

/** A tab of the activity hub, or of another panel with many pages. */
export interface ActivityTab {
  readonly id: number;
  readonly name: string;
  readonly iconName: string;
  readonly callback: (index: number, tab: ActivityTab) => void;
  isSelect: boolean;
  redPoint?: boolean;
  /** Has started today, and nobody has looked yet; it says so where no red point stands. */
  isNew?: boolean;
  /** Runs out at one of these times. */
  readonly params?: { readonly endTime?: number };
  readonly linkCfg?: { readonly iendtime?: number; readonly iovertime?: number } | null;
  /** A sale has a ground with flowers. */
  readonly isSaleActive?: boolean;
  /** Says so while instances give twice as much. */
  readonly isShowDouble?: boolean;
}

/** One page of many: its picture and name, and what is left of its time. */
export class mainactivitytypeitem extends Component {
  index = -1;
  lblTitle!: Label;
  lblCountDown!: Label;
  sprIcon!: Sprite;
  spraIcon!: Pick<Atlas, 'getSpriteFrame'>;
  nodeRedPoint!: Node;
  nodeNew!: Node;
  bg!: Sprite;
  /** Usual and chosen. */
  itembgFrames!: readonly Picture[];
  itemFlowerbgFrames!: readonly Picture[];
  addSprite!: Node;
  private tab: ActivityTab | null = null;
  private flowerBgEnable = false;

  updateItem(index?: number, tab?: unknown): void {
    if (index !== undefined && tab) Object.assign(this, { index, tab });
    if (!this.tab) return;
    const { name, iconName, isSaleActive, isShowDouble } = this.tab;
    this.lblTitle.text = name;
    this.sprIcon.picture = iconName ? this.spraIcon.getSpriteFrame(iconName) : null;
    this.showMarks();
    this.updateTypeItemCountDown();
    this.setChargeBg(Boolean(isSaleActive));
    this.addSprite.active = Boolean(isShowDouble) && getDoubleActivityIsInTime(COMMCONF_DOUBLE_DROP_AWARD_INSTANCE_ACTIVE_TIME);
  }
  updateSelect(): void {
    this.showSelectBg(Boolean(this.tab?.isSelect));
  }
  setChargeBg(flowers: boolean): void {
    this.flowerBgEnable = flowers;
    this.updateSelect();
  }
  showSelectBg(selected: boolean): void {
    const frames = this.flowerBgEnable ? this.itemFlowerbgFrames : this.itembgFrames;
    this.bg.picture = frames[selected ? 1 : 0];
    this.lblTitle.node.color = selected ? CHOSEN : OTHER;
    this.lblCountDown.node.color = selected ? TIME : OTHER;
  }
  showMarks(): void {
    const { redPoint = false, isNew = false } = this.tab ?? {};
    this.nodeRedPoint.active = redPoint;
    this.nodeNew.active = isNew && !redPoint;
  }
  setCountDownString(text?: string): void {
    this.lblCountDown.node.active = Boolean(text);
    this.lblCountDown.text = text ?? '';
    this.lblTitle.node.y = text ? 12 : 3;
  }
  /** It has no clock of its own; whoever shows the list calls it. */
  updateTypeItemCountDown(): void {
    const { params, linkCfg } = this.tab ?? {};
    const end = params?.endTime || linkCfg?.iendtime || linkCfg?.iovertime;
    this.setCountDownString(end && getServerTime() <= end ? getCountDownTime(end).countdown : '');
  }

  onBtnClick(_event: ClickEvent): void {
    this.tab?.callback(this.index, this.tab);
  }
}
const CHOSEN = '#B8200F';
const TIME = '#2F7A34';
const OTHER = '#F6DFAE';
