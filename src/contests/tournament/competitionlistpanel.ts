import { getTips } from '../../data/configdata';
import type { ClickEvent, Label, Toggle } from '../../engine';
import { otherwise } from '../../net/ask';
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
    this.showMine({ imyrank: 0, imyscore: 0 });
    this.switchTab(own || 1, own ? this.showMine : undefined);
  }
  private readonly showMine = ({ imyrank, imyscore }: Pick<TGetScoreRankParamOut, 'imyrank' | 'imyscore'>): void => {
    this.ranklab.text = imyrank ? String(imyrank) : getTips('noranktip');
    this.scorelab.text = String(imyscore);
  };
  private switchTab(lantern: number, also?: (reply: TGetScoreRankParamOut) => void): void {
    this.lantern = lantern;
    for (const [i, toggle] of this.toggles.entries()) toggle.checked = i === lantern - 1;
    const show = (reply: TGetScoreRankParamOut) => {
      also?.(reply);
      if (lantern === this.lantern) this.list.show(reply.vplayers);
    };
    // Nobody stands under another lantern, whose tab can be tapped again.
    const forget = () => {
      if (lantern !== this.lantern) return;
      this.lantern = 0;
      this.list.show([]);
    };
    askLantern(lantern, LISTED, show, otherwise(forget));
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    if (event.target.name === 'btnclose') return this.hide(true);
    const chosen = this.toggles.findIndex(({ node }) => node === event.target) + 1;
    if (chosen && chosen !== this.lantern) this.switchTab(chosen);
  }
}
