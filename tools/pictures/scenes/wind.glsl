// Wind turbines on a mountain ridge, with mist in the valleys behind

const float EYE = 19., TALL = 7.;
// Each turbine: how far to the side, and between which distances its ridge lies
const vec3[5] SITES = vec3[](
  vec3(-.09, 40, 90), vec3(.06, 40, 90), vec3(-.33, 40, 90), vec3(.27, 60, 140), vec3(.42, 60, 140));

float ground(vec2 p) {
  float sum = 0., weight = 1., last = 1.;
  vec2 q = p * .024 + vec2(3.3, 15.2);
  for (int i = 0; i < 8; i++, weight *= .45) {
    float slope = 2. * noise(q) - 1., edge = 1. - sqrt(slope * slope + .012);
    last = edge * mix(1., last, .75);
    sum += last * weight;
    q = mat2(1.62, 1.17, -1.17, 1.62) * q + 3.1;
  }
  return sum * 13.;
}

float part(vec2 p, vec2 a, vec2 b, float thick, float thin) {
  vec2 ab = b - a;
  float t = clamp(dot(p - a, ab) / dot(ab, ab), 0., 1.);
  return length(p - a - ab * t) - mix(thick, thin, t);
}

// How much of a point a turbine covers; its foot is at 0, 0 and its hub at 0, 1
float turbine(vec2 p, float turn, float soft) {
  float d = part(p, vec2(0, -.2), vec2(0, 1), .024, .012);
  d = min(d, part(p, vec2(-.01, 1), vec2(.03, 1), .02, .02));
  for (int i = 0; i < 3; i++) {
    float a = turn + float(i) * 2.0944;
    vec2 way = vec2(sin(a), cos(a));
    d = min(d, part(p, vec2(0, 1) + way * .02, vec2(0, 1) + way * .6, .015, .003));
  }
  return smoothstep(soft, -soft, d);
}

// The highest point of the ridge between two distances, as seen by the camera
vec3 ridge(float x, float near, float far) {
  vec3 best = vec3(x, -9, 0);
  for (float z = near; z < far; z += (far - near) / 40.) {
    float y = (ground(vec2(x, 1) * z) - EYE) / z;
    if (y > best.y) best.yz = vec2(y, z);
  }
  return best;
}

vec3 picture(vec2 p) {
  vec3 from = vec3(0, EYE, 0), ray = normalize(vec3(p.x, p.y - .12, 1.9));
  vec3 sun = normalize(vec3(-1, .3, .2));
  vec3 haze = mix(ink(0x86695a), ink(0x2c5c68), smoothstep(-.5, .45, p.x));
  vec3 sky = mix(haze, ink(0x134353), smoothstep(-.03, .13, ray.y));
  sky = mix(sky, ink(0x051a23), smoothstep(.03, .3, ray.y));
  float cloud = smoothstep(.42, .8, clouds(vec2(ray.x * 2.5, ray.y * 14.) + 3.));
  sky = mix(sky, haze, cloud * .5 * smoothstep(.3, .02, ray.y));

  float way = 6.;
  vec3 at;
  for (int i = 0; i < 500 && way < 400.; i++) {
    at = from + ray * way;
    float above = at.y - ground(at.xz);
    if (above < .0004 * way) break;
    way += max(above * .3, .0015 * way);
  }
  vec3 colour = sky;
  if (way < 400.) {
    vec2 e = vec2(.02 + .001 * way, 0);
    vec3 up = normalize(vec3(ground(at.xz - e.xy) - ground(at.xz + e.xy), 2. * e.x,
                             ground(at.xz - e.yx) - ground(at.xz + e.yx)));
    colour = ink(0x0e3c49) * (.06 + .34 * up.y) + ink(0xd08a55) * max(dot(up, sun), 0.) * .5 * smoothstep(10., 90., way);
    float mist = 1. - exp(-way * .004 - max(way - 40., 0.) * .03 * exp(-at.y * .3));
    colour = mix(colour, haze, mist);
  }

  for (int i = 0; i < 5; i++) {
    if (abs(ray.x / ray.z - SITES[i].x) > .12) continue;
    vec3 foot = ridge(SITES[i].x, SITES[i].y, SITES[i].z);
    if (way * ray.z < foot.z - 1.) continue;
    vec2 q = (ray.xy / ray.z - foot.xy) * foot.z / TALL;
    float cover = turbine(q, float(i) * 1.3 + .4, foot.z / TALL / size.y);
    vec3 white = mix(ink(0xd8b494), ink(0x6f9aa3), smoothstep(-.015, .015, q.x)) * .6;
    colour = mix(colour, mix(white, haze, 1. - exp(-foot.z * .004)), cover);
  }
  return colour;
}
