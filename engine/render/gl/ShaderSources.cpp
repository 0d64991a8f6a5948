/*
 * Holds the GLSL for surfaces in the world and for passes over a whole picture. A surface's
 * vertices are placed, animated and mostly lit in the first stage; the varyings carry light, fog
 * and glow to the second, which takes one branch for the kind of surface, applies effects and
 * writes colour and alpha. No text compiles alone, since the switches and value names come from
 * the head put before it. Lamps and live lights share one formula, whose light ends at a distance
 * of 1 / at.w: with at.w at .1, that is ten units.
 */
#include "engine/render/gl/ShaderSources.h"

namespace Zorvan {

// Colours come and go as they are seen; their squares stand in for linear light. Light is worked
// out by the vertex wherever that will do: in software it is the fragments that cost.
const char* const SurfaceVaryings = R"(
#define Time GroundLight.w
#define LIT (SCENERY == 1 || WATER == 1)
#define KNOWS_PLACE (LIGHTS > 0 || WATER == 1 || EFFECTS == 1)
VARYING vec2 uv;
VARYING vec4 tint;
#if LIT
VARYING vec3 shaded, sunlit;
#endif
VARYING float fog, bloom;
#if SHADOWS
VARYING vec3 inMap;
#endif
#if KNOWS_PLACE
VARYING vec3 place, facing;
#endif
#if CUTOUT && SCENERY
VARYING float leaf;    // 1 for the cards of a crown
VARYING float middle;  // how far away the middle of what is slim stands
#endif
#if TOON
VARYING vec3 seenNormal;
VARYING vec2 toonTraits;  // the shift of the shade line, and the glow
#endif

vec3 LightOf(vec4 at, vec4 shine, vec4 aim, vec3 p, vec3 n) {
  vec3 way = at.w > 0. ? p - at.xyz : aim.xyz;
  float far = length(way) + 1e-4, fade = max(1. - far * at.w, 0.);
  float cone = smoothstep(aim.w, aim.w * .6 + .4, dot(way, aim.xyz) / far);
  return shine.rgb * (fade * fade * cone * max(.25 - .75 * dot(n, way) / far, 0.));
}
)";

const char* const SurfaceVertexShader = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 texel;
layout(location = 3) in vec4 colour;
layout(location = 4) in vec4 baked;
layout(location = 5) in vec4 traits;  // glow, sway, shade, flat
invariant gl_Position;  // Outlines are held against depths that another program has drawn.
#if INSTANCED
layout(location = 6) in mat4 instance;
layout(location = 10) in vec2 body;  // height and phase
#endif
#if LAMPS
uniform vec4 lamps[24];  // place, tint and aim of each
uniform int lampCount;
#endif

void Locate(out vec4 p, out vec3 n) {
  p = vec4(position, 1);
#if EFFECTS
  p.xyz += normalize(normal) * Rise.w;
#endif
#if CROWD
  p.xyz *= Inner.xyz * vec3(1, body.x, 1);
  float beat = Time * 4.2 + body.y;
  p.x += sin(beat * .5) * .07 * (p.y + .5 * Inner.y);
  p.y += abs(sin(beat)) * .07 * Inner.y;
#endif
#if INSTANCED
  p = instance * p;
  n = mat3(instance) * normal;
#else
  p = vec4(dot(Place0, p), dot(Place1, p), dot(Place2, p), 1);
  n = vec3(dot(Turn0.xyz, normal), dot(Turn1.xyz, normal), dot(Turn2.xyz, normal));
#endif
  n *= inversesqrt(max(dot(n, n), 1e-30));
#if SWAY
  float gust = sin(Time * 1.3 + p.x * .55 + p.z * .4);
  float rustle = sin(Time * 2.9 + p.y * 2.3 + p.x * 1.9);
  p.xyz += vec3(gust + .35 * rustle, .3 * rustle, .5 * gust - .3 * rustle) *
           (traits.y * Motion.z * .75);
#endif
#if EFFECTS
  // Near vertices go first, so that the shape is drawn out towards the point.
  float pull = Suck.w * (1. + 1. / (1. + distance(p.xyz, Suck.xyz)) * (1. - min(Suck.w, 1.)));
  p.xyz = mix(p.xyz, Suck.xyz, clamp(pull, 0., 1.));
#endif
}

