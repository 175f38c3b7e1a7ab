/*
 * Fills a poster from the last notice of its type, and leaves everything as built if there is
 * none. fill writes the texts, places the generals and builds the rows below them. It also keeps
 * the ids of the generals, which decide what detail buttons are shown and what these open.
 */
import buildRow from '../../../assets/prefabs/notice/noticeurl';
import { getTips } from '../../data/configdata';
import { getAllAvailableNoticeMsg, mirror } from '../../data/datamanager';
import type { Label, Node } from '../../engine';
import { SCROLL_SHOW_TYPE_SINGLE, type TScrollMsgCF } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { periodText, placeGeneral } from './noticefigure';
import { noticeRows } from './noticerows';

/** Above a figure of 300 units. */
const NAME_HEIGHT = 330;
const ROWS_Y = -205;

/** A poster that announces two generals. */
export class noticecontentpet extends panelbase {
  lblHeads!: Label[];
  lblTips!: Label[];
  lblTime!: Label;
  /** The second general stands in the first node, the first one in the second. */
  figureNodes!: Node[];
  btnDetail1!: Node;
  btnDetail2!: Node;
  content!: Node;
  private ids: number[] = [];

  override show(father: PanelOwner | null): void {
    super.show(father);
    const notice = getAllAvailableNoticeMsg()[SCROLL_SHOW_TYPE_SINGLE]?.at(-1);
    if (notice) this.fill(notice);
  }

  private fill({ stitle, sheadline, ssubtitle, vextraid, ibegintime, iendtime }: TScrollMsgCF): void {
    const titles = stitle.split('|');
    // The title holds one heading for each label, parted by "|"; a label without a part of its own
    // is blanked.
    this.lblHeads.forEach((label, i) => {
      label.text = titles[i] ?? '';
    });
    const tips = [getTips('petnoticetips1'), getTips('petnoticetips2', sheadline), getTips('wishcalltips3')];
    this.lblTips.forEach((label, i) => {
      label.text = tips[i];
    });
    this.lblTime.text = `${getTips('activitytime')}：\n${periodText(ibegintime, iendtime)}`;

    this.ids = ssubtitle.split('|').map(Number).filter(Boolean);
    // placeGeneral clears only the slot that it fills, so with a single id the other one would
    // keep its former figure.
    for (const node of this.figureNodes) node.destroyAllChildren();
    // The first id goes to the second node and faces left, the second id to the first node,
    // unmirrored.
    for (const [i, id] of this.ids.entries()) placeGeneral(this.figureNodes[i ? 0 : 1], id, NAME_HEIGHT, i ? 1 : -1);
    // The buttons follow the nodes: the second opens the first id and needs one general, the first
    // opens the second id and needs two.
    this.btnDetail2.active = this.ids.length > 0;
    this.btnDetail1.active = this.ids.length > 1;

    this.content.destroyAllChildren();
    const rows = noticeRows(vextraid, buildRow, () => {
      // Who comes back from there finds the poster again.
      mirror.showPetActive = false;
    });
    rows.forEach(({ node }, i) => {
      // A single row stands at -324. Two stand at 200 * 0 - 430 = -430 and 200 * 1 - 430 = -230.
      this.content.addChild(node.setPosition(rows.length === 1 ? -324 : 200 * i - 430, ROWS_Y));
    });
  }

  protected override readonly taps: Taps = {
    // Shown only with two ids or more, so ids[1] exists whenever this can be tapped.
    btnDetail1: () => commpanelmanager.showCommonGeneralInfoPanel(this, this.ids[1]),
    btnDetail2: () => commpanelmanager.showCommonGeneralInfoPanel(this, this.ids[0]),
  };
}
