/** The helpers that every feature uses, by theme; import them from here. */
import './datascreens';

export * from '../data/evnconf';
export * from '../data/localrecords';
export * from '../data/notification';
export * from '../data/times';
export * from './charge';
export * from './factories';
export * from './gamerules';
export * from './gates';
export * from './navigation';
export * from './nodes';
export * from './numbers';
export * from './objects';
export * from './release';
export * from './shell';
export * from './toasts';
export * from './waiting';
export * from './webpage';
