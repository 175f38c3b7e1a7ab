import { Node, type Picture, Sprite } from '../../engine';

/** From one star to the next; a long row moves closer together. */
const GAP = 20;

/** Draws a row of stars in the middle of the node, no wider than that; an empty star stands for none. */
export function drawStars(row: Node, [empty, filled]: readonly Picture[], stars: number): void {
  row.destroyAllChildren();
  const count = Math.max(1, stars);
  const gap = Math.min(GAP, row.width / count);
  for (let i = 0; i < count; i++) {
    const star = new Node('star').setPosition((i - (count - 1) / 2) * gap, 0);
    star.addComponent(Sprite).picture = stars ? filled : empty;
    row.addChild(star);
  }
}
