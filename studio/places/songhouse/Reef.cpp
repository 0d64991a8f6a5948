/*
 * Builds plants, rocks and animals from swept tubes, turned profiles and squashed balls. Most
 * functions first set a frame at the given place and then a scale, both in force until the
 * function returns, so the measures below them are those at size 1. `Kelp` and `Boulder` work in
 * the caller's units instead. Whatever grows, and the lamp, is turned by a random yaw, so that
 * repeated calls look different, while `Fish` and `Turtle` take theirs from the caller, who
 * decides where they swim.
 */
#include "studio/places/songhouse/Reef.h"

#include "studio/places/Palette.h"

namespace Zorvan::Studio {

using namespace Palette;

void Coral(Kit& kit, Vector3 foot, float size, Paint paint) {
  const auto here = kit.At(foot, kit.Roll(0, 360));
  const auto scaled = kit.Scaled(size);
  for (int bough = 0; bough < 5; ++bough) {
    const Vector3 out = Toward(bough * 72 + kit.Roll(-20, 20), kit.Roll(.16f, .3f));
    const float high = kit.Roll(.32f, .55f);
    const auto bow = [=](float t) {
      // Leans outwards quickly at first and then steepens: halfway up it has covered .625 of the
      // way out, and at t = 1 exactly `out`.
      return out * (t * (1.5f - t * .5f)) + Vector3{0, t * high, 0};
    };
    const Paint shade = paint.Lighter(kit.Roll(0, .2f));
    kit.Sweep(
        bow, [](float t) { return .05f - t * .024f; }, shade, 2, 4);
    kit.Ball(bow(1), .036f, shade.Lighter(.45f), 4);
    // The twig leaves at .55 of the height and climbs another .42, so its tip stays just below
    // that of the bough.
    const Vector3 fork = bow(.55f), tip = fork + Toward(bough * 72 + 70, .13f).WithY(high * .42f);
    kit.Rod(fork, tip, .028f, shade, 3);
    kit.Ball(tip, .034f, shade.Lighter(.45f), 4);
  }
}

void Sponge(Kit& kit, Vector3 foot, float size, Paint paint) {
  const auto here = kit.At(foot, kit.Roll(0, 360));
  const auto scaled = kit.Scaled(size);
  for (int tube = 0; tube < 4; ++tube) {
    const auto leaning = kit.At(Toward(tube * 90, .11f), tube * 90, 9);
    const float high = .3f + tube % 3 * .14f;
    kit.Lathe({}, {{.06f, 0}, {.075f, high * .5f}, {.1f, high}, {.085f, high + .02f}}, paint, 7);
    // Starts on the rim where the outer wall ends and goes down inside it. The dark hollow is only
    // .07 deep.
    kit.Lathe({}, {{.085f, high + .02f}, {.05f, high - .04f}, {0, high - .05f}}, paint.Darker(.5f),
              7);
  }
}

void Anemone(Kit& kit, Vector3 foot, float size, Paint paint) {
  const auto here = kit.At(foot, kit.Roll(0, 360));
  const auto scaled = kit.Scaled(size);
  kit.Egg({0, .04f, 0}, {.16f, .09f, .16f}, paint.Darker(.25f), 8);
  for (int arm = 0; arm < 11; ++arm) {
    // Steps of 137.5 degrees, the golden angle, keep the arms from lining up while they move
    // outwards. The outer ones are also shorter.
    const Vector3 out = Toward(arm * 137.5f, .05f + arm * .009f);
    const Vector3 tip = out * 1.9f + Vector3{0, .27f - arm * .007f, 0};
    kit.Rod(out.WithY(.08f), tip, .019f, paint, 4);
    kit.Ball(tip, .029f, paint.Lighter(.5f).Glowing(.9f), 4);
  }
}

void Kelp(Kit& kit, Vector3 foot, float height, Paint paint) {
  const float yaw = kit.Roll(0, 360);
  const auto stem = [=](float t) {
    // The sway is multiplied by t, so the foot stays where it was put. No frame is set here, hence
    // `foot` in the sum.
    return foot + Vector3{Sin(t * 300 + yaw) * .12f * t, t * height, Cos(t * 260 + yaw) * .1f * t};
  };
  kit.Sweep(stem, .02f, paint.Darker(.3f), 5, 3);
  // Rounded down: a height of 3 gives 6 leaves. Below about .45 there are none, and the loop with
  // its division is skipped.
  const int leaves = static_cast<int>(height * 2.2f);
  for (int leaf = 1; leaf <= leaves; ++leaf) {
    const float t = 1.f * leaf / leaves;
    const auto hung = kit.At(stem(t), yaw + leaf * 150.f, -38);
    kit.Egg({0, 0, .21f}, {.07f, .016f, .23f}, paint.Lighter(t * .35f), 4);
  }
}

void Boulder(Kit& kit, Vector3 foot, Vector3 size, Paint paint) {
  const auto here = kit.At(foot, kit.Roll(0, 360));
  const float phase = kit.Roll(0, 360);
  const auto lump = [=](float u, float v) {
    // Begins 10 degrees below the foot, so that no gap shows on uneven ground. The bumps make
    // three whole waves around, which closes the seam.
    const float up = v * 100 - 10, bump = 1 + .12f * Sin(u * 1080 + phase) * Sin(v * 420 + phase);
    return Vector3::Scale(Toward(-u * 360, Cos(up) * bump).WithY(Sin(up) * bump), size);
  };
  for (Point& point : kit.Surface(10, 5, lump, paint)) {
    // Sides and undersides darken to .66, but blue only to about .8, which leaves the shadows
    // bluish.
    const float shade = .66f + .34f * std::max(0.f, point.Normal.Y);
    point.Tint =
        Color(point.Tint.R * shade, point.Tint.G * shade, point.Tint.B * (shade * .6f + .4f));
  }
}

void Fish(Kit& kit, Vector3 at, float yaw, float size, Paint body, Paint stripe) {
  const auto here = kit.At(at, yaw);
  const auto scaled = kit.Scaled(size);
  kit.Egg({}, {.055f, .12f, .18f}, body, 7);
  // A little wider than the body, or they would vanish inside it.
  for (const float z : {-.05f, .07f}) kit.Egg({0, 0, z}, {.058f, .112f, .02f}, stripe, 6);
  for (const float side : {-1, 1}) {
    const auto tail = kit.At({0, 0, -.17f}, 0, side * 38);
    kit.Egg({0, 0, -.07f}, {.012f, .045f, .1f}, stripe, 4);
  }
  kit.Egg({0, .12f, -.02f}, {.01f, .05f, .1f}, stripe, 4);
  for (const float side : {-1, 1}) {
    kit.Ball({side * .038f, .03f, .12f}, .026f, White, 4);
    kit.Ball({side * .055f, .03f, .128f}, .014f, Ink, 4);
  }
}

void Turtle(Kit& kit, Vector3 at, float yaw, float size) {
  const auto here = kit.At(at, yaw);
  const auto scaled = kit.Scaled(size);
  constexpr Paint Skin = 0x9cd88c, Shield = 0x4c9c78;
  kit.Egg({0, .05f, 0}, {.36f, .16f, .46f}, Shield, 12);
  kit.Egg({0, -.02f, 0}, {.34f, .1f, .44f}, 0xf8e8b0, 12);
  kit.Egg({0, .02f, .56f}, {.11f, .1f, .15f}, Skin, 8);
  for (const float side : {-1, 1}) {
    kit.Ball({side * .08f, .05f, .63f}, .025f, Ink, 4);
    const auto arm = kit.At({side * .32f, 0, .26f}, side * 62, 0, side * 14);
    kit.Egg({0, 0, .24f}, {.09f, .025f, .3f}, Skin, 7);
    const auto leg = kit.At({side * -.04f, 0, -.72f}, side * 88);
    kit.Egg({0, 0, .16f}, {.07f, .02f, .15f}, Skin, 6);
  }
}

void JellyfishLamp(Kit& kit, Vector3 at, float size, Paint paint, float thread) {
  const auto here = kit.At(at, kit.Roll(0, 360));
  // Comes before the scale, since `thread` is in the caller's units. It starts inside the bell,
  // whose top is at .31 times `size`.
  kit.Rod({0, .28f * size, 0}, {0, .28f * size + thread, 0}, .006f, White, 3);
  const auto scaled = kit.Scaled(size);
  constexpr int Lobes = 8;
  const auto bell = [](float u, float v) {
    const float rim = 1 + .07f * (1 - v) * (1 - v) * Cos(u * 360 * Lobes);
    // v runs from the rim to the top, and the scallops fade out on the way. The max keeps rounding
    // near v = 1 from giving a negative root.
    return Toward(-u * 360, .33f * rim * std::sqrt(std::max(0.f, 1 - v * v))).WithY(v * .31f);
  };
  for (Point& point : kit.Surface(Lobes * 3, 4, bell, paint.Glowing(.9f))) {
    // Points come back placed and scaled, so both are undone to get 0 at the rim and 1 at the top.
    const float high = (point.Position - kit.Here().Position).Y / (.31f * size);
    point.Tint = Color::Lerp(point.Tint, Color::White(), .55f * high);
  }
  kit.Lathe({}, {{.33f, .005f}, {.2f, .05f}, {0, .07f}}, paint.Lighter(.6f).Glowing(1), 16);
  for (int arm = 0; arm < 6; ++arm) {
    const Vector3 from = Toward(arm * 60.f, arm % 2 ? .25f : .1f);
    // Odd arms are thin, hang further out and measure .54, .42 and .66; the even ones are thicker
    // and all .72.
    const float length = arm % 2 ? .42f + arm % 3 * .12f : .72f;
    const auto hung = [=](float t) {
      return from * (1 + .3f * Sin(t * 200)) +
             Vector3{Sin(t * 420 + arm * 70) * .04f * t, .03f - t * length, 0};
    };
    kit.Sweep(
        hung, [=](float t) { return (arm % 2 ? .011f : .024f) * (1.1f - t); },
        paint.Lighter(.45f).Glowing(.85f), 5, 3);
  }
}

}  // namespace Zorvan::Studio
