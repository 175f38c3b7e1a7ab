/*
 * Describes the kinds of the older ranking list as two tables and answers questions about them by
 * looking a type up in both joined together. The order of the tables carries meaning: it is the
 * index of a kind's sign and decides what counts as a beauty ranking. The list and its rows take
 * buttons, signs and values from here.
 */
import {
  SCORE_RANK_BEAUTY_BOLD,
  SCORE_RANK_BEAUTY_CHARM,
  SCORE_RANK_BEAUTY_GENTLE,
  SCORE_RANK_BEAUTY_NUM,
  SCORE_RANK_BEAUTY_TOTAL,
  SCORE_RANK_BEAUTY_WITTY,
  SCORE_RANK_CAREER,
  SCORE_RANK_FIGHT,
  type TScoreRankPlayer,
} from '../../proto';

/**
 * The names of the numeric fields only; naming a text field such as the nickname in a table below
 * fails to compile.
 */
type Value = {
  [Field in keyof TScoreRankPlayer]: TScoreRankPlayer[Field] extends number ? Field : never;
}[keyof TScoreRankPlayer];

interface LegacyKind {
  readonly type: number;
  /** What the list shows of somebody. */
  readonly value: Value;
  /**
   * Key of the scene's menu and, for the beauties, also the name of the tapped node.
   */
  readonly button: string;
  /** Key of the first word on the button. */
  readonly name: string;
}

/** The kinds of the older ranking list: three of the main menu, five more of the beauties. */
export const mainKinds: readonly LegacyKind[] = [
  { type: SCORE_RANK_CAREER, value: 'iscore', button: 'btnCareerList', name: 'classname' },
  { type: SCORE_RANK_FIGHT, value: 'icavespringscore', button: 'btnBattlePowerList', name: 'combatforce' },
  { type: SCORE_RANK_BEAUTY_TOTAL, value: 'ibeautytotalattr', button: 'btnBeautyList', name: 'beauty' },
];
export const beautyKinds: readonly LegacyKind[] = [
  { type: SCORE_RANK_BEAUTY_NUM, value: 'ibeautynums', button: 'btnListAmount', name: 'amount' },
  { type: SCORE_RANK_BEAUTY_WITTY, value: 'ibeautywitty', button: 'btnListNifty', name: 'beautyatt1' },
  { type: SCORE_RANK_BEAUTY_GENTLE, value: 'ibeautygentle', button: 'btnListGentle', name: 'beautyatt2' },
  { type: SCORE_RANK_BEAUTY_BOLD, value: 'ibeautybold', button: 'btnListBold', name: 'beautyatt3' },
  { type: SCORE_RANK_BEAUTY_CHARM, value: 'ibeautycharm', button: 'btnListEnchanting', name: 'beautyatt4' },
];
const all = [...mainKinds, ...beautyKinds];

/**
 * Gives -1 for a type that is in neither table.
 */
export const orderOf = (type: number): number => all.findIndex((kind) => kind.type === type);
/**
 * The total of the beauties stands at 2 and their five others at 3 to 7; career is 0, power 1, and
 * an unknown type -1, so these are not.
 */
export const isOfBeauties = (type: number): boolean => orderOf(type) >= 2;
/**
 * A type without an entry falls back to the plain score.
 */
export const valueText = (type: number, player: TScoreRankPlayer): string =>
  String(player[all.find((kind) => kind.type === type)?.value ?? 'iscore']);
