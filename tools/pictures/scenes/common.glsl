#version 300 es
// Shared by the landscapes. Each defines picture(p): the light at a point, whose height goes from -.5 to .5.
precision highp float;
uniform vec2 size;
out vec4 result;

float hash(vec2 p) {
  p = fract(p * vec2(123.34, 456.21));
  p += dot(p, p + 45.32);
  return fract(p.x * p.y);
}

float noise(vec2 p) {
  vec2 i = floor(p), f = p - i;
  f = f * f * f * (f * (f * 6. - 15.) + 10.);
  return mix(mix(hash(i), hash(i + vec2(1, 0)), f.x), mix(hash(i + vec2(0, 1)), hash(i + 1.), f.x), f.y);
}

float clouds(vec2 p) {
  float sum = 0., weight = .5;
  for (int i = 0; i < 6; i++, weight *= .5) {
    sum += weight * noise(p);
    p = mat2(1.6, 1.2, -1.2, 1.6) * p + 7.3;
  }
  return sum;
}

// Converts an sRGB colour, like 0xe8a33d, to linear light
vec3 ink(int hex) {
  return pow(vec3(hex >> 16 & 255, hex >> 8 & 255, hex & 255) / 255., vec3(2.2));
}

/* picture */

void main() {
  vec3 colour = picture((gl_FragCoord.xy - size * .5) / size.y);
  // Dark enough everywhere for white text
  float light = dot(colour, vec3(.2126, .7152, .0722));
  colour *= pow(1. + pow(light / .14, 3.), -1. / 3.);
  result = vec4(pow(colour, vec3(1. / 2.2)) + (hash(gl_FragCoord.xy) - .5) / 255., 1);
}
