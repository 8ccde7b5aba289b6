// A desalination plant on the coast after sunset, seen across calm water

// Each building: middle, half its width, height, and its shape: 0 hall, 1 tank, 2 stack
const vec4[22] PLANT = vec4[](
  vec4(-.122, .03, .016, 0), vec4(-.1, .011, .026, 0), vec4(-.082, .003, .036, 2), vec4(-.055, .0125, .021, 1),
  vec4(-.026, .0125, .021, 1), vec4(.003, .0125, .021, 1), vec4(.046, .024, .024, 0), vec4(.054, .011, .033, 0),
  vec4(.036, .0016, .086, 2), vec4(.046, .0016, .086, 2), vec4(.077, .0012, .05, 2), vec4(.09, .016, .013, 0),
  vec4(.122, .01, .018, 0), vec4(.15, .03, .009, 0), vec4(.2, .03, .015, 0), vec4(.252, .009, .015, 1),
  vec4(.274, .009, .015, 1), vec4(.3, .012, .008, 0), vec4(-.2, .03, .012, 0), vec4(-.245, .008, .015, 1),
  vec4(-.266, .008, .015, 1), vec4(-.222, .0012, .04, 2));

vec3 low(float x) {
  return mix(ink(0xa8724a), ink(0x2f6470), smoothstep(-.45, .3, x));
}

// Everything above the water, projected onto a plane at distance 1
vec3 shore(vec2 s) {
  vec3 sky = mix(low(s.x), ink(0x124655), smoothstep(0., .17 - .05 * s.x, s.y));
  sky = mix(sky, ink(0x04161e), smoothstep(.07, .5, s.y));
  float cloud = smoothstep(.4, .78, clouds(vec2(s.x * 2.2 + 5., s.y * 11.)));
  vec3 colour = mix(sky, low(s.x), cloud * .55 * smoothstep(.42, .03, s.y));

  float soft = 1. / size.y, hills = .012 + .09 * clouds(vec2(s.x * 3.5 + 8., 3)) * smoothstep(-.1, .5, abs(s.x - .1));
  colour = mix(colour, mix(low(s.x), ink(0x10404e), .6), smoothstep(soft, -soft, s.y - hills));
  for (int i = 0; i < PLANT.length(); i++) {
    vec4 b = PLANT[i];
    float x = (s.x - b.x) / b.y;
    float roof = b.w == 1. ? b.z * (.8 + .2 * sqrt(max(1. - x * x, 0.))) : b.z;
    float cover = smoothstep(soft, -soft, max((abs(x) - 1.) * b.y, s.y - roof));
    vec3 wall = mix(ink(0x14323c), ink(0x07202a), smoothstep(-1., .6, x));
    vec2 pane = vec2(s.x, s.y) / vec2(.0026, .0062);
    float lamp = b.w == 0. ? step(.72, hash(floor(pane) + b.x)) * step(.3, fract(pane.x)) * step(.7, fract(pane.y)) : 0.;
    colour = mix(colour, wall + ink(0xe8a33d) * lamp * .35, cover);
  }
  colour = mix(colour, ink(0x0a2831), smoothstep(soft, -soft, s.y - .004 - .004 * noise(vec2(s.x * 30., 1))));
  for (float i = -16.; i < 17.; i++) {
    vec2 lamp = vec2((i + 1.6 * hash(vec2(i, 3))) * .019, .005 + .012 * pow(hash(vec2(i, 8)), 3.));
    colour += ink(0xf0b060) * .0000022 * hash(vec2(i, 5)) / (dot(s - lamp, s - lamp) + .0000025);
  }
  return colour;
}

vec3 picture(vec2 p) {
  vec2 s = vec2(p.x, p.y - .17) / 1.6;
  if (s.y > 0.) return shore(s);
  vec2 at = vec2(s.x, 1) * (2. / (.0005 - s.y)), wave = vec2(0);
  for (float i = 1.; i < 9.; i *= 1.5) {
    vec2 q = mat2(.98, .2, -.2, .98) * at * vec2(.3, .6) * i + i * 7.;
    wave += (vec2(noise(q), noise(q + 31.)) - .5) / i;
  }
  vec2 mirror = vec2(s.x + wave.x * .03, abs(wave.y * .09 - s.y * 1.1) + .001);
  float edge = mix(.2, .85, exp(s.y * 8.));
  return shore(mirror) * edge + ink(0x062a36) * (1. - edge);
}
