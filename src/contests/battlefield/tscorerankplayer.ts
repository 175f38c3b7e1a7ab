/*
 * Fills one row of a ranking from a server record and remembers both record and index. The bound
 * parts are optional, so the same code serves different looks, and a part that isn't bound is
 * passed over.
 */
import type { playerhead } from '../../common/playerhead';
import { getCareerClassName } from '../../data/configdata';
import { Component, type Label, type Node, type Picture, type Sprite } from '../../engine';
import type { TScoreRankPlayer } from '../../proto';

/** Somebody on a ranking, or a league. Looks bind whatever they want to show. */
export class tscorerankplayer extends Component {
  index = -1;
  /** Behind every second row. */
  interlaceVisibleBackground?: Node;
  silkBanner?: Sprite;
  silkBannerFrames: readonly Picture[] = [];
  lblRank?: Label;
  head?: playerhead;
  lblNick?: Label;
  lblLeagueName?: Label;
  lblPlayerClass?: Label;
  lblScore?: Label;
  lblCareerPoint?: Label;
  scoreRankPlayer: TScoreRankPlayer | null = null;

  updateItem(index: number, record: TScoreRankPlayer | null | undefined): void {
    this.index = index;
    // An empty record changes the index alone; texts and pictures stay as they were.
    if (!record) return;
    this.scoreRankPlayer = record;
    if (this.interlaceVisibleBackground) this.interlaceVisibleBackground.active = index % 2 === 1;
    this.head?.createByServerData(record);
    // With three frames, index 0 gets the first silk and hides its number, while index 3 has none
    // and shows 4.
    const silk = this.silkBannerFrames[index];
    if (this.silkBanner) this.silkBanner.node.active = silk !== undefined;
    if (this.silkBanner && silk) this.silkBanner.picture = silk;
    if (this.lblRank) this.lblRank.node.active = !silk;
    write(this.lblRank, index + 1);
    write(this.lblNick, record.snick);
    write(this.lblLeagueName, record.sleaguename);
    // A negative class hides the label, though its text is still written below.
    if (this.lblPlayerClass) this.lblPlayerClass.node.active = record.iplayerclass >= 0;
    write(this.lblPlayerClass, getCareerClassName(record.iplayerclass));
    write(this.lblScore, record.iscore);
    write(this.lblCareerPoint, record.iscore);
  }
}

function write(label: Label | undefined, text: string | number): void {
  if (label) label.text = String(text);
}
