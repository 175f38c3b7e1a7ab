/*
 * Makes the kit's controls: buttons, round medals, tick boxes, switches and the slider's knob.
 * Each function returns a `Picture` whose painter works in layers, from a raised body or plain
 * face up to outline and sign. The small functions inside, such as `shape` and `disc`, lay a path
 * anew whenever another drawing step has replaced it. What changes a picture's look, such as kind,
 * state or sign, goes into its key, and `picture` adds the size.
 */
import type { Brush } from '../../engine/picture';
import { curl, INK, mix, scoop } from '../brush';
import { type ButtonKind, type ButtonState, buttonColours, picture, pill } from './base';
import { blend, glow, gold, goldLine, grain, raised, ring } from './surface';

export const buttonPicture = (kind: ButtonKind, state: ButtonState = 'normal', width = 140, height = 50) =>
  picture(
    `button/${kind}/${state}`,
    width,
    height,
    (brush) => {
      const disabled = state === 'disabled';
      const pressed = state === 'pressed';
      // A disabled button takes the same greys whatever its kind, and the inner line further down
      // tests `disabled` before `gold`, so all kinds then look alike.
      let [light, base, deep] = disabled ? ['#A99E8C', '#7A7062', '#4E463C'] : buttonColours[kind];
      if (state === 'hover') [light, base, deep] = [light, base, deep].map((colour) => mix(colour, '#FFF0B4', 0.2));
      // A pressed face lies 2 lower and loses its raised body, which makes it look pushed in. At
      // height 50 the face is 43 high, from 1.5 to 44.5 normally and from 3.5 to 46.5 when
      // pressed.
      const top = pressed ? 3.5 : 1.5;
      const [x, w, h] = [2.5, width - 5, height - 7];
      const shape = () => scoop(brush, x, top, w, h, 7);
      if (!pressed) raised(brush, shape, deep, 4, 3, 'rgba(35,10,0,0.55)');
      // The clip keeps the face, grain and shine inside the scooped corners. It is lifted before
      // the outline is stroked, or the outer half of that line would be cut off.
      brush.save();
      shape();
      brush.clip();
      brush.fillStyle = pressed
        ? base
        : blend(brush, 0, top, 0, top + h, light, mix(light, base, 0.72), base, mix(base, deep, 0.5));
      brush.fillRect(x, top, w, h);
      grain(brush, 'leather', width, height, disabled ? 0.45 : 0.34);
      // The faint oval shine of lacquer.
      brush.fillStyle = `rgba(255,244,210,${pressed ? 0.04 : disabled ? 0.1 : 0.17})`;
      brush.beginPath();
      // The centre lies just above the face and the oval is wider than it, so the clip leaves only
      // a curved lower edge, ending a little above the middle.
      brush.ellipse(width / 2, top - h * 0.02, w * 0.62, h * 0.5, 0, 0, Math.PI * 2);
      brush.fill();
      if (pressed) {
        // A shadow under the upper edge, gone after 9, makes the pressed face look sunken.
        brush.fillStyle = blend(brush, 0, top, 0, top + 9, 'rgba(30,6,0,0.42)', 'rgba(30,6,0,0)');
        brush.fillRect(x, top, w, 9);
      }
      brush.restore();
      brush.lineWidth = 1.8;
      brush.strokeStyle = disabled ? '#4A4238' : INK;
      // The shine's oval has replaced the path, and `restore` doesn't bring a path back, so the
      // shape is laid again.
      shape();
      brush.stroke();
      if (disabled) {
        brush.lineWidth = 1.1;
        brush.strokeStyle = 'rgba(240,232,214,0.55)';
        scoop(brush, x + 3.5, top + 3.5, w - 7, h - 7, 6.4);
        brush.stroke();
      } else if (kind === 'gold') {
        // On gold, a dark line with a light one 1.1 further in takes the place of the gold line
        // that the other kinds get.
        brush.lineWidth = 1.2;
        brush.strokeStyle = 'rgba(110,62,14,0.85)';
        scoop(brush, x + 3.5, top + 3.5, w - 7, h - 7, 6.4);
        brush.stroke();
        brush.strokeStyle = 'rgba(255,244,200,0.7)';
        scoop(brush, x + 4.6, top + 4.6, w - 9.2, h - 9.2, 6.2);
        brush.stroke();
      } else goldLine(brush, x + 3.5, top + 3.5, w - 7, h - 7, 6.4, 1.3);
    },
    [16, 18, 16, 20],
  );

