import { beauty } from '../../beauties/beauty';
import { petType } from '../../data/constants';
import { getBeautyCharacter, getPetCharacter } from '../../data/datamanager';
import { Component, Figure, Node, type Point } from '../../engine';
import { pet } from '../../generals/pet';
import type { TPkTournamentPlayer } from '../../proto';
import type { spinectrl } from '../../shell/widgets/spinectrl';
import { ceremony } from './ceremony';

export const BRIDE = 30_011;
const PLAIN_FACE = 20_001;
/** Sizes on the stage and beside it. */
const SIZE = { bride: [1, 0.62], drum: [1.04, 0.6] } as const;
/** The couple stands this far from the middle, in widths of the stage. */
const APART = 1 / 3;
const HEAD = 290;

/** Who or what stands in the light: the bride, the drum while there is fighting, and at the end the champion beside her. */
export class marrystage extends Component {
  /** In the middle, and at the side. */
  doingplace!: Node;
  idleplace!: Node;
  drumnode!: Node;
  drum!: Figure;
  redbg!: Node;
  /** The wedding behind the couple. */
  marryAniNode!: Node;
  /** The bride's name; it stays at her feet. */
  nameboard!: Node;
  private bride: beauty | null = null;
  private champion: pet | null = null;
  private ceremony: ceremony | null = null;
  /** The wedding that has been seen to begin. */
  private celebrated = 0;

  /** Puts everybody in their places; `fighting` gives the stage to the drum. */
  arrange(brideId: number, fighting: boolean): void {
    this.redbg.active = fighting;
    this.move(this.drumnode, fighting, SIZE.drum);
    if (fighting && !this.drum.animation) this.drum.play('idle', true);
    else if (!fighting) this.drum.stop();

    this.bride ??= getBeautyCharacter(brideId, petType.petBody)?.getComponent(beauty) ?? null;
    if (!this.bride) return;
    this.move(this.bride.node, !fighting, SIZE.bride);
    this.bride.node.x = 0;
    this.nameboard.removeFromParent();
    this.bride.node.parent!.addChild(this.nameboard);
    this.nameboard.x = 0;
    if (this.bride.beautyid !== brideId) this.bride.setData(brideId);
    if (this.champion) this.champion.node.active = false;
    if (this.ceremony) this.ceremony.silk.active = false;
  }
  private move(node: Node, toStage: boolean, [onStage, aside]: readonly [number, number]): void {
    const place = toStage ? this.doingplace : this.idleplace;
    if (node.parent !== place) {
      node.removeFromParent();
      place.addChild(node);
    }
    node.scale = toStage ? onStage : aside;
  }

  /** The champion comes to the bride's side. */
  showCouple(champion: TPkTournamentPlayer): void {
    const id = champion.ivisualid || PLAIN_FACE;
    this.champion ??= getPetCharacter(id, petType.petBody)?.getComponent(pet) ?? null;
    if (!this.champion || !this.bride) return;
    const place = this.bride.node.parent!;
    if (this.champion.node.parent !== place) place.addChild(this.champion.node);
    this.champion.node.active = true;
    [this.champion.node.scale, this.champion.node.x] = [SIZE.bride[0], -APART * place.width];
    this.bride.node.x = this.nameboard.x = APART * place.width;
    // They look at each other.
    this.bride.node.scaleX = -SIZE.bride[0];
    // Nobody comes to his wedding with a blade in his hand.
    this.champion.getComponent<spinectrl>('spinectrl')!.stance = 'greet';
    this.champion.initHero(id);
  }

  /** Above the bride's head. */
  mouth(): Point {
    const figure = this.bride?.node ?? this.doingplace;
    const { x, y } = figure.parent!.parent ?? figure;
    return { x: x + figure.x, y: y + HEAD * figure.scaleY };
  }

  /** 1 tea, 2 the bridal chair, 3 lanterns all over town; anything else shows nothing. */
  celebrate(level: number): void {
    const figure = this.marryAniNode.getComponent(Figure)!;
    const isOn = figure.play(`idle0${level}`, true);
    this.marryAniNode.active = isOn;
    if (this.ceremony) this.ceremony.silk.active = isOn;
    if (!isOn || level === this.celebrated) return;
    this.celebrated = level;
    this.ceremony?.node.destroy();
    const behind = new Node('ceremony');
    this.marryAniNode.parent!.addChild(behind, -1);
    this.ceremony = behind.addComponent(ceremony);
    this.ceremony.begin(this.marryAniNode, this.doingplace);
  }
}
