import { Node, stage } from '../src/engine';

/** A new, empty scene that runs; turn the clock with `stage.frame(seconds)`. */
export async function emptyScene(): Promise<Node> {
  stage.reset();
  const scene = new Node('Canvas').setSize(1280, 720);
  stage.findScene = async () => () => scene;
  await stage.loadScene('Test');
  return scene;
}

/** Lets game time pass, thirty frames a second. */
export function pass(seconds: number): void {
  for (let left = seconds; left > 1e-9; left -= 1 / 30) stage.frame(Math.min(1 / 30, left));
}
