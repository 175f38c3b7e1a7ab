import { call, delay, Node, sequence, stage, type TouchEvent } from '../engine';

const NAME = 'shield';
const ABOVE_ALL = 2000;
/** Seconds after which taps get through again, whatever has become of the step that was to come. */
const LONGEST = 1;

/** While the next step of a lesson comes up, a hurried finger reaches nothing on the scene that would end it. */
export function raiseShield(scene: Node): void {
  lowerShield(scene);
  const { width, height } = stage.size;
  const shield = new Node(NAME).setSize(2 * width, 2 * height);
  for (const kind of ['touchmove', 'touchend']) shield.listen(kind, (event: TouchEvent) => event.stopPropagation());
  scene.addChild(shield, ABOVE_ALL);
  shield.runAction(
    sequence(
      delay(LONGEST),
      call(() => shield.destroy()),
    ),
  );
}
export const lowerShield = (scene: Node): void => scene.getChild(NAME)?.destroy();
