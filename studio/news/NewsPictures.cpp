// The pictures of the city's notices and pages. A folder with a dot goes into no bundle: the city
// serves these files as they are.
#include "engine/assets/AssetLoader.h"
#include "engine/core/SceneObject.h"
#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"
#include "engine/scene/Thing.h"
#include "studio/kit/Brush.h"
#include "studio/news/Extra.h"
#include "studio/places/PlaceStill.h"
#include "studio/rooms/kit/Layout.h"

namespace Zorvan::Studio {
namespace {

using namespace Cast;

constexpr int Width = 880, Height = 440;

// The path follows the work's name, so each work that publishes needs a name of its own.
void Publish(Work& work, const Texture& picture) {
  work.Write(".host/" + work.Name() + ".png", picture.EncodePng());
}

// The camera and the people of one picture. `SetUp` is for the moment of shooting and `After` for
// the commission, so both the figures and the works they need come from the same list.
struct Scene {
  Vector3 Eye, Target;
  float FieldOfView = 44;
  std::vector<Extra> Extras;

  Shot SetUp(const Work& work) const {
    // The extras enter whichever still is current, so the caller has to create its still before
    // calling this.
    for (const Extra& extra : Extras) extra.Enter(work);
    return {
        .Width = Width, .Height = Height, .Eye = Eye, .Target = Target, .FieldOfView = FieldOfView};
  }
  std::vector<std::string> After(std::vector<std::string> works) const {
    for (const Extra& extra : Extras) std::ranges::copy(extra.Sources(), back_inserter(works));
    // Sorting comes first because `unique` only drops neighbours that are equal. Two extras both
    // ask for the same body, for instance, and it should be listed once.
    std::ranges::sort(works);
    works.erase(std::ranges::unique(works).begin(), works.end());
    return works;
  }
};

Commission InTown(std::string name, std::string bundle, std::string place, std::string hour,
                  Scene scene) {
  // Everything is captured by copy, so the work does not depend on the parameters of `InTown`
  // still existing when it runs.
  const auto make = [=](Work& work) {
    PlaceStill still(work, bundle, place, hour);
    Publish(work, *still.Take(scene.SetUp(work)));
  };
  return {"news/" + name, make, scene.After({"places/" + place})};
}

// On a seat of the bench under the cherry tree north-east of the fountain.
Extra OnBench(Outfit outfit, float side, float seconds) {
  constexpr float Yaw = 220;
  // The offset is given in the bench's own directions and turned with it: `side` of -1 or 1 picks
  // a seat .4 from the middle, and .33 moves it to the front. For the middle, that .33 becomes
  // about {-.21, 0, -.25} in the plaza.
  const Vector3 seat = Quaternion::FromEuler({0, Yaw, 0}) * Vector3{side * .4f, 0, .33};
  return {outfit, Vector3{6.6, 0, 18.5} + seat, Yaw, "sit_loop", seconds};
}

constexpr const char* Stick = "emote/light_stick";

// Each entry gives the picture's name, the bundle, the place and the hour, then the eye, the
// target, the field of view (44 if left out) and the extras. An extra is an outfit, a position, a
// yaw, a clip and the second at which it is frozen, with a prop last if there is one.
const Commission all[] = {
    InTown("plaza", "Plaza", "plaza", "day",
           {{-1.2, 1.3, -.6},
            {0, 1.9, 14},
            44,
            {{Mio, {-2.5, 0, 3.6}, 160, "wave", 1.35}, {Riku, {.9, 0, 3.7}, 205, "peace", 1}}}),
    InTown("riverside", "Riverside", "riverside", "dusk", {{-.8, 2, 86.4}, {0, 3.6, 104}}),
    InTown("hall", "Riverside", "riverside", "night", {{-1.6, 1.5, 131.4}, {0, 5.2, 142}, 56}),
    InTown("conservatory", "Conservatory", "conservatory", "day", {{0, 1.8, -10}, {0, 3.4, 0}, 46}),
    InTown("roof", "Roof", "roof", "dusk", {{-1, 2.2, -4}, {1, 2.6, 8}}),
    InTown("expo", "Expo", "expo", "dusk",
           {{-1.6f, 1.5f, -18.6f},
            {0, 4, 0},
            48,
            {{Mio, {-1.9f, 0, -13.6f}, 170, "cheer_loop", .26f},
             {Kai, {.4f, 0, -13.4f}, 190, "peace", 1}}}),
    InTown("hill", "Hill", "hill", "night", {{-1, 3.4, -.5}, {0, 6, 14}}),
    InTown("halloween", "Halloween", "halloween", "day",
           {{-1.2f, 1.5f, -22.4f},
            {.2f, 2.6f, -8},
            50,
            {{Nana, {-1.5f, 0, -17.4f}, 165, "wave", 1.35},
             {Kai, {.9f, 0, -17.2f}, 200, "jump", .5f}}}),
    InTown("riddle", "RiddleAttic", "riddle_attic", "day",
           {{.3f, 1.7f, -4.6f},
            {-.1f, 2.1f, 6},
            54,
            {{Yuna, {-1.1f, 0, -.6f}, 25, "talk", .4f}, {Riku, {.4f, 0, -.3f}, 335, "idle"}}}),
    InTown("bench", "Plaza", "plaza", "day",
           {{4.6, 1, 15.9}, {6.6, .85, 18.5}, 32, {OnBench(Mio, -1, 1.5), OnBench(Riku, 1, 3.1)}}),
    InTown("hello", "Plaza", "plaza", "day",
           {{0, 1.1, -6.4},
            {0, 1.06, -10},
            36.5,
            {{Nana, {1.15, 0, -9.9}, -40, "talk", .4},
             {Kai, {0, 0, -10.4}, 5, "laugh", .3},
             {Sora, {-1.15, 0, -9.9}, 45, "wave", 1.35}}}),
    InTown("cheers", "Plaza", "plaza", "dusk",
           {{0, 1, -.8},
            {0, 1.15, 3},
            38,
            {{Yuna, {-1.7, 0, 3}, 160, "cheer_loop", .26, Stick},
             {Riku, {-.6, 0, 3.3}, 175, "jump", .66},
             {Mio, {.55, 0, 3.2}, 185, "cheer_loop", .26, Stick},
             {Sora, {1.7, 0, 3}, 200, "cheer_loop", .2, Stick}}}),
    InTown("avatars", "Roof", "roof", "day",
           {{0, 1, -5.5},
            {0, .9, 0},
            28,
            {{Mio, {-2, 0, 0}, 165, "wave", 1.35},
             {Kai, {-1.2, 0, .2}, 170, "thumbs_up", .8},
             {Yuna, {-.4, 0, 0}, 180, "idle"},
             {Sora, {.4, 0, .2}, 180, "laugh", .3},
             {Nana, {1.2, 0, 0}, 190, "peace", 1},
             {Riku, {2, 0, .2}, 195, "wave", 1.35}}}),
};

// The tip about walking.
const Scene Strolling{
    {1.3f, 1.2f, -2.8f}, {-.1f, 1.25f, 3}, 50, {{Mio, {-.5f, 0, .6f}, 15, "walk", .2f}}};
// `Strolling` has to be defined above this, since `After` reads it while the constant is being
// initialized, and constants in one file are initialized from top to bottom.
const Commission stroll(
    "tips/walk",
    [](Work& work) {
      PlaceStill still(work, "Plaza", "plaza", "day");
      Shot shot = Strolling.SetUp(work);
      // The scene's shot comes in the wide format of the news; the tip is square and written to
      // its own folder instead of through `Publish`.
      shot.Width = shot.Height = 512;
      work.Write("Tips/tips/walk.png", still.Take(shot)->EncodePng());
    },
    Strolling.After({"places/plaza"}));

const Scene BeforeTheGate{{.9, 1.4, 53.6}, {0, 1.55, 59}, 40, {{Riku, {-1.4, 0, 58}, 40, "walk"}}};
const Commission gate(
    "news/gate",
    [](Work& work) {
      PlaceStill still(work, "Plaza", "plaza", "dusk");
      // The gate is not part of the plaza, so it is added to the still before the shot, and
      // "things/gate" joins the works to wait for.
      SceneObject* gate = still.Add("Portals", "portal/gate.glb");
      gate->SetPositionAndRotation({0, 0, 59}, Quaternion::FromEuler({0, 180, 0}));
      gate->FindDescendant("liveMark")->SetActive(false);
      Publish(work, *still.Take(BeforeTheGate.SetUp(work)));
    },
    BeforeTheGate.After({"places/plaza", "things/gate"}));

const Commission map(
    "news/map",
    [](Work& work) {
      // Pixels of the picture per unit of the plaza. It ties the camera to the icons: half the
      // visible height is 440 / 10 / 2 = 22 units, so the picture spans 88 by 44.
      constexpr float Scale = 10;
      PlaceStill still(work, "Plaza", "plaza", "day");
      still.LeaveOutTheDistance();
      Painter painter(Width, Height);
      Brush(painter).Ground(0xf2eee8);
      // Looking straight down, the usual upward direction would coincide with the line of sight,
      // so forward serves as the top of the picture.
      painter.Draw(*still.Take({.Width = Width,
                                .Height = Height,
                                .Eye = {0, 80, 10},
                                .Target = {0, 0, 10},
                                .Up = Vector3::Forward(),
                                .OrthographicSize = Height / Scale / 2}),
                   {0, 0, Width, Height});
      // `x` is in units from the middle of the picture. For -24 the icon's left edge is at 440 -
      // 240 - 36 = 164, which centres its 72 pixels on 200. Drawn after the plaza, the icons lie
      // on top of it.
      for (const auto& [icon, x] : {std::pair{"plant", -24}, {"fountain", 0}, {"ropeway", 24}}) {
        painter.Draw(*Texture::Decode(work.Read(std::string("Maps/map/icon_") + icon + ".png")),
                     {Width / 2 + x * Scale - 36, Height / 2 - 36, 72, 72});
      }
      Publish(work, *painter.ToTexture());
    },
    {"places/plaza", "maps/icons"});

// A new user's room; a doll's house has no ceiling and no near walls.
Commission AtHome(std::string name, bool isDollsHouse, Scene scene) {
  const auto make = [=](Work& work) {
    Still still(
        {.ToSun = {-.45, .8, .4}, .SunLight = {.36, .28, .16}, .Glow = 1, .ShadowReach = 9});
    // Has to come before the first `add`, which looks up its models by keys relative to the
    // folders known to the loader.
    AssetLoader::Current().AddFolder(work.Folder() + "/Room");
    const auto add = [](const std::string& key) {
      return AssetLoader::Current().Load<Thing>(key + ".glb")->Instantiate();
    };
    add("room/small_floor");
    SceneObject* walls = add("room/small_wall");
    // Hidden in both kinds of picture; `isDollsHouse` only decides whether the town outside is
    // added.
    for (const char* near : {"side_1", "side_2", "ceiling"})
      walls->FindDescendant(near)->SetActive(false);
    if (!isDollsHouse) add("room/town");
    for (const Placed& placed : FirstHome()) {
      // Leaves out the pieces placed exactly at x = -3 or z = 3, so that nothing is left hanging
      // where a side has been hidden.
      if (placed.Position.X == -3 || placed.Position.Z == 3) continue;
      add("interior/" + placed.Piece)
          ->SetPositionAndRotation(placed.Position, Quaternion::FromEuler({0, placed.Yaw, 0}));
    }
    // This time passes before the extras enter, so each of them is struck at its own second
    // afterwards.
    still.Advance(.5);
    Shot shot = scene.SetUp(work);
    shot.Background = {.9, .88, .97, 1};
    Publish(work, *still.Take(shot));
  };
  std::vector<std::string> works{"rooms/small", "rooms/styles", "rooms/outlook"};
  // Pieces that the picture leaves out are listed too, and repeated ones are dropped by `After`.
  for (const Placed& placed : FirstHome()) works.push_back("rooms/interior/" + placed.Piece);
  return {"news/" + name, make, scene.After(works)};
}

// The editor's view looks down from outside the room, through the sides that are hidden; the other
// camera stands inside at eye level and looks at the sofa corner's two sitters and one who waves.
const Commission homes[] = {
    AtHome("editor", true, {{-7.2, 7.6, 9}, {.3, .3, -.3}, 32}),
    AtHome("room", false,
           {{-.9, 1.2, 1.7},
            {2.4, .85, -.45},
            37,
            {{Mio, {2.1, 0, .12}, 270, "sit_loop", 1.5},
             {Riku, {2.1, 0, .78}, 270, "sit_loop", 0},
             {Yuna, {1.2, 0, -1.2}, 345, "wave", 1.35}}}),
};

}  // namespace
}  // namespace Zorvan::Studio
