/*
 * Builds one row of the journey list and hands its six labels to the row component. The text on
 * the left stands in two lines, followed by three columns.
 */
import { rowPicture } from '../../../src/art/kit';
import { group, image, label, left } from '../../../src/kit';
import { travelplayinfopanelitemmytravel } from '../../../src/outings/kites/travelplayinfopanelitemmytravel';

/**
 * Shared with the foe rows and with the panel, which sizes both lists by it. A change here alters
 * both tabs.
 */
export const ROW = { width: 800, height: 82 };

export default () => {
  const lblNumber = label({ name: 'lblNumber', type: 'number', size: 23, x: -366, width: 50 });
  // Starting at -330 with a width of 300, the text ends at -30, just short of the type column,
  // which begins at -25.
  const lblSummary = label({ name: 'lblSummary', type: 'heading', size: 21, ...left, x: -330, y: 15, width: 300 });
  const lblTime = label({ name: 'lblTime', type: 'note', size: 18, ...left, x: -330, y: -18, width: 300 });
  const lblType = label({ name: 'lblType', size: 20, x: 40, width: 130 });
  const lblCoins = label({ name: 'lblCoins', size: 20, color: '#B8391C', x: 178, width: 130 });
  const lblScore = label({ name: 'lblScore', size: 20, color: '#B8391C', x: 318, width: 130 });
  return group(
    { name: 'travelplayinfopanelitemmytravel', ...ROW },
    image(rowPicture(false, ROW.width, ROW.height), ROW),
    ...[lblNumber, lblSummary, lblTime, lblType, lblCoins, lblScore],
  ).with(travelplayinfopanelitemmytravel, { lblNumber, lblSummary, lblTime, lblType, lblCoins, lblScore });
};
