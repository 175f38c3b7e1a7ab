/*
 * Paints two pictures for a climb: a cloud to stand on and a pennant on its pole. Both are built
 * from back to front, so the order of the calls decides what covers what: the glow lies behind the
 * lobes of the cloud, and the pole behind the cloth. Most measures come from the width and height,
 * but the pennant's upper and lower edges are fixed.
 */
import { fade, GOLD_LIGHT, INK } from '../brush';
import { picture } from '../kit/base';
import { cloud } from '../scenery/nature';

/** A cloud to stand on: its lobes in front of the feet, their light above them. */
export const cloudStep = (width = 250, height = 110) =>
  picture('highladder/step', width, height, (brush) => {
    const [x, foot] = [width / 2, height - 14];
    const light = brush.createRadialGradient(0, 0, 4, 0, 0, width / 2);
    light.addColorStop(0, fade('#FFF6D8', 0.95));
    light.addColorStop(0.6, fade('#FFF0C4', 0.5));
    light.addColorStop(1, fade('#FFF0C4', 0));
    brush.save();
    // A gradient follows the transform in force when it is filled, so the round light becomes a
    // flat pool: at a width of 250 it reaches 125 to the sides but only 30 up and down.
    brush.translate(x, foot - 44);
    brush.scale(1, 0.24);
    brush.fillStyle = light;
    brush.fillRect(-width / 2, -width / 2, width, width);
    brush.restore();
    cloud(brush, 'stepl', x - width * 0.24, foot, width * 0.42, { fill: '#FFF8E6' });
    cloud(brush, 'stepr', x + width * 0.25, foot, width * 0.4, { fill: '#FFF8E6' });
    // Last and 6 lower than the other two, so the middle lobe covers their inner ends.
    cloud(brush, 'stepm', x, foot + 6, width * 0.5, { fill: '#FFFCF0' });
  });

/** A pennant on a pole with the number of a rung. */
export const rungFlag = (width = 76, height = 118) =>
  picture('highladder/flag', width, height, (brush) => {
    // Starts the path itself, so `trace` should only add lines to it. It fills first and strokes
    // after, which keeps the whole width of the ink visible.
    const cloth = (trace: () => void, fill: string | CanvasGradient, line = 1.8) => {
      brush.beginPath();
      trace();
      brush.fillStyle = fill;
      brush.fill();
      brush.strokeStyle = INK;
      brush.lineWidth = line;
      brush.lineJoin = 'round';
      brush.stroke();
    };
    cloth(() => brush.rect(7, 6, 5, height - 8), '#8A5A2A', 1.4);
    cloth(() => brush.arc(9.5, 7, 5, 0, Math.PI * 2), GOLD_LIGHT, 1.4);
    const red = brush.createLinearGradient(0, 14, 0, 62);
    red.addColorStop(0, '#E8583A');
    red.addColorStop(0.5, '#B62A1C');
    red.addColorStop(1, '#7E150E');
    // The cloth begins at x 12, the right side of the pole. Its free end is notched 10 deep, half
    // way between `top` and `foot`, at y 37.
    const [left, right, top, foot] = [12, width - 4, 15, 59];
    cloth(() => {
      brush.moveTo(left, top);
      brush.quadraticCurveTo(width / 2, top + 5, right, top - 2);
      brush.lineTo(right - 10, (top + foot) / 2);
      brush.lineTo(right, foot - 2);
      brush.quadraticCurveTo(width / 2, foot + 5, left, foot);
      brush.closePath();
    }, red);
    brush.strokeStyle = GOLD_LIGHT;
    brush.lineWidth = 1.3;
    brush.beginPath();
    brush.moveTo(left + 3, top + 5);
    brush.quadraticCurveTo(width / 2, top + 9, right - 6, top + 3);
    brush.moveTo(left + 3, foot - 5);
    brush.quadraticCurveTo(width / 2, foot, right - 6, foot - 6);
    brush.stroke();
  });
