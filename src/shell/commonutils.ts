/** The helpers that every feature uses, by theme; import them from here. */
import './datascreens';

export * from './charge';
export * from './evnconf';
export * from './factories';
export * from './gamerules';
export * from './gates';
export * from './localrecords';
export * from './navigation';
export * from './nodes';
export * from './notification';
export * from './numbers';
export * from './objects';
export * from './release';
export * from './shell';
export * from './times';
export * from './toasts';
export * from './waiting';
export * from './webpage';
