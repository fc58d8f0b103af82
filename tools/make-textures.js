// Draws the shadows and the small tiled textures in assets/. As the files are committed, run this only to change them:
//   node tools/make-textures.js
const fs = require('fs'), path = require('path'), zlib = require('zlib');
const ASSETS = path.join(__dirname, '../assets');

function chunk(type, data) {
  const body = Buffer.concat([Buffer.from(type), data]), whole = Buffer.alloc(body.length + 8);
  whole.writeUInt32BE(data.length, 0);
  body.copy(whole, 4);
  let crc = ~0;
  for (const byte of body) {
    crc ^= byte;
    for (let i = 0; i < 8; i++) crc = crc >>> 1 ^ (crc & 1 ? 0xEDB88320 : 0);
  }
  whole.writeUInt32BE(~crc >>> 0, body.length + 4);
  return whole;
}

// Writes a PNG file. at(x, y) returns red, green, blue and alpha (0 to 255) for a point in pixels, y downwards. Each
// pixel is the mean of `fine` times `fine` points.
function save(name, width, height, at, fine = 4) {
  const rows = Buffer.alloc((width * 4 + 1) * height);
  for (let y = 0; y < height; y++)
    for (let x = 0; x < width; x++) {
      const sum = [0, 0, 0, 0];
      for (let i = 0; i < fine * fine; i++) {
        const [r, g, b, a = 255] = at(x + (i % fine + .5) / fine, y + (Math.floor(i / fine) + .5) / fine);
        [r * a, g * a, b * a, a].forEach((value, k) => sum[k] += value);
      }
      const to = y * (width * 4 + 1) + 1 + x * 4, alpha = sum[3] || 1;
      for (let k = 0; k < 3; k++) rows[to + k] = Math.round(sum[k] / alpha);
      rows[to + 3] = Math.round(sum[3] / (fine * fine));
    }
  const head = Buffer.alloc(13);
  head.writeUInt32BE(width, 0);
  head.writeUInt32BE(height, 4);
  head.set([8, 6], 8);  // 8 bits per channel, RGBA
  const file = path.join(ASSETS, name + '.png');
  fs.mkdirSync(path.dirname(file), { recursive: true });
  fs.writeFileSync(file, Buffer.concat([Buffer.from('\x89PNG\r\n\x1a\n', 'latin1'), chunk('IHDR', head),
                                        chunk('IDAT', zlib.deflateSync(rows, { level: 9 })), chunk('IEND', Buffer.alloc(0))]));
}

const WHITE = [255, 255, 255];
const fraction = v => v - Math.floor(v);
// A pseudo-random number from 0 to 1 for a cell. Depends only on the arguments, so each run writes the same files.
const chance = (x, y, seed = 0) => fraction(Math.sin(x * 127.1 + y * 311.7 + seed * 74.7) * 43758.5453);

// Shadows are white, and tinted where they are used. Their edges fade out smoothly over twice the softness.
const fade = (distance, soft) => { const t = Math.min(1, Math.max(0, distance / (2 * soft))); return t * t * (3 - 2 * t); };
const shadow = (name, soft) => save('Sprites/' + name, soft * 4 + 2, soft * 4 + 2, (x, y) => {
  const side = v => fade(Math.min(v, soft * 4 + 2 - v), soft);
  return [...WHITE, 255 * side(x) * side(y)];
});
shadow('shadow_sheet', 4);
shadow('shadow_bar', 6);
shadow('gradient', 12);
// The shadow of a disc with a diameter of 64 pixels.
save('Sprites/shadow_disc', 76, 76, (x, y) => [...WHITE, 255 * fade(38 - Math.hypot(x - 38, y - 38), 6)]);

// Hatching for walls in the plan, tinted by the material.
save('Textures/hatch', 64, 64, (x, y) => fraction((x + y) / 32) < .5 ? WHITE : [217, 217, 217]);

// Tiled textures for the house. Lengths are in units of 1/2.9 m, y upwards. assets/materials.xml has the size of each
// tile in metres.
const pattern = (name, width, height, at, pixels = 256) =>
  save('Textures/House/' + name, pixels, pixels, (x, y) => at(x / pixels * width, (1 - y / pixels) * height), 3);
