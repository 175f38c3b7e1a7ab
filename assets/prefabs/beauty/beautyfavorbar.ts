/*
 * Makes an empty group for a row of hearts and hands `beautyfavorbar` the full and the empty heart
 * picture.
 */
import { heartPicture } from '../../../src/art/cells';
import { beautyfavorbar } from '../../../src/beauties/house/beautyfavorbar';
import { group } from '../../../src/kit';

export default () =>
  group({ name: 'beautyfavorbar' }).with(beautyfavorbar, {
    heartFrame: heartPicture(),
    emptyHeartFrame: heartPicture(false),
  });
