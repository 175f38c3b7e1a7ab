/**
 * What the game knows about the player, and answers drawn from it. Callers write
 * `import * as datamanager from './datamanager'` or name what they need.
 */
export * from './mirror/activitywindows';
export * from './mirror/attributes';
export * from './mirror/awards';
export * from './mirror/beauties';
export * from './mirror/beautycharm';
export * from './mirror/beautyskins';
export * from './mirror/campaign';
export * from './mirror/collection';
export * from './mirror/confidantes';
export * from './mirror/contests';
export * from './mirror/draws';
export * from './mirror/equipment';
export * from './mirror/errortexts';
export * from './mirror/fightsettings';
export * from './mirror/figures';
export * from './mirror/generals';
export * from './mirror/guide';
export * from './mirror/icons';
export * from './mirror/identity';
export * from './mirror/idle';
export * from './mirror/items';
export * from './mirror/kpiactivities';
export * from './mirror/league';
export * from './mirror/lineups';
export * from './mirror/newimages';
export * from './mirror/notices';
export * from './mirror/notifications';
export * from './mirror/offers';
export * from './mirror/otherteams';
export * from './mirror/owned';
export * from './mirror/pictures';
export * from './mirror/platform';
export * from './mirror/power';
export * from './mirror/profile';
export * from './mirror/records';
export * from './mirror/scenes';
export * from './mirror/schools';
export * from './mirror/session';
export * from './mirror/skills';
export * from './mirror/slayergod';
export * from './mirror/time';
export * from './mirror/travel';
export * from './mirror/welfare';
export * from './screens';
