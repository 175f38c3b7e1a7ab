import { glow } from '../../art/effect/pieces';
import { silkBand, silkFlower } from '../../art/tournament/redsilk';
import { blink, LANDS, Moment, open, scatter, shower, stamp } from '../../common/moment';
import { ClipPlayer, Component, call, fadeTo, Node, scaleTo } from '../../engine';
import { add, image } from '../../kit';
import { effectPrefab } from '../../shell/effectprefab';

/** The sign of joy between the couple, seen from their feet. */
const JOY = { y: 225, scale: 0.86 };
/** Where the silk leaves his hand and hers, and the flower in its middle. */
const [HIS, HERS, KNOT] = [
  { x: -96, y: 136 },
  { x: 108, y: 196 },
  { x: 6, y: 92 },
];
const [LIGHT, OPENS, TIED] = [0.55, 1.05, 1.5];
/** Seconds from one firework to the next, and where they burst in turn. */
const PAUSE = 4;
const SKY = [-330, 300, -140, 420] as const;

/** Light rises behind the couple, the sign of joy opens, and red silk ties their hands; from then on there are fireworks. */
export class ceremony extends Component {
  /** Between the couple's hands: it goes when they do. */
  readonly silk = new Node('silk');
  private turn = 0;
  private readonly rocket = effectPrefab('effect/fireworks');

  /** `joy` stands behind the couple, `couple` holds them. */
  begin(joy: Node, couple: Node): void {
    const { node, rocket } = this;
    const shine = image(glow('gold'), { name: 'shine', y: 200, width: 1150, height: 660, additive: true, opacity: 0 }).node;
    const [flash, petals] = [blink({ y: JOY.y }), scatter(30, 'petals', { y: JOY.y })];
    add(node, shine, rocket, flash.node, petals);
    rocket.active = false;
    const half = (side: 'left' | 'right', hand: { x: number; y: number }) =>
      image(silkBand(side, Math.abs(hand.x - KNOT.x), hand.y - KNOT.y), {
        name: side,
        x: hand.x,
        y: hand.y,
        anchor: [side === 'left' ? 0 : 1, 1],
      }).node;
    const halves = [half('left', HIS), half('right', HERS)];
    const flower = image(silkFlower(), { name: 'flower', ...KNOT, anchor: [0.5, 0.66], opacity: 0 }).node;
    const knot = [blink(KNOT), scatter(30, 'petals', KNOT)] as const;
    add(couple, add(this.silk, knot[0].node, ...halves, flower, knot[1]));

    joy.opacity = 0;
    const moment = new Moment(node)
      .at(LIGHT, shine, fadeTo(0.6, 130))
      .at(OPENS, joy, open(0.34, JOY.scale))
      .at(OPENS, flash.node, flash.flash(1.1))
      .at(OPENS + 0.1, petals, shower())
      .at(TIED + 0.36, flower, stamp(2.2))
      .at(TIED + 0.36 + LANDS, knot[0].node, knot[0].flash(0.7))
      .at(TIED + 0.36 + LANDS, knot[1], shower())
      .at(
        2.2,
        node,
        call(() => this.schedule(this.fire, PAUSE)),
      );
    for (const band of halves) {
      band.scaleX = 0.01;
      moment.at(TIED, band, scaleTo(0.36, 1, 1, 'sineOut'));
    }
    moment.play();
  }
  override onDestroy(): void {
    this.silk.destroy();
  }
  private readonly fire = (): void => {
    const { rocket } = this;
    rocket.active = true;
    rocket.setPosition(SKY[this.turn++ % SKY.length], 330);
    const player = rocket.getComponent(ClipPlayer);
    if (player?.clips[0]) player.play(player.clips[0].name);
  };
}
