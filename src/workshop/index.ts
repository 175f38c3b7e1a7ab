import { driver } from '../engine/driver';
import { Node } from '../engine/node';
import { stage } from '../engine/stage';
import { frame } from '../render/frame';
import { pictures } from '../render/pictures';
import { findFlaws } from './flaws';

/**
 * What only development pages have: `?driver` lets a test play (`window.driver`), `?show=/assets/prefabs/….ts`
 * puts the node that the file builds on an empty scene. Tells whether the clock belongs to the driver.
 */
export async function openWorkshop(query: URLSearchParams): Promise<boolean> {
  const shown = query.get('show');
  if (shown) {
    const { default: build }: { default: () => Node } = await import(/* @vite-ignore */ shown);
    const { findScene } = stage;
    stage.findScene = async (name) => (name === shown ? () => onScene(build()) : findScene(name));
    query.set('scene', shown);
  }
  if (!query.has('driver')) return false;
  pictures.budget = Number.POSITIVE_INFINITY;
  driver.scale = () => frame.scale;
  Object.assign(window, { driver, findFlaws });
  await stage.loadScene(query.get('scene') ?? 'PreloadScene');
  await driver.run(0);
  document.documentElement.dataset.ready = 'yes';
  return true;
}

function onScene(node: Node): Node {
  if (node.name === 'Canvas') return node;
  return new Node('Canvas').setSize(stage.size.width, stage.size.height).addChild(node);
}
