import { getKingPeakLevelCF } from '../../data/configdata';
import { Component, type Label, type Picture, type Sprite } from '../../engine';
import type { TKingsPeakJueCF } from '../../proto';

/** Name and outline: of a title that is held, and of one that is still to be won. */
const bright = ['#d6dbde', '#65858e'] as const;
const dim = ['#1a272d', '#729aa3'] as const;
const OUTLINE = 2;

/** The flag of a title of the king's peak, with the title's name. */
export class kingpeakflag extends Component {
  sprfFlag!: Sprite;
  lblName!: Label;
  /** The flags by title. */
  sprfKingFlag!: { getSpriteFrame(name: string): Picture | null };
  curShowLevelCF: TKingsPeakJueCF | null = null;

  setLevel(level: number | string): void {
    this.sprfFlag.picture = this.sprfKingFlag.getSpriteFrame(String(level));
    this.curShowLevelCF = getKingPeakLevelCF(Number(level)) ?? null;
    if (this.curShowLevelCF) this.lblName.text = this.curShowLevelCF.ijuename;
  }
  setLabelPosY(y: number): void {
    this.lblName.node.y = y;
  }
  setHighLight(on: boolean): void {
    const [color, outline] = on ? bright : dim;
    this.lblName.node.color = color;
    this.lblName.setStyle({ outline: { color: outline, width: OUTLINE } });
  }
}
