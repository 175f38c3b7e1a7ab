/*
 * Ties each of two buttons to the check behind its red point.
 */
import type { DotRules } from '../../shell/dots';
import { checkLeagueOverlordRedPoint, checkLeagueSearchBoss } from '../league.dots';

export const dots: DotRules = { btnSearchFor: checkLeagueSearchBoss, btnOverload: checkLeagueOverlordRedPoint };
