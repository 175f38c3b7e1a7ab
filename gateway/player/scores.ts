import type { MessageInitShape, TScoreAwardSchema } from '../../src/proto';
import type { Player } from './player';

type Scores = { [step: number]: MessageInitShape<typeof TScoreAwardSchema> };
type Collect = (player: Player, step: number) => Scores;

const collectors = new Map<number, Collect>();

/** One command collects whatever is paid by steps. A feature registers what a type of score gives, or refuses. */
export const scoreAwards = (type: number, collect: Collect): void => void collectors.set(type, collect);

export const collectorOf = (type: number): Collect | undefined => collectors.get(type);
