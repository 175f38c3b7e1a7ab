import { ClipPlayer, type Node } from '../../../src/engine';
import { effectPrefab } from '../../../src/shell/effectprefab';
import { simpleani } from '../../../src/shell/widgets/simpleani';

/** The flash out of which an award appears: "onShowItem" comes when it is brightest. */
export default (): Node => {
  const node = effectPrefab('effect/scene/flashlight');
  node.name = 'awardflash';
  node.scale = 0.7;
  node.getComponent(simpleani)!.bcleanup = true;
  const player = node.getComponent(ClipPlayer)!;
  player.clips = player.clips.map((clip) => ({ ...clip, events: [{ time: 0.12, name: 'onShowItem' }] }));
  return node;
};
