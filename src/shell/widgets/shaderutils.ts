import { type Node, reporter, Sprite, type SpriteEffect } from '../../engine';

/** The game's names of the programs that the screen can draw a sprite with. */
const shaderPrograms: ReadonlyMap<string, SpriteEffect> = new Map([['gray', 'grey']]);

/** Draws a sprite with the program of that name; the screen builds each program once. */
export function setShader(sprite: Sprite, name: string): void {
  const program = shaderPrograms.get(name);
  if (program) sprite.setEffect(program);
  else reporter.error(`there is no shader ${name}`);
}
export function setProgram(node: Node, program: SpriteEffect): void {
  node.getComponent(Sprite)?.setEffect(program);
}
