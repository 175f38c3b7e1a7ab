import * as proto from '../../proto';

/** What opens when the player takes up an event, by its kind: shown with the event's index and its row of the tables. */
export const games: Readonly<Record<number, string>> = {
  [proto.TRAVEL_GRID_KNIFE_LIGHT]: 'pve/pveeventpanel1',
  [proto.TRAVEL_GRID_PIERCING_EYE]: 'pve/pveeventpanel2',
  [proto.TRAVEL_GRID_POISON]: 'pve/pveeventpanel3',
  [proto.TRAVEL_GRID_BET_YOUR_LIFE]: 'pve/pveeventpanel4',
  [proto.TRAVEL_GRID_NEW_PIERCING_EYE]: 'pve/pveeventpanel5',
  [proto.TRAVEL_GRID_BOUNTY_HUNTER]: 'pve/pveeventpanel6',
};
/** Puzzles of a mystery box by their size, which stands in `id` of the row: shown with the event itself. */
export const puzzles: Readonly<Record<string, string>> = {
  2: 'pve/minigame_mysterybox_type2',
  3: 'pve/minigame_mysterybox_type3',
  4: 'pve/minigame_mysterybox',
};
/** What a choice of the appraisers sends. */
export const appraisals = [
  proto.TRAVEL_GRID_EVENT_MYSTERY_BOX_EXPERT_DISPOSE,
  proto.TRAVEL_GRID_EVENT_MYSTERY_BOX_GEM_DISPOSE,
  proto.TRAVEL_GRID_EVENT_MYSTERY_BOX_TYRO_DISPOSE,
];

/** They are read and settled at once. */
export const isLetter = (kind: number): boolean =>
  kind === proto.TRAVEL_GRID_NORMAL_GEN || kind === proto.TRAVEL_GRID_INPORTANT_GEN;
/** They wait by the road until they are opened. */
export const isBox = (kind: number): boolean => kind === proto.TRAVEL_GRID_RAND_BOX || kind === proto.TRAVEL_GRID_MYSTERY_BOX;
