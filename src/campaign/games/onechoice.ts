interface Lit {
  showEffect(visible: boolean): void;
}

/** Cells of which one at most is lit; a second tap puts it out. */
export class onechoice<C extends Lit> {
  chosen: C | null = null;

  tap(cell: C): void {
    const next = cell === this.chosen ? null : cell;
    this.clear();
    next?.showEffect(true);
    this.chosen = next;
  }
  clear(): void {
    this.chosen?.showEffect(false);
    this.chosen = null;
  }
}
