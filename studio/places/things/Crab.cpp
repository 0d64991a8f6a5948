// The crab that climbs the front of its restaurant. The wall is at z = 0, and its eyes point up.
#include "engine/math/Math.h"
#include "engine/model/Glb.h"
#include "studio/frame/Work.h"
#include "studio/kit/ModelMaker.h"
#include "studio/kit/Tracks.h"
#include "studio/places/Palette.h"

namespace Zorvan::Studio {
namespace {

using namespace Palette;

constexpr Paint Shell{0xf86040, .45f}, Pale{0xffd8b8, .45f};
constexpr float Climb = 2.2f, Seconds = 6;

// CrabModel's helpers and Clip both build names with this, so a track finds its part. The index of
// 0 is written too: a claw is claw0_L, not claw_L.
std::string Limb(const char* kind, float side, int index = 0) {
  return kind + std::to_string(index) + (side < 0 ? "_L" : "_R");
}

void Leg(Kit& kit, float side, int index) {
  const auto hip = kit.At({side * .55f, .05f - index * .2f, .25}, 0, 0, side * (8 - index * 26));
  const auto part = kit.Part(Limb("leg", side, index));
  // From the hip at z = .25 the toe comes down to z = .05, just off the wall; the hip turns about
  // z alone, so this holds for each leg.
  const Vector3 knee{side * .65f, .12, .22}, toe{side * 1.15f, -.22, -.2};
  kit.Rod({}, knee, .085f, Shell, 7);
  kit.Ball(knee, .1f, Shell.Lighter(.2f));
  // Tapers from .085, the thickness of the upper leg, to .01 at the toe.
  kit.Sweep([&](float t) { return Vector3::Lerp(knee, toe, t); },
            [](float t) { return .085f - t * t * .075f; }, Shell, 3, 7);
}

void Claw(Kit& kit, float side) {
  const auto shoulder = kit.At({side * .55f, .3, .3});
  const auto part = kit.Part(Limb("claw", side));
  kit.Rod({}, {side * .4f, .3, .08}, .09f, Shell, 7);
  kit.Egg({side * .46f, .5, .1}, {.24, .28, .17}, Shell, 10);
  for (const float finger : {-1, 1}) {
    const auto curve = [=](float t) {
      return Vector3{side * .46f + finger * (.11f + Sin(t * 190) * .07f), .6f + t * .45f, .1};
    };
    // finger equals side for the outer finger, which gets the shell's colour; the inner one is
    // pale.
    kit.Sweep(
        curve, [](float t) { return .115f * (1 - t * t) + .004f; }, finger == side ? Shell : Pale,
        5, 7);
  }
}

ModelData CrabModel() {
  Kit kit;
  // Open until the function ends, so eyes, legs and claws belong to it and Clip can lift the whole
  // crab by moving this one part.
  const auto shell = kit.Part("shell");
  kit.Egg({0, 0, .3}, {.75, .55, .3}, Shell, 16);
  kit.Sweep(
      [](float t) {
        return Vector3{(t - .5f) * .36f, .16f - Sin(t * 180) * .12f, .595};
      },
      .022f, Ink, 8);
  for (const float side : {-1, 1}) {
    kit.Rod({side * .2f, .4, .4}, {side * .24f, .68, .46}, .045f, Shell);
    kit.Ball({side * .24f, .74, .46}, .14f, White.Glowing(.6f), 10);
    kit.Ball({side * .23f, .74, .555}, .07f, Ink);
    kit.Egg({side * .38f, .14, .54}, {.1, .06, .03}, Pale);
    Claw(kit, side);
    for (int i = 0; i < 3; ++i) Leg(kit, side, i);
  }
  return MakeModel(kit, {.IsPuppet = true});
}

// Between two heights; where they are one, it only waves its claws.
ModelAnimation Clip(const ModelData& model, std::string name, float from, float to) {
  ModelAnimation clip{.Name = std::move(name)};
  // Zero for a standing clip, so its leg tracks exist but keep still.
  const float stride = from == to ? 0 : 16;
  clip.Tracks.push_back(MoveTrack(model, "shell", Seconds, [=](float t) {
    return Vector3{0, Math::Lerp(from, to, Math::SmoothStep(0, 1, t)), 0};
  }));
  for (const float side : {-1, 1}) {
    // Three whole waves, zero at both ends, so clips can loop or follow each other without a jump.
    clip.Tracks.push_back(TurnTrack(model, Limb("claw", side), Vector3::Forward(), Seconds,
                                    [=](float t) { return side * 14 * Sin(t * 1080); }));
    for (int i = 0; i < 3; ++i) {
      // The half wave of t * 180 brings the legs to rest at both ends. Inside it they make six
      // swings, a second each, with the middle leg against the other two because i * 180 flips its
      // sign.
      clip.Tracks.push_back(
          TurnTrack(model, Limb("leg", side, i), Vector3::Forward(), Seconds,
                    [=](float t) { return stride * Sin(t * 180) * Sin(t * 2160 + i * 180); }));
    }
  }
  return clip;
}

const Commission crab("things/crab", [](Work& work) {
  ModelData model = CrabModel();
  ModelAnimation up = Clip(model, "Up", 0, Climb), down = Clip(model, "Down", Climb, 0);
  // Set before the list below copies up and down; later changes would not reach the model. At 5.95
  // s it still falls inside the clip of 6.
  up.Events = {{.Time = Seconds - .05f, .Name = "OnFinishedClimbUp"}};
  down.Events = {{.Time = .05f, .Name = "OnClimbingDown"},
                 {.Time = Seconds - .05f, .Name = "OnFinishedClimbDown"}};
  model.Animations = {Clip(model, "Below", 0, 0), up, Clip(model, "Above", Climb, Climb), down};
  work.Write("Riverside/creature/crab.glb", WriteGlb(model));
  work.Write("Riverside/creature/crab.controller", R"(float speed default=1
trigger climbup
trigger climbdown
clip Below key=@creature/crab.glb#Below
clip Up key=@creature/crab.glb#Up
clip Above key=@creature/crab.glb#Above
clip Down key=@creature/crab.glb#Down
layer Crab
  state Below clip=Below loop=true
    to Up when=climbup fade=0.3
  state Up clip=Up speed=speed
    to Above exit=1 fade=0.1
  state Above clip=Above loop=true
    to Down when=climbdown fade=0.3
  state Down clip=Down speed=speed
    to Below exit=1 fade=0.1
)");
});

}  // namespace
}  // namespace Zorvan::Studio
