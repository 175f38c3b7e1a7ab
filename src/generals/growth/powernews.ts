import { getUpdateTotalPower } from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { tellPower } from '../scene/petdeeds';

/** Something has made the troupe stronger: the player is told, and whoever shows a general looks anew. */
export function announcePower(): void {
  if (getUpdateTotalPower() <= 0) return;
  tellPower();
  postEvent(userEvent.petinfoupdate);
}
