import type { TScoreRankPlayer } from '../../proto';
import { ghostvalleyranknameitem, type NameRow } from '../rankings/ghostvalleyranknameitem';

/** Somebody, a league or a zone that has hurt the shadow, with the damage as it is written. */
export interface BossRank extends NameRow {
  readonly level: string;
  readonly power?: number;
  readonly faceID?: number;
  readonly playerDataInfo?: TScoreRankPlayer;
}

/** A place by damage: who, and how much. */
export class worldbossrankplayeritem extends ghostvalleyranknameitem {}
