/*
 * Turns two lists into SVG files, and runs from top to bottom when started. Each list gives pairs
 * of a file name and a drawing. `draw` splits the drawing into a shape and a colour, takes the SVG
 * from `drawn` or from the installed ionicons, and puts size and paint into it. Two background
 * pictures made from the brand mark follow at the end. The paths are relative, so it has to run
 * from the project's root, with the packages installed.
 */
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';

/*
 * Writes the application's icons into public/icons. To add one, add its name, run `npx tsx scripts/icons.ts`
 * and commit what it wrote.
 */

/** Drawings of ionicons under their own names, one a line and sorted. The ending of a name may be a colour. */
const names = `
  add-circle
  add-circle-dero-green
  add-circle-green
  add-circle-outline
  add-circle-outline-green
  add-circle-outline-white
  alert
  alert-circle
  alert-circle-dero-green
  alert-circle-outline
  alert-circle-red
  analytics
  arrow-back-black
  arrow-back-white
  arrow-forward-black
  arrow-redo-circle
  bar-chart
  bar-chart-outline
  bed
  briefcase
  briefcase-black
  briefcase-outline
  business
  business-outline
  calendar
  calendar-dero-green
  calendar-outline
  calendar-outline-green
  calendar-outline-white
  call
  call-black
  call-white
  camera
  camera-white
  car
  car-outline
  card
  card-outline
  caret-back
  caret-down
  caret-forward
  caret-forward-white
  caret-up
  cash
  cash-outline
  cash-outline-dero-green
  chatbox-ellipses
  chatbox-ellipses-black
  chatbox-ellipses-outline
  chatbox-ellipses-white
  chatbubble
  chatbubbles-outline
  checkbox
  checkmark-circle
  checkmark-circle-outline
  chevron-down-black
  chevron-down-white
  chevron-forward-outline
  chevron-forward-white
  close-circle
  close-circle-grey
  close-circle-outline
  close-circle-white
  close-white
  create
  desktop
  document-text
  documents
  documents-outline
  download-white
  ellipse-outline
  finger-print
  flash
  globe
  globe-outline
  grid-dero-green
  grid-outline-green
  grid-outline-white
  hand-right-outline-white
  happy
  help
  help-circle
  help-circle-outline
  home
  home-black
  home-outline
  id-card
  information-circle-outline
  list-circle-outline
  list-outline
  location
  location-outline
  lock-closed
  lock-closed-outline
  lock-closed-outline-white
  lock-open
  mail
  mail-outline
  megaphone
  menu-dero-green
  menu-outline-green
  menu-outline-white
  navigate-circle-outline
  newspaper-outline
  notifications
  notifications-off
  people
  people-circle
  people-outline
  person
  person-circle-outline
  person-outline
  phone-portrait-outline
  play-black
  play-grey
  pricetags
  pricetags-outline
  reload-circle-outline
  reload-outline
  remove-circle-red
  repeat
  restaurant
  ribbon
  search
  search-circle
  send
  send-outline
  settings
  settings-outline
  share-black
  share-white
  shield-checkmark
  shirt
  sparkle
  sparkle-black
  sparkle-white
  square-outline
  star
  star-dark-yellow
  star-dero-green
  star-green
  star-grey
  star-outline-grey
  star-yellow
  stopwatch-outline
  time
  time-outline
  timer
  trash-black
  trash-outline
  trash-white
  tv
  videocam
  volume-high-outline-white
  warning
  water
`;

/** Names that the application or its server chose otherwise, with their drawing and colour. */
const renamed = {
  account: 'person-circle',
  accounting: 'calculator',
  add_private_client: 'person-add-white',
  add_private_job: 'briefcase-white',
  'billing-issue': 'card',
  concierge: 'help-buoy',
  'concierge-bell': 'notifications',
  'concierge-green': 'help-buoy-outline-green',
  'concierge-white': 'help-buoy-outline-white',
  'credit-card': 'card',
  damage: 'hammer',
  eSign: 'create',
  email: 'mail',
  'export-black': 'download-outline-black',
  'export-white': 'download-outline-white',
  'green-alert': 'alert-circle',
  'happy-person': 'happy',
  'help-attention': 'alert-circle-red',
  'help-done': 'checkmark-circle',
  'help-pending': 'time-yellow',
  'home-heart': 'heart',
  lightning: 'flash',
  lock: 'lock-closed',
  low_inventory: 'file-tray',
  message: 'chatbubbles-outline',
  'messages-dark': 'chatbubbles',
  'messages-green': 'chatbubbles-outline-green',
  'messages-white': 'chatbubbles-outline-white',
  other: 'ellipsis-horizontal-circle',
  pest_report: 'bug',
  'phone-black': 'call-black',
  postcard: 'mail-open',
  pro: 'person',
  proposal: 'document-text-white',
  'proposals-black': 'document-text-black',
  'quest-flag-fill': 'flag',
  'quest-mountain-fill': 'ribbon',
  'question-mark': 'help-circle',
  reminders: 'alarm',
  'repair-tools': 'construct',
  'right-arrow-white': 'play-white',
  'shake-hands': 'thumbs-up',
  'split-money': 'wallet',
  team: 'people',
  terms: 'document-text',
  'top-performers': 'trophy',
  utility_issue: 'water',
};

