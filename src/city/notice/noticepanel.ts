import { getAllAvailableNoticeMsg, getServerTime } from '../../data/datamanager';
import type { Node, Toggle } from '../../engine';
import { SCROLL_SHOW_TYPE_ACTIVE, SCROLL_SHOW_TYPE_ALL, SCROLL_SHOW_TYPE_GAME, type TScrollMsgCF } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import type { list } from '../../shell/widgets/list';
import { concernsPlayer, noteSeen } from './audience';
import type { noticecontent } from './noticecontent';
import { noticetitleitem } from './noticetitleitem';

/** Titles that stand above the crier's head. */
const ABOVE_CRIER = 3;

const byWeight = (a: TScrollMsgCF, b: TScrollMsgCF) => b.isortright - a.isortright;

/** What is new in the city and in the game: titles on one side, the chosen notice on the other. */
export class noticepanel extends panelbase {
  btnActivityNotice!: Toggle;
  btnGameNotice!: Toggle;
  titleList!: list;
  /** She has something to say as long as the titles leave her room. */
  crier!: Node;
  noticeContent!: noticecontent;
  currentData: TScrollMsgCF[] = [];
  private notices: Record<number, TScrollMsgCF[]> = {};
  private titles: noticetitleitem[] = [];

  override onLoad(): void {
    super.onLoad();
    this.titleList.initList(this, this.showTitle);
  }
  override show(father: PanelOwner | null): void {
    super.show(father);
    this.notices = getAllAvailableNoticeMsg();
    this.selectZero(SCROLL_SHOW_TYPE_ACTIVE);
  }

  /** Turns to one of the two tabs. Notices for both stand among its own by their weight. */
  selectZero(type: number): void {
    const forAll = this.notices[SCROLL_SHOW_TYPE_ALL] ?? [];
    this.currentData = [...(this.notices[type] ?? []), ...forAll].filter(concernsPlayer).sort(byWeight);
    const tab = type === SCROLL_SHOW_TYPE_ACTIVE ? this.btnActivityNotice : this.btnGameNotice;
    tab.checked = true;
    this.noticeContent.node.active = this.currentData.length > 0;
    this.crier.active = this.currentData.length <= ABOVE_CRIER;
    this.titleList.show(this.currentData, { at: 0 });
    this.titles = this.titleList.node.getComponentsInChildren(noticetitleitem);
    if (this.titles.length) this.select(this.titles[0]);
    noteSeen(this.currentData);
  }

  private showTitle(node: Node, notice: TScrollMsgCF): void {
    const cell = node.getComponent(noticetitleitem)!;
    const now = getServerTime();
    const isNew = notice.inewlabelbegintime <= now && now < notice.inewlabelendtime;
    cell.setData(this.currentData.indexOf(notice), notice.stitle, notice.iflag, isNew);
    cell.setTouchCallFn(this, this.select);
    cell.hideUnderLine();
  }
  private select(chosen: noticetitleitem): void {
    const { sbanner, sheadline, ssubtitle, vextraid } = this.currentData[chosen.position];
    this.noticeContent.setData(sbanner, sheadline, ssubtitle, vextraid);
    for (const title of this.titles) title.setHighLight(title === chosen);
  }

  protected override readonly taps: Taps = {
    btnActivityNotice: () => this.selectZero(SCROLL_SHOW_TYPE_ACTIVE),
    btnGameNotice: () => this.selectZero(SCROLL_SHOW_TYPE_GAME),
  };
}