const shaded = (colour, k) => colour.map(c => Math.min(255, c * k));
// Plaster: a colour with soft spots, whose brightness varies by `spread`. The pattern repeats after the length `wide`.
const rough = (colour, spread, wide, seed) => (u, v) => {
  const spots = size => {
    const n = Math.round(wide / size), [x, y] = [u, v].map(w => w / wide * n), [i, j] = [x, y].map(Math.floor);
    const [s, t] = [x - i, y - j].map(w => w * w * (3 - 2 * w)), at = (a, b) => chance((i + a) % n, (j + b) % n, seed + size);
    return (at(0, 0) * (1 - s) + at(1, 0) * s) * (1 - t) + (at(0, 1) * (1 - s) + at(1, 1) * s) * t - .5;
  };
  return shaded(colour, 1 + Math.round(spread * (spots(.2) + spots(.1)) * 200) / 200);
};
const bricks = (stones, joint, high, wide, columns, rows, seed) => (u, v) => {
  const row = Math.floor(v / high), x = u / wide + row % 2 / 2, column = Math.floor(x);
  if (v / high - row < .14 || x - column < .14 * high / wide) return joint;
  return stones[Math.floor(chance(column % columns, row % rows, seed) * stones.length)];
};
const timber = (u, v) => {
  const beam = .26, side = Math.abs(u - 2.9), wood = u < beam || u > 5.8 - beam || v < beam || v > 4 - beam || side < beam;
  return wood || Math.abs(side - v * .72) < .3 ? [122, 94, 74] : [242, 234, 219];
};
const tiles = (u, v) => {
  const row = Math.floor(v / .95), x = u / .85 + row % 2 / 2, column = Math.floor(x), joint = x - column < .12;
  const edge = v / .95 - row < .16;
  return shaded([168, 100, 80], (edge ? .8 : 1) * (joint ? .9 : 1) * (1 + .1 * (chance(column % 8, row, 9) - .5)));
};
const between = (a, b, t) => a.map((c, i) => c + (b[i] - c) * Math.min(1, Math.max(0, t)));

pattern('bis1900', 5.8, 4, timber);
pattern('bis1948', 6.4, 5.44, bricks([[178, 98, 76], [168, 90, 70], [187, 109, 85]], [214, 202, 188], .34, .8, 8, 16, 3));
pattern('bis1957', 6.4, 6.4, rough([198, 201, 198], .07, 6.4, 4));
pattern('bis1968', 6.4, 6.4, rough([248, 242, 228], .035, 6.4, 5));
pattern('bis1978', 3.6, 4, (u, v) => u < .08 || v < .08 ? [168, 172, 173] : [206, 209, 208]);
pattern('bis1983', 6.4, 5.2, bricks([[138, 79, 63], [150, 88, 70], [126, 71, 57]], [170, 163, 154], .26, .8, 8, 20, 6));
pattern('bis1994', 6.4, 6.4, rough([240, 212, 158], .05, 6.4, 7));
pattern('ab1995', 6.4, 6.4, rough([252, 252, 249], .02, 6.4, 8));
pattern('roof', 6.8, 7.6, tiles);
pattern('bricks', 5.2, 4.4, bricks([[196, 120, 96], [186, 111, 88]], [222, 212, 200], .55, 1.3, 4, 8, 2));  // cut walls
pattern('tiles', 1.45, 1.45, (u, v) => u < .05 || v < .05 ? [228, 230, 231] : WHITE, 64);
const rim = (u, v) => Math.min(u * .67, v, (1 - u) * .67, 1 - v) < .025;  // frame of a solar module
pattern('solar', 1, 1, (u, v) => rim(u, v) ? [226, 232, 238] : u * 3 % 1 < .05 || v * 5 % 1 < .05 ? [70, 170, 255] : [0, 137, 255], 64);
pattern('solar_off', 1, 1, (u, v) => rim(u, v) ? [255, 255, 255, 64] : [64, 64, 64, 31], 64);
pattern('water', 1, 1, (u, v) => between([146, 188, 196], [200, 224, 228], v), 32);
// Textures that are stretched over a surface instead of tiled: a window pane, and the haze over the lawn and the sky.
// Haze goes from near to far and back again, so that filtering does not mix the ends.
pattern('pane', 1, 1, (u, v) => between([116, 142, 156], [184, 206, 216], .5 + (u - .5) * .5 - (v - .5) * .9), 32);
const there = x => Math.min(x, 128 - x) / 64;
save('Textures/House/haze', 128, 4, x => [...WHITE, 255 * there(x)]);
save('Textures/House/sky', 128, 4, x => between([255, 255, 255], [208, 225, 235], there(x)));
