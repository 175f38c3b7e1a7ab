import { stage } from '../engine';

/** The battle that ends the prologue is played by the battle scene; a build without one goes on as after a victory. */
export const canWatchFirstFight = (): boolean => stage.hasScene('FightScene');