void main() {
  vec4 p; vec3 n;
  Locate(p, n);
  gl_Position = vec4(dot(Clip0, p), dot(Clip1, p), dot(Clip2, p), dot(Clip3, p));
  uv = texel * UvPlace.xy + UvPlace.zw + fract(Motion.xy * Time);
  tint = colour;
#if !DECAL
  tint *= Tint;
#endif
  bool isBulb = traits.x > .95;  // Signs stay below this, or the bloom would wash out their words.
  float glow = traits.x * SkyLight.w;
  bloom = max(glow * (isBulb ? 1. : .4), HsvShift.w);
  fog = (1. - exp(-max(gl_Position.w - Fog.w, 0.) * Eye.w)) * (1. - .45 * glow);
#if BACKDROP
  gl_Position.z = gl_Position.w * .999999;
  fog = 0.;
#endif
#if LIT
  vec4 traced = mix(baked, Probe, Turn0.w);
  vec3 light = mix(GroundLight.rgb, SkyLight.rgb, n.y * .5 + .5) * (.22 + .78 * traced.a);
  light += traced.rgb * traced.rgb * (4. * SunLight.w);
  light = mix(light, vec3(isBulb ? 1.9 : 1.05), glow);
#if LAMPS
  for (int i = 0; i < lampCount; ++i) {
    light += LightOf(lamps[i * 3], lamps[i * 3 + 1], lamps[i * 3 + 2], p.xyz, n);
  }
#endif
  shaded = light * Emission.w;
  sunlit = SunLight.rgb * (smoothstep(-.1, .9, dot(n, ToSun.xyz)) * (1. - glow) * Emission.w);
#if !EMISSION_MAP
  shaded += Emission.rgb;
#endif
#if !DECAL && LIGHTS == 0
  shaded *= tint.rgb * tint.rgb;
  sunlit *= tint.rgb * tint.rgb;
#endif
#endif
#if SHADOWS
  vec4 lifted = vec4(p.xyz + (n * 2.2 + ToSun.xyz * 1.2) * ToSun.w, 1);
  inMap = vec3(dot(Map0, lifted), dot(Map1, lifted), dot(Map2, lifted));
#endif
#if KNOWS_PLACE
  place = p.xyz;
  facing = n;
#endif
#if TOON
  seenNormal = vec3(dot(View0.xyz, n), dot(View1.xyz, n), dot(View2.xyz, n));
  toonTraits = vec2(traits.z - traits.w, glow);
#endif
#if CUTOUT && SCENERY
  leaf = traits.w;
  middle = dot(Clip3, p - vec4(n * (leaf > .5 ? .35 : .15), 0));
#endif
}
)";

// Blended surfaces write colour already multiplied by alpha, additive ones put their brightest
// channel into alpha. In Straight, the floor of .004 keeps an empty texel from dividing by zero.
// Seen leaves light up to Picture.z alone: with .8, a light of 1 becomes about .9 before the
// square root, and nothing passes 1.0001. 1 / gl_FragCoord.w is the distance along the view; with
// SkyColor.w at 2, the fade before the lens starts at 2 and is complete at 1.75. Grain turns what
// lies between into a pattern of dropped pixels, so that cutouts fade without blending.
const char* const SurfaceFragmentShader = R"(
uniform sampler2D mainMap, secondMap, rimMap, emissionMap;
uniform highp sampler2DShadow shadowMap;
#if LIGHTS > 0
uniform vec4 lights[LIGHTS * 3];  // place, tint and aim of each
#endif
out vec4 pixel;

vec3 Straight(vec4 texel) { return texel.rgb / max(texel.a, .004); }

// The surface's own colour and its opacity.
vec4 Albedo(vec4 texel) {
#if DECAL
  return vec4(tint.rgb * (1. - texel.a) + texel.rgb, tint.a) * Tint;
#elif CUTOUT || BLENDED
  return vec4(Straight(texel), texel.a) * tint;
#else
  return vec4(texel.rgb, 1) * tint;
#endif
}

