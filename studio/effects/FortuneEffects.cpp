// What a fortune slip shows over the one who has drawn it; the things are in
// assets/remote/Basics/effect.
#include "engine/math/Math.h"
#include "engine/model/Glb.h"
#include "studio/frame/Work.h"
#include "studio/kit/ModelMaker.h"
#include "studio/kit/Tracks.h"
#include "studio/treasures/Trinkets.h"

namespace Zorvan::Studio {
namespace {

using namespace Trinkets;

// Lifts the result above the model's origin; the halo hangs .1 lower.
constexpr float Height = 2.35f;

// Looks the same from behind.
template <class F>
void BothSides(Kit& kit, F build) {
  // The variable behind keeps the half turn in force until the function ends, so only the second
  // build is turned. Without a name the turn would be undone at once.
  build();
  const auto behind = kit.At({}, 180);
  build();
}

void Smile(Kit& kit, Vector3 center, float size) {
  for (const float side : {-1, 1}) {
    kit.Egg(center + Vector3{side * size * .34f, size * .1f, 0}, Vector3{.09f, .14f, .05f} * size,
            Ink, 8);
    kit.Egg(center + Vector3{side * size * .56f, -size * .12f, -.01f},
            Vector3{.11f, .07f, .03f} * size, Pink, 7);
  }
  // The mouth is a sagging arc: at t 0 and 1 it lies .1 of size under the center, and at t .5
  // Sin(90) takes it down to .19.
  kit.Sweep(
      [=](float t) {
        return center + Vector3{(t - .5f) * size * .3f, -size * (.1f + .09f * Sin(t * 180)), .01f};
      },
      size * .028f, Ink, 8);
}

void EveningStar(Kit& kit) {
  BothSides(kit, [&] {
    Puff(kit, {}, Star, {.5f, .5f, .2f}, Sun, Gold);
    Smile(kit, {0, -.02f, .19f}, .4f);
  });
}

void ShootingStar(Kit& kit) {
  BothSides(kit, [&] {
    Puff(kit, {0, 0, .02f}, Star, {.36f, .36f, .15f}, 0xfff4c8, Sun);
    Smile(kit, {0, -.02f, .16f}, .28f);
  });
  constexpr Paint tail[] = {Pink, Orange, Leaf, Sky, Violet};
  for (int i = 0; i < 5; ++i) {
    // Spreads the five stripes evenly about the middle one, from -.2 to .2.
    const float row = (i - 2) * .1f;
    // The stripes are round tubes that look alike from behind, so they stay out of BothSides. Each
    // thins from .056 to .004.
    kit.Sweep(
        [=](float t) {
          return Vector3{-.2f - t * .85f, row + .16f + t * .34f * (1 - t * .4f), 0};
        },
        [](float t) { return .052f * (1 - t) + .004f; }, tail[i], 12, 7);
  }
}

void ThinClouds(Kit& kit) {
  constexpr Vector3 puffs[] = {{-.36f, -.04f, 0},
                               {-.12f, .1f, .02f},
                               {.17f, .08f, 0},
                               {.39f, -.06f, 0},
                               {.02f, -.08f, .04f}};
  constexpr float sizes[] = {.19f, .25f, .23f, .17f, .26f};
  for (int i = 0; i < 5; ++i) kit.Ball(puffs[i], sizes[i], 0xf4f8ff, 14);
  // Only the face is doubled; the balls are round already.
  BothSides(kit, [&] { Smile(kit, {0, -.04f, .27f}, .36f); });
}

// Makes one clip for the parts named result and halo, so the model needs both. The halo turns 90
// degrees a second in every clip, which is one full turn in the loop's 4 seconds, so its end meets
// its start.
ModelAnimation Move(const ModelData& model, std::string name, float seconds,
                    std::function<float(float)> height, std::function<float(float)> turn) {
  return {.Name = std::move(name),
          .Tracks = {MoveTrack(model, "result", seconds,
                               [=](float t) {
                                 return Vector3{0, height(t), 0};
                               }),
                     TurnTrack(model, "result", Vector3::Up(), seconds, turn),
                     TurnTrack(model, "halo", Vector3::Up(), seconds,
                               [=](float t) { return -90 * t * seconds; })}};
}

// Builds the slip's thing and its ring of stars in separate blocks. Each block ends its place and
// part before the next begins, so that the clips can move the two apart from each other.
std::string Fortune(void (*build)(Kit&), Dice& roll) {
  Kit kit(roll);
  {
    const auto above = kit.At({0, Height, 0});
    const auto part = kit.Part("result");
    build(kit);
  }
  {
    // Low before whoever stands behind, so that no star passes over the face.
    const auto around = kit.At({0, Height - .1f, 0}, 0, -32);
    const auto part = kit.Part("halo");
    for (int i = 0; i < 8; ++i) {
      const auto turned = kit.At(Toward(i * 45, .82f), i * 45);
      BothSides(kit, [&] { Puff(kit, {}, Star, {.07f, .07f, .03f}, i % 2 ? Sun : Milk); });
    }
  }
  ModelData model = MakeModel(kit, {.BakeReach = 0});
  // Squaring 1 - t slows the arrival: halfway it is still .275 low and 90 degrees short. Both end
  // at 0, where the loop starts.
  ModelAnimation in = Move(
      model, "LotteryIn", .9f, [](float t) { return -1.1f * (1 - t) * (1 - t); },
      [](float t) { return -360 * (1 - t) * (1 - t); });
  // A whole sine wave starts and ends at 0, so the loop repeats without a jump.
  ModelAnimation loop = Move(
      model, "LotteryLoop", 4, [](float t) { return .05f * Sin(t * 360); },
      [](float t) { return 14 * Sin(t * 360); });
  ModelAnimation out = Move(
      model, "LotteryOut", .7f, [](float t) { return .5f * t * t; },
      [](float t) { return 360 * t * t; });
  in.Events = {{.Time = .02f, .Name = "OnFxStart"}};
  // Comes .02 seconds into the clip, so when the thing starts to leave and not when it is gone.
  out.Events = {{.Time = .02f, .Name = "OnFxEnd"}};
  model.Animations = {in, loop, out};
  return WriteGlb(model);
}

const Commission fortunes("effects/fortunes", [](Work& work) {
  work.Write("Basics/effect/fortune_star.glb", Fortune(EveningStar, work.Roll));
  work.Write("Basics/effect/fortune_comet.glb", Fortune(ShootingStar, work.Roll));
  work.Write("Basics/effect/fortune_clouds.glb", Fortune(ThinClouds, work.Roll));
});

}  // namespace
}  // namespace Zorvan::Studio
