import { mergeAward } from '../data/datamanager';
import { ask, otherwise, type Won } from '../net/ask';
import type { Command, MessageInitShape, RequestSchemaOf, TCommAward } from '../proto';

/** Asks for one award after the other, and tells once what all of them have brought. A refusal ends it. */
export function takeAll<C extends Command>(
  command: C,
  requests: readonly MessageInitShape<RequestSchemaOf<C>>[],
  onTaken: (awards: TCommAward[]) => void,
): void {
  const won: TCommAward[] = [];
  const tell = () => onTaken(mergeAward(won));
  const take = (index: number): void => {
    const request = requests[index];
    if (!request) return tell();
    const taken = (reply: unknown) => {
      won.push(...(reply as Won).vawardlist);
      take(index + 1);
    };
    ask(command, request, taken, otherwise(tell));
  };
  take(0);
}
