/*
 * Builds the nodes for a guest and hands them back unattached, with the component that fills them.
 * Everything starts blank, and guest.show decides which body and which of the two name plates are
 * seen.
 */
import buildName from '../../../assets/prefabs/common/generalnamelabel';
import { TEXT } from '../../art/brush';
import { rowPicture } from '../../art/kit';
import { generalnamelabel } from '../../common/generalnamelabel';
import type { Node } from '../../engine';
import { add, group, image, label, type Place } from '../../kit';
import { guest } from './guest';

const PLATE = { width: 220, height: 46 };

/** Where somebody stands, and the name that is put before them: two nodes, since other things may come between. */
export function guestStand(feet: Place, name: Place): { figure: Node; names: Node; guest: guest } {
  const petnode = group({ name: 'petnode', ...feet });
  const petname = buildName().getComponent(generalnamelabel)!;
  const beautynatureicon = image(null, { name: 'beautynatureicon', x: -76, width: 34, height: 34 });
  const beautynamelab = label({ name: 'beautynamelab', type: 'heading', size: 24, x: 16, width: 130, color: TEXT });
  const plate = image(rowPicture(false, PLATE.width, PLATE.height), { name: 'beautynamelabelnode', ...PLATE });
  const beautynamelabelnode = add(plate, beautynatureicon, beautynamelab).node;
  const names = group({ name: 'petnamelabelnode', ...name }, petname, beautynamelabelnode);
  // The component sits on the names but puts the body into petnode, which is no child of it.
  // Whoever calls this has to add both nodes, or the guest will have a name without a figure or
  // the reverse.
  names.with(guest, { petnode, petname, beautynamelabelnode, beautynatureicon, beautynamelab });
  return { figure: petnode, names, guest: names.getComponent(guest)! };
}
