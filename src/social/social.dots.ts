import type { DotRules } from '../shell/dots';
import { leagueChatWaits } from './chat/leaguechat';

export const dots: DotRules = {
  'chatsyspanel/toggleLeague': leagueChatWaits,
};
