/*
 * Lists the classes that have a privilege to tell of. Each show reads the player's standing anew,
 * so a class gained since the last time is lit, and the list begins at the top.
 */
import { getTips } from '../data/configdata';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import type { scrollview } from '../shell/widgets/scrollview';
import type { PrivilegeEntry } from './careerclassdescitem';
import { careerStand } from './classes';

/** Beside the first silks. */
const OFFSET = 25;

/** What the official classes allow; those that the player holds are lit. */
export class careerclassdesc extends panelbase {
  list!: scrollview;

  override onLoad(): void {
    super.onLoad();
    this.bHideClickOut = true;
  }
  override show(father: PanelOwner | null): void {
    super.show(father, false);
    this.node.x = OFFSET;
    const { classes, level } = careerStand();
    // Classes without a text drop out, but i still counts them: at level 2 the classes at index 0
    // and 1 are held.
    const entries = classes.flatMap(({ scareerdesc, sprivilegedesc }, i): PrivilegeEntry[] =>
      sprivilegedesc ? [{ title: scareerdesc + getTips('colon'), text: sprivilegedesc, isHeld: level > i }] : [],
    );
    this.list.show(entries, { at: 0 });
  }
}