const medalColours = { red: '#B0301E', teal: '#2F6F72', blue: '#2F5F90', green: '#3E7A46', plum: '#7A3A70', wood: '#5A3222' };

/**
 * Taken from the table, so a new colour there is at once a valid ring.
 */
export type MedalRing = keyof typeof medalColours;

/** A lit round plate for a feature's emblem, in one of six ring colours. */
export const medalPicture = (colour: MedalRing = 'red', side = 64) =>
  picture(`medal/${colour}`, side, side + 4, (brush) => {
    // The picture is 4 higher than wide, but the circle is centred in the square above, which
    // leaves the extra room below it. For side 64 the radius is 29, the coloured plate 26.1 and
    // the lit middle 20.9.
    const middle = side / 2;
    const radius = middle - 3;
    const disc = (r: number) => {
      brush.beginPath();
      brush.arc(middle, middle, r, 0, Math.PI * 2);
    };
    raised(brush, () => disc(radius), '#2A120A', 5, 2.5);
    disc(radius * 0.9);
    brush.fillStyle = blend(
      brush,
      0,
      0,
      side,
      side,
      mix(medalColours[colour], '#FFE8B4', 0.28),
      medalColours[colour],
      mix(medalColours[colour], '#1E0A06', 0.4),
    );
    brush.fill();
    ring(brush, middle, middle, radius - side * 0.025, side * 0.05);
    disc(radius * 0.72);
    brush.fillStyle = glow(brush, middle, middle * 0.9, radius * 0.76, '#FFF2C4', '#F6D488', '#DCA24A');
    brush.fill();
    brush.lineWidth = side * 0.022;
    brush.strokeStyle = '#2A120A';
    brush.stroke();
    brush.save();
    // Clips to the lit middle, whose path is still the current one after `fill` and `stroke`. A
    // new path begun in between would put the grain elsewhere.
    brush.clip();
    grain(brush, 'leather', side, side, 0.25);
    brush.restore();
  });

export const closeMedal = (side = 48) =>
  picture('closemedal', side, side + 4, (brush) => {
    const middle = side / 2;
    const radius = middle - 4;
    const disc = () => {
      brush.beginPath();
      brush.arc(middle, middle, radius, 0, Math.PI * 2);
    };
    raised(brush, disc, '#8A1E14', 5, 2.5);
    disc();
    brush.fillStyle = glow(brush, middle * 0.85, middle * 0.75, radius * 1.25, '#F0664A', '#C4301E', '#7E150E');
    brush.fill();
    ring(brush, middle, middle, radius - 1, side * 0.055);
    brush.lineCap = 'round';
    // The cross is drawn twice: a wide dark one, 1 lower, then the light one on top, so more of
    // the dark edge shows below. For side 48 the strokes are 7.2 and 4.56 wide.
    for (const [colour, thick, down] of [
      ['#5A0E08', side * 0.15, 1],
      ['#FFF0D0', side * 0.095, 0],
    ] as const) {
      brush.lineWidth = thick;
      brush.strokeStyle = colour;
      const arm = side * 0.125;
      brush.beginPath();
      brush.moveTo(middle - arm, middle - arm + down);
      brush.lineTo(middle + arm, middle + arm + down);
      brush.moveTo(middle + arm, middle - arm + down);
      brush.lineTo(middle - arm, middle + arm + down);
      brush.stroke();
    }
  });

