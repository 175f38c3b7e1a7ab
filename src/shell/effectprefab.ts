import { effectFigure, fitOf } from '../art/effect';
import { type Clip, ClipPlayer, type FigureAnimation, type FigureData, Node, Sprite } from '../engine';
import { effectfit } from './widgets/effectfit';
import { simpleani } from './widgets/simpleani';

/** What a moving part has at rest; a figure's keys are changes of it, a clip's keys are whole values. */
const REST = { x: 0, y: 0, angle: 0, scaleX: 1, scaleY: 1 };
type Moved = keyof typeof REST | 'opacity';
function restOf(bones: FigureData['bones'], name: string): typeof REST {
  const { x = 0, y = 0, angle = 0, scaleX = 1, scaleY = 1 } = bones.find((entry) => entry.name === name) ?? {};
  return { x, y, angle, scaleX, scaleY };
}

/** Names of the nodes that lead to a bone's, from the effect's own. */
function pathTo(bones: FigureData['bones'], name: string): string {
  const parent = bones.find((entry) => entry.name === name)?.parent;
  return parent ? `${pathTo(bones, parent)}/${name}` : name;
}

function clip(name: string, { bones }: FigureData, { duration, tracks, events }: FigureAnimation, loop: boolean): Clip {
  return {
    name,
    seconds: duration,
    loop,
    events: events?.map(({ time, name: event }) => ({ time, name: event })),
    tracks: tracks.map(({ bone, property, keys }) => {
      const rest = restOf(bones, bone);
      const whole = (value: number): number => {
        if (property === 'opacity') return value * 255;
        if (property === 'scaleX' || property === 'scaleY') return value * (rest[property] ?? 1);
        return value + (rest[property] ?? 0);
      };
      return {
        path: pathTo(bones, bone),
        property: property as Moved,
        keys: keys.map(([time, value, ease]) => [time, whole(value), ease] as const),
      };
    }),
  };
}

/** An effect by its path, as a node that plays it once; its parts and their motions come from the painter. */
export function effectPrefab(path: string): Node {
  const name = path.slice(path.lastIndexOf('/') + 1);
  const figure = effectFigure(name);
  const node = new Node(name);
  const nodes = new Map<string, Node>();
  for (const { name: bone, parent } of figure.bones) {
    const { x, y, angle, scaleX, scaleY } = restOf(figure.bones, bone);
    const part = new Node(bone).setPosition(x, y);
    Object.assign(part, { angle, scaleX, scaleY });
    nodes.set(bone, part);
    (nodes.get(parent ?? '') ?? node).addChild(part);
  }
  for (const { bone, picture } of figure.slots) {
    const { picture: shown, pivotX, pivotY } = figure.skins.default[picture ?? ''];
    const part = nodes.get(bone)!.setAnchor(pivotX / shown.width, 1 - pivotY / shown.height);
    part.addComponent(Sprite).picture = shown;
  }
  const player = node.addComponent(ClipPlayer);
  player.clips = Object.entries(figure.animations).map(([title, motion]) => clip(title, figure, motion, title === 'idle'));
  // Stands as its first clip begins, so that fading in shows nothing early.
  player.play(name);
  player.stop();
  node.addComponent(simpleani);
  const fit = fitOf(name);
  if (fit) Object.assign(node.addComponent(effectfit), { fit });
  return node;
}
