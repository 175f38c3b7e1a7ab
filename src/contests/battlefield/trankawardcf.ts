import { tcavespringrankawardcf } from './tcavespringrankawardcf';

/** What the places of a daily ranking bring; its looks say how a range of places is written. */
export class trankawardcf extends tcavespringrankawardcf {
  rankFormat = '%s~%s';

  protected override rangeText(first: number, last: number): string {
    return this.rankFormat.replace('%s', String(first)).replace('%s', String(last));
  }
}
