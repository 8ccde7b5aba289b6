// Sand after sunset: long crests, lit from the side by what is left of the day

// A slow climb against the wind, a sharp edge, a short fall
float dune(float x) {
  x = fract(x);
  return x < .7 ? sin(x / .7 * 1.57) * x / .7 : pow((1. - x) / .3, 1.3);
}

float ground(vec2 p) {
  vec2 bend = vec2(noise(p * .09), noise(p * .11 + 9.)) * 6.;
  float big = dune((p.x * .55 + p.y * .8 + bend.x * 1.7) / 10.) * (.5 + noise(p * .08 + 3.));
  float small = dune((p.x * .9 - p.y * .35 + bend.y * .9) / 4.3 + .3) * noise(p * .17 + 21.);
  return big * 2.6 + small * .6;
}

vec3 picture(vec2 p) {
  vec3 from = vec3(3, 6.2, 0), ray = normalize(vec3(p.x, p.y - .3, 1.8));
  vec3 sun = normalize(vec3(-1, .34, .45));
  vec3 haze = mix(ink(0x7d5f4e), ink(0x1d4a56), smoothstep(-.45, .4, p.x));
  vec3 sky = mix(haze, ink(0x0d3c49), smoothstep(-.02, .08, ray.y));
  sky = mix(sky, ink(0x04151c), smoothstep(.03, .22, ray.y));

  float way = 2.;
  vec3 at;
  for (int i = 0; i < 400 && way < 90.; i++) {
    at = from + ray * way;
    float above = at.y - ground(at.xz);
    if (above < .0005 * way) break;
    way += max(above * .35, .0015 * way);
  }
  if (way >= 90.) return sky;

  vec2 e = vec2(.01 + .0008 * way, 0);
  vec3 up = normalize(vec3(ground(at.xz - e.xy) - ground(at.xz + e.xy), 2. * e.x,
                           ground(at.xz - e.yx) - ground(at.xz + e.yx)));
  float lit = 1.;
  for (float s = .25; s < 7.; s *= 1.12) {
    vec3 q = at + sun * s;
    lit = min(lit, clamp(.6 + 7. * (q.y - ground(q.xz)) / s, 0., 1.));
  }
  float ripple = sin((at.x * .8 + at.z + noise(at.xz * .7) * 2.) * 26.) * exp(-way * .16);
  float light = pow(max(dot(up, sun) + ripple * .03, 0.), 1.6) * lit;
  vec3 colour = ink(0x0d4452) * (.08 + .34 * up.y * up.y) + ink(0xd98f4a) * light * .8;
  return mix(colour, haze, 1. - exp(-way * way * .0004));
}
