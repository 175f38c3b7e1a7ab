import { neckOf } from '../../art/puppet';
import { petType } from '../../data/constants';
import { getPetCharacter } from '../../data/datamanager';
import { Component, type Point } from '../../engine';
import { postEffect } from '../../shell/music';
import { spinectrl } from '../../shell/widgets/spinectrl';
import { pet } from '../pet';

/** Everybody fills the stage, but a giant stays a giant: height of his head's crown, and the least and most he is enlarged. */
const CROWN = 430;
const SCALE = [1.3, 1.6] as const;
const HEAD = 82;
const SHADOW = '#14140F';

/** Whom to show: an own general by his own number, anybody else by the general's. */
interface Role {
  readonly form?: number;
  readonly skin?: number;
}

/** The general himself, large on the boards: he breathes, and strikes when he is tapped. */
export class petactor extends Component {
  private figure: pet | null = null;
  private presence = 255;

  show(id: number, { form = 0, skin }: Role = {}): void {
    const figure = (this.figure ??= this.enter());
    if (!figure) return;
    figure.setNodeColor('#ffffff', true);
    figure.initHero(id, false, 0, skin);
    if (form > 1) figure.resetSkinByMode(id, form);
    const neck = neckOf(figure.petid);
    figure.node.scale = Math.max(SCALE[0], Math.min(SCALE[1], CROWN / (neck.y + HEAD * neck.head)));
  }
  private enter(): pet | null {
    const node = getPetCharacter(0, petType.petBody);
    if (!node) return null;
    this.node.addChild(node);
    const figure = node.getComponent(pet);
    if (figure) Object.assign(figure, { isLarge: true, presence: this.presence });
    return figure;
  }

  /** In a costume that he may try on; a shadow where the player doesn't have it. */
  tryOn(id: number, skin: number, isShadow: boolean): void {
    this.figure?.setNodeColor(isShadow ? SHADOW : '#ffffff', true);
    this.figure?.initHero(id, false, 0, skin);
  }
  /** His quality may have given him a new form. */
  refreshForm(id: number): void {
    this.figure?.resetSkin(id);
  }

  /** How much of him is seen, whoever it is: 255 is all. */
  setPresence(opacity: number): void {
    this.presence = opacity;
    if (!this.figure) return;
    this.figure.presence = opacity;
    this.figure.node.opacity = opacity;
  }

  /** He strikes if the point is on him. */
  strike(point: Point): void {
    const { figure } = this;
    if (!figure) return;
    const { x, y } = figure.node.toNode(point);
    if (Math.abs(x) >= figure.getWidth() / 2 || y < 0 || y >= figure.getHeight()) return;
    postEffect(`pet_${figure.petid}`);
    const spine = figure.getComponent(spinectrl);
    if (spine?.isIdle()) spine.attack('attack01');
  }
}