float InSunlight() {
#if SHADOWS
  return max(texture(shadowMap, inMap), CUTOUT == 1 ? .4 : 0.);  // Leaves let light through.
#else
  return 1.;
#endif
}

// From linear light to the screen; what is too bright rolls off.
vec3 Seen(vec3 c) {
  vec3 over = max(c - Picture.z, 0.);
  float room = 1.0001 - Picture.z;
  return sqrt(c - over + room * over / (over + room));
}

#if LIT
vec3 LiveLight() {
  vec3 sum = vec3(0);
#if LIGHTS > 0
  vec3 n = normalize(facing);
  for (int i = 0; i < LIGHTS; ++i) {
    sum += LightOf(lights[i * 3], lights[i * 3 + 1], lights[i * 3 + 2], place, n);
  }
#endif
  return sum * Emission.w;
}

vec3 Lit(vec4 texel, vec3 albedo) {
#if DECAL || LIGHTS > 0
  vec3 c = albedo;
#elif CUTOUT || BLENDED
  vec3 c = Straight(texel);
#else
  vec3 c = texel.rgb;
#endif
  c = c * c * (shaded + sunlit * InSunlight() + LiveLight());
#if EMISSION_MAP
  vec3 shine = texture(emissionMap, uv).rgb;
  c += shine * shine * Emission.rgb;
#endif
  return Seen(c);
}
#endif

#if WATER
// The lights of the far shore stand on their heads in the water, and the ripples break them up.
vec3 Shore(vec3 mirrored) {
  float around = atan(mirrored.x, mirrored.z) * 26., one = floor(around);
  vec3 chance = fract(sin(one * vec3(12.99, 78.23, 37.72)) * 4375.85);
  float column = smoothstep(.5, .12, abs(around - one - .5)) * step(.35, chance.x);
  return mix(vec3(1.1, .56, .12), vec3(.9, .34, .9), step(.72, chance.y)) *
         (column * smoothstep(.12 + .42 * chance.z, .02, mirrored.y));
}

vec3 Rippled(vec3 c, inout float glint) {
  vec3 n = normalize(facing), toEye = normalize(Eye.xyz - place);
  // Level water has waves where it lies; what falls has them along its texture.
  vec2 q = (abs(n.y) > .7 ? place.xz + Motion.xy * Time : uv * 4.) * HsvRatio.w;
  q += .32 * vec2(sin(q.y * 2.3 + Time * .9), sin(q.x * 1.9 - Time * .8));
  float a = sin(q.x * 4.1 + q.y * 1.7 + Time * 1.5), b = sin(q.y * 5.3 - q.x * 2.2 - Time * 1.2);
  float d = sin((q.x + q.y * 1.6) * 6.1 - Time * 2.1);
  float near = 1. / (1. + distance(Eye.xyz, place) * HsvRatio.w * .05);
  n = normalize(n + vec3(a + .5 * d, 0, b - .5 * d) * (.075 * near));
  float grazing = 1. - abs(dot(n, toEye));
  c = mix(c, SkyColor.rgb, .08 + .5 * grazing * grazing * grazing);
  float crest = smoothstep(.72, .98, 1. - abs(a + b + .4 * d) * .7);
  c += (c * .3 + .06) * (crest * near * smoothstep(-.5, .7, d * b + a * .4));
  c *= 1. + .04 * a * b;
  float night = max(SunLight.w - .3, 0.) * (1. - near);
  if (night > .2) c += Shore(reflect(-toEye, n)) * (night * .85);
  glint = smoothstep(.985, .997, dot(reflect(-toEye, n), ToSun.xyz)) * InSunlight();
  return c + sqrt(SunLight.rgb) * glint;
}
#endif

