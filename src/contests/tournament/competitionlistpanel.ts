import { getTips } from '../../data/configdata';
import type { ClickEvent, Label, Toggle } from '../../engine';
import type { TGetScoreRankParamOut } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { listview } from '../../shell/widgets/listview';
import { askLantern, lanternName, ownLantern } from './lanterns';

/** How many go on to the knockout. */
const LISTED = 8;

/** The best of each lantern, and how the player stands among his own. */
export class competitionlistpanel extends panelbase {
  override bHideClickOut = true;
  toggles!: readonly Toggle[];
  list!: listview;
  ranklab!: Label;
  scorelab!: Label;
  grouplab!: Label;
  private lantern = 0;

  override show(father: PanelOwner): void {
    super.show(father);
    const own = ownLantern();
    this.grouplab.text = lanternName(own);
    // Who has drawn no lantern stands nowhere; anybody else will be told.
    if (!own) this.showMine({ imyrank: 0, imyscore: 0 });
    this.switchTab(own || 1);
  }
  private showMine({ imyrank, imyscore }: Pick<TGetScoreRankParamOut, 'imyrank' | 'imyscore'>): void {
    this.ranklab.text = imyrank ? String(imyrank) : getTips('noranktip');
    this.scorelab.text = String(imyscore);
  }
  private switchTab(lantern: number): void {
    // Nobody stands under another lantern.
    if (lantern !== this.lantern) this.list.clearList();
    this.lantern = lantern;
    for (const [i, toggle] of this.toggles.entries()) toggle.checked = i === lantern - 1;
    askLantern(lantern, LISTED, (reply) => {
      if (lantern === ownLantern()) this.showMine(reply);
      if (lantern === this.lantern) this.list.show(reply.vplayers);
    });
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    if (event.target.name === 'btnclose') return this.hide(true);
    const chosen = this.toggles.findIndex(({ node }) => node === event.target) + 1;
    if (chosen) this.switchTab(chosen);
  }
}
