import type { Player } from './player';

interface Friends {
  /** `given`: the friend has sent his points today; `taken`: the player has them. `sentAt`: when the player last sent his. */
  friends: Record<string, { points: number; sent: boolean; sentAt?: number; given: boolean; taken: boolean }>;
  requests: string[];
  blocked: string[];
  /** With whom the player has exchanged today's points, friends or no longer. */
  today?: { sent: string[]; taken: string[] };
  /** When neighbours were last recommended, and who is next. */
  recommended?: { at: number; next: number };
}

export const friendsOf = (player: Player) => player.notes<Friends>('friends', { friends: {}, requests: [], blocked: [] });

export const isFriend = (player: Player, key: string): boolean => key in friendsOf(player).friends;
/** The player wants to hear nothing from them. */
export const isBlocked = (player: Player, key: string): boolean => friendsOf(player).blocked.includes(key);
