/*
 * Clothes are built by lofting stacks of rings into cloth round the body, and then setting how
 * that cloth is coloured, lit, outlined and moved by the bones. Garment starts a piece and its
 * print, so it comes before the parts that look up their Uv there. These share one sheet: the body
 * from x = -.35 to .35, the sleeves at .37, the legs from .4 to .7. Shoes have a print of their
 * own, made by Footwear. A call to On chooses the bones for the cloth made after it.
 */
#include "studio/avatar/kit/Garments.h"

#include "studio/avatar/kit/Body.h"

namespace Zorvan::Studio::Tailoring {

namespace {

void WrapRoundBody(Tailor& t, Stitches cloth) {
  const Decal& decal = t.Print();
  // Runs from .35 down to -.35, so halfway round is the middle of the print.
  for (Stitch& stitch : cloth) stitch.Uv = decal.Uv({(.5f - stitch.Around) * .7f, stitch.At.Y});
}

void WrapRoundLeg(Tailor& t, Stitches cloth) {
  const Decal& decal = t.Print();
  for (Stitch& stitch : cloth) stitch.Uv = decal.Uv({.4f + stitch.Around * .3f, stitch.At.Y});
}

// A line below a cuff would sink into the limb here and there, and be a row of dots.
void LieOnSkin(Stitches cuff) {
  // Takes the second half of the stitches, so the rings of a cuff must be listed from the top
  // down.
  ThinOutline(cuff.last(cuff.size() / 2), 0);
}

// Hips and thighs are lit as one volume. By their own normals there would be a dark patch with
// ragged edges where they meet.
void LightAsHips(Stitches cloth) {
  for (Stitch& stitch : cloth) {
    // Above .58 the cloth is lit wholly as the shared volume, below .42 by its own normals, and at
    // .5 by half of each. `out` has no height, so it points level.
    const Vector3 out = Vector3{stitch.At.X * .6f, 0, stitch.At.Z}.Normalized();
    stitch.Normal =
        Vector3::Lerp(stitch.Normal, out, Math::SmoothStep(.42, .58, stitch.At.Y)).Normalized();
  }
}

// Heights are measured down the arm from the shoulder. Sleeves hangs the cuff on the last ring, so
// that one has to be the end of the cloth.
Rings SleeveRings(Sleeve cut) {
  switch (cut) {
    case Sleeve::Short:
      return {Level(-.02, .046, .051), Level(-.105, .048, .05), Level(-.115, .048, .05)};
    case Sleeve::Puffed:
      return {Level(-.02, .056, .059), Level(-.085, .058, .06), Level(-.11, .034)};
    case Sleeve::Long:
      return {Level(-.02, .045, .052), Level(-.13, .044, .046), Level(-.18, .045, .047),
              Level(-.27, .048, .05), Level(-.305, .03)};
    case Sleeve::Wide:
      return {Level(-.02, .045, .052), Level(-.13, .048), Level(-.19, .056), Level(-.28, .07),
              Level(-.305, .07)};
  }
  return {};
}

struct Pull {
  int Bone;
  float Weight;
};

// Needs at least as many pulls as a stitch has bones. The weakest are dropped and the rest divided
// by their sum: if .8 is kept, a weight of .4 becomes .5. That sum must not be 0.
BoneWeights Strongest(std::vector<Pull> pulls) {
  std::ranges::sort(pulls, std::greater(), &Pull::Weight);
  BoneWeights skin;
  float sum = 0;
  for (size_t i = 0; i < skin.Bones.size(); ++i) sum += pulls[i].Weight;
  for (size_t i = 0; i < skin.Bones.size(); ++i) {
    skin.Bones[i] = pulls[i].Bone;
    skin.Weights[i] = pulls[i].Weight / sum;
  }
  return skin;
}

}  // namespace

Decal& Garment(Tailor& t, const std::string& name, float bottom, float top) {
  t.Piece(name);
  return t.Print({-.36, bottom}, {.71, top}, 560);
}

void Bodice(Tailor& t, Paint paint, BodiceCut cut) {
  // A loose bodice is wider at the waist but gathers at the hem: an Ease of .01 adds .02 to the
  // width at .78 and takes .01 off the hem. Tucking in narrows the hem by another .026, to slip
  // inside what is worn below.
  const float e = cut.Ease, in = cut.IsTuckedIn ? .026 : 0;
  t.On({Hips, Spine, Chest});
  WrapRoundBody(t, t.Loft({Level(1.018, .036, .034), Level(1.004, .108, .062 + e),
                           Level(.945, .122 + e, .086 + e), Level(.86, .112 + e, .094 + e, .004),
                           Level(.78, .108 + 2 * e, .086 + 2 * e),
                           Level(cut.Hem + .03, .134 + 2 * e - in, .102 + 2 * e - in * .7f),
                           Level(cut.Hem, .142 - e - in, .108 - e - in * .7f),
                           Level(cut.Hem + .005, .08, .06, 0, 1)},
                          paint, {20}));
}

void Waistband(Tailor& t, Paint paint) {
  t.On({Hips});
  t.Loft({Level(.69, .13, .1), Level(.674, .147, .115), Level(.642, .146, .114),
          Level(.642, .1, .07, 0, 1)},
         paint, {20, 0});
}

void CrewNeck(Tailor& t, Paint paint, float thickness) {
  t.On({Chest});
  t.Hoop({0, 1.022, 0}, {0, .006, -.052}, {.06, 0, 0}, {thickness, thickness}, paint);
}

void ShirtCollar(Tailor& t, Paint paint) {
  CrewNeck(t, paint, .012);
  t.Pair([&] {
    t.Within({.002, 1.012, .066}, {-38, 14, 0}, [&] {
      ThinOutline(t.Cushion({{0, 0}, {.058, .02}, {.062, -.012}, {.036, -.046}}, .005, paint), .7);
    });
  });
}

void Hood(Tailor& t, Paint paint) {
  t.On({Chest});
  t.Hoop({0, 1.022, -.012}, {0, .018, -.08}, {.08, 0, 0}, {.026, .024}, paint);
  t.Blob({0, .968, -.1}, {.112, .075, .05}, paint, 12);
}

void Helmet(Tailor& t, Paint paint, Paint rim) {
  OnHead(t, {0, .012, 0});
  // Slices go from the face to the back of the head. The first is narrower than the second, which
  // turns the edge inwards round the opening; the last has radius 0 and closes the shell.
  const auto slice = [](float z, float radius, float y = 0) {
    return Ring{{0, y, z}, radius, radius * .96f};
  };
  t.Loft({slice(.168, .172, -.025), slice(.145, .235, .005), slice(0, .26), slice(-.13, .225),
          slice(-.22, .13), slice(-.235, 0)},
         paint, {20, 1, Vector3::Back(), 1, [](Vector3) { return Vector3::Up(); }});
  t.Hoop({0, -.026, .173}, {0, -.168, -.011}, {.175, 0, 0}, {.02, .02}, rim);
}

void CatEars(Tailor& t, Paint fur, Paint inside, float lift) {
  t.Pair([&] {
    OnHead(t, {.13f + lift / 2, .18f + lift, .02}, {0, 0, -28});
    t.Loft({Level(.135, 0), Level(.08, .052, .024), Level(-.02, .075, .035)}, fur);
    // Set forward, so that it comes out of the fur in front: at height 0 it reaches .022 + .02 =
    // .042, where the fur ends at about .033.
    ThinOutline(
        t.Loft({Level(.108, 0, 0, .012), Level(.07, .03, .014, .016), Level(0, .048, .02, .022)},
               inside),
        .3);
  });
}

void Bow(Tailor& t, Vector3 knot, float size, Paint paint) {
  t.Ball(knot, size * .24f, paint);
  for (const float side : {-1, 1}) {
    // First a loop out to the side, then a tail hanging down. Both widen up to nine tenths of
    // their length and then close, which leaves a blunt end.
    for (const Vector3 way : {Vector3{side, .16, -.06}, Vector3{side * .48f, -1.15, 0}}) {
      t.Loft({{knot, size * .1f},
              {knot + way * size * .9f, size * (way.Y > 0 ? .52f : .28f), size * .2f},
              {knot + way * size, 0}},
             paint, {8, 1, {}});
    }
  }
}

void Sleeves(Tailor& t, Sleeve cut, Paint paint, Paint cuff) {
  const Decal& decal = t.Print();
  const Frame arm = Hanging(UpperArm);
  t.Pair([&] {
    // The sleeve grows out of the shoulder: it begins inside the bodice, moves with the chest there
    // and has no outline, or it would look like a doll's arm.
    Rings rings{{{-.03, .045, 0}, 0}, {{-.014, .03, 0}, .034, .046}};
    std::ranges::copy(SleeveRings(cut), std::back_inserter(rings));
    const Ring end = rings.back();
    t.On({Chest, UpperArm, LowerArm}, arm);
    for (Stitch& stitch : t.Loft(rings, paint)) {
      const float down = -(arm.Inverse() * stitch.At).Y;
      // The whole sleeve reads one column beside the body's, so just bands across it show. The
      // height follows the distance down the arm: .1 below the shoulder reads .88.
      stitch.Uv = decal.Uv({.37, .965f - down * .85f});
      stitch.Hull *= Math::SmoothStep(.09, .135, stitch.At.X);
    }
    const float y = end.At.Y, width = end.Width + .004f, depth = end.Depth + .004f;
    // Starts .001 inside the sleeve's end, so that no gap shows, then stands out by .004.
    LieOnSkin(t.Loft({Level(y + .014, width - .005, depth - .005), Level(y + .008, width, depth),
                      Level(y - .012, width, depth), Level(y - .012, .012, .012, 0, 1)},
                     cuff, {12, 0}));
  });
}

void Trousers(Tailor& t, Paint paint, Paint cuff, TrouserCut cut) {
  t.On({Hips, Spine});
  const Stitches hips =
      t.Loft({Level(.74, .098, .076), Level(.64, .13, .094), Level(.57, .085, .06), Level(.545, 0)},
             paint, {16});
  WrapRoundBody(t, hips);
  LightAsHips(hips);
  t.Pair([&] {
    OnLeg(t);
    const float e = cut.Ease;
    Rings rings{{{-.02, .69, 0}, .04, .05},
                {{-.008, .62, 0}, .074, .092},
                Level(.52, .069f + e, .076f + e)};
    // Long legs narrow to a gathered hem whose width ignores Ease. Short ones go straight from .52
    // to the hem, which therefore has to lie lower.
    if (cut.Hem < .3f) {
      rings.insert(rings.end(), {Level(.4, .057f + e, .061f + e), Level(.35, .055f + e, .059f + e),
                                 Level(.28, .055, .062, -.003), Level(cut.Hem, .042, .045)});
    } else {
      rings.push_back(Level(cut.Hem, .066f + e, .07f + e));
    }
    const Stitches leg = t.Loft(rings, paint);
    WrapRoundLeg(t, leg);
    LightAsHips(leg);
    const float y = cut.Hem, width = rings.back().Width + .005f, depth = rings.back().Depth + .005f;
    LieOnSkin(t.Loft(
        {Level(y + .03, width - .006, depth - .006), Level(y + .026, width + .001, depth + .001),
         Level(y - .005, width, depth), Level(y - .005, .02, .02, 0, 1)},
        cuff, {12, 0}));
  });
}

void PaintSeams(Decal& decal, Paint thread) {
  decal.Stroke({{.475, .7}, {.475, 0}}, .003, thread);
  decal.Stroke(Bezier({{.475, .585}, {.52, .585}, {.535, .6}, {.535, .66}}), .003, thread);
  decal.Stroke({{.41, .61}, {.41, .56}, {.43, .545}, {.45, .56}, {.45, .61}, {.41, .61}}, .003,
               thread);
}

// The cloth hangs from the thighs, so it follows the stride and lies on the lap; on top of that it
// swings on three strands a side.
void Skirt(Tailor& t, Paint paint, SkirtCut cut) {
  const float y = cut.Hem, width = .2f + cut.Flare, depth = .132f + cut.Flare;
  t.On({Hips});
  std::array<int, 3> strands;
  for (int i = 0; i < 3; ++i) {
    const Vector3 out[] = {{.4, 0, 1}, {1, 0, 0}, {.4, 0, -1}};
    const Vector3 top = Vector3::Scale(out[i], {.15, 0, .1}),
                  hem = Vector3::Scale(out[i], {width, 0, depth});
    strands[i] = t.Strand("skirt" + std::to_string(i), UpperLeg, {top.WithY(.6), hem.WithY(y)},
                          {1.6, i == 0 ? 2.f : 0, .55, .02})[1];
  }
  const Rings rings{Level(.74, .098, .075), Level(.66, .122, .093),
                    Level(.58, .16, .112),  Level(y + .008, width, depth),
                    Level(y, width, depth), Level(y + .03, .12, .05, 0, 1)};
  // Two sides to each pleat, so the cosine below meets crest and trough in turn, 1 and -1. Fewer
  // sides would miss the folds.
  const Stitches cloth = t.Loft(rings, paint, {cut.Pleats ? 2 * cut.Pleats : 24});
  WrapRoundBody(t, cloth);
  for (Stitch& stitch : cloth) {
    const Vector3 p = stitch.At;
    const float ripple =
        cut.Pleats ? std::cos(stitch.Around * Tau * cut.Pleats) : std::cos(stitch.Around * Tau * 8);
    // Moves by a share of the distance from the axis: .2 out, the hem goes up to .006 in or out.
    // `p` keeps the place before this, so the folds do not disturb the weights.
    if (!t.IsFar) stitch.At += p.WithY(0) * ripple * .03f * Math::SmoothStep(.66, .5, p.Y);
    const float right = Math::SmoothStep(-.06, .06, p.X);
    // Beside and behind the knees the hem also follows the shins, or one would look into an open
    // bell when somebody sits. Between the legs this takes the place of the swing.
    const float shin = .5f * Math::SmoothStep(.5, .4, p.Y) * Math::SmoothStep(.1, 0, p.Z);
    // Reaches 8 * .5 * .5 * .5 = 1 on the middle line, low and behind, and fades to 0 where one
    // leg has the cloth alone.
    const float between = 8 * shin * right * (1 - right);
    const float follow = Math::Lerp(
        Math::SmoothStep(.7, .56, p.Y) * (p.Z > 0 ? 1 : 1 + p.Z * 1.2f), 1, between);
    // The strands get the lesser share, or a quick knee would come through before they follow.
    const float beside = Math::SmoothStep(.55, .95, std::abs(std::sin(stitch.Around * Tau)));
    // Falls to 0 where `beside` is .5, just where the choice of strand changes, so the cloth does
    // not tear between two strands.
    const float swing = .4f * follow * std::abs(2 * beside - 1) * (1 - between);
    const bool isRight = p.X > -.001f;
    const int strand = strands[beside > .5f ? 1 : p.Z > 0 ? 0 : 2];
    // The swing is taken from the leg on the same side, so the six weights add up to 1. It is at
    // most .4 of `follow`, and that leg has nearly half or more, so its share stays above 0
    // wherever the cloth follows.
    const float rightLeg = follow * right - swing * isRight;
    const float leftLeg = follow * (1 - right) - swing * !isRight;
    stitch.Skin = Strongest({{Hips, 1 - follow},
                             {isRight ? strand : t.OppositeOf(strand), swing},
                             {UpperLeg, rightLeg * (1 - shin)},
                             {LowerLeg, rightLeg * shin},
                             {Opposite(UpperLeg), leftLeg * (1 - shin)},
                             {Opposite(LowerLeg), leftLeg * shin}});
  }
  if (t.IsFar) return;
  t.Pair([&] {
    OnLeg(t);
    t.Loft({{{-.03, .66, 0}, .04}, Level(.6, .064, .068, 0, 1), Level(.53, .063, .066, 0, 1)},
           paint.Darker(.4), {8, 0});
  });
}

void PaintPleats(Decal& decal, Paint paint, int pleats) {
  for (int i = 0; i < pleats; ++i) {
    // With the same number as the skirt's cut, each shadow starts at the crest of a fold. At its
    // foot it is .2 / .7 of a pleat wide.
    const float x = -.35f + .7f * i / pleats;
    decal.Fill({{x, .72}, {x + .2f / pleats, .2}, {x, .2}}, paint.Darker(.5).Faded(.6));
  }
}

void Socks(Tailor& t, Paint paint, float top) {
  t.Pair([&] {
    OnLeg(t);
    // Thick enough to cover most of the ink line of the skin below.
    Rings rings = LegRings(top, .06, .006);
    rings.insert(rings.begin(), Level(top + .002, .02, .02, rings[0].At.Z));
    for (Ring& ring : rings) ring.Shade = 0;
    WrapRoundLeg(t, t.Loft(rings, paint, {10, 0}));
    if (!t.IsFar) FootShape(t, paint, .003);
  });
}

void Shoe(Tailor& t, Paint upper, Paint sole, float soleHeight, const Decal* print) {
  // Makes the shoe at x = .068 alone and, unlike Sleeves, does not call Pair itself.
  t.On({Foot}, {.At = {.068, 0, 0}});
  const Stitches leather =
      t.Loft({Level(.118, .03, .034), Level(.112, .043, .049), Level(.085, .046, .06, .008),
              Level(.066, .053, .095, .036), Level(.015, .055, .099, .037)},
             upper, {.Sides = 14, .Roundness = .85});
  for (Stitch& stitch : leather) {
    // Seen from above and measured from the shoe's middle. Without a print the Uv stays as Loft
    // set it.
    if (print) stitch.Uv = print->Uv({stitch.At.X - .068f, stitch.At.Z});
  }
  t.Loft({Level(soleHeight + .002, .05, .09, .037), Level(soleHeight, .059, .104, .038),
          Level(0, .059, .104, .038), Level(0, 0, 0, .038)},
         sole, {.Sides = 14, .Smoothing = 0, .Roundness = .8});
}

Decal& Footwear(Tailor& t) {
  t.Piece("shoes_obj");
  return t.Print({-.07, -.08}, {.07, .16}, 900);
}

void BootShaft(Tailor& t, Paint paint, Paint rim, float top) {
  t.On({LowerLeg, Foot}, {.At = {.068, 0, 0}});
  t.Loft({Level(top, .058, .064, -.003), Level(.14, .052, .056), Level(.05, .049, .056)}, paint);
  // Begins inside, just above the top, then goes over the edge and down the outside, to end at the
  // width the shaft has at its top.
  t.Loft({Level(top + .008, .03, .03, -.003, 1), Level(top + .012, .06, .066, -.003),
          Level(top - .004, .064, .07, -.003), Level(top - .02, .058, .064, -.003)},
         rim, {12, 0});
}

}  // namespace Zorvan::Studio::Tailoring
