import type { Node } from '../../engine';

/**
 * What the data asks of the screens and tells them. It knows none of them: the shell puts its answers in here
 * (src/shell/datascreens.ts). Without a shell, as in tests and in the gateway, nothing is shown.
 */
export const screens = {
  showToast: (_text: string): void => {},
  /** Tells what is lacking, and where to get it. */
  showItemNotEnough: (_itemId: number): void => {},
  /** Whether the player has come far enough for a feature, by its skip id. */
  isFeatureOpen: (_skipId: number): boolean => true,
  /** A new cell of an item list; null while its looks are not loaded. */
  createItemCell: (): Node | null => null,

  /** Item counts have changed: the labels that show them are out of date. */
  refreshItemLabels: (): void => {},
  /** The same for vitality and energy. */
  refreshEnergyLabels: (): void => {},
  /** The player wears another head frame. The main city listens while it shows. */
  refreshOwnHead: (): void => {},
  /** Tells the channel's software about the player: 1 after a new level, 10 at some levels. */
  uploadPlayInfo: (_kind: number): void => {},
};
