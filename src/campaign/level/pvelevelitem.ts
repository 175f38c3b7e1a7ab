import type { commonstaritem } from '../../common/commonstaritem';
import { getNumberValue } from '../../data/configdata';
import { Component, type Label, type Node } from '../../engine';
import { LevelKind } from './fightlaunch';

type Tapped = (cell: pvelevelitem) => void;

/** A level in a list of its land's: its number, whether a beauty or a story waits there, and the stars that the player has won. */
export class pvelevelitem extends Component {
  lblLevel!: Label;
  beautyflag!: Node;
  /** One of them lies behind the number. */
  plainbg!: Node;
  plotbg!: Node;
  stars!: readonly commonstaritem[];
  clickeffect!: Node;

  private level = 0;
  private tapped: { target: unknown; run: Tapped } | null = null;

  setData(chapter: number, level: number, stars: number): void {
    const value = (column: string) => getNumberValue('pvelevel', 1000 * chapter + level, column);
    this.level = level;
    this.lblLevel.text = String(level);
    this.beautyflag.active = value('beauty') > 0;
    this.plotbg.active = value('lvl_type') !== LevelKind.Beauty && value('plot') > 0;
    this.plainbg.active = !this.plotbg.active;
    for (const [i, star] of this.stars.entries()) star.setData(i < stars ? 1 : 2);
  }
  getLevel(): number {
    return this.level;
  }

  setCallBack(target: unknown, run: Tapped): void {
    this.tapped = { target, run };
  }
  showEffect(shown: boolean): void {
    this.clickeffect.active = shown;
  }
  /** Whoever is chosen already hears of no more taps. */
  onBtnClick(): void {
    if (!this.clickeffect.active) this.tapped?.run.call(this.tapped.target, this);
  }
}