#if TOON
vec3 Toned(vec3 base) {
  vec3 n = normalize(seenNormal), dark = base, edge = base;
#if SHADE_MAPS
  dark = Albedo(texture(secondMap, uv, -.5)).rgb;
  edge = Albedo(texture(rimMap, uv, -.5)).rgb;
#endif
  // The key light stays with the camera, as a photographer's does; the place gives its colour.
  float light = dot(n, vec3(-.45, .55, .7)) - toonTraits.x * 1.1;
  dark *= mix(dark, vec3(1), .7) * vec3(.88, .8, .9);
  vec3 c = mix(dark, base, smoothstep(.1, .22, light)) * (.965 + .045 * light);
  float rim = smoothstep(.5, .68, 1. - n.z) * smoothstep(.1, .6, dot(n.xy, vec2(.85, .5)));
  c += rim * max(1. - 2. * abs(toonTraits.x), 0.) * (edge * .3 + .1) * (1.3 - c);
  c = mix(c * mix(InShade.rgb, InSun.rgb, InSunlight()), base, max(toonTraits.y, 1. - Emission.w));
#if EMISSION_MAP
  return c + texture(emissionMap, uv).rgb * sqrt(Emission.rgb);
#else
  return c + base * sqrt(Emission.rgb) * Emission.w;
#endif
}
#endif

#if PORTAL
vec4 Whirl() {
  vec2 p = uv * 2. - 1.;
  float r = length(p), angle = atan(p.y, p.x + 1e-6);
  float arms = sin(angle * 3. + r * 9. - Time * 2.4) * .5 + .5;
  float fine = sin(angle * 7. + r * 17. - Time * 3.1) * .5 + .5;
  vec4 c = mix(Inner, Outer, smoothstep(.05, .85, r + (.5 - arms) * .4 * min(r * 2., 1.)));
  c.rgb += arms * fine * .2 * min(r * 3., 1.) + (1. - smoothstep(0., .35, r)) * .25;
  return vec4(c.rgb, c.a * (.86 + .14 * arms));
}
#endif

float Grain() {
  return fract(52.9829189 * fract(dot(floor(gl_FragCoord.xy), vec2(.06711056, .00583715))));
}

#if CUTOUT && SCENERY
// Seen from its edge, a card of leaves would look like straw.
bool IsEdgeOn() {
#if MAIN_MAP
  vec2 texels = uv * vec2(textureSize(mainMap, 0)), across = dFdx(texels), down = dFdy(texels);
  float area = abs(across.x * down.y - across.y * down.x);
  return area < leaf * .28 * (dot(across, across) + dot(down, down));
#else
  return false;
#endif
}

// What is slim fades right before the lens, and before whoever the camera shows: as a whole, or one
// would look into a hollow trunk.
bool IsInTheWay() {
  float away = 1. / gl_FragCoord.w;
  // One may lean against a trunk, whose inside is nothing to look at.
  float before = Shown.z * (leaf > .5 ? 1. : gl_FrontFacing ? .94 : 1.05);
  if (away >= SkyColor.w && middle >= before) return false;
  float gone = 8. - 8. * away / max(SkyColor.w, .001);
  vec2 aside = (gl_FragCoord.xy - Shown.xy) * vec2(3.2, 1) * Shown.w;
  if (middle < before) gone = max(gone, 1. - smoothstep(.75, 1., length(aside * aside)));
  return Grain() < gone;
}
#endif

#if EFFECTS
vec3 Shifted(vec3 c) {
  float high = max(c.r, max(c.g, c.b)), span = high - min(c.r, min(c.g, c.b)) + 1e-6;
  float hue = high == c.r ? (c.g - c.b) / span
            : high == c.g ? 2. + (c.b - c.r) / span
                          : 4. + (c.r - c.g) / span;
  vec3 hsv = vec3(fract(hue / 6.), span / (high + 1e-6), high) * HsvRatio.xyz + HsvShift.xyz;
  vec3 pure = clamp(abs(fract(hsv.x + vec3(1, 2. / 3., 1. / 3.)) * 6. - 3.) - 1., 0., 1.);
  return max(hsv.z, 0.) * mix(vec3(1), pure, clamp(hsv.y, 0., 1.));
}

