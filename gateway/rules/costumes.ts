import { commands, fail } from '../commands';

commands({
  /** She puts on a costume from her wardrobe; 0 is the dress she came in. */
  CMD_SET_BEAUTY_SHAPE(player, { ibeautyid, shshape }) {
    const beauty = player.beauty(ibeautyid);
    if (shshape && !player.login.mbeautyskin[100 * ibeautyid + shshape]) fail('RET_INVALIDPARAM');
    beauty.shskinid = shshape;
    player.touch('mbeauty', ibeautyid);
    return {};
  },
});
