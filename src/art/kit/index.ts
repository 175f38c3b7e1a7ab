/** The stage properties that every screen is built of, one picture each. Text is never painted into what is stretched. */
export { type ButtonKind, type ButtonState, buttonText, type Quality, qualityColours } from './base';
export * from './buttons';
export * from './marks';
export * from './panels';
export * from './sheets';
export * from './tiles';
export type { Valance } from './valances';
