import type { commonstaritem } from '../../common/commonstaritem';
import { type ClipPlayer, Component, type Label, type Picture, type Sprite } from '../../engine';
import type { TPositionInfo } from '../../proto';
import { lightStars, STARS } from './war';

interface Owner {
  showChallengePanel(place: number, position: TPositionInfo): void;
}

/** A lantern over somebody's house: who guards it, how strong he is, and which of its three stars still shine. */
export class leaguewarhouseitem extends Component {
  numlbl!: Label;
  namelbl!: Label;
  powerlbl!: Label;
  stars!: readonly commonstaritem[];
  house!: Sprite;
  lantern!: Sprite;
  housenode!: ClipPlayer;
  /** House and ruins of each side, and the lantern of a place with so many stars taken. */
  looks!: Readonly<
    Record<'enemy' | 'own', readonly [house: Picture, ruins: Picture, lantern: (place: number, taken: number) => Picture]>
  >;

  father: Owner | null = null;
  index = 0;
  positionInfo: TPositionInfo | null = null;

  setData(father: Owner, index: number, positionInfo: TPositionInfo, isEnemy = true): void {
    Object.assign(this, { father, index, positionInfo });
    const { istarnum, snick, iscore } = positionInfo;
    this.numlbl.text = String(index + 1);
    this.namelbl.text = snick;
    this.powerlbl.text = String(iscore);
    lightStars(this.stars, istarnum);
    const isRuined = istarnum >= STARS;
    const [house, ruins, lantern] = this.looks[isEnemy ? 'enemy' : 'own'];
    this.house.picture = isRuined ? ruins : house;
    this.lantern.picture = lantern(index, Math.min(STARS, istarnum));
    const clip = isRuined ? 'fangzi_2' : 'fangzi_1';
    if (this.housenode.playing !== clip) this.housenode.play(clip);
  }
  onBtnClick(): void {
    if (this.positionInfo) this.father?.showChallengePanel(this.index + 1, this.positionInfo);
  }
}
