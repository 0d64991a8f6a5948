/*
 * Models the bare body in pieces, by lofting rings or wrapping a grid, and gives each piece its
 * bones, skin and shading. Head and legs start from ring profiles that run from top to bottom,
 * which RingAt samples at any height. FaceDepth reads the same skull profile as BareHead, so
 * features can be set on the face. Arms, hands and feet model one side only.
 */
#include "studio/avatar/kit/Body.h"

#include <algorithm>

namespace Zorvan::Studio::Tailoring {

namespace {

// Shared by the hand and the arm's lower end, so that no step in shading shows at the wrist.
constexpr float HandShade = -.25;

const Rings& Skull() {
  static const Rings rings = Smoothed(Smoothed(
      {Level(.185, 0), Level(.16, .13, .125), Level(.05, .19, .18), Level(-.05, .177, .172),
       Level(-.122, .162, .16, .018), Level(-.174, .074, .09, .06), Level(-.186, 0, 0, .105)}));
  return rings;
}

// Rings must descend in height, and there must be at least two. On the leg profile, .33 falls
// halfway between .35 and .31, which gives a width of .044.
Ring RingAt(const Rings& rings, float y) {
  size_t i = 1;
  while (i + 1 < rings.size() && rings[i].At.Y > y) ++i;
  return Mix(rings[i - 1], rings[i], Math::InverseLerp(rings[i - 1].At.Y, rings[i].At.Y, y));
}

// Gives the profile a nose.
float Relief(Vector2 place) {
  // The tip is at -.09. Above it distance counts .55, so the bridge fades over .058; below it
  // counts 1.2 and ends after .027.
  const Vector2 fromTip{place.X, (place.Y + .09f) * (place.Y > -.09f ? .55f : 1.2f)};
  return .017f * Math::SmoothStep(.032f, 0, fromTip.Length());
}

// The next bone in the numbering must be the finger's second joint. The loft begins a quarter
// length above the knuckle, inside the palm, so no gap opens when it bends.
void Finger(Tailor& t, Bone first, float z, float length) {
  t.On({Hand, first, first + 1}, Hanging(Hand));
  const auto at = [&](float share) { return Vector3{0, -.062f - length * share, z}; };
  t.Loft({{at(-.25), .0098},
          {at(.15), .0098},
          {at(.5), .0096},
          {at(.88), .009},
          {at(1), .005},
          {at(1.03), 0}},
         FairSkin, {6, 0});
}

}  // namespace

Decal& PaintBodySkin(Tailor& t, Paint skin) {
  Decal& decal = t.Print({}, {1, 1}, 16);
  // The box overshoots the picture's right, top and bottom edges but leaves its left quarter
  // unpainted. Bare's .75 lies well within the skin.
  decal.Fill(Box({.25, -1}, {2, 2}), skin);
  return decal;
}

Decal& PaintHeadSkin(Tailor& t, Paint skin) {
  Decal& decal = t.Print({-.2, -.2}, {.2, .2}, 400);
  decal.Fill(Box({-1, -1}, {1, 1}), skin);
  decal.Pair([&] {
    decal.Blush({.104, -.11}, {.044, .027}, skin.Mixed(0xff5a78, .7f).Faded(.55));
  });
  return decal;
}

void OnHead(Tailor& t, Vector3 at, Vector3 degrees) {
  t.On({Head}, {SkullCentre + at, Quaternion::FromEuler(degrees)});
}

float FaceDepth(Vector2 place) {
  const Ring ring = RingAt(Skull(), place.Y);
  // The lower bound avoids dividing by zero where the skull closes, and the cap keeps the root
  // real beyond its edge. At half the width the face still has .87 of its depth.
  const float across = std::min(std::abs(place.X) / std::max(ring.Width, .001f), 1.f);
  return ring.At.Z + ring.Depth * std::sqrt(1 - across * across) + Relief(place);
}

void LightAsFace(Stitch& stitch, Vector3 trueNormal) {
  // Flattens the normal and tilts it forwards: one pointing straight sideways, {1, 0, 0}, becomes
  // about {.77, .19, .61}.
  stitch.Normal = (Vector3::Scale(trueNormal, {1, .3, 1}) + Vector3{0, .25, .8}).Normalized();
  stitch.Shade = -.5f * Math::SmoothStep(-.08f, .02f, stitch.At.Z - SkullCentre.Z);
}

void BareHead(Tailor& t, Paint skin) {
  t.Piece("head_obj", Fabric::HeadSkin);
  const Decal& decal = PaintHeadSkin(t, skin);
  const auto plain = [&](Stitches stitches) {
    // Ears and neck take one point high on the forehead, clear of the blush.
    for (Stitch& stitch : stitches) stitch.Uv = decal.Uv({0, .15});
  };
  const std::vector<float> heights =
      t.IsFar ? std::vector<float>{.185, .13, .03, -.06, -.125, -.168, -.186}
              : std::vector<float>{.185, .15,   .1,   .05,   .01,   -.025, -.052, -.074,
                                   -.09, -.104, -.12, -.138, -.155, -.168, -.178, -.186};
  OnHead(t);
  // The columns crowd at the front, where the nose and the chin need them.
  const auto skull = t.Grid(heights.size(), t.IsFar ? 12 : 28, skin, [&](int row, float around) {
    Ring ring = RingAt(Skull(), heights[row]);
    // The sine halves the column spacing at the front, where around is .5, and widens it to one
    // and a half times at the back.
    const float angle = Tau * around + (t.IsFar ? 0 : .5f) * std::sin(Tau * around);
    ring.At += Vector3{std::sin(angle) * ring.Width, 0, -std::cos(angle) * ring.Depth};
    if (ring.At.Z > .1f && !t.IsFar) ring.At.Z += Relief({ring.At.X, ring.At.Y});
    return ring;
  });
  for (Stitch& stitch : skull) {
    const Vector3 p = stitch.At - SkullCentre;
    // Behind the middle, x alone would repeat the face's picture on the back of the head. There
    // around is used instead: .1 gives 3.6, far outside the picture's .2.
    stitch.Uv = decal.Uv({p.Z > 0 ? p.X : 9 * (.5f - stitch.Around), p.Y});
    LightAsFace(stitch, p.Normalized());
    // The hull shrinks to nothing where the nose rises by .003 or more.
    if (p.Z > .1f) stitch.Hull *= Math::SmoothStep(.003, 0, Relief({p.X, p.Y}));
  }
  t.Pair([&] {
    OnHead(t, {.18, -.06, .005}, {0, 35, -12});
    plain(t.Blob({}, {.026, .036, .014}, skin, 8));
  });
  t.On({Chest, Neck, Head});
  plain(t.Loft({Level(1.1, .04, .04, 0, 1), Level(1.035, .037, .037, 0, .7), Level(.99, .04)}, skin,
               {10, 0}));
}

void Bare(Stitches stitches) {
  for (Stitch& stitch : stitches) stitch.Uv = {.75, .5};
}

void BareArm(Tailor& t) {
  t.On({UpperArm, LowerArm}, Hanging(UpperArm));
  // Towards the wrist it gets as calm as the hand.
  Bare(t.Loft({Level(-.05, .035, .035, 0, 1), Level(-.14, .033), Level(-.175, .031),
               Level(-.22, .033), Level(-.3, .025, .025, 0, HandShade),
               Level(-.335, .021, .021, 0, HandShade), Level(-.345, 0, 0, 0, HandShade)},
              FairSkin, {10}));
}

void BareHand(Tailor& t, std::optional<Paint> glove) {
  // Gathers palm, fingers and thumb, so that outline, shade and colour are set on them all at once
  // below.
  const Stitches hand = t.Gather([&] {
    t.On({Hand}, Hanging(Hand));
    t.Loft({Level(.022, 0), Level(.008, .021), Level(-.025, .02, .035, .002),
            Level(-.068, .015, .039), Level(-.076, 0)},
           FairSkin, {.Sides = 10, .Roundness = .85});
    if (t.IsFar) {
      t.On({Hand, Middle1}, Hanging(Hand));
      t.Blob({0, -.08, 0}, {.014, .036, .038}, FairSkin, 6);
      // Leaves only the lambda; the simple far hand still gets the finish below.
      return;
    }
    Finger(t, Index1, .025, .05);
    Finger(t, Middle1, .008, .055);
    Finger(t, Ring1, -.009, .05);
    // The little finger shares the ring finger's bones and bends with it.
    Finger(t, Ring1, -.026, .04);
    t.On({Thumb}, Hanging(Hand));
    const Vector3 root{-.004, -.02, .016}, way{-.003, -.036, .04};
    t.Loft({{root, .014},
            {root + way * .5f, .012},
            {root + way * .9f, .0105},
            {root + way * 1.04f, .006},
            {root + way * 1.07f, 0}},
           FairSkin, {6, 0, {}, 1, [](Vector3) { return Vector3::Right(); }});
  });
  ThinOutline(hand, .7f);
  for (Stitch& stitch : hand) stitch.Shade = HandShade, stitch.Colour = glove.value_or(FairSkin);
  // A gloved hand keeps its own texture coordinates, since Bare would give it the skin's.
  if (!glove) Bare(hand);
}

void OnLeg(Tailor& t) {
  t.On({Hips, UpperLeg, LowerLeg}, {.At = {.068, 0, 0}});
}

Rings LegRings(float top, float bottom, float grow) {
  static const Rings leg{Level(.6, .061, .063, 0, 1), Level(.47, .056, .059, 0, .2),
                         Level(.39, .046, .049),      Level(.35, .043, .046, .003),
                         Level(.31, .045, .048),      Level(.26, .046, .05, -.004),
                         Level(.14, .032, .034),      Level(.06, .029, .031)};
  Rings rings{RingAt(leg, top)};
  // Strict bounds keep a profile ring from doubling the sampled ends. From .41 to .2 the heights
  // are .41, .39, .35, .31, .26 and .2.
  std::ranges::copy_if(leg, std::back_inserter(rings),
                       [&](const Ring& ring) { return ring.At.Y < top && ring.At.Y > bottom; });
  rings.push_back(RingAt(leg, bottom));
  for (Ring& ring : rings) ring.Width += grow, ring.Depth += grow;
  return rings;
}

Stitches FootShape(Tailor& t, Paint paint, float grow) {
  t.On({Foot}, {.At = {.068, 0, 0}});
  // Grow also lowers the sole, so that a thicker shape wraps the foot from below.
  Rings rings{Level(.09, .028), Level(.058, .033, .046, .01), Level(.04, .04, .076, .032),
              Level(.02, .043, .084, .036), Level(.005f - grow, .04, .08, .036)};
  for (Ring& ring : rings) ring.Width += grow, ring.Depth += grow;
  // Added after the widening, so its radius stays zero and closes the sole.
  rings.push_back({rings.back().At, 0});
  return t.Loft(rings, paint, {10, 0});
}

}  // namespace Zorvan::Studio::Tailoring
