// The railway pavilion from within: a station platform, and a yard beside the tracks. What visitors do
// there finds its places by the markers.
#include "engine/math/Math.h"
#include "studio/places/Palette.h"
#include "studio/places/Place.h"
#include "studio/places/expo/Expo.h"
#include "studio/places/parts/Furnishings.h"
#include "studio/places/parts/Ground.h"
#include "studio/places/parts/Interiors.h"
#include "studio/places/parts/Landmarks.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/parts/Plants.h"
#include "studio/places/parts/Skyline.h"
#include "studio/places/pictures/Greenery.h"
#include "studio/places/pictures/Patterns.h"
#include "studio/places/pictures/Signs.h"
#include "studio/places/pictures/Windows.h"

namespace Zorvan::Studio::Expo {
namespace {

using namespace Palette;

constexpr Paint Green = 0x2c8c74, Rail = 0xa4acc0, Sleeper = 0x94684c, Gravel = 0xb0a8a8;

// Rails and sleepers along z; the rails' tops lie .2 above the foot.
void Track(Kit& kit, Vector3 foot, float from, float to) {
  const auto here = kit.At(foot);
  kit.Tiled({-1.9f, .01f, from}, {3.8f, 0, 0}, {0, 0, to - from}, 1.9f, Gravel, Patterns::Asphalt());
  for (float z = from + .4f; z < to; z += .8f) kit.Box({0, 0, z}, {2.3f, .1f, .28f}, Sleeper.Darker(kit.Roll(0, .15f)));
  for (const float x : {-.72f, .72f}) kit.Box({x, .1f, (from + to) / 2}, {.08f, .1f, to - from}, Rail);
}

void Platform(Kit& kit) {
  constexpr float Edge = -4.6f, Wall = 7.6f, End = 14.4f, Depth = 1.1f, Height = 6.2f;
  constexpr Paint Tile = 0xfff4e4;
  Floor(kit, {Edge, -End}, {Wall, End}, 0, 0xdcd4d8, Patterns::Flagstones());
  kit.Tiled({Edge + .5f, .012f, -End}, {.5f, 0, 0}, {0, 0, 2 * End}, .5f, Sun, Patterns::Chequers());
  kit.Tiled({Edge, -Depth, End}, {0, 0, -2 * End}, {0, Depth, 0}, 1.1f, 0xb8b0bc, Patterns::Bricks());
  Track(kit, {Edge - 2.3f, -Depth, 0}, -End, End);
  Fence(kit, {{Edge, 0, -End}, {Edge, 0, End}});
  // The walls: tiles on the platform's side, and beyond the track the names of the station.
  const auto wall = [&](float x, float yaw, float foot) {
    const auto turned = kit.At({x, 0, 0}, yaw);
    kit.Tiled({End, foot, 0}, {-2 * End, 0, 0}, {0, Height - foot, 0}, 2, Tile, Patterns::Bricks());
    kit.Box({0, 1.1f, .04f}, {2 * End, .16f, .06f}, Green);
  };
  wall(Wall, 270, 0);
  wall(Edge - 4.4f, 90, -Depth);
  kit.Block({Wall + .2f, 0, 0}, {.4f, Height, 2 * End});
  for (const float side : {-1, 1}) {
    const auto turned = kit.At({1.4f, 0, side * End}, side > 0 ? 180 : 0);
    kit.Block({}, {14, Height, .3f});
    kit.Tiled({6.4f, 0, .02f}, {-12.4f, 0, 0}, {0, Height, 0}, 2, Tile.Darker(.03f), Patterns::Bricks());
    Doorway(kit, Green, side > 0 ? Signs::Board("線路わきへ", "TO THE TRACKSIDE", 0x1c6c5c, 0xfff0c8) : Signs::Board("出口", "WAY OUT", 0x1c6c5c, 0xfff0c8));
    // The tunnel.
    const auto mouth = kit.At({side * 9, -Depth, 0});
    kit.Panel({0, 0, .02f}, {4.6f, Height + Depth}, 0x2c2848);
    kit.Sweep([](float t) { return Vector3{Cos(t * 180) * 2.1f, 2.4f + Sin(t * 180) * 2, .1f}; }, .18f, Tile, 16, 6);
  }
  // What closes the vault above them.
  for (const float side : {-1, 1}) {
    const auto gable = kit.At({0, 0, side * (End + .1f)}, 90);
    std::vector<Vector2> outline;
    for (int i = 0; i <= 14; ++i) {
      const float t = i / 14.f;
      outline.push_back({Math::Lerp(Edge - 4.4f, Wall, t), Height - .02f + Sin(t * 180) * 2.3f});
    }
    kit.Extrude({}, outline, .2f, Green.Lighter(.35f));
  }
  // An iron roof with skylights.
  for (float z = -End; z <= End; z += 4.8f) {
    const auto rib = [=](float t) { return Vector3{Math::Lerp(Wall, Edge - 4.4f, t), Height + Sin(t * 180) * 2.2f, z}; };
    kit.Sweep(rib, .1f, Green, 14, 5);
    kit.Lathe({Edge + 2.2f, 0, z}, {{.3f, 0}, {.14f, .3f}, {.1f, 6.9f}, {.3f, 7.1f}}, Green, 8);
    kit.Post({Edge + 2.2f, 0, z}, .16f, 3);
  }
  const auto vault = [&](float u, float v) {
    return Vector3{Math::Lerp(Edge - 4.4f, Wall, u), Height + Sin(u * 180) * 2.2f + .1f, Math::Lerp(End, -End, v)};
  };
  kit.Surface(14, 12, vault, {0xd4f0fc, .62f});
  for (float z = -11; z < 12; z += 5.5f) {
    PendantLamp(kit, {-1.4f, 7.8f, z}, 3.2f, Green);
    PendantLamp(kit, {5.4f, 7, z + 2.6f}, 2.6f, Green);
    kit.Lamp({-7, 3, z}, 0xfff0d8, 2.6f, 8);
  }
  for (const float z : {-8.6f, -1.4f, 5.6f}) {
    Bench(kit, {6.6f, 0, z}, 270);
    const auto poster = kit.At({Wall - .04f, 0, z + 3}, 270);
    FramedPicture(kit, {0, 1.5f, 0}, {2.4f, 1.6f}, Green, Signs::Poster(static_cast<int>(z + 12) % 3));
  }
  {
    const auto name = kit.At({Edge - 4.3f, 0, 0}, 90);
    for (const float x : {-7.f, 3.f}) Signboard(kit, {x, 1.7f, .1f}, 5, Green, Signs::Board("有浜駅", "DUVORAV STATION", 0xfff8ec, 0x1c6c5c));
  }
  VendingMachine(kit, {6.9f, 0, 11.6f}, Aqua);
  CapsuleMachines(kit, {4, 0, 13.7f});
  FlowerPot(kit, {6.9f, 0, -12.6f}, 1.6f);
  {
    const auto clock = kit.At({1.4f, 4.6f, 0});
    for (const float yaw : {0, 180}) {
      const auto face = kit.At({}, yaw);
      const auto cutOut = kit.Of(Finish::CutOut);
      kit.Panel({0, -.8f, .1f}, {1.6f, 1.6f}, Backlit, Signs::Clock());
    }
    kit.Rod({0, .7f, 0}, {0, 3.6f, 0}, .04f, Iron);
  }
  // What the game needs.
  kit.Mark("toolbox", {5.8f, 0, -6}, 270);
  kit.Mark("worker", {-1.6f, 0, 10.4f}, 200);
  kit.Mark("knowledgeBoard", {Wall - .1f, 0, 1.6f}, 270);
  kit.Mark("guide", {2.6f, 0, -6.4f}, 180);
  for (const float z : {12.f, 5.f, -2.f, -9.f}) kit.Mark("workerRoute", {Edge - 2.3f, -Depth + .1f, z}, 180);
  for (const auto& [at, yaw] : {std::pair{Vector3{Edge - 1.6f, -Depth + .2f, -10}, 90.f}, {{Edge - 3, -Depth + .2f, -4.5f}, 90.f}, {{Edge - 2.3f, -Depth + .1f, 1.5f}, 90.f},
                                {{Edge - 4.2f, 1, 7.4f}, 90.f}, {{Edge + 2.2f, 2, 4.8f}, 180.f}, {{Edge + .25f, 0, -7}, 90.f}, {{Edge - 1.4f, -Depth + .2f, 9.6f}, 90.f}})
    kit.Mark("keyItem", at, yaw);
  for (const auto& [at, yaw] : {std::pair{Vector3{6.9f, 0, 11.2f}, 270.f}, {{6.6f, .5f, -8.6f}, 270.f}, {{Edge - 4.2f, 2, -7}, 90.f}, {{Edge - 3, -Depth + .2f, 5}, 90.f}, {{1.4f, 3.8f, 0}, 180.f}, {{6.9f, 0, -12.6f}, 300.f}})
    kit.Mark("wrongItem", at, yaw);
}

void Trackside(Kit& kit) {
  constexpr float Side = 10.4f, End = 14.4f;
  constexpr float TrackX = -4;
  Floor(kit, {-Side, -End}, {Side, End}, 0, 0xa8d078, Patterns::Lawn());
  kit.Tiled({-.4f, .012f, -End}, {3.4f, 0, 0}, {0, 0, 2 * End}, 1.7f, Sand, Patterns::Flagstones());
  Track(kit, {TrackX, .01f, 0}, -End - 10, End + 10);
  // The siding leaves it towards the west.
  for (int i = 0; i < 16; ++i) {
    const float t = i / 15.f;
    const auto tie = kit.At({TrackX - 3.2f * t * t, .012f, -2 + t * 16}, -t * 22);
    if (i > 4) kit.Box({}, {2.2f, .09f, .28f}, Sleeper);
  }
  for (const float x : {-.72f, .72f}) {
    const auto rail = [=](float t) { return Vector3{TrackX + x - 3.2f * t * t, .16f, -2 + t * 16}; };
    kit.Sweep(rail, .055f, Rail, 16, 4);
  }
  Fence(kit, {{-Side, 0, -End}, {Side, 0, -End}, {Side, 0, End}, {-Side, 0, End}, {-Side, 0, -End}});
  for (const float z : {-End + .2f, End - .2f}) {
    for (const float side : {-1, 1}) Railing(kit, {side > 0 ? 3.4f : -Side, 0, z}, {side > 0 ? Side : -.8f, 0, z}, Shell, .9f);
  }
  {
    // The signal box.
    const auto box = kit.At({7.2f, 0, 4}, 270);
    kit.Block({}, {4, 4, 3});
    kit.Box({}, {4, 2.2f, 3}, 0xd8705c, .03f);
    kit.Box({0, 2.2f, 0}, {4.4f, 2, 3.4f}, 0xfff0dc, .03f);
    for (float x = -1.5f; x < 2; x += 1) kit.Panel({x, 2.7f, 1.73f}, {.85f, 1.1f}, Backlit, Windows::Pane(3));
    kit.Lathe({0, 4.2f, 0}, {{3.4f, 0}, {1.4f, 1.1f}, {0, 1.3f}}, Green, 4);
    Signboard(kit, {0, 1.3f, 1.56f}, 2.6f, Green, Signs::Board("信号所", "SIGNAL BOX", 0x1c6c5c, 0xfff0c8));
  }
  for (const float z : {-9.f, 10.f}) {
    const auto signal = kit.At({-1.5f, 0, z});
    kit.Post({}, .16f, 2);
    kit.Rod({}, {0, 4.4f, 0}, .07f, White, 6);
    kit.Box({0, 3.4f, 0}, {.4f, 1, .24f}, Ink, .08f);
    kit.Ball({0, 4.1f, .12f}, .12f, Paint(0x50f090, 1), 8);
    kit.Ball({0, 3.7f, .12f}, .12f, Paint(0xff4c40, .2f), 8);
  }
  for (const Vector3 at : {Vector3{8.6f, 0, -8}, {5.6f, 0, -11}, {-8.6f, 0, -9}, {9, 0, 11}, {-9, 0, 3}}) Tree(kit, at, kit.Roll(.9f, 1.3f));
  for (int i = 0; i < 170; ++i) {
    const Vector3 at{kit.Roll(-10, 10), 0, kit.Roll(-14, 14)};
    if (at.X > -8.4f && at.X < 3.4f) continue;
    Tuft(kit, at, {.8f, .42f}, i % 4 ? White : White.Glowing(.2f), i % 4 ? Greenery::Blades() : Greenery::Flowers());
  }
  Bench(kit, {4.4f, 0, -4}, 270);
  const auto backdrop = kit.Shown(Reach::Backdrop);
  kit.Lathe({0, -.3f, 0}, {{420, -6}, {120, -1}, {30, 0}, {0, 0}}, 0x98c878, 32);
  for (int i = 0; i < 9; ++i) Mountain(kit, Toward(i * 40 + 12, 150).WithY(-4), kit.Roll(46, 74), kit.Roll(16, 34), 0x78b878, 0xa8d89c);
  for (int i = 0; i < 46; ++i) {
    const Vector3 at = Toward(i * 47, kit.Roll(22, 70));
    if (std::abs(at.X - TrackX) < 5) continue;
    kit.Egg(at + Vector3{0, 1.4f, 0}, Vector3{1.8f, 2, 1.8f} * kit.Roll(.8f, 1.6f), Paint(0x4c9c68).Mixed(0x98cc70, kit.Roll(0, 1)), 7);
  }
  Balloon(kit, {30, 24, 50}, Coral, Cream);
}

void MarkTrackside(Kit& kit) {
  Trackside(kit);
  kit.Mark("toolbox", {4.6f, 0, -8.4f}, 200);
  kit.Mark("worker", {.6f, 0, 3}, 200);
  kit.Mark("pointSwitch", {-1.5f, 0, .2f}, 90);
  kit.Mark("turnout", {-4, .16f, -2});
  kit.Mark("turtle", {-4.7f, .16f, 1.2f}, 70);
  kit.Mark("guide", {2.4f, 0, -6}, 180);
  kit.Mark("knowledgeBoard", {3.9f, 0, 8.6f}, 225);
}

const Commission platform("places/expo_platform", [](Work& work) {
  MakePlace(work, {.Bundle = "Expo", .Name = "expo_platform", .Build = Platform, .Day = "Environment mood=room\n", .BakeReach = 3});
});

const Commission tracks("places/expo_tracks", [](Work& work) {
  MakePlace(work, {.Bundle = "Expo", .Name = "expo_tracks", .Build = MarkTrackside, .Day = "Environment mood=day shadowCenter=0,0,0 shadowReach=40 fogDensity=0.002\n"});
});

}  // namespace
}  // namespace Zorvan::Studio::Expo
