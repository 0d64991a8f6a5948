/*
 * Builds four T-shirts on one shared base: Tee makes the plain shirt and hands back its decal, on
 * which the ripples, star and heart are then painted. The photo shirt instead adds a second piece
 * with a picture of its own.
 */
#include "studio/avatar/kit/Garments.h"
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

Decal& Tee(Tailor& t) {
  Decal& decal = Garment(t, "tops_obj", .62, 1.05);
  Bodice(t, t.Main);
  CrewNeck(t, t.Trim);
  Sleeves(t, Sleeve::Short, t.Main, t.Trim);
  return decal;
}

void WithRipples(Tailor& t) {
  Decal& decal = Tee(t);
  decal.Fill(Oval({-.018, .89}, {.02, .02}), 0xffb84d);
  for (const float y : {.865, .84}) {
    // Seven points make two cubic curves that share {0, y}, so each ripple has two waves.
    decal.Stroke(Bezier({{-.048, y},
                         {-.03, y + .025f},
                         {-.02, y - .02f},
                         {0, y},
                         {.02, y + .025f},
                         {.03, y - .02f},
                         {.048, y}}),
                 .011, t.Trim);
  }
}

void WithStar(Tailor& t) {
  Tee(t).Fill(Star({0, .86}, .056), t.Trim);
}

void WithHeart(Tailor& t) {
  Tee(t).Fill(Heart({0, .86}, .046), t.Trim);
}

// The app puts a gift's photo on a mesh whose first material is the photo's.
void WithPhoto(Tailor& t) {
  Tee(t);
  // Starts a piece apart from the shirt, so that the sheet below does not join the shirt's mesh.
  t.Piece("print_obj", Fabric::Photo);
  Decal& photo = t.Print({-1, -1}, {1, 1}, 48);
  photo.Fill(Box({-1, -1}, {1, 1}), Fade(1, 0x6fb8f0, -.4, 0xffe6c8));
  photo.Fill(Oval({.4, .35}, {.25, .25}), Gold);
  photo.Fill(Oval({-.4, -1.1}, {1.5, .9}), 0x62b878);
  t.On({Hips, Spine, Chest});
  t.Sheet(4, 4, [](Vector2 p) {
    // The sheet bends back towards its sides: z is .102 in the middle and .088 at p.X 1.
    const Vector3 at{p.X * .058f, .865f + p.Y * .058f,
                     .102f - .014f * p.X * p.X - .004f * p.Y * p.Y};
    // U falls as X grows: p.X -1 gives 1 and p.X 1 gives 0.
    return Stitch{.At = at,
                  .Normal = Vector3{p.X * .4f, 0, 1}.Normalized(),
                  .Uv = {(1 - p.X) / 2, (1 + p.Y) / 2}};
  });
}

const Part parts[] = {
    {"tops/ch004_tshirt", WithRipples, {Cream, 0x4aa8e0}},
    {"tops/tshirt_star", WithStar, {0x4a4266, 0xffd75e}},
    {"tops/tshirt_heart", WithHeart, {0xf2644f}},
    {"tops/tshirt_photo", WithPhoto, {Cream, 0x474659}},
};

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
