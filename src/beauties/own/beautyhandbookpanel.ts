import { getCommConf } from '../../data/configdata';
import { COMMCONF_BEAUTY_PICTORIAL_BOOK } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { listview } from '../../shell/widgets/listview';

/** All beauties of the world on one scroll: in colour whom the player knows, the others as shadows. */
export class beautyhandbookpanel extends panelbase {
  protected override readonly leavesAnimated = true;
  list!: listview;

  override show(father: PanelOwner | null): void {
    super.show(father);
    const book = getCommConf(COMMCONF_BEAUTY_PICTORIAL_BOOK).split('|').filter(Boolean);
    this.list.show(book.map(Number), { at: 0, staggered: true });
  }
}
