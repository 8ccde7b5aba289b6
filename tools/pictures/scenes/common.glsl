#version 300 es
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

vec3 ink(int hex) {
  return pow(vec3(hex >> 16 & 255, hex >> 8 & 255, hex & 255) / 255., vec3(2.2));
}
