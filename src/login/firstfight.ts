/** The battle that ends the prologue is played by the battle scene; a build without one goes on as after a victory. */
const scenes = import.meta.glob('/assets/scenes/FightScene.ts');

export const canWatchFirstFight = (): boolean => Object.keys(scenes).length > 0;
