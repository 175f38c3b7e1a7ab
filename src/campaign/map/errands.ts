import { Button, type Node } from '../../engine';

/** Buttons of the campaign's map, by the kind of task that they are for: encounters, letters and the camp's income. */
const buttons: Readonly<Record<number, readonly string[]>> = {
  10: ['btnRemainEvent'],
  22: ['infobtn'],
  23: ['chapteridleitem', 'getbtn'],
};

/** What presses the button that a task is about, if the player stands before it. */
export function errandOn(scene: Node | undefined, category: number): (() => void) | null {
  const button = buttons[category]
    ?.reduce<Node | null | undefined>((node, name) => node?.find(name), scene)
    ?.getComponent(Button);
  return button?.node.activeInHierarchy ? () => button.click() : null;
}
