import type { characterfullbody } from '../../common/characterfullbody';
import { getMonsterCF, getTips } from '../../data/configdata';
import { Component, type Label, type Node, type ProgressBar } from '../../engine';
import { lifeOf, type Prey } from './prey';

interface Fame {
  readonly tip: string;
  readonly colour: string;
  readonly shadow: string;
}
/** By grade. */
const fames: Readonly<Record<number, Fame>> = {
  3: { tip: 'epic', colour: '#536683', shadow: '#b4937f' },
  4: { tip: 'legend', colour: '#70537f', shadow: '#f4bb89' },
  5: { tip: 'myth', colour: '#d6cb5d', shadow: '#ef6868' },
};
const LEAST_GRADE = 2;
const FALLEN = '#A9A9A9';

/** Somebody on the ridge before the moon, with the life he has left and the poster that tells who he is. */
export class wantedkiller extends Component {
  figure!: characterfullbody;
  /** Holds everything except the figure; hidden when there is nobody to hunt. */
  info!: Node;
  poster!: Node;
  bar!: ProgressBar;
  lblHp!: Label;
  lblTitle!: Label;
  lblTitleShadow!: Label;
  stars!: readonly Node[];
  lblName!: Label;
  lblLevel!: Label;
  lblFinder!: Label;
  lblLife!: Label;
  fallen!: Node;
  private shown = 0;

  /** `finder` is the player who found the killer; null for the killers' master. */
  show(prey: Prey | null, finder: string | null): void {
    this.figure.node.active = this.info.active = prey !== null;
    if (!prey) return;
    const life = lifeOf(prey);
    if (life) {
      this.bar.progress = life.part;
      this.lblHp.text = life.text;
    }
    const row = getMonsterCF(prey.ibossid);
    this.lblName.text = row?.name ?? '';
    this.lblLevel.text = getTips('lvtips', prey.ibosslv);
    for (const [i, star] of this.stars.entries()) star.active = i < prey.ibossimportant - LEAST_GRADE;
    const fame = fames[prey.ibossimportant];
    if (fame) {
      this.lblTitle.text = this.lblTitleShadow.text = getTips(fame.tip);
      this.lblTitle.node.color = fame.colour;
      this.lblTitleShadow.node.color = fame.shadow;
    }
    this.lblFinder.node.active = finder !== null;
    if (finder) this.lblFinder.text = `${getTips('discoverer')}: ${finder}`;
    const general = Number(row?.general_id) || 0;
    if (general && general !== this.shown) this.figure.setCharacterID(general, this.figure.node);
    this.shown = general;
    this.fallen.active = !prey.icurhp;
    const body = this.figure.fullBody;
    if (body) body.node.color = prey.icurhp ? '#FFFFFF' : FALLEN;
  }
}
