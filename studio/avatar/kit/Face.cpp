/*
 * Each feature is painted into a Decal, and Lay then sets it on the face as thin sheets whose
 * points follow the skin. A feature first opens its Piece, naming its blend shapes if it has some,
 * then asks for a Print, paints it and calls Lay, which reads that same print. A patch's OnFace
 * tells where a point lies at rest and under each shape, and Lay stores the differences as moves.
 * Shut eyes and the open mouth lie folded flat at rest until a shape spreads them out.
 */
#include "studio/avatar/kit/Face.h"

#include "studio/avatar/kit/Body.h"

namespace Zorvan::Studio::Tailoring {

namespace {

// Passed as the shape to ask for the resting place. It equals no blend shape, and tables that
// begin with the resting entry are read at shape + 1.
constexpr int AtRest = -1;
constexpr Vector2 EyeCentre{.077, -.052}, EyeSize{.043, .046}, NoseTip{0, -.09};

struct Patch {
  int Columns, Rows;
  Vector2 Cell, Extent;  // where it is painted: the middle and the half size
  float Lift = .002;
  int Shapes = 0;
  // Where a place of the picture, from the cell's middle, is on the face under a blend shape.
  std::function<Vector2(int shape, Vector2 place)> OnFace;
};

void Lay(Tailor& t, const Patch& patch) {
  const Decal& decal = t.Print();
  const auto onSkin = [&](int shape, Vector2 place) {
    const Vector2 p = patch.OnFace(shape, place);
    // The depth is taken anew at the place a shape moves the point to, so the sheet has the same
    // lift there as at rest.
    return SkullCentre + Vector3{p.X, p.Y, FaceDepth(p) + patch.Lift + (t.IsFar ? .003f : 0)};
  };
  // A patch that is laid mirrored is walked backwards, to keep facing forwards.
  const float way =
      Math::Sign(patch.OnFace(AtRest, patch.Extent).X - patch.OnFace(AtRest, -patch.Extent).X);
  t.On({Head});
  t.Sheet(t.IsFar ? 2 : patch.Columns, t.IsFar ? 1 : patch.Rows, [&](Vector2 p) {
    // `way` is -1 where the picture's right edge lands left of its left one, as for the eye at
    // side -1: x = -.139 against -.015. Position and Uv use the same flipped place, so the order
    // of the points changes but not the picture.
    const Vector2 place = p * Vector2{way, 1} * patch.Extent;
    Stitch stitch{.At = onSkin(AtRest, place), .Uv = decal.Uv(patch.Cell + place)};
    LightAsFace(stitch, (stitch.At - SkullCentre).Normalized());
    for (int shape = 0; shape < patch.Shapes; ++shape) {
      // Offsets from rest, in the order of the names given to Piece; in another order they would
      // hang on the wrong shapes.
      stitch.Moves.push_back(onSkin(shape, place) - stitch.At);
    }
    return stitch;
  });
}

// An eye is painted in a square whose +x points away from the nose.
void PaintOpenEye(Decal& decal, Paint iris, const EyeStyle& style, float side) {
  const float thick = style.HasLashes ? .3 : .23;
  const Vector2 in{-.86, .08}, out{1, style.Corner};
  // A corner above .14 lowers the inner half of the arch, one below it the outer half. At .34 `a`
  // drops by .1 and `b` stays at Top; at .04 `b` drops by .06.
  const Vector2 a{-.66, style.Top - std::max(style.Corner - .14f, 0.f) / 2};
  const Vector2 b{.68, style.Top + std::min(style.Corner - .14f, 0.f) * .6f};
  const Path lid = Bezier({in, a, b, out});
  const Path white =
      lid + Bezier({out, {1, -.55}, {.65, -.9}, {.05, -.9}, {-.6, -.9}, {-.92, -.5}, in});
  const Paint dark = Paint(iris.Tint * iris.Tint).Mixed(Ink, .75);
  decal.Fill(white, 0xffffff);
  decal.Inside(white, [&] {
    decal.Within({-.03, .02}, {style.Iris, .5f + style.Iris / 2}, [&] {
      decal.Fill(Oval({}, {.75, .98}), dark);
      decal.Fill(Oval({}, {.68, .9}), Fade(.55, dark, -.45, iris));
      decal.Fill(Oval({0, -.56}, {.42, .25}), Fade(-.3, iris, -.85, iris.Mixed(Cream, .7)));
      decal.Fill(Oval({0, .08}, {.29, .4}), dark.Darker(.5));
    });
    decal.Stroke(lid, .5, Paint(0x40285a).Faded(.22));
    // Times side, as the other eye is laid mirrored: so both glints fall to the same side. A low
    // lid pulls the glint down: a Top of .9 gives .255, where 1.17 is held at .38.
    const Vector2 glint{.28f * side * style.Iris, std::min(style.Top * .75f - .42f, .38f)};
    decal.Fill(style.Sparkles ? Star(glint, .4, 4, .4) : Oval(glint, {.23, .22}), 0xffffff);
    decal.Fill(Oval({-.35f * side * style.Iris, -.36}, {.1, .1}), Paint().Faded(.9));
  });
  const Vector2 wing = out + (style.HasLashes ? Vector2{.26, .16} : Vector2{.12, 0});
  decal.Fill(
      Bezier({in, a, b, out - Vector2{.02, .28}}) +
          Bezier({wing, b + Vector2{.16, thick}, a + Vector2{-.06, thick}, in - Vector2{.05, 0}}),
      Ink);
  for (int i = 0; style.HasLashes && i < 2; ++i) {
    const Vector2 root = lid[14 - 2 * i] + Vector2{.04, .1};
    decal.Fill({root + Vector2{-.18, .1}, root + Vector2{.32, .26}, root + Vector2{.04, -.12}},
               Ink);
  }
  decal.Stroke(Bezier({{-.2, -.91}, {.1, -.96}, {.45, -.92}, {.68, -.74}}), .05, Ink.Faded(.6));
}

// A positive arch bows up like a laughing eye, a negative one down like a sleeping one. The two
// curves share their ends, which leaves a sliver that is thickest in between.
void PaintShutEye(Decal& decal, float arch, bool hasLashes) {
  const Path line = Bezier({{-.8, -arch / 3},
                            {-.5, arch * .62f},
                            {.55, arch * .65f},
                            {1, -arch / 3},
                            {.5, arch * .3f},
                            {-.4, arch * .3f},
                            {-.8, -arch / 3}});
  decal.Fill(line, Ink);
  decal.Stroke(line, .08, Ink);
  if (hasLashes) decal.Stroke({line[14], line[14] + Vector2{.3, arch * .12f}}, .09, Ink);
}

void PaintSqueezedEye(Decal& decal) {
  decal.Stroke(
      Bezier({{.85, .55}, {.3, .4}, {-.3, .2}, {-.7, 0}, {-.2, -.1}, {.3, -.2}, {.85, -.4}}), .19,
      Ink);
}

void PaintTear(Decal& decal) {
  const Path tear = Bezier(
      {{.75, -.45}, {1.3, -1.1}, {.9, -1.25}, {.78, -1.25}, {.55, -1.25}, {.3, -1}, {.75, -.45}});
  decal.Fill(tear, 0x9fe0ff);
  decal.Fill(Oval({.68, -1}, {.07, .11}), 0xffffff);
}

void Marks(Tailor& t, const std::string& name, Vector2 extent, float lift,
           const std::function<void(Decal&)>& paint) {
  t.Piece(name, Fabric::Feature);
  // From afar the piece still exists under its name, but nothing is painted or laid.
  if (t.IsFar) return;
  paint(t.Print(-extent, extent, 1400));
  Lay(t, {extent.X > .05f ? 14 : 4, 4, {}, extent, lift, 0, [](int, Vector2 place) {
            return NoseTip + place;
          }});
}

}  // namespace

void Eyes(Tailor& t, Paint iris, EyeStyle style) {
  // Must keep the order of the names below, for these numbers index the moves. LookUp to LookRight
  // must also stay together, for `gaze`.
  enum {
    Blink,
    BlinkL,
    BlinkR,
    Joy,
    Sorrow,
    Surprise,
    LookUp,
    LookDown,
    LookLeft,
    LookRight,
    Angry,
    Squeeze,
    Count
  };
  t.Piece("eye_obj", Fabric::Feature,
          {"Blink", "Blink_L", "Blink_R", "Joy", "Sorrow", "Surprise", "LookUp", "LookDown",
           "LookLeft", "LookRight", "Angry", "Squeeze"});
  // Slightly less than half a cell: .05 units, or 2.4 pixels, at the left and right keep the
  // neighbouring picture out.
  const Vector2 extent{1.45, 1.35};
  const auto cell = [](int number) { return Vector2{3.f * number, 0}; };
  Decal& decal = t.Print({-1.5, -1.5}, {16.5, 1.5}, 48);
  decal.Within(cell(0), {1, 1}, [&] { PaintOpenEye(decal, iris, style, 1); });
  decal.Within(cell(1), {1, 1}, [&] { PaintOpenEye(decal, iris, style, -1); });
  decal.Within(cell(2) + Vector2{0, -.25}, {1, 1},
               [&] { PaintShutEye(decal, -.55, style.HasLashes); });
  decal.Within(cell(3), {1, 1}, [&] { PaintShutEye(decal, .85, style.HasLashes); });
  decal.Within(cell(4), {1, 1}, [&] { PaintSqueezedEye(decal), PaintTear(decal); });
  decal.Within(cell(5), {1, 1}, [&] { PaintSqueezedEye(decal); });

  for (const float side : {1.f, -1.f}) {
    const auto onFace = [=](Vector2 p) { return (EyeCentre + p * EyeSize) * Vector2{side, 1}; };
    // Flattened to a line with no area, but as wide as before, for Lay needs the width to tell
    // which way the patch runs.
    const auto folded = [=](Vector2 p) { return onFace({p.X, -.3}); };
    const int wink = side > 0 ? BlinkR : BlinkL;
    Lay(t, {6, 6, cell(side < 0), extent, .002, Count, [&](int shape, Vector2 p) {
              if (shape == Blink || shape == wink || shape == Joy || shape == Sorrow ||
                  shape == Squeeze) {
                return folded(p);
              }
              // The upper half comes down, most at the nose: at x = -1.45 it loses about 71% of
              // its height, while at 1.45 it gains about 11%.
              if (shape == Angry)
                return onFace({p.X, p.Y - std::max(p.Y, 0.f) * (.3f - .28f * p.X)});
              if (shape == Surprise) return onFace(p * Vector2{1.03, 1.16});
              // Times side, which onFace multiplies in once more, so both eyes look the same way.
              const Vector2 gaze[] = {{0, .16}, {0, -.16}, {-.2f * side, 0}, {.2f * side, 0}};
              // Points well inside the sheet slide and carry the iris along, while the rim stays
              // on the eye. With six even columns those are at -.48, 0 and .48.
              const float isInner = std::abs(p.X) < .7f && std::abs(p.Y) < .7f;
              return onFace(shape < LookUp ? p : p + gaze[shape - LookUp] * isInner);
            }});
    // A wink smiles.
    const std::pair<int, int> unfolding[] = {
        {Blink, Blink}, {Joy, wink}, {Sorrow, Sorrow}, {Squeeze, Squeeze}};
    // Cells 2 to 5 hold the shut eyes in the order of this list. The smiling one opens for Joy and
    // for this side's wink. The open eye folds away under the same shapes, so both lists must
    // agree, or two eyes would show at once, or none.
    for (int i = 0; i < 4; ++i) {
      Lay(t, {4, 3, cell(2 + i), extent, .003, Count, [&](int shape, Vector2 p) {
                return shape == unfolding[i].first || shape == unfolding[i].second ? onFace(p)
                                                                                   : folded(p);
              }});
    }
  }
}

void Eyebrows(Tailor& t, BrowStyle style) {
  enum { Joy, Angry, Sorrow, Surprise, Count };
  t.Piece("eyebrow_obj", Fabric::Feature, {"Joy", "Angry", "Sorrow", "Surprise"});
  if (t.IsFar) return;
  const float thick = style.Thickness;
  const Vector2 inner{-.65, -.06f - style.Tilt}, outer{.85, -.12f + style.Tilt};
  Decal& decal = t.Print({-1.2, -.6}, {1.2, .6}, 48);
  decal.Within({}, {style.Length, 1}, [&] {
    const Path brow = Bezier({inner,
                              {-.2, .16},
                              {.4, .16},
                              outer,
                              {.4, .14f - thick},
                              {-.2, .14f - thick},
                              inner - Vector2{0, thick * .7f}});
    decal.Fill(brow, 0x55383a);
    decal.Stroke(brow, .03, 0x55383a);
  });
  for (const float side : {1.f, -1.f}) {
    Lay(t, {4, 2, {}, {1.15, .55}, .0025, Count, [&](int shape, Vector2 p) {
              // Rest first, then the order of the enum. Angry pulls the inner end at x = -.65 down
              // by .69 and leaves x = 1 alone; Sorrow lifts the inner end by .22.
              const float rise[] = {0, .1, p.X * .42f - .42f, -p.X * .34f, .22};
              return (EyeCentre + (p + Vector2{0, 1.5f + rise[shape + 1]}) * EyeSize) *
                     Vector2{side, 1};
            }});
  }
}

void PaintSmile(Decal& decal) {
  decal.Stroke(Bezier({{-.8, .1}, {-.4, -.4}, {.4, -.4}, {.8, .1}}), .15, LipLine);
}

void PaintOpenMouth(Decal& decal, const Path& outline, float top, float bottom, float teeth) {
  const float height = top - bottom;
  decal.Fill(outline, 0x8e2c40);
  decal.Inside(outline, [&] {
    decal.Fill(Oval({.05, bottom + height * .1f}, {.7, height * .36f}), 0xff8f98);
    if (teeth > 0) decal.Fill(Box({-2, 2}, {2, top - height * teeth}), 0xffffff);
  });
  // The first point again closes the line, as Oval leaves its path open.
  decal.Stroke(outline + Path{outline[0]}, .09, LipLine);
}

void Mouth(Tailor& t, const std::function<void(Decal&)>& paint, bool isOpen) {
  // The opening's half width and half height and how its corners rise, then the same for the lips.
  // Vowels draw the lips in, or a smile would stick out on both sides of the opening.
  struct Form {
    float Width, Height, Curl, LipWidth, LipHeight;
  };
  // Rest comes first, then the names given to Piece, in their order. A Height of 0 folds the
  // opening flat, so it is unseen at rest.
  static constexpr Form forms[] = {
      {.7, 0, .25, 1, 1},                                                     // at rest
      {.8, .62, .25, .4, .3},  {1, .24, .2, .5, .1},  {.36, .3, 0, 0, 0},     // A, I, U
      {.9, .4, .25, .45, .3},  {.52, .58, 0, .1, .2},                         // E, O
      {1.25, .64, .5, 0, 0},   {.7, 0, .25, .85, -1}, {.95, .5, -.4, 0, -1},  // joy, anger, sorrow
      {.7, 0, .25, 1.35, 1.3}, {.5, .6, 0, 0, 0}};                            // fun, surprise
  // Bent down, an open mouth would be a beak.
  static constexpr Form shouting{.95, .5, -.45, 0, 0};
  const auto formOf = [=](int shape) {
    constexpr int angry = 6;
    return isOpen && shape == angry ? shouting : forms[shape + 1];
  };
  t.Piece("mouth_obj", Fabric::Feature,
          {"A", "I", "U", "E", "O", "Joy", "Angry", "Sorrow", "Fun", "Surprise"});
  Decal& decal = t.Print({-1.5, -1.3}, {4.5, 1.3}, 44);
  paint(decal);
  decal.Within({3, 0}, {1, 1}, [&] { PaintOpenMouth(decal, Oval({}, {1, 1}), 1, -1, .2); });

  const auto onFace = [](Vector2 p) { return Vector2{0, -.124} + p * .025f; };
  const int shapes = std::size(forms) - 1;
  Lay(t, {6, 4, {}, {1.45, 1.2}, .002, shapes, [&](int shape, Vector2 p) {
            const Form form = formOf(shape);
            // Turned over, the sheet would face away: a frown bends it instead.
            const float y = form.LipHeight < 0 ? p.Y - .95f * p.X * p.X + .25f
                                               : (p.Y + .35f) * form.LipHeight - .35f;
            return onFace({p.X * form.LipWidth, y});
          }});
  // Lifted by .0032 against .002, so the opening lies over the lips. Curl raises points by x
  // squared: Joy's .5 lifts the corners and leaves the middle.
  Lay(t, {6, 4, {3, 0}, {1.15, 1.15}, .0032, shapes, [&](int shape, Vector2 p) {
            const Form form = formOf(shape);
            return onFace(
                {p.X * form.Width, -.22f + (p.Y - .3f) * form.Height + form.Curl * p.X * p.X});
          }});
}

void Nose(Tailor& t, const std::function<void(Decal&)>& paint) {
  Marks(t, "nose_obj", {.02, .02}, .003, paint);
}

void PaintSmallNose(Decal& decal) {
  decal.Fill(Oval({0, -.002}, {.0045, .003}), LipLine.Faded(.45));
}

void Freckles(Tailor& t, const std::function<void(Decal&)>& paint) {
  Marks(t, "freckles_obj", {.135, .04}, .0015, paint);
}

void PlainFace(Tailor& t, Paint iris) {
  Eyes(t, iris);
  Eyebrows(t);
  Nose(t, PaintSmallNose);
  Mouth(t, PaintSmile);
}

}  // namespace Zorvan::Studio::Tailoring