vec4 Affected(vec4 c, inout float glow) {
  float rim = 1. - abs(dot(normalize(facing), normalize(Eye.xyz - place)));
  if (Grain() < max(Fades.y, Fades.z * (1. - rim))) discard;
  if (Bottom.w < 1.) {
    float above = clamp(dot(place - Bottom.xyz, Rise.xyz), 0., 1.) - Bottom.w;
    if (above >= 0.) discard;
    float edge = smoothstep(-.05, 0., above);
    c.rgb = mix(c.rgb, vec3(.75, .95, 1), edge);
    glow = max(glow, edge);
  }
  c.rgb = Shifted(c.rgb);
  c.rgb += vec3(1, .92, .55) * (Fades.w * (.16 + rim * rim) * (.75 + .25 * sin(Time * 6.)));
  float shimmer = rim * rim * .85 + .12 * (1. + sin(place.y * 9. + Time * 3.));
  return mix(vec4(.7, .92, 1, c.a * min(shimmer, 1.)), c, Fades.x);
}
#endif

void main() {
#if SCREEN_MAPPED
  vec4 texel = texture(mainMap, gl_FragCoord.xy * Picture.xy * UvPlace.xy + UvPlace.zw);
#elif MAIN_MAP
  vec4 texel = texture(mainMap, uv, -.6);
#else
  vec4 texel = vec4(DECAL == 1 ? 0. : 1.);
#endif
  vec4 c = Albedo(texel);
#if CUTOUT
#if SCENERY
  if (IsEdgeOn() || IsInTheWay()) discard;
#endif
  if (c.a < Motion.w) discard;
#endif
  float glow = bloom;
#if INK
  c.rgb = (c.rgb * c.rgb * vec3(.44, .3, .32) + vec3(.08, .04, .08)) * InShade.rgb;
  glow = 0.;
#elif LIT
  c.rgb = Lit(texel, c.rgb);
#if WATER
  float glint;
  c.rgb = Rippled(c.rgb, glint);
  glow = max(glow, glint);
#endif
#elif TOON
  c.rgb = Toned(c.rgb);
#elif PORTAL
  c *= Whirl();
#elif CLOUD
  c = mix(Outer, Inner, c.r) * vec4(1, 1, 1, c.a);
#elif TEXT && MAIN_MAP
  float blurred = textureLod(mainMap, uv, 2.5).a + textureLod(mainMap, uv, 3.7).a;
  float halo = min(blurred * 1.7, 1.) * Outer.a;
  vec4 both = vec4(texel.rgb * Inner.rgb * tint.rgb, texel.a) * Inner.a;
  both += vec4(Outer.rgb, 1) * halo * (1. - both.a);
  c = vec4(Straight(both), both.a * tint.a);
#elif UNLIT && EMISSION_MAP
  c.rgb += texture(emissionMap, uv).rgb * sqrt(Emission.rgb);
#elif UNLIT
  c.rgb *= sqrt(Emission.w + Emission.rgb);
#endif
#if SCENERY && BLENDED && !DECAL
  // Right before the lens, even a thin jet of water would veil half the world.
  float before = 1. / gl_FragCoord.w;
  if (before < SkyColor.w) c.a *= clamp(before * 4. / SkyColor.w - 1., 0., 1.);
#endif
#if EFFECTS
  c = Affected(c, glow);
#endif

#if SILHOUETTE
  pixel = vec4(BLENDED == 1 ? c.a : 1.);
#elif ADDITIVE
  c.rgb = clamp(c.rgb, 0., 1.) * (c.a * (1. - fog));
  pixel = vec4(c.rgb, max(c.r, max(c.g, c.b)));
#elif BLENDED
  pixel = vec4(mix(clamp(c.rgb, 0., 1.), Fog.rgb, fog), 1) * c.a;
#else
  // In a picture without holes alpha is free to tell the bloom what glows.
  pixel = vec4(mix(c.rgb, Fog.rgb, fog), max(glow, Picture.w));
#endif
}
)";

// Makes one large triangle from the vertex number alone, with no vertex input. Numbers 0, 1 and 2
// give uv (0, 0), (2, 0) and (0, 2), hence the corners (-1, -1), (3, -1) and (-1, 3). The screen
// is the part where uv runs from 0 to 1, and there is no diagonal seam across it. It needs a draw
// of three vertices.
const char* const FullScreenVertexShader = R"(
out vec2 uv;
void main() {
  uv = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.;
  gl_Position = vec4(uv * 2. - 1., 0, 1);
}
)";

