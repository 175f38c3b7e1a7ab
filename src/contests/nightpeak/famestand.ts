import { type beauty as Beauty, beauty } from '../../beauties/beauty';
import { getTips } from '../../data/configdata';
import { petType } from '../../data/constants';
import { getBeautyCharacter, getPetCharacter } from '../../data/datamanager';
import { type Button, Component, type Label, type Node } from '../../engine';
import { pet } from '../../generals/pet';
import { HOT_DATA_BEAUTY_HEAD_PIC, HOT_DATA_HEAD_PIC, HOT_DATA_NICK, type THotDataInfo } from '../../proto';

/** How far he stands aside when a beauty is beside him. */
const BESIDE = 62;
/** The beauty is darker, since she stands behind him. */
export const SHADED = '#969696';

export const idIn = ({ mhotdata }: THotDataInfo, key: number): number => Number.parseInt(mhotdata[key] ?? '', 10) || 0;

/** One of the three on the wall: the general, the beauty behind him, and whose they are. */
export class famestand extends Component {
  general!: Node;
  beauty!: Node;
  /** The seal of a vacant place. */
  placeholder!: Node;
  plate!: Node;
  lblName!: Label;
  lblCaption!: Label;
  btnLike!: Button;
  lblLikes!: Label;
  /** Size of the figures. */
  size = 1;
  private hero: pet | null = null;
  private lady: Beauty | null = null;

  /** `withBeauty`: the night peak shows both. */
  showPlayer(card: THotDataInfo, withBeauty: boolean): void {
    this.general.x = withBeauty ? BESIDE : 0;
    this.showGeneral(idIn(card, HOT_DATA_HEAD_PIC));
    this.showBeauty(withBeauty ? idIn(card, HOT_DATA_BEAUTY_HEAD_PIC) : 0);
    this.plate.active = true;
    this.lblName.text = `${card.izoneid}${getTips('purezone')} ${card.mhotdata[HOT_DATA_NICK] ?? ''}`;
  }
  /** The place is vacant, or nobody knows yet whose it is. */
  showNobody(isVacant: boolean): void {
    this.plate.active = this.general.active = this.beauty.active = false;
    this.placeholder.active = isVacant;
    this.lblName.text = '';
  }
  private showGeneral(id: number): void {
    this.general.active = id > 0;
    this.placeholder.active = !id;
    if (!id) return;
    this.hero ??= this.enter(getPetCharacter(id, petType.petBody), this.general)?.getComponent(pet) ?? null;
    this.hero?.initHero(id);
  }
  private showBeauty(id: number): void {
    this.beauty.active = id > 0;
    if (!id) return;
    this.lady ??= this.enter(getBeautyCharacter(id, petType.petBody), this.beauty)?.getComponent(beauty) ?? null;
    this.lady?.setData(id);
    this.lady?.setNodeColor(SHADED, true);
  }
  private enter(figure: Node | null, place: Node): Node | null {
    if (!figure) return null;
    figure.scale = this.size;
    place.addChild(figure);
    return figure;
  }
}
