/** The builder functions that every prefab and scene is made of. */
export * from './base';
export * from './controls';
export * from './lists';
export * from './panels';
