// A clockwork raccoon dog in a festival coat, who marches along the canal and beats his drum.
#include "engine/model/Glb.h"
#include "studio/frame/Work.h"
#include "studio/kit/ModelMaker.h"
#include "studio/kit/Tracks.h"
#include "studio/places/Palette.h"

namespace Zorvan::Studio {
namespace {

using namespace Palette;

constexpr Paint Fur = 0xc08858, Mask = 0x60402c, Coat = 0x3c78d8;
// His animator plays at a fifth of this speed.
constexpr float Seconds = .28f;

// Limbs and March must name a part alike, or the track would not find it.
std::string Sided(const char* name, float side) {
  return name + std::string(side < 0 ? "_L" : "_R");
}

void Head(Kit& kit) {
  const auto neck = kit.At({0, .92, 0});
  const auto head = kit.Part("head");
  kit.Egg({0, .22, 0}, {.32, .27, .28}, Fur, 16);
  kit.Egg({0, .14, .22}, {.12, .09, .1}, Cream, 10);
  kit.Egg({0, .18, .315}, {.04, .03, .025}, Ink);
  kit.Sweep([](float t) { return Toward(t * 360, .245f).WithY(.38f); }, .035f, Red, 18);
  kit.Egg({0, .52, .02}, {.07, .025, .13}, 0x68c058);
  for (const float side : {-1, 1}) {
    kit.Egg({side * .22f, .47, 0}, {.09, .1, .05}, Mask);
    // Turns the face outwards by 29 degrees per side, so the eye is laid out straight along z.
    // Patch, white and pupil end at .295, .301 and .307, each a little further out, so none hides
    // the next.
    const auto cheek = kit.At({0, .22, 0}, side * 29);
    kit.Egg({0, 0, .245}, {.115, .085, .05}, Mask, 10);
    kit.Egg({0, .015, .285}, {.042, .048, .016}, White);
    kit.Egg({0, .015, .295}, {.026, .032, .012}, Ink);
  }
}

void Drum(Kit& kit) {
  const auto strapped = kit.At({0, .42, .42}, 0, 18);
  kit.Lathe({}, {{0, -.12}, {.2, -.12}, {.235, 0}, {.2, .12}}, Red, 14);
  kit.Lathe({}, {{.21, .09}, {.21, .13}, {0, .13}}, Cream, 14);
  for (float yaw = 0; yaw < 360; yaw += 36) kit.Ball(Toward(yaw, .22f).WithY(.07f), .016f, Gold, 5);
}

void Limbs(Kit& kit, float side) {
  {
    // The braces close the leg before the arm is opened; otherwise the arm would hang from the leg
    // and swing with it.
    const auto hip = kit.At({side * .15f, .3, 0});
    const auto leg = kit.Part(Sided("leg", side));
    kit.Rod({}, {0, -.24, 0}, .085f, Mask, 8);
    kit.Egg({0, -.245, .04}, {.1, .055, .14}, Mask);
  }
  const auto shoulder = kit.At({side * .29f, .8, .04});
  const auto arm = kit.Part(Sided("arm", side));
  kit.Egg({side * .03f, -.04, .08}, {.1, .1, .17}, Coat, 10);
  kit.Ball({0, -.09, .25}, .068f, Mask);
  kit.Rod({0, -.09, .25}, {side * -.19f, -.21, .42}, .018f, 0xf0d8a8);
}

ModelData DrummerModel() {
  Kit kit;
  // Left open to the end, so head, limbs, drum and key rock with the trunk.
  const auto trunk = kit.Part("trunk");
  kit.Egg({0, .56, 0}, {.33, .38, .3}, Fur, 14);
  kit.Egg({0, .55, .14}, {.22, .26, .19}, Cream, 12);
  {
    // The coat goes round 270 degrees; turned by 180, its gap is in front and shows the belly.
    const auto behind = kit.At({}, 180);
    kit.Lathe({}, {{.36, .36}, {.35, .6}, {.29, .82}, {.16, .95}}, Coat, 14, 270);
    kit.Lathe({}, {{.37, .34}, {.365, .42}}, White, 14, 270);
  }
  kit.Egg({0, .32, -.4}, {.13, .13, .24}, Mask, 10);
  Drum(kit);
  Head(kit);
  Limbs(kit, -1);
  Limbs(kit, 1);
  const auto back = kit.At({0, .7, -.3});
  const auto key = kit.Part("key");
  kit.Rod({}, {0, 0, -.2}, .025f, Gold);
  for (const float side : {-1, 1}) kit.Egg({side * .1f, 0, -.22}, {.1, .075, .02}, Gold, 10);
  return MakeModel(kit, {.IsPuppet = true});
}

ModelAnimation March(const ModelData& model) {
  ModelAnimation clip{.Name = "March"};
  const auto turn = [&](const std::string& part, Vector3 axis, auto degrees) {
    clip.Tracks.push_back(TurnTrack(model, part, axis, Seconds, degrees));
  };
  // This wave and the two below make one whole turn per clip, so the end meets the start.
  turn("trunk", Vector3::Forward(), [](float t) { return 5 * Cos(t * 360); });
  turn("head", Vector3::Up(), [](float t) { return 14 * Sin(t * 360); });
  turn("key", Vector3::Forward(), [](float t) { return t * 360; });
  for (const float side : {-1, 1}) {
    // The left hand strikes at .25 of the clip and the right at .75. The arm is at 0 then and at
    // -55 degrees half a clip away. abs makes the half wave repeat: the left arm stands at about
    // -39 at both t = 0 and t = 1. The events lie on the strikes, at .07 and .21 s.
    const float beat = .5f + side * .25f;
    turn(Sided("leg", side), Vector3::Right(), [=](float t) { return side * 26 * Sin(t * 360); });
    turn(Sided("arm", side), Vector3::Right(),
         [=](float t) { return -55 * std::abs(Sin((t - beat) * 180)); });
    clip.Events.push_back({.Time = beat * Seconds, .Name = "DrumBeat"});
  }
  return clip;
}

const Commission drummer("things/drummer", [](Work& work) {
  ModelData model = DrummerModel();
  model.Animations = {March(model)};
  work.Write("Riverside/creature/drummer.glb", WriteGlb(model));
  // At the default speed the clip of .28 s lasts 1.4 s, with a beat each .7 s.
  work.Write("Riverside/creature/drummer.controller", R"(float speed default=0.2
clip March key=@creature/drummer.glb#March
layer Drummer
  state March clip=March speed=speed loop=true
)");
});

}  // namespace
}  // namespace Zorvan::Studio
