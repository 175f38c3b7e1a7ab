/*
 * Lists the lands by number, up to a few beyond the player's own, and keeps the mark on the one
 * that was chosen last. All entries share one callback, so a cell reports here both after a tap
 * and when it is filled with the land that earns already.
 */
import { getAllData } from '../../data/configdata';
import { getCurIdle, getPveCurrentLevelData } from '../../data/datamanager';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { getCurrentSceneScript } from '../../shell/navigation';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import type { listview } from '../../shell/widgets/listview';
import type { ChapterEntry, pvechapteritem } from './pvechapteritem';
import { landOfFullBox } from './starboxes';

const RULES = 10;
/** How many locked lands are shown beyond the player's own. */
const AHEAD = 3;

/** All lands so far: from one of them the idle income comes. */
export class pvechapterpanel extends panelbase {
  protected override readonly leavesAnimated = true;
  list!: listview;
  private chosen: pvechapteritem | null = null;

  override show(father: PanelOwner | null): void {
    super.show(father, true, true);
    const maxidlechapter = getPveCurrentLevelData().chapter;
    const callback = (cell: pvechapteritem) => this.clickCallBack(cell);
    const entries: ChapterEntry[] = Object.keys(getAllData('pvemap'))
      .map((chapter) => ({ chapterid: Number(chapter), maxidlechapter, callback }))
      .filter(({ chapterid }) => chapterid <= maxidlechapter + AHEAD)
      .sort((a, b) => a.chapterid - b.chapterid);
    // Cleared before the list is shown, since cells may report themselves while they are being
    // filled.
    this.chosen = null;
    // Land 1 stands at index 0. A land with a full chest comes before the one that earns.
    this.list.show(entries, { at: Math.max(0, (landOfFullBox() || getCurIdle()) - 1) });
  }
  private clickCallBack(cell: pvechapteritem): void {
    // The old mark goes first, so choosing the same cell again leaves it marked.
    this.chosen?.showEffect(false);
    this.chosen = cell;
    cell.showEffect(true);
  }

  protected override readonly taps: Taps = {
    btnHelp: () => commpanelmanager.showHelpPanel(getCurrentSceneScript(), RULES),
  };
}
