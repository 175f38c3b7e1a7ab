import { blend } from '../art/kit/surface';
import { cityWindows } from '../art/scenery';
import { Moment } from '../common/moment';
import { sessionState } from '../data/datamanager';
import { Component, call, delay, fadeIn, fadeTo, Node, on, type Picture, Sprite, scaleTo, sequence } from '../engine';

/** The hour before the sun rises; it lies over the streets, below the boards of the houses. */
const dawn = (): Picture => ({
  key: 'city/dawn',
  width: 8,
  height: 64,
  paint: (brush) => {
    brush.fillStyle = blend(brush, 0, 16, 0, 48, '#4A4A92', '#7A70B0', '#8A7AA8');
    brush.fillRect(0, 0, 8, 64);
  },
});
/** Half of it lies above and below most screens. */
const SHEET = { width: 3200, height: 4000, zIndex: 998 };
/** The camera comes nearer for so long, from so near. */
const [SECONDS, NEAR] = [1.2, 1.07];
/** Light runs from the west to the east: the first lamp, and how many steps it takes in a second. */
const [FIRST, PACE, WEST] = [0.22, 2000, 500];
const [MORNING, DAY] = [0.62, 0.75];
/** The bars have their words by then. */
const FILLED = { first: 0.66, later: 0.5 };

const visits = sessionState(() => ({ hasArrived: false }));

/** Whoever comes into the city for the first time sees it wake: lamp after lamp is lit, then it is morning. */
export class arrival extends Component {
  city!: Node;
  houses!: Node;
  hud!: Node;

  override start(): void {
    const { city, houses, hud } = this;
    const isFirst = !visits.hasArrived;
    visits.hasArrived = true;
    // At opacity 1 the buttons can't be seen yet, but already tapped.
    hud.opacity = 1;
    // A node of its own keeps the time, since the bars may be inactive for a while.
    const clock = new Node('arrival');
    city.addChild(clock);
    // Behind the curtain, if that takes long.
    if (!isFirst) return void clock.runAction(sequence(delay(FILLED.later), on(hud, fadeIn(0.15))));

    const moment = new Moment(clock).at(FILLED.first, hud, fadeIn(0.3));
    const sheet = new Node('dawn').setSize(SHEET.width, SHEET.height);
    const sprite = sheet.addComponent(Sprite);
    sprite.shading = true;
    sprite.picture = dawn();
    city.addChild(sheet, SHEET.zIndex);
    moment.at(
      MORNING,
      sheet,
      fadeTo(0.55, 0),
      call(() => sheet.destroy()),
    );
    for (const { picture, x, y } of cityWindows()) {
      const lights = new Node('lights').setPosition(x, y);
      lights.addComponent(Sprite).picture = picture;
      lights.opacity = 0;
      city.addChild(lights, SHEET.zIndex + 1);
      const turn = FIRST + (x + WEST) / PACE;
      moment.at(
        turn,
        lights,
        fadeTo(0.07, 255),
        delay(Math.max(0, DAY - turn)),
        fadeTo(0.45, 0),
        call(() => lights.destroy()),
      );
    }
    for (const board of houses.children) {
      const { opacity } = board;
      board.opacity = 1;
      moment.at(FIRST + 0.12 + (board.x + WEST) / PACE, board, fadeTo(0.2, opacity));
    }
    const { scale } = city;
    const near = call(() => {
      city.scale = scale * NEAR;
    });
    moment.at(0, city, near, scaleTo(SECONDS, scale, scale, 'cubicOut')).play();
  }
}
