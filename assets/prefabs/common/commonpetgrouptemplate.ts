/*
 * Builds a column 560 wide with a synopsis block above a block of ties, both inside one scroll
 * list. The beauties node comes from another builder; its component is fetched from it and handed
 * on with the labels, and bond goes along as a factory to be called later.
 */
import { beautygroupitem } from '../../../src/beauties/beautygroupitem';
import { commonpetgrouptemplate } from '../../../src/common/commonpetgrouptemplate';
import { group, label, put, scrollList } from '../../../src/kit';
import buildBeauties from '../beauty/beautygroupitem';
import { bond } from '../petmainscene/detail/fetters';

const WIDTH = 560;
const caption = (name: string, tip: string, y: number) =>
  label({ name, type: 'heading', tip, size: 26, color: '#FFD98A', x: -WIDTH / 2 + 12, y, anchor: [0, 0.5] });

export default () => {
  // Centred at -17 and 92 high, the text runs from 29 down to -63, clear of the caption at 50 and
  // inside the group's lower edge at -66.
  const desclab = label({
    name: 'desclab',
    size: 22,
    color: '#FFF0CC',
    y: -17,
    width: WIDTH - 24,
    lines: 3,
    height: 92,
    align: 'left',
    valign: 'top',
  });
  const about = group({ name: 'about', width: WIDTH, height: 132 }, caption('lblSynopsis', 'synopsis', 50), desclab);
  const beauties = put(buildBeauties(), { y: 2 });
  const ties = group(
    { name: 'ties', width: WIDTH, height: 180 },
    caption('lblSocietyBeauty', 'societybeauty', 75),
    group({ name: 'nodeBetterBeauty' }, beauties),
    caption('lblAssassinFetters', 'assassinfetters', -75),
  );
  const list = scrollList({ name: 'list', width: WIDTH, height: 500, gap: 10 }, about, ties);
  return group({ name: 'commonpetgrouptemplate', width: WIDTH, height: 500 }, list).with(commonpetgrouptemplate, {
    list,
    desclab,
    ties,
    beauties: beauties.getComponent(beautygroupitem)!,
    make: { bond },
  });
};
