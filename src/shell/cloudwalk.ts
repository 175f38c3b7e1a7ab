import { fade } from '../art/brush';
import { airborne } from '../art/limelight';
import { generalFigure, HERO } from '../art/puppet';
import {
  type Action,
  call,
  delay,
  Figure,
  fadeOut,
  fadeTo,
  moveTo,
  Node,
  on,
  type Picture,
  repeat,
  rotateTo,
  Sprite,
  scaleTo,
  sequence,
  together,
} from '../engine';

import { CURTAIN } from './persistroot';

const SHADOW = '#1C0A06';
/** The night is painted small and shown so many times as large: it has no edges. */
const LARGE = 8;
const NIGHT = { width: 480, height: 300, light: 250 / LARGE } as const;
/** Seconds from the first movement of the clouds until he is seen; his steps in a second; and when his light grows. */
const [COMES, PACE, LEAVES] = [0.14, 170, 0.12];

/** Night, and in it a round light that wanders. */
const nightLight = (): Picture => ({
  key: 'shell/cloudnight',
  width: NIGHT.width,
  height: NIGHT.height,
  paint: (brush) => {
    const [x, y] = [NIGHT.width / 2, NIGHT.height / 2];
    const light = brush.createRadialGradient(x, y, 0, x, y, NIGHT.light * 1.5);
    light.addColorStop(0, fade('#FFE8B0', 0.06));
    light.addColorStop(0.5, fade('#FFC860', 0.16));
    light.addColorStop(0.66, fade('#F0A040', 0.42));
    light.addColorStop(0.8, fade('#6A4A60', 0.66));
    light.addColorStop(1, fade('#1C1A46', 0.78));
    brush.fillStyle = light;
    brush.fillRect(0, 0, NIGHT.width, NIGHT.height);
  },
});

function wanderer(): Node {
  const node = new Node('wanderer').setPosition(0, -196);
  node.scale = 1.24;
  node.color = SHADOW;
  const figure = node.addComponent(Figure);
  const data = generalFigure(HERO, 0, 'battle');
  figure.data = { ...data, slots: data.slots.filter(({ name }) => name !== 'halo') };
  figure.play('run_right_loop', true);
  return node;
}

/** A paper lamp that swings before him. */
function lamp(): Node {
  const node = new Node('lamp').setPosition(140, -44).setAnchor(0.5, 1);
  node.scale = 2.4;
  node.addComponent(Sprite).picture = airborne('lanterns');
  node.runAction(repeat(sequence(rotateTo(0.35, 9, 'sineInOut'), rotateTo(0.35, -9, 'sineInOut'))));
  return node;
}

/** Closed, the clouds are the sheet of a shadow play: a wanderer with his lamp crosses them while they hold. */
export function crossClouds(root: Node, hold: number): void {
  const light = new Node('cloudnight').setPosition(-PACE * hold, 0);
  light.addComponent(Sprite).picture = nightLight();
  light.setSize(NIGHT.width * LARGE, NIGHT.height * LARGE);
  const walker = new Node('walker').addChild(wanderer()).addChild(lamp());
  walker.setPosition(light.x, 0);
  const play = new Node('cloudwalk').addChild(light).addChild(walker);
  light.opacity = walker.opacity = 0;
  root.addChild(play, CURTAIN);
  const after = (seconds: number, target: Node, action: Action) => sequence(delay(seconds), on(target, action));
  const crossing = hold + 0.3;
  play.runAction(
    sequence(
      together(
        ...[light, walker].flatMap((node) => [
          after(COMES, node, fadeTo(0.16, 255)),
          after(COMES, node, moveTo(crossing, PACE * hold, 0)),
        ]),
        after(hold + LEAVES, walker, fadeOut(0.12)),
        after(hold + LEAVES, light, together(scaleTo(0.34, 2.6, 2.6, 'quadIn'), fadeOut(0.34, 'quadIn'))),
      ),
      call(() => play.destroy()),
    ),
  );
}
