import { lampGlow, lampSheet, type Rank, rayFan } from '../../art/draws/reveal';
import { Component, type Node, Particles, type Picture, type Sprite } from '../../engine';

const RAYS: Readonly<Record<Rank, string>> = { gold: '#FFE9A6', red: '#FFB060' };
/** Scraps of paper and gold leaves in the air for each second of the shower. */
const SHOWER: Readonly<Record<Rank, number>> = { gold: 22, red: 36 };
const TURN = 5;

/** The lamp in the dark with all that moves around it; for the greatest, the whole city's lanterns rise. */
export class revealstage extends Component {
  lamp!: Sprite;
  glow!: Sprite;
  fans!: Sprite[];
  thick!: Sprite;
  pricked!: Sprite;
  showers!: Node[];
  lanterns!: Node;
  private rank: Rank = 'gold';

  dress(rank: Rank, thick: Picture, pricked: Picture): void {
    this.rank = rank;
    this.lamp.picture = lampSheet(rank);
    this.glow.picture = lampGlow(rank);
    for (const fan of this.fans) fan.picture = rayFan(RAYS[rank]);
    this.fans[1].node.active = this.lanterns.active = rank === 'red';
    this.thick.picture = thick;
    this.pricked.picture = pricked;
  }

  scatter(): void {
    for (const node of [...this.showers, this.lanterns]) node.getComponent(Particles)?.play();
    for (const node of this.showers) node.getComponent(Particles)!.rules.rate = SHOWER[this.rank];
  }

  override update(dt: number): void {
    const [near, far] = this.fans;
    near.node.angle += TURN * dt;
    far.node.angle -= TURN * dt;
  }
}
