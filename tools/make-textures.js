// Draws the shadows and the small repeating textures below assets/, which are committed: only who changes one needs this.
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

// Writes a PNG; at(x, y) gives red, green, blue and alpha (0 to 255) for a point in pixels, y down. Each pixel is the mean
// of `fine` times `fine` points.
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
  head.set([8, 6], 8);  // 8 bits a channel, red green blue alpha
  const file = path.join(ASSETS, name + '.png');
  fs.mkdirSync(path.dirname(file), { recursive: true });
  fs.writeFileSync(file, Buffer.concat([Buffer.from('\x89PNG\r\n\x1a\n', 'latin1'), chunk('IHDR', head),
                                        chunk('IDAT', zlib.deflateSync(rows, { level: 9 })), chunk('IEND', Buffer.alloc(0))]));
}

const rgb = hex => [parseInt(hex.slice(0, 2), 16), parseInt(hex.slice(2, 4), 16), parseInt(hex.slice(4), 16)];
const WHITE = [255, 255, 255];
const fraction = v => v - Math.floor(v);
// The same "random" number for the same cell every time, so that files change only with their drawing.
const chance = (x, y, seed = 0) => fraction(Math.sin(x * 127.1 + y * 311.7 + seed * 74.7) * 43758.5453);

// Shadows: white, tinted where they are used. An edge fades evenly over twice the softness.
const fade = (distance, soft) => { const t = Math.min(1, Math.max(0, distance / (2 * soft))); return t * t * (3 - 2 * t); };
const shadow = (name, soft) => save('Sprites/' + name, soft * 4 + 2, soft * 4 + 2, (x, y) => {
  const side = v => fade(Math.min(v, soft * 4 + 2 - v), soft);
  return [...WHITE, 255 * side(x) * side(y)];
});
shadow('shadow_sheet', 4);
shadow('shadow_bar', 6);
shadow('gradient', 12);
save('Sprites/gradient_vert', 4, 16, (x, y) => [...WHITE, 255 * fade(16 - y, 8)]);
save('Sprites/shadow_disc', 76, 76, (x, y) => [...WHITE, 255 * fade(38 - Math.hypot(x - 38, y - 38), 6)]);  // a disc of 64

for (const size of [32, 64, 128, 256, 512])
  save('Textures/CircularMenu/circle_' + size, size, size,
       (x, y) => [...WHITE, Math.hypot(x - size / 2, y - size / 2) < size / 2 ? 255 : 0]);

// Read pixel by pixel and never shown: which direction a tap on the compass means, clockwise from north at the bottom.
const SECTORS = ['000000', 'FFFFFF', '00FFFF', 'FF00FF', 'FFFF00', '0000FF', '00FF00', 'FF0000'].map(rgb);
save('compass_sectors', 256, 256, (x, y) => {
  const clockwise = Math.atan2(128 - x, y - 128) / (2 * Math.PI);
  return SECTORS[(Math.round(clockwise * 8) + 8) % 8];
}, 1);

// Plan: hatch on the walls, tinted by the material; outline of a tile to draw on, 2.2 m wide and 0.1 m over its neighbour.
save('Textures/hatch', 64, 64, (x, y) => fraction((x + y) / 32) < .5 ? WHITE : [217, 217, 217]);
save('Textures/dashes', 256, 256, (x, y) => {
  const [u, v] = [x, y].map(pixel => pixel / 256 * 2.2 - .05), line = .025;  // metres from the middle of the line
  const near = w => Math.min(Math.abs(w), Math.abs(w - 2.1)), dash = w => Math.abs(w / .35 - Math.round(w / .35)) < .29;
  if (near(u) < line && v > -line && v < 2.1 + line && dash(v) || near(v) < line && u > -line && u < 2.1 + line && dash(u))
    return rgb('84909A');
  return [...rgb('4B5A64'), u > 0 && u < 2.1 && v > 0 && v < 2.1 ? 13 : 0];
});

// Facades by year of construction. Each is 128 pixels wide and repeats; `turned` ones are for walls whose faces lie so.
const speckled = (colour, spread, seed) => (x, y) => {
  const shade = 1 + spread * (chance(Math.floor(x / 2), Math.floor(y / 2), seed) - .5);
  return colour.map(c => Math.min(255, c * shade));
};
const bricks = (stones, joint, rows, seed) => (x, y) => {
  const high = 128 / rows, row = Math.floor(y / high), wide = 32, shifted = x + (row % 2) * wide / 2;
  if (fraction(y / high) * high < 2 || fraction(shifted / wide) * wide < 2) return joint;
  return stones[Math.floor(chance(Math.floor(shifted / wide) % 4, row, seed) * stones.length)];
};
const timber = (x, y) => {
  const beam = 7, plaster = speckled(rgb('EFE7D8'), .03, 1)(x, y), wood = rgb('76573F');
  const upright = Math.min(x % 64, 64 - x % 64) < beam / 2, level = Math.min(y % 64, 64 - y % 64) < beam / 2;
  const brace = y < 64 && Math.abs((x < 64 ? x : 128 - x) - y) < beam * .6;
  return upright || level || brace ? wood : plaster;
};
const concrete = (x, y) => {
  const hole = Math.hypot(x % 64 - 32, y % 64 - 32) < 2.5, joint = x % 64 < 1.5 || y % 64 < 1.5;
  return hole || joint ? rgb('9FA3A4') : speckled(rgb('C6C9C9'), .05, 2)(x, y);
};
const FACADES = {
  bis1900: timber,
  bis1948: bricks(['B4624A', 'A95A43', 'BD6D53'].map(rgb), rgb('D8CABB'), 8, 3),
  bis1957: speckled(rgb('B5B8B8'), .12, 4),
  bis1968: speckled(rgb('E2DED1'), .07, 5),
  bis1978: concrete,
  bis1983: bricks(['7F4436', '8D4E3E', '6F3B30'].map(rgb), rgb('A9A39C'), 16, 6),
  bis1994: speckled(rgb('EBCB8F'), .06, 7),
  ab1995: speckled(rgb('F5F5F2'), .03, 8),
};
for (const [name, at] of Object.entries(FACADES)) {
  save('Textures/Baujahre/' + name, 128, 128, at, 2);
  if (name != 'ab1995') save('Textures/Baujahre/' + name + '_90', 128, 128, (x, y) => at(y, 128 - x), 2);
}