// The first switch that is set chooses the pass; with none, the picture is copied. DISTORTION with
// DEPTH_MAP reads secondMap as depth and BLOOM reads it as glow, so one pass cannot have both. The
// weights of BLUR add up to 1 (.2 + 2 * (.21 + .13 + .06)), which keeps the brightness, and
// Step.xy sets its direction. FXAA blurs along an edge: with green 0 in the two lower samples and
// 1 in the upper ones, edge is (2, 0), is clamped to 3 and ends as .9 steps sideways. Step.w at 1
// makes the result opaque.
const char* const FullScreenFragmentShader = R"(
uniform sampler2D mainMap, secondMap;
in vec2 uv;
out vec4 pixel;

vec4 At(vec2 offset) { return texture(mainMap, uv + offset * Step.xy); }
float Noise(float a, float b) { return fract(sin(a * 12.9898 + b * 78.233) * 43758.5453); }

void main() {
#if BRIGHT
  pixel = vec4(0);
  for (int i = 0; i < 4; ++i) {
    vec4 t = At(vec2(i & 1, i >> 1) - .5);
    pixel += t * t * t.a * .45;
  }
#elif BLUR
  pixel = At(vec2(0)) * .2 + (At(vec2(1.5)) + At(vec2(-1.5))) * .21 +
          (At(vec2(3.5)) + At(vec2(-3.5))) * .13 + (At(vec2(5.5)) + At(vec2(-5.5))) * .06;
#elif EDGE
  float near = 0.;
  for (int i = 0; i < 12; ++i) {
    float angle = float(i) * .5236;
    near += At(vec2(cos(angle), sin(angle)) * (i % 3 == 2 ? .5 : 1.)).r;
  }
  pixel = vec4(Amount.rgb, 1) * (Amount.a * min(near, 1.) * (1. - At(vec2(0)).g));
#elif DISTORTION
  float strength = Amount.x + Amount.y;
#if DEPTH_MAP
  strength *= smoothstep(.6, .98, texture(secondMap, uv).r);  // like heat haze, not close by
#endif
  vec2 wave = vec2(sin(uv.y * 38. + Step.z * 3.1) + sin(uv.y * 13. - Step.z * 1.7),
                   sin(uv.x * 27. + Step.z * 2.3));
  pixel = texture(mainMap, uv + wave * strength * .012);
#elif GLITCH
  float moment = mod(floor(Step.z * 12.), 97.), band = floor(uv.y * 28.);
  float torn = step(1. - .6 * max(Amount.x, Amount.y), Noise(band, moment));
  vec2 at = uv + vec2(torn * (Noise(moment, band) - .5) * (.1 * Amount.x + .2 * Amount.y), 0);
  vec2 split = vec2(Amount.x * (.008 + .014 * torn), 0);
  pixel = texture(mainMap, at);
  pixel.rb = vec2(texture(mainMap, at + split).r, texture(mainMap, at - split).b);
  pixel.rgb *= 1. - .18 * Amount.x * step(2., mod(gl_FragCoord.y, 4.));
#elif FXAA
  vec4 a = At(vec2(-.5)), b = At(vec2(.5, -.5)), c = At(vec2(-.5, .5)), d = At(vec2(.5));
  vec4 g = vec4(a.g, b.g, c.g, d.g);
  vec2 edge = vec2(g.z + g.w - g.x - g.y, g.x + g.z - g.y - g.w);
  edge = clamp(edge / (min(abs(edge.x), abs(edge.y)) + .06), -3., 3.) * .3;
  pixel = (At(edge) + At(-edge)) * .5;
  // Lines of a pixel's width have no edge to follow; they are softened where they stand out.
  vec4 around = (a + b + c + d) * .25;
  pixel = mix(pixel, around, smoothstep(.04, .16, abs(pixel.g - around.g)) * .55);
#else
  pixel = At(vec2(0));
#endif
#if BLOOM
  pixel.rgb += texture(secondMap, uv).rgb * Amount.x * (1. - pixel.rgb);
#endif
  pixel.a = max(pixel.a, Step.w);
}
)";

}  // namespace Zorvan
