// The rooms in which performers stream: a low stage in the north, the door in the south.
#include "studio/places/Palette.h"
#include "studio/places/Place.h"
#include "studio/places/parts/Furnishings.h"
#include "studio/places/parts/Ground.h"
#include "studio/places/parts/Interiors.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/parts/Plants.h"
#include "studio/places/pictures/Panorama.h"
#include "studio/places/pictures/Patterns.h"
#include "studio/places/pictures/Signs.h"

namespace Zorvan::Studio {
namespace {

using namespace Palette;

// Builds two streaming rooms that share a shell, a stage and their settings and differ in
// furniture, colour and light. Shell makes the floor, hall, posters and door in room coordinates.
// Each room then adds its own furniture, and only afterwards sets a frame at the north wall,
// turned to face south, in which Stage and the things on it are placed. That order matters, since
// the frame holds until the method ends. MakeStudio wraps either builder into a place.
constexpr Vector3 Size{11, 4.8, 14};
// Whoever performs is seen over the heads of the first row.
constexpr float StageHeight = .45f;

void Drapes(Kit& kit, float x, Paint cloth) {
  const auto folds = [x](float u, float v) {
    // The cloth is narrowest at v = .3, where it is tied: 1.5 * .65 is about .98 wide there,
    // against 1.5 at the top and 1.2 at the floor.
    const float gathered = .65f + .35f * std::abs(v - .3f) / .7f;
    return Vector3{x + (.5f - u) * 1.5f * gathered, v * 4.3f, .4f + Sin(u * 1800) * .09f};
  };
  // The sine makes five waves across the cloth, so 20 columns give four samples to a wave: middle,
  // crest, middle, trough. With 10 they would all fall on zero and the folds would vanish.
  kit.Surface(20, 6, folds, cloth);
  kit.Block({x, 0, .25f}, {1.4f, 4.3f, .5f});
}

// Its back wall is at z = 0.
void Stage(Kit& kit, Paint boards, Paint cloth) {
  {
    const auto solid = kit.Solid();
    constexpr float Step = StageHeight / 3;
    // Half a turn of a profile with three steps, each .15 high and .3 deep. The points at radius 3
    // and 1.5 don't alter the shape; they divide the flat top into rings.
    kit.Lathe({},
              {{4.2, 0},
               {4.2, Step},
               {3.9, Step},
               {3.9, Step * 2},
               {3.6, Step * 2},
               {3.6, StageHeight},
               {3, StageHeight},
               {1.5, StageHeight},
               {0, StageHeight}},
              boards, 24, 180);
  }
  // The radius is .02 more than the lowest step's 4.2, so the bulbs sit on its riser, and must
  // move with it.
  for (float yaw = -84; yaw < 85; yaw += 8) kit.Ball(Toward(yaw, 4.22f).WithY(.09f), .05f, Bulb, 6);
  FramedPicture(kit, {0, 1.35, .1}, {6, 2.85}, Gold, Panorama());
  for (const float x : {-3.5f, 3.5f}) Drapes(kit, x, cloth);
  kit.Mark("performer", {0, StageHeight, 2.4});
}

void Shell(Kit& kit, const HallLook& look, Paint floor) {
  Floor(kit, {-5.5, -7}, {5.5, 7}, 0, floor, Patterns::Planks(), 1.8f);
  Hall(kit, Size, look);
  for (int i = 0; i < 4; ++i) {
    const float side = i % 2 ? 1 : -1;
    // The pictures hang at z -3.5 and 1.5, the same places where both rooms put their seats along
    // the walls.
    const auto wall = kit.At({side * Size.X / 2, 0, i / 2 * 5.f - 3.5f}, side * -90);
    FramedPicture(kit, {0, 1.7, 0}, {2.1, 1.4}, Cream, Signs::Poster(i % Signs::Posters));
  }
  const auto south = kit.At({0, 0, -Size.Z / 2});
  Doorway(kit, Violet);
  for (const float x : {-2.4f, 2.4f}) PottedPalm(kit, {x, 0, .7}, 1.2f);
}

void Lounge(Kit& kit) {
  Shell(kit, {.Wall = 0xffe4e0, .Dado = 0x98d8c8, .Ceiling = 0xfff0e8, .Cove = 0xffe0b0}, 0xe8bc8c);
  Rug(kit, {0, 0, -.4}, 2.6f, 0xffc8d4, 0xf890a8);
  for (const float side : {-1, 1}) {
    for (const float z : {-3.5f, 1.5f}) {
      Sofa(kit, {side * 4.8f, 0, z}, side * -90, 2.3f, z > 0 ? 0xffc870 : 0x88b8f0);
      PendantLamp(kit, {side * 2.8f, Size.Y, z}, 1.2f, Candy(z > 0 ? 0 : 2));
    }
    FlowerPot(kit, {side * 4.8f, 0, -1}, 1.1f);
    PottedPalm(kit, {side * 4.7f, 0, 5.8}, 1.4f);
    // The ends swap sides between the two passes, z 4.5 to -.5 and back, so the garlands cross
    // above z = 2.
    Garland(kit, {-5.2, 4.3, 2 + side * 2.5f}, {5.2, 4.3, 2 - side * 2.5f}, .6f, Hanging::Flags,
            26);
  }
  const auto north = kit.At({0, 0, Size.Z / 2}, 180);
  Stage(kit, 0xfff0dc, 0xf890a8);
  Sofa(kit, {0, StageHeight, 1.1}, 0, 2.6f, 0xb0a0f8);
  for (const float x : {-2.1f, 2.1f}) FlowerPot(kit, {x, StageHeight, 1.2});
  Garland(kit, {-3.4, 4.2, 1}, {3.4, 4.2, 1}, .45f, Hanging::Stars, 11);
  kit.Lamp({0, 3, 3.2}, 0xfff0e0, 1.8f, 7);
}

void Loudspeaker(Kit& kit, Vector3 foot, float yaw) {
  const auto here = kit.At(foot, yaw);
  {
    const auto solid = kit.Solid();
    kit.Box({}, {.85, 1.7, .6}, Ink, .05f);
  }
  for (const float y : {.5f, 1.25f}) {
    // The quarter turn points the lathe's axis out of the front. The box's face is at .3, so .31
    // keeps the cones just clear of it.
    const auto cone = kit.At({0, y, .31}, 0, 90);
    kit.Lathe({}, {{.32, 0}, {.28, .02}}, {0x70e0ff, 1}, 16);
    kit.Lathe({}, {{.28, .02}, {.1, 0}, {0, .05}}, 0x686c98, 16);
  }
}

void Spotlight(Kit& kit, Vector3 at, float lean, Paint colour) {
  // The lean applies to the hood, bulb, lamp and beam together, so they stay in line. The beam
  // starts at -.35, the hood's open rim.
  const auto here = kit.At(at, 0, 0, lean);
  kit.Lathe({}, {{.19, -.35}, {.13, 0}, {0, .05}}, Iron, 10);
  kit.Ball({0, -.33, 0}, .15f, colour.Glowing(1));
  kit.Lamp({0, -2.6, 0}, colour, 2.4f, 4.5f);
  const auto below = kit.At({0, -.35f, 0});
  LightBeam(kit, 3.5f, colour);
}

void LiveHouse(Kit& kit) {
  Shell(kit, {.Wall = 0x5c54a8, .Dado = 0x383470, .Ceiling = 0x383470, .Cove = 0xff88d0}, 0x9480b0);
  Decal(kit, {0, 0, -.6}, {5.4, 5.4}, White.Glowing(.6f), Signs::StarChart());
  for (const float side : {-1, 1}) {
    for (const float z : {-3.5f, 1.5f}) {
      const auto turned = kit.At({side * 4.5f, 0, z}, 90);
      CafeTable(kit, {}, 0xff7cb0);
      PendantLamp(kit, {0, Size.Y, 0}, 1.7f, 0x70e0ff);
    }
    Garland(kit, {-5.2, 4.3, side * 3}, {5.2, 4.3, side * -3}, .6f, Hanging::Stars, 16);
  }
  const auto north = kit.At({0, 0, Size.Z / 2}, 180);
  Stage(kit, 0x7c70c8, 0xc83c70);
  for (const float side : {-1, 1}) Loudspeaker(kit, {side * 4.7f, 0, 1.4}, side * -20);
  for (const float y : {4.3f, 4.55f}) kit.Rod({-5.5, y, 2.4}, {5.5, y, 2.4}, .04f, Stone);
  // The lamps hang just under the lower bar, at the same z as the performer's mark. They lean
  // 19.5, 6.5, -6.5 and -19.5 degrees, mirrored about the centre.
  for (int i = 0; i < 4; ++i) Spotlight(kit, {i * 2 - 3.f, 4.25, 2.4}, (1.5f - i) * 13, Candy(i));
  kit.Lathe({0, StageHeight, 3.1}, {{.18, 0}, {.015, .04}, {.015, 1}}, Stone, 6);
  // The stand ends at 1 above the stage, and the head is centred just over it, .7 in front of the
  // performer's mark.
  kit.Egg({0, StageHeight + 1.05f, 3.08}, {.04, .07, .04}, Ink);
}

// Mood, light and baking are set here for both rooms, so a change affects the two alike.
void MakeStudio(Work& work, std::string name, std::function<void(Kit&)> build) {
  MakePlace(
      work,
      {.Bundle = "Tower",
       .Name = std::move(name),
       .Build = std::move(build),
       .Day = "Environment mood=room sky=none sunLight=0,0,0 ambientIntensity=1.3 shadowReach=0\n",
       .Life = "node performer_1\n  Spectacle\n",
       .BakeReach = 1.6f,
       .FarDistance = 0});
}

const Commission lounge("places/stream_lounge",
                        [](Work& work) { MakeStudio(work, "stream_lounge", Lounge); });
const Commission stage("places/stream_stage",
                       [](Work& work) { MakeStudio(work, "stream_stage", LiveHouse); });

}  // namespace
}  // namespace Zorvan::Studio
