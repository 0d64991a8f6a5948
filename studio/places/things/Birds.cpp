// Doves that circle above a place by day, 20 m around where the thing is put.
#include <algorithm>

#include "engine/model/Glb.h"
#include "studio/frame/Work.h"
#include "studio/kit/ModelMaker.h"
#include "studio/kit/Tracks.h"

namespace Zorvan::Studio {
namespace {

constexpr int Birds = 8;
constexpr float Round = 24, Beats = 3;

// Dove names its parts with this and Flock looks up the same names for its tracks, so both must go
// through it.
std::string Wing(int bird, float side) {
  return "wing" + std::to_string(bird) + (side < 0 ? "_L" : "_R");
}

void Dove(Kit& kit, int index) {
  const Paint plumage = Paint(index % 3 == 2 ? 0xe8ecf8 : 0xffffff).Glowing(.4f);
  const auto scaled = kit.Scaled(1.2f);
  kit.Egg({0, 0, .02f}, {.1f, .1f, .3f}, plumage, 6);
  kit.Ball({0, .07f, .32f}, .09f, plumage, 6);
  kit.Rod({0, .06f, .38f}, {0, .04f, .48f}, .025f, 0xffb060, 4);
  kit.Egg({0, .01f, -.36f}, {.11f, .02f, .17f}, plumage.Darker(.12f), 6);
  for (const float side : {-1.f, 1.f}) {
    // Placed before the part is opened, so the wing's own origin is the shoulder and it turns
    // there, not about the body.
    const auto shoulder = kit.At({side * .07f, .05f, .06f});
    const auto wing = kit.Part(Wing(index, side));
    kit.Egg({side * .27f, 0, 0}, {.3f, .025f, .17f}, plumage, 6);
    kit.Egg({side * .62f, 0, -.07f}, {.3f, .02f, .12f}, plumage.Darker(.08f), 6);
  }
}

ModelData Flock() {
  Kit kit;
  const auto flock = kit.Part("flock");
  for (int i = 0; i < Birds; ++i) {
    // A loose wedge of five, and three that follow on the other side.
    const int place = i < 5 ? i : i - 5;
    // Whole-number division pairs the birds: places 0 to 4 lie 0, 6, 6, 12 and 12 degrees behind,
    // and the three followers 150, 156 and 156. Odd places fly outside the circle, even ones from
    // 2 on inside it.
    const float behind = (place + 1) / 2 * 6.f + (i < 5 ? 0 : 150),
                aside = place % 2 ? 1.7f : -1.2f;
    const auto flying =
        kit.At(Toward(-behind, 20 + aside * place * .6f).WithY(place * .35f + (i < 5 ? 0 : 2.5f)),
               90 - behind, 0, -14);
    Dove(kit, i);
  }
  ModelData model = MakeModel(kit, {.IsPuppet = true});
  const auto round = [](float t) { return t * 360; };
  model.Animations = {{"Round", {TurnTrack(model, "flock", Vector3::Up(), Round, round)}, {}},
                      {.Name = "Beats"}};
  for (int i = 0; i < Birds; ++i) {
    for (const float side : {-1.f, 1.f}) {
      // Some beats, then they glide.
      const auto beat = [=](float t) {
        // Clamped to 0 while the sine is below about -.31, which leaves the wing held at 9
        // degrees, and to 1 above .31. The 50 degrees per bird keep them out of step. Both waves
        // run whole cycles, 1 and 6, so the loop has no jump.
        const float effort = std::clamp(Sin(t * 360 + i * 50) * 1.6f + .5f, 0.f, 1.f);
        return side * (9 + effort * 34 * Sin(t * 360 * 6 + i * 70));
      };
      // Relies on Beats being the last animation in the list.
      model.Animations.back().Tracks.push_back(
          TurnTrack(model, Wing(i, side), Vector3::Forward(), Beats, beat));
    }
  }
  return model;
}

const Commission birds("things/birds", [](Work& work) {
  work.Write("Street/street/birds.glb", WriteGlb(Flock()));
  work.Write("Street/street/birds.thing",
             "root model=street/birds.glb\n"
             "ShownAtHours hours=6;7;8;9;10;11;12;13;14;15;16;17\n"
             "ClipPlayer clip=@street/birds.glb#Round loop=true\n"
             "ClipPlayer clip=@street/birds.glb#Beats loop=true\n");
});

}  // namespace
}  // namespace Zorvan::Studio
