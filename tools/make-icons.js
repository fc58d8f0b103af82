// Turns icon-strokes.txt into the vector icons below assets/, which are committed: only who changes one needs this.
//   npm install --no-save paper paperjs-offset && node tools/make-icons.js
const fs = require('fs'), path = require('path'), paper = require('paper'), { PaperOffset } = require('paperjs-offset');
paper.setup(new paper.Size(48, 48));

const ASSETS = path.join(__dirname, '../assets');
const LETTERS = {  // pen strokes, 4 wide and 6 high
  A: 'M0 6L2 0L4 6M.7 4H3.3', B: 'M0 2.800H2.200A1.400 1.400 0 0 0 2.200 0H0V6H2.400A1.600 1.600 0 0 0 2.400 2.800',
  C: 'M3.800 1.200A2 2 0 0 0 0 2V4A2 2 0 0 0 3.800 4.800', D: 'M0 0V6H1.600A2.400 2.400 0 0 0 4 3.600V2.400A2.400 2.400 0 0 0 1.600 0Z',
  E: 'M3.600 0H0V6H3.600M0 3H3', F: 'M3.600 0H0V6M0 3H3', G: 'M3.800 1.200A2 2 0 0 0 0 2V4A2 2 0 0 0 4 4V3.200H2.300',
  H: 'M0 0V6M4 0V6M0 3H4', J: 'M3.500 0V4.200A1.750 1.750 0 0 1 0 4.200', K: 'M0 0V6M3.800 0L0 3.600M1.300 2.500L4 6',
  1: 'M1 1.300L2.700 0V6', 2: 'M.200 1.600A1.850 1.850 0 1 1 3.500 3L.200 6H4', 3: 'M.300 0H3.700L1.900 2.300A1.850 1.850 0 1 1 .100 4.800',
  4: 'M3 6V0L0 4.200H4', 5: 'M3.600 0H.700L.400 2.700A1.900 1.900 0 1 1 .100 4.900',
  6: 'M2.900 0L.500 3M2 2.200A1.900 1.900 0 1 1 2 6A1.900 1.900 0 1 1 2 2.200Z', 7: 'M0 0H4L1.400 6',
  8: 'M2 0A1.400 1.400 0 1 1 2 2.800A1.400 1.400 0 1 1 2 0ZM2 2.800A1.600 1.600 0 1 1 2 6A1.600 1.600 0 1 1 2 2.800Z',
};

const disc = (x, y, r) => new paper.Path.Circle([x, y], r);
const join = (a, b) => a ? a.unite(b) : b;

function gear() {  // eight teeth
  let shape = disc(24, 24, 16);
  for (let i = 0; i < 8; i++) {
    const tooth = new paper.Path([[18.5, 12], [20.5, 4], [27.5, 4], [29.5, 12]]);
    tooth.closed = true;
    shape = shape.unite(PaperOffset.offset(tooth, .6, { join: 'round' }).rotate(i * 45, [24, 24]));
  }
  return shape.subtract(PaperOffset.offset(shape, -4, { join: 'round' })).unite(ring(24, 24, 5.5, 4));
}

const ring = (x, y, r, width) => disc(x, y, r + width / 2).subtract(disc(x, y, r - width / 2));

function pen(text, width, place = line => line) {  // a pen stroke as an outline
  return text.split(/(?=M)/).map(one => {
    const line = place(new paper.Path(one));
    if (!line.closed) return PaperOffset.offsetStroke(line, width / 2, { cap: 'round', join: 'round' });
    const outer = PaperOffset.offset(line, width / 2, { join: 'round' }), inner = PaperOffset.offset(line, -width / 2, { join: 'round' });
    return Math.abs(outer.area) > Math.abs(inner.area) ? outer.subtract(inner) : inner.subtract(outer);
  }).reduce(join, null);
}

function letters(x, y, height, text, width) {  // x, y is the middle
  const size = height / 6, left = x - (text.length * 6 - 2) * size / 2;
  return [...text].map((letter, i) => pen(LETTERS[letter], width, line => {
    line.scale(size, [0, 0]);
    line.translate([left + i * 6 * size, y - height / 2]);
    return line;
  })).reduce(join, null);
}

function draw(text, how, width) {
  const [word, ...rest] = text.split(' '), numbers = rest.map(Number);
  if (word == 'gear') return gear();
  if (word == 'disc') return disc(...numbers);
  if (word == 'ring') return ring(...numbers, width);
  if (word == 'text') return letters(...numbers.slice(0, 3), rest[3], width);
  return /fill/.test(how) ? new paper.CompoundPath(text) : pen(text, width);
}

const drawings = {};
for (const line of fs.readFileSync(path.join(__dirname, 'icon-strokes.txt'), 'utf8').split('\n')) {
  if (!line.trim() || line[0] == '#') continue;
  let [head, ...parts] = line.split('|').map(s => s.trim());
  const [name, ...options] = head.split(/\s+/);
  const colour = options.find(o => o[0] == '#') || '#fff', scale = +(options.find(o => o[0] == 'x') || 'x1').slice(1);
  parts = parts.flatMap(part => part.startsWith('same ') ? drawings[part.slice(5)] : [part]);
  drawings[name] = parts;

  const layers = [];  // parts of one colour that follow each other are one path
  for (const part of parts) {
    const [, how = '', text] = part.match(/^(?:([a-z#][\w# ]*):)?(.*)$/);
    const fill = (how.match(/#\w+/) || [colour])[0], width = +(how.match(/\bw([\d_]+)/) || [, '4'])[1].replace('_', '.');
    const piece = draw(text, how, width);
    let layer = layers[layers.length - 1];
    if (!layer || layer.fill != fill && !/cut/.test(how)) layers.push(layer = { fill, shape: null });
    layer.shape = /cut/.test(how) ? layer.shape.subtract(piece) : join(layer.shape, piece);
  }
  const paths = layers.map(({ fill, shape }) => {
    if (scale != 1) shape.scale(scale, [0, 0]);
    return `<path${fill == colour ? '' : ` fill="${fill}"`} d="${shape.getPathData(null, 2)}"/>`;
  });
  const file = path.join(ASSETS, (name.includes('/') ? '' : 'Icons/') + name + '.svg'), size = 48 * scale;
  fs.mkdirSync(path.dirname(file), { recursive: true });
  fs.writeFileSync(file, `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${size} ${size}" fill="${colour}" fill-rule="evenodd">${paths.join('')}</svg>\n`);
}
console.log(Object.keys(drawings).length, 'icons');
