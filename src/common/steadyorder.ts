/**
 * The order of a list of tasks whose rows have a button for the award and one for the way there, at the same place. Where what
 * can be claimed stands first, the next award moves up to the finger; after the last one nothing moves, or that finger would
 * be sent on a way.
 */
export class steadyorder<Row> {
  private shown: number[] = [];

  constructor(
    private readonly idOf: (row: Row) => number,
    private readonly isClaimable: (row: Row) => boolean,
  ) {}

  /** Rows as they are to be shown, of those in their proper order; `anew` when the player has just come. */
  arrange(rows: readonly Row[], anew: boolean): Row[] {
    const placeOf = (row: Row) => this.shown.indexOf(this.idOf(row));
    const moves = anew || rows.some(this.isClaimable);
    const arranged = moves ? [...rows] : rows.toSorted((a, b) => placeOf(a) - placeOf(b));
    this.shown = arranged.map(this.idOf);
    return arranged;
  }
}
