import { getItemCF, getTips } from '../../data/configdata';
import { getBeautyDb } from '../../data/datamanager';
import { type Button, Component, type Label, type Picture, type Sprite } from '../../engine';
import { showToast } from '../../shell/toasts';
import { frameOf, headOf } from './beautygalaxystar';

export type OnSelected = (index: number, beautyId: number) => void;
const [KNOWN, STRANGER] = ['#FFFFFF', '#888888'];

/** One who may shine on the star: her face, her name, and the button that sends her up. */
export class beautygalaxyselectitem extends Component {
  sprFace!: Sprite;
  sprBg!: Sprite;
  lblName!: Label;
  btnSelecet!: Button;
  lblButton!: Label;
  /** Of the button: to be chosen, and already up there. */
  sprfButton!: readonly Picture[];
  private index = 0;
  private beautyId = 0;
  private placed = false;
  private callback: OnSelected | null = null;

  override onLoad(): void {
    // Taps on a button that can't be used arrive, too, and are told why.
    this.btnSelecet.node.listen('touchend', () => {
      if (!this.btnSelecet.interactable) showToast(getTips('notgetbeauty'));
    });
  }
  setData(index: number, beautyId: number, placed: boolean, callback: OnSelected): void {
    Object.assign(this, { index, beautyId, placed, callback });
    this.sprFace.picture = headOf(beautyId);
    this.sprBg.picture = frameOf(beautyId);
    this.lblName.text = getItemCF(beautyId)?.sitemname || getTips('temporarynotopen');
    const isOwned = getBeautyDb(beautyId) !== null;
    this.sprFace.node.color = isOwned ? KNOWN : STRANGER;
    const { btnSelecet } = this;
    btnSelecet.interactable = isOwned;
    btnSelecet.pictures.normal = this.sprfButton[placed ? 1 : 0];
    // One that can't be used has its own picture already.
    if (isOwned) btnSelecet.sprite!.picture = btnSelecet.pictures.normal!;
    this.lblButton.text = getTips(placed ? 'alreadyactive' : 'replace');
  }

  onBtnClick(): void {
    if (!this.placed) this.callback?.(this.index, this.beautyId);
  }
}
