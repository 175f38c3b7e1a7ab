/*
 * Builds one applicant's row, with head, name, time, two numbers and the buttons to approve or
 * refuse. The labels and the head go to the component as fields, while the buttons carry only
 * their names.
 */
import { rowPicture } from '../../../src/art/kit';
import { playerHead } from '../../../src/common/cells';
import { button, group, image, label, left } from '../../../src/kit';
import { leagueapplylistitem } from '../../../src/league/leagueapplylistitem';

/**
 * The fixed columns depend on this width: the refuse button ends at 276 + 56 = 332, within the
 * edge at 350.
 */
const ROW = { width: 700, height: 80 };

export default () => {
  const head = playerHead({ name: 'head', size: 62, x: -304 });
  // The shared left settings are spread first, so the values written here win over them.
  const lblName = label({ ...left, name: 'lblName', type: 'heading', size: 20, width: 150, x: -262, y: 14 });
  const lblSince = label({ ...left, name: 'lblSince', type: 'note', size: 16, width: 150, x: -262, y: -15 });
  const lblVip = label({ name: 'lblVip', type: 'number', size: 17, width: 70, x: -74 });
  const lblPower = label({ name: 'lblPower', type: 'number', size: 19, width: 110, x: 24 });
  return group(
    { name: 'leagueapplylistitem', ...ROW },
    image(rowPicture(false, ROW.width, ROW.height), { name: 'bg', ...ROW }),
    head,
    lblName,
    lblSince,
    lblVip,
    lblPower,
    button('approvebtn', { kind: 'jade', tip: 'approve', width: 112, height: 52, x: 152 }),
    button('refusebtn', { kind: 'wood', tip: 'refuse', width: 112, height: 52, x: 276 }),
  ).with(leagueapplylistitem, { head, lblName, lblSince, lblVip, lblPower });
};