/**
 * The endings that a drawing may have. `draw` lists them again in its pattern, so a new colour has
 * to go into both: with `blue` only here, `star-blue` would be looked up as a shape of that name.
 */
const colours: Record<string, string> = {
  black: '#000000',
  white: '#ffffff',
  grey: '#828282',
  red: '#ff6c78',
  yellow: '#dfa400',
  'dark-yellow': '#7c6216',
  green: '#41cab7',
  'dero-green': '#41cab7',
};
/**
 * For drawings without a colour ending, whose lookup in `colours` finds nothing.
 */
const defaultColour = '#067263';

/** The brand mark: a four-pointed star with a small one at its shoulder. */
const star = (x: number, y: number, size: number) => {
  // The control points lie a tenth of the size from the centre, which pulls the four sides
  // inwards. `star(100, 110, 100)` has a bend of 10, so its first side runs from (100, 10) to
  // (200, 110) by way of the control point (110, 100).
  const bend = size / 10;
  return `M${x} ${y - size}Q${x + bend} ${y - bend} ${x + size} ${y}Q${x + bend} ${y + bend} ${x} ${y + size}Q${x - bend} ${y + bend} ${x - size} ${y}Q${x - bend} ${y - bend} ${x} ${y - size}Z`;
};
/**
 * The small star has 0.45 of the size. For `sparkle(100, 110, 100)` its centre is (222, 46) and it
 * reaches x = 267 and y = 1, while the large one reaches down to y = 210: that just fits the view
 * box of 268 by 210.
 */
const sparkle = (x: number, y: number, size: number) =>
  `<path d="${star(x, y, size)}${star(x + 1.22 * size, y - 0.64 * size, 0.45 * size)}"/>`;

/** What ionicons doesn't have, or has otherwise. */
const drawn: Record<string, string> = {
  sparkle: `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 268 210" class="ionicon">${sparkle(100, 110, 100)}</svg>`,
  play: `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 8 12" class="ionicon"><path d="m1.2 1.2 5.4 4.8-5.4 4.8" fill="none" stroke="currentColor" stroke-width="2.1" stroke-linecap="round" stroke-linejoin="round"/></svg>`,
};

function draw(drawing: string): string {
  // The shape matches as little as it can, which leaves the longest known ending to the colour:
  // `star-dark-yellow` gives `star` and `dark-yellow`, not `star-dark` and `yellow`. Without a
  // known ending the whole name is the shape.
  const [, shape, colour = ''] =
    /^(.+?)(?:-(black|white|grey|red|dark-yellow|yellow|dero-green|green))?$/.exec(drawing)!;
  // `drawn` goes first, so its shapes take the place of ionicons' own. A shape found in neither
  // place makes the read throw, which ends the script with the earlier icons already written.
  const svg = drawn[shape] ?? readFileSync(`node_modules/ionicons/dist/svg/${shape}.svg`, 'utf8');
  const paint = colours[colour] ?? defaultColour;
  // Takes only view boxes that start at 0 0 and have whole numbers; with another one the
  // destructuring throws. The 8 by 12 of `play` becomes a width of 341 for the height of 512.
  const [, width, height] = /viewBox="0 0 (\d+) (\d+)"/.exec(svg)!;
  // Pictures without a size of their own collapse in a line of text.
  const size = `width="${Math.round((512 * +width) / +height)}" height="512"`;
  // `fill` reaches shapes that set none themselves, and `color` is what `currentColor` stands for
  // in strokes such as that of `play`. An SVG without exactly this class attribute would come back
  // unsized and unpainted.
  return svg.replace('class="ionicon"', `${size} fill="${paint}" color="${paint}"`);
}

// Has to come before the first write, which doesn't create folders.
mkdirSync('public/icons', { recursive: true });
const icons = [
  ...names
    .trim()
    .split(/\s+/)
    .map((name) => [name, name]),
  ...Object.entries(renamed),
];
// Existing files are overwritten, and a name in both lists would end with the drawing from
// `renamed`, which comes later. Files of names taken off the lists stay until someone deletes
// them.
for (const [name, drawing] of icons) {
  writeFileSync(`public/icons/${name}.svg`, draw(drawing));
}

/**
 * The drawing takes its fill from the group around it, since `sparkle` sets none.
 */
const svg = (width: number, height: number, background: string, colour: string, drawing: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width}" height="${height}"><rect width="100%" height="100%" fill="${background}"/><g fill="${colour}">${drawing}</g></svg>`;

// What lies behind the page on wide windows, and at the foot of the public screens.
writeFileSync(
  'public/icons/lining.svg',
  svg(112, 112, '#e0ecea', '#d5e6e3', sparkle(28, 30, 7.5) + sparkle(84, 86, 7.5)),
);
// The background `none` leaves the picture transparent around the mark.
writeFileSync('public/icons/sparkle-foot.svg', svg(156, 122, 'none', '#dde7e5', sparkle(58, 64, 58)));