/** A small round plate with a sign: adds, takes away, goes on or back, asks. */
export const signMedal = (sign: 'plus' | 'minus' | 'left' | 'right' | 'help' | 'check', side = 30, kind: ButtonKind = 'jade') =>
  picture(`sign/${sign}/${kind}`, side, side, (brush) => {
    const [light, base, deep] = buttonColours[kind];
    const middle = side / 2;
    const radius = middle - 2;
    brush.beginPath();
    brush.arc(middle, middle, radius, 0, Math.PI * 2);
    brush.fillStyle = glow(brush, middle * 0.85, middle * 0.7, radius * 1.3, light, base, deep);
    brush.fill();
    ring(brush, middle, middle, radius - side * 0.03, side * 0.06);
    const arm = side * 0.19;
    brush.lineCap = 'round';
    brush.lineJoin = 'round';
    // Lays the sign and strokes it in whatever width and colour are set, so these must be set
    // before each call. The first call gives the dark rim, the second the light sign: for side 30,
    // widths of 5.1 and 3 leave a rim of about 1.
    const draw = () => {
      brush.beginPath();
      if (sign === 'plus' || sign === 'minus') {
        brush.moveTo(middle - arm, middle);
        brush.lineTo(middle + arm, middle);
        if (sign === 'plus') {
          brush.moveTo(middle, middle - arm);
          brush.lineTo(middle, middle + arm);
        }
      } else if (sign === 'check') {
        brush.moveTo(middle - arm, middle);
        brush.lineTo(middle - arm * 0.2, middle + arm * 0.8);
        brush.lineTo(middle + arm * 1.1, middle - arm * 0.8);
      } else if (sign === 'help') {
        // The arc runs from the left over the top to the lower right, and the line joins its end
        // to the stem.
        brush.arc(middle, middle - arm * 0.5, arm * 0.72, Math.PI, Math.PI * 2.4);
        brush.lineTo(middle, middle + arm * 0.6);
        // This line has almost no length; its round caps make it the dot of the question mark.
        brush.moveTo(middle, middle + arm * 1.45);
        brush.lineTo(middle, middle + arm * 1.46);
      } else {
        // `way` mirrors the arrow, so both directions share the same three points.
        const way = sign === 'left' ? -1 : 1;
        brush.moveTo(middle - way * arm * 0.5, middle - arm);
        brush.lineTo(middle + way * arm * 0.6, middle);
        brush.lineTo(middle - way * arm * 0.5, middle + arm);
      }
      brush.stroke();
    };
    brush.lineWidth = side * 0.17;
    brush.strokeStyle = mix(deep, '#1E0A06', 0.4);
    draw();
    brush.lineWidth = side * 0.1;
    brush.strokeStyle = '#FFF6D6';
    draw();
  });

/** A tick box. */
export const togglePicture = (on: boolean, side = 32) =>
  picture(`toggle/${on}`, side, side, (brush) => {
    const shape = () => scoop(brush, 3, 3, side - 6, side - 6, 3.5);
    brush.fillStyle = '#FFF9E8';
    shape();
    brush.fill();
    brush.lineWidth = 2;
    brush.strokeStyle = '#7A4E28';
    brush.stroke();
    // An empty box is finished here; the tick is painted only when `on`.
    if (!on) return;
    brush.lineCap = 'round';
    brush.lineJoin = 'round';
    brush.lineWidth = side * 0.14;
    brush.strokeStyle = '#C8301C';
    brush.beginPath();
    brush.moveTo(side * 0.27, side * 0.5);
    brush.lineTo(side * 0.45, side * 0.7);
    brush.lineTo(side * 0.8, side * 0.2);
    brush.stroke();
  });

/** A switch for settings, with its knob at the lit end. */
export const switchPicture = (on: boolean) =>
  picture(`switch/${on}`, 68, 34, (brush) => {
    const colours = on ? ['#1F5A44', '#4E9A78'] : ['#4A4238', '#8E8474'];
    pill(brush, 2, 3, 64, 28);
    brush.fillStyle = blend(brush, 0, 3, 0, 31, ...colours);
    brush.fill();
    brush.lineWidth = 1.6;
    brush.strokeStyle = INK;
    brush.stroke();
    // 17 and 51 lie equally far from the middle of the track, at 34.
    knob(brush, on ? 51 : 17, 17, 12);
  });

/**
 * Shared by the switch and the slider. (x, y) is the knob's centre, and the caller must leave room
 * around the radius for the raised edge.
 */
function knob(brush: Brush, x: number, y: number, radius: number): void {
  const disc = () => {
    brush.beginPath();
    brush.arc(x, y, radius, 0, Math.PI * 2);
  };
  raised(brush, disc, '#D79A34', 3, 1.5);
  disc();
  brush.fillStyle = gold(brush, x - radius, y - radius, radius * 2, radius * 2);
  brush.fill();
  brush.lineWidth = 1.6;
  brush.strokeStyle = INK;
  brush.stroke();
  brush.lineWidth = 1.2;
  brush.strokeStyle = '#7A4A12';
  curl(brush, x, y, radius * 0.5, 1.5, 0.5);
  brush.stroke();
}

export const sliderKnob = (side = 34) =>
  picture('sliderknob', side, side, (brush) => knob(brush, side / 2, side / 2 - 0.5, side / 2 - 4));
