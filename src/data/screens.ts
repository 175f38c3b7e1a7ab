/**
 * What the player's data and the requests ask of the screens and tell them. They know none of them: the shell puts its
 * answers in here (src/shell/datascreens.ts). Without a shell, as in tests and in the gateway, nothing is shown.
 */
export const screens = {
  showToast: (_text: string): void => {},
  /** Tells what is lacking, and where to get it. */
  showItemNotEnough: (_itemId: number): void => {},
  /** Whether the player has come far enough for a feature, by its skip id. */
  isFeatureOpen: (_skipId: number): boolean => true,
  /** One scene gives way to another: whoever asked for something is gone. */
  isChangingScene: (): boolean => false,

  /** The sign of a slow request. */
  showWaiting: (): void => {},
  hideWaiting: (): void => {},
  /** How often the sign has been asked for. */
  countWaiting: (): number => 0,

  /** Item counts have changed: the labels that show them are out of date. */
  refreshItemLabels: (): void => {},
  /** The same for vitality and energy. */
  refreshEnergyLabels: (): void => {},
  /** Tells the channel's software about the player: 1 after a new level, 10 at some levels. */
  uploadPlayInfo: (_kind: number): void => {},
};
