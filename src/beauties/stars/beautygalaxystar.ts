import { petType } from '../../data/constants';
import { getBeautyName, getBeautyPicUrl, getQualityFrame } from '../../data/datamanager';
import { Component, type Label, type Node, type Picture, type Sprite, type Toggle } from '../../engine';
import { resmanager } from '../../shell/resmanager';

/** Tells which star was tapped, and whether somebody is to be chosen for it. */
type StarRelay = (position: number, openPicker?: boolean) => void;

export const headOf = (beauty: number): Picture | null =>
  resmanager.picture('beautyhead', getBeautyPicUrl(beauty, petType.petHead));
export const frameOf = (beauty: number): Picture | null => resmanager.picture('frame', getQualityFrame(beauty, true) ?? '');

/** A star: her face in a golden ring, or an empty circle that waits for somebody. */
export class beautygalaxystar extends Component {
  toggle!: Toggle;
  sprBg!: Sprite;
  sprCheckMask!: Sprite;
  sprBeatuyFace!: Sprite;
  /** Her face with the round window around it. */
  faceNode!: Node;
  lblName!: Label;
  nodeAddBeautyBtn!: Node;
  nodeRedPoint!: Node;
  sprfCircle!: readonly Picture[];
  position = 0;
  beautyId = 0;
  private relay: StarRelay | null = null;
  /** This very tap has chosen the star. */
  private justChosen = false;

  override onLoad(): void {
    this.toggle.onChange = () => this.onToggle();
  }

  setData(position: number, beautyId: number, relay: StarRelay, selected = false): void {
    this.position = position;
    if (beautyId) this.replaceBeautyFace(beautyId);
    else {
      this.beautyId = 0;
      this.setFilled(false);
      this.sprBg.picture = this.sprCheckMask.picture = this.sprfCircle[0];
    }
    this.toggle.checked = selected;
    this.relay = relay;
  }
  setRedPoint(on: boolean): void {
    this.nodeRedPoint.active = on;
  }
  replaceBeautyFace(beautyId: number): void {
    this.beautyId = beautyId;
    this.sprBeatuyFace.picture = headOf(beautyId);
    this.sprBg.picture = this.sprCheckMask.picture = frameOf(beautyId);
    this.lblName.text = getBeautyName(beautyId);
    this.setFilled(true);
    this.setRedPoint(false);
  }
  private setFilled(filled: boolean): void {
    this.faceNode.active = this.lblName.node.active = filled;
    this.nodeAddBeautyBtn.active = !filled;
    this.toggle.interactable = filled;
  }

  onToggle(): void {
    this.justChosen = true;
    this.relay?.(this.position);
  }
  /** Every tap on her, after `onToggle`: one on the chosen star calls for somebody else. */
  onToggle2(): void {
    const isSecond = this.toggle.checked && !this.justChosen;
    this.justChosen = false;
    if (isSecond) this.relay?.(this.position, true);
  }
  /** The plus of an empty star. */
  onBtnClick(): void {
    this.toggle.checked = true;
    this.relay?.(this.position, true);
  }
}
