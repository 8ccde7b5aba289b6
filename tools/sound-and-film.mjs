// node tools/sound-and-film.mjs: generates the demo's calls and films, from the texts below and the side
// menu's pictures. Needs ffmpeg and espeak-ng. VP9 and Opus also play in browsers without patented codecs.
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { root, run } from './lib.mjs';

const output = (name) => path.join(root, 'demo-service/media', name);
const picture = (name) =>
  path.join(root, 'demo-service/company/ae-noorvane/menu-images', name, 'landscape.jpg');
/**
 * Holds the spoken WAV files until they are encoded. The last line deletes it, so new calls and
 * films belong above that line.
 */
const scratch = mkdtempSync(path.join(tmpdir(), 'recording-'));

function speak(name, text) {
  const file = path.join(scratch, `${name}.wav`);
  run('espeak-ng', ['-v', 'en-gb-x-rp', '-s', '150', '-p', '40', '-w', file, text]);
  return file;
}

/**
 * The -y overwrites existing output without asking, so the script can run again.
 */
const record = (...args) => run('ffmpeg', ['-v', 'error', '-y', ...args]);

/**
 * Speaks the text, then keeps roughly 120 to 5000 Hz of it, which sounds like a telephone line.
 * 16000 samples a second can carry up to 8000 Hz, enough for that band.
 */
function call(name, text) {
  const sound = ['-ac', '1', '-ar', '16000', '-c:a', 'libmp3lame', '-b:a', '16k'];
  record('-i', speak(name, text), '-af', 'highpass=f=120,lowpass=f=5000', ...sound, output(`${name}.mp3`));
}

/** A film that zooms slowly into each picture in turn */
function film(name, { pictures, seconds, rate, quality }, text) {
  const each = seconds / pictures.length;
  // Options before -i apply only to the input that follows, so each picture repeats its own.
  // Looping turns the still into a stream of frames, and -t ends it.
  const inputs = pictures.flatMap((scene) => [
    '-loop',
    '1',
    '-t',
    each,
    '-framerate',
    rate,
    '-i',
    picture(scene),
  ]);
  // d=1 gives one frame out for each frame in, so `on` counts through the whole scene. For 'tour',
  // 120 / 4 = 30 seconds at rate 3 make 90 frames, zooming from 1 to about 1.12, with the fade to
  // black starting at second 29. Scaling above the 480x270 output leaves detail to zoom into.
  const scenes = pictures.map(
    (_, index) =>
      `[${index}]scale=1280:720,zoompan=z='1+0.12*on/${each * rate}':x='iw/2-iw/zoom/2':y='ih/2-ih/zoom/2':d=1:s=480x270:fps=${rate},` +
      `fade=t=in:d=0.8,fade=t=out:st=${each - 1}:d=1,format=yuv420p[scene${index}];`,
  );
  const joined = pictures.map((_, index) => `[scene${index}]`).join('');
  // Inputs count from 0, so the speech, added after the pictures, has the index pictures.length.
  // apad adds endless silence after it; the -t in `streams` ends the film.
  const filter = `${scenes.join('')}${joined}concat=n=${pictures.length}:v=1[film];[${pictures.length}]apad[sound]`;
  // With -b:v 0, VP9 aims at the constant quality of -crf, where a higher number means a smaller,
  // coarser film.
  const look = ['-c:v', 'libvpx-vp9', '-crf', quality, '-b:v', 0, '-cpu-used', 3, '-g', 200];
  const sound = ['-c:a', 'libopus', '-b:a', '12k', '-ac', 1];
  const streams = ['-filter_complex', filter, '-map', '[film]', '-map', '[sound]', '-t', seconds];
  const args = [...inputs, '-i', speak(name, text), ...streams, ...look, ...sound];
  // faststart moves the index to the front of the file, so playback can begin before the download
  // ends.
  record(...args.map(String), '-movflags', '+faststart', output(`${name}.mp4`));
}

call(
  'results-call',
  'Good afternoon, and welcome to the results call of Noorvane Energy. Our plants supplied more electricity and more drinking water than in any year before. The summer monsoon was strong at Jabal Reeh, and the batteries at Wadi Sidr covered the evening peak. Construction at Rimal is on time, and within its budget. We now take your questions.',
);
call(
  'interview',
  'What will change with the Rimal Solar Park? For the first time we shall sell more power by day than the grid can take. So we store it, and we make drinking water with it. By day the sun, at night the wind from the mountains.',
);
film(
  'wind',
  { pictures: ['wind'], seconds: 12, rate: 12, quality: 42 },
  'From June to September the monsoon blows over Jabal Reeh, day and night. Forty-eight turbines turn it into electricity.',
);
// Long enough for its loading to show in the player
film(
  'tour',
  { pictures: ['dunes', 'solar', 'wind', 'image-default'], seconds: 120, rate: 3, quality: 54 },
  'A walk through our plants. We begin in the desert, at Barqa, and end at the sea, where Marsa Noor makes drinking water.',
);
rmSync(scratch, { recursive: true });
