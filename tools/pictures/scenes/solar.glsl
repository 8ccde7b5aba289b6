// A solar field from the air at dusk: rows of glass that run to the horizon and mirror the sky

const float PITCH = 7., TILT = .38, TURN = 1.48;
const vec3 UP = vec3(0, cos(TILT), -sin(TILT));

vec3 low(float x) {
  return mix(ink(0xb07545), ink(0x2f5b67), smoothstep(-.6, .45, x));
}

vec3 heaven(vec3 ray) {
  vec3 sky = mix(low(ray.x), ink(0x124452), smoothstep(-.01, .17 - .07 * smoothstep(-.6, .6, ray.x), ray.y));
  sky = mix(sky, ink(0x04161e), smoothstep(.08, .5, ray.y));
  float cloud = smoothstep(.42, .8, clouds(vec2(ray.x * 2., ray.y * 9.) + 12.));
  sky = mix(sky, low(ray.x), cloud * .6 * smoothstep(.4, .04, ray.y));
  float hills = .05 * clouds(vec2(ray.x * 5. + 2., 1)) - .006;
  return mix(sky, mix(low(ray.x), ink(0x123c48), .6), smoothstep(.001, -.001, ray.y - hills));
}

vec3 turned(vec3 v, float a) {
  return vec3(v.x * cos(a) - v.z * sin(a), v.y, v.x * sin(a) + v.z * cos(a));
}

// A point in the coordinates of the nearest row: x along the row, y up the glass, z out of it
vec3 onRow(vec3 p) {
  p.z = mod(p.z, PITCH) - PITCH * .5;
  p.y -= 1.4;
  return vec3(p.x, p.z * cos(TILT) + p.y * sin(TILT), p.y * cos(TILT) - p.z * sin(TILT));
}

float glass(vec3 p) {
  vec3 q = onRow(p);
  float road = 1.6 - abs(mod(p.x + 20., 48.) - 24.);
  return max(max(abs(q.y) - 2.1, abs(q.z) - .04), road);
}

vec3 picture(vec2 p) {
  vec3 look = normalize(vec3(p.x, p.y - .24, 1.3));
  vec3 from = vec3(0, 13, 0), ray = turned(look, TURN);
  float way = 8.;
  for (int i = 0; i < 500 && way < 900.; i++) {
    vec3 at = from + ray * way;
    float off = min(glass(at), at.y);
    if (off < .0004 * way) break;
    way += min(off * .8, 2.);
  }
  if (way >= 900.) return heaven(look);

  vec3 at = from + ray * way, q = onRow(at), colour;
  if (at.y < .05 + .0005 * way) {
    colour = ink(0x5f5044) * (.2 + .15 * clouds(at.xz * .6));
  } else {
    vec3 seen = turned(reflect(ray, UP), -TURN);
    float edge = pow(1. - abs(dot(ray, UP)), 3.);
    colour = ink(0x0b3040) * .5 + heaven(normalize(vec3(seen.x, abs(seen.y), seen.z))) * (.25 + .75 * edge);
    vec2 cell = abs(fract(vec2(q.x / 1.1, q.y / 2.1)) - .5);
    float frame = smoothstep(.47, .49, max(cell.x, cell.y * 1.02));
    colour = mix(colour, ink(0x7d9299) * .5, frame * .5 * exp(-way * .02));
  }
  return mix(colour, low(look.x), 1. - exp(-way * way * .00002));
}
