// Renders SVG drawings and shaders to image files, in a browser
import { Buffer } from 'node:buffer';
import { readFileSync } from 'node:fs';
import { chromium } from 'playwright-core';
import { findBrowser } from '../browser.mjs';
import { png } from './png.mjs';

/* global document, Image -- of the page that draws */

const browser = await chromium.launch({
  executablePath: findBrowser(),
  args: ['--use-angle=swiftshader', '--enable-unsafe-swiftshader'],
});
const page = await browser.newPage();

export const close = () => browser.close();

/** An SVG drawing as a PNG file, or as JPEG */
export async function draw(svg, width, height = width, isPhoto = false) {
  if (typeof svg === 'function') return png(await stencil(svg, width, height), width, height);
  const pixels = await pixelsOf(svg, width, height, isPhoto);
  if (isPhoto) return Buffer.from(pixels.split(',')[1], 'base64');
  return png(pixels, width, height);
}

/**
 * Makes the company's colour transparent, so that it shows through from behind the picture. The drawing is
 * rendered with black and with white in its place: the more a pixel differs between the two, the more
 * transparent it becomes.
 */
async function stencil(drawnIn, width, height) {
  const black = await pixelsOf(drawnIn(0), width, height);
  const white = await pixelsOf(drawnIn(255), width, height);
  for (let at = 0; at < black.length; at += 4) {
    const opacity = 1 - (white[at] - black[at]) / 255;
    for (const part of [0, 1, 2])
      black[at + part] = opacity && Math.min(255, Math.round(black[at + part] / opacity));
    black[at + 3] = Math.round(opacity * 255);
  }
  return black;
}

function pixelsOf(svg, width, height, isPhoto) {
  return page.evaluate(
    async ([address, width, height, isPhoto]) => {
      const image = new Image();
      image.src = address;
      await image.decode();
      const canvas = document.createElement('canvas');
      Object.assign(canvas, { width, height });
      const context = canvas.getContext('2d');
      context.drawImage(image, 0, 0, width, height);
      if (isPhoto) return canvas.toDataURL('image/jpeg', 0.85);
      return Array.from(context.getImageData(0, 0, width, height).data);
    },
    [`data:image/svg+xml,${encodeURIComponent(svg)}`, width, height, isPhoto],
  );
}

const scenes = new URL('scenes/', import.meta.url);
const shader = (name) => readFileSync(new URL(`${name}.glsl`, scenes), 'utf8');

/** A landscape of scenes/ as JPEG files: painted once, then scaled down to each size */
export async function paint(name, sizes) {
  const code = shader('common').replace('/* picture */', () => shader(name));
  const pictures = await page.evaluate(paintInPage, { code, sizes });
  return pictures.map((address) => Buffer.from(address.split(',')[1], 'base64'));
}

function paintInPage({ code, sizes }) {
  const sheet = document.createElement('canvas');
  const gl = sheet.getContext('webgl2', { preserveDrawingBuffer: true });
  const program = gl.createProgram();
  const corners = `#version 300 es
    void main() { gl_Position = vec4(gl_VertexID == 1 ? 3 : -1, gl_VertexID == 2 ? 3 : -1, 0, 1); }`;
  for (const [type, text] of [
    [gl.VERTEX_SHADER, corners],
    [gl.FRAGMENT_SHADER, code],
  ]) {
    const part = gl.createShader(type);
    gl.shaderSource(part, text);
    gl.compileShader(part);
    if (!gl.getShaderParameter(part, gl.COMPILE_STATUS)) throw new Error(gl.getShaderInfoLog(part));
    gl.attachShader(program, part);
  }
  gl.linkProgram(program);
  gl.useProgram(program);
  gl.enable(gl.SCISSOR_TEST);

  // Twice as large as the first size, for smooth edges
  Object.assign(sheet, { width: sizes[0].width * 2, height: sizes[0].height * 2 });
  gl.viewport(0, 0, sheet.width, sheet.height);
  gl.uniform2f(gl.getUniformLocation(program, 'size'), sheet.width, sheet.height);
  // Draws in strips and waits for each, since the browser stops drawing that takes too long
  for (let y = 0; y < sheet.height; y += 32) {
    gl.scissor(0, y, sheet.width, 32);
    gl.drawArrays(gl.TRIANGLES, 0, 3);
    gl.readPixels(0, y, 1, 1, gl.RGBA, gl.UNSIGNED_BYTE, new Uint8Array(4));
  }

  return sizes.map(({ width, height }) => {
    const canvas = document.createElement('canvas');
    Object.assign(canvas, { width, height });
    const context = canvas.getContext('2d');
    context.imageSmoothingQuality = 'high';
    context.drawImage(sheet, 0, 0, width, height);
    return canvas.toDataURL('image/jpeg', 0.8);
  });
}
