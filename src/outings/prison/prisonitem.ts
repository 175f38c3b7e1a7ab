import { type LampKind, lampPicture } from '../../art/prison/lamps';
import { type Button, Component, fadeTo, type Label, type Node, repeat, type Sprite, sequence } from '../../engine';
import type { TPrisonLvlCF } from '../../proto';
import type { Taps } from '../../shell/taps';

/** Floors of each half; a lord waits on the last one. */
export const HALF = 15;

/** The number on a floor's lamp: each half of the tower counts from 1. */
export const numberOf = ({ shlvl }: TPrisonLvlCF): string => String(((shlvl - 1) % HALF) + 1);

export interface Tower {
  showLevelInfoPanel(level: TPrisonLvlCF): void;
  showGift(level: TPrisonLvlCF): void;
}

/** A floor of the tower: its lamp burns where the player stands, and is dark above him. */
export class prisonitem extends Component {
  curpos!: Sprite;
  btn!: Button;
  num!: Label;
  glow!: Node;
  giftnode!: Node;
  private tower: Tower | null = null;
  private level: TPrisonLvlCF | null = null;

  setData(tower: Tower, level: TPrisonLvlCF, current: number): void {
    Object.assign(this, { tower, level });
    const { shlvl, vextraaward } = level;
    const isLord = shlvl % HALF === 0;
    const kind: LampKind =
      shlvl === current ? 'here' : shlvl < current ? (isLord ? 'passedlord' : 'passed') : isLord ? 'lockedlord' : 'locked';
    this.curpos.picture = lampPicture(kind);
    // The others do nothing, and leave their room to the gifts.
    this.btn.enabled = kind === 'here';
    this.num.text = shlvl <= current ? numberOf(level) : '';
    this.giftnode.active = vextraaward.length > 0;
    this.glow.stopAllActions();
    this.glow.active = kind === 'here';
    if (kind === 'here') this.glow.runAction(repeat(sequence(fadeTo(0.8, 90), fadeTo(0.8, 255))));
  }

  readonly taps: Taps = {
    curpos: () => this.level && this.tower?.showLevelInfoPanel(this.level),
    giftnode: () => this.level && this.tower?.showGift(this.level),
  };
}
