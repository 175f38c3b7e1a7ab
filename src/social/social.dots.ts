/*
 * Ties the league chat's toggle to the check for its red point.
 */
import type { DotRules } from '../shell/dots';
import { checkLeagueChatRedPoint } from './chat/leaguechat';

export const dots: DotRules = {
  'chatsyspanel/toggleLeague': checkLeagueChatRedPoint,
};
