// The lobby of the Song House: a runner of piano keys from the street to the front desk, the doors
// of the rooms on both sides, and notes under the ceiling.
#include "engine/model/Glb.h"
#include "studio/kit/ModelMaker.h"
#include "studio/places/Palette.h"
#include "studio/places/Place.h"
#include "studio/places/parts/Furnishings.h"
#include "studio/places/parts/Ground.h"
#include "studio/places/parts/Interiors.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/parts/Music.h"
#include "studio/places/parts/Plants.h"
#include "studio/places/pictures/Patterns.h"
#include "studio/places/pictures/Signs.h"

namespace Zorvan::Studio {
namespace {

using namespace Palette;

// Walls stand at x = 8 and -8 and at z = 11 and -11, half of this each way. BuildHouse writes the
// same numbers out for its floor; change both together.
constexpr Vector3 HouseSize{16, 5.4, 22};
constexpr Paint Rose = 0xf07898, Teal = 0x2fa89c;

// Side is the sign of x: -1 for the west wall, 1 for the east. Z is the place along it.
struct RoomDoor {
  float Side, Z;
  const char* Name;
  const char* English;
  Paint Colour;
};
constexpr RoomDoor RoomDoors[] = {{-1, 0, "星の劇場", "THE THEATRE", 0xe0486c},
                                  {-1, 6.6f, "海の底", "THE LAGOON", 0x2c98c8},
                                  {1, 0, "夏まつり", "THE FESTIVAL", 0xe88834},
                                  {1, 6.6f, "ひとり部屋", "SOLO BOOTH", 0x8a6cf0}};

void Doors(Kit& kit) {
  for (const RoomDoor& door : RoomDoors) {
    // Turned by side * -90, z points into the room from either wall, so both sides share the
    // measures below.
    const auto wall = kit.At({door.Side * HouseSize.X / 2, 0, door.Z}, door.Side * -90);
    Doorway(kit, door.Colour,
            Signs::Board(door.Name, door.English, door.Colour.Darker(.4f), White));
    kit.Mat({0, .015, 1.2}, {2.4, 2}, door.Colour.Lighter(.35f), Patterns::Stripes());
  }
  for (const float side : {-1, 1}) {
    const auto wall = kit.At({side * HouseSize.X / 2, 0, -5.2f}, side * -90);
    FramedPicture(kit, {0, 1.6, 0}, {2.7, 1.8}, Gold, Signs::Poster(side > 0 ? 2 : 0));
    Sofa(kit, {0, 0, .75}, 0, 2.4f, side > 0 ? Teal : Rose);
    PottedPalm(kit, {side * -2.1f, 0, .7}, 1.2f);
  }
}

void Rugs(Kit& kit) {
  for (const float side : {-1, 1}) {
    Rug(kit, {side * 4.7f, 0, -5.2f}, 1.75f, side > 0 ? 0x9ce0d0 : 0xffb8c8,
        side > 0 ? Teal : Rose);
    // Halfway between the doors at 0 and 6.6, edged in the colour of the one at 6.6.
    Rug(kit, {side * 4.3f, 0, 3.3f}, 1.6f, 0xffe0a0, side > 0 ? 0x8a6cf0 : 0x2c98c8);
  }
}

// Whoever walks to the desk steps on the keys.
void Runner(Kit& kit) {
  // Turned by 90, x runs along the house. Four mats of 3.1 make 12.4, from z = -10.1 to 2.3, where
  // the curve of the front desk begins: 4.6 - 2.3.
  const auto turned = kit.At({0, .012, -3.9f}, 90);
  for (const float x : {-4.65f, -1.55f, 1.55f, 4.65f})
    kit.Mat({x, 0, 0}, {3.1f, 2.5f}, White, PianoKeys());
  for (const float z : {-1.29f, 1.29f}) kit.Box({0, -.005f, z}, {12.4f, .02f, .08f}, Gold);
}

void Notes(Kit& kit) {
  // A loose grid of four by four: i % 4 is the column and i / 4, a whole number, the row. i = 6 is
  // column 2, row 1: x = 1.3, z = -2.2 before the rolls.
  for (int i = 0; i < 16; ++i) {
    const float x = (i % 4 - 1.5f) * 2.6f + kit.Roll(-.5f, .5f);
    const float z = (i / 4 - 1.5f) * 4.4f + kit.Roll(-.8f, .8f);
    const float y = kit.Roll(3.3f, 4.2f);
    const auto here = kit.At({x, y, z}, kit.Roll(-50, 50));
    // The thread ends at HouseSize.Y - y in this frame, which is the ceiling, so y has to be
    // rolled once and kept. With y = 4 that is 1.4.
    kit.Rod({.1f, .5f, 0}, {.1f, HouseSize.Y - y, 0}, .007f, Gold, 3);
    MusicNote(kit, {}, kit.Roll(.75f, 1.15f), Candy(i).Glowing(.55f));
  }
  for (const float z : {-7.f, -2.f, 3.f, 8.f})
    for (const float x : {-4.2f, 4.2f})
      PendantLamp(kit, {x, HouseSize.Y, z}, 1.1f, Candy(x > 0 ? 2 : 0));
}

// A microphone as large as a tree, under the name of the house.
void Monument(Kit& kit) {
  kit.Post({0, 0, 1.1}, .6f, 3.4f);
  const auto here = kit.At({0, .9, 1.1}, 0, 0, -16);
  kit.Lathe({}, {{.34, 0}, {.42, .1}, {.6, 1.5}, {.66, 1.6}, {.66, 1.75}}, Gold, 24);
  kit.Ball({0, 2.3, 0}, .74f, Paint(0xfff0d8, .3f), 20);
  kit.Sweep([](float t) { return Toward(t * 360, .75f).WithY(2.3f); }, .05f, Gold, 28, 6);
  // A full circle stood on edge shows as two ribs, so three turns of 60 degrees give six around
  // the head.
  for (const float yaw : {0.f, 60.f, 120.f}) {
    const auto turned = kit.At({0, 2.3, 0}, yaw, 90);
    kit.Sweep([](float t) { return Toward(t * 360, .745f); }, .018f, Gold, 28, 5);
  }
}

void FrontDesk(Kit& kit) {
  // Half a turn, so that angle 0 of the desk faces the entrance.
  const auto south = kit.At({0, 0, 4.6}, 180);
  {
    const auto solid = kit.Solid();
    // The profile goes up the front, over and down the back, as pairs of radius and height,
    // through 110 degrees. The plate above overhangs it by .12 in front and by two degrees at each
    // end.
    kit.Lathe({}, {{2.3, 0}, {2.3, .56}, {1.75, .56}, {1.75, 0}}, Rose, 28, 110);
  }
  kit.Lathe({0, .56, 0}, {{2.42, 0}, {2.42, .07}, {1.66, .07}, {1.66, 0}}, Cream, 28, 114);
  for (float yaw = -50; yaw < 51; yaw += 10)
    kit.Ball(Toward(yaw, 2.33f).WithY(.2f), .045f, Bulb, 6);
  // The pots stand on the plate: .56 + .07 = .63, halfway between its edges at 1.66 and 2.42.
  FlowerPot(kit, Toward(-44, 2.04f).WithY(.63f), .4f);
  FlowerPot(kit, Toward(44, 2.04f).WithY(.63f), .4f);
}

void NorthWall(Kit& kit) {
  const auto wall = kit.At({0, 0, HouseSize.Z / 2}, 180);
  {
    const auto solid = kit.Solid();
    kit.Lathe({}, {{3.4, 0}, {3.3, .32}, {0, .32}}, Gold.Mixed(Rose, .4f), 28, 180);
  }
  for (int i = 0; i < 9; ++i) {
    const float yaw = i * 22.5f - 90;
    const auto ray = kit.At({0, 2.5f, .05f}, 0, 0, yaw);
    kit.Panel({0, .3f, 0}, {.62f, 2.5f}, Candy(i).Lighter(.3f).Glowing(.5f));
  }
  {
    const auto cutOut = kit.Of(Finish::CutOut);
    kit.Panel({0, .42f, .12f}, {4.1f, 4.1f}, White.Glowing(.8f), Signs::StarChart());
  }
  for (const float side : {-1, 1})
    Signboard(kit, {side * 4.6f, 3.5f, .12f}, 3, Gold,
              Signs::Board("歌の家", "SONG HOUSE", 0x5840c0, White));
  Monument(kit);
  kit.Lamp({0, 3, 2.4}, 0xffd0e8, 2.2f, 7);
  for (const float x : {-5.6f, 5.6f}) CherryTree(kit, {x, 0, 1.2}, .62f);
}

void SouthWall(Kit& kit) {
  const auto wall = kit.At({0, 0, -HouseSize.Z / 2});
  Doorway(kit, Violet);
  VendingMachine(kit, {3.2, 0, .5}, Red);
  VendingMachine(kit, {4.3, 0, .5}, 0x3c8ce8);
  CapsuleMachines(kit, {-3.9, 0, .6});
}

void BuildHouse(Kit& kit) {
  Floor(kit, {-8, -11}, {8, 11}, 0, 0xffeede, Patterns::Chequers());
  Hall(kit, HouseSize, {.Wall = 0xffe6dc, .Dado = 0xf4a0b0, .Ceiling = 0xfff0e0, .Cove = 0xffd8a0});
  Doors(kit);
  Rugs(kit);
  Runner(kit);
  Notes(kit);
  FrontDesk(kit);
  NorthWall(kit);
  SouthWall(kit);
}

// With no Night it is always Day in here. The sun gives nothing and there is no sky, so ambient
// light, lamps and glowing paint do the work.
const Commission songHouse("places/song_house", [](Work& work) {
  MakePlace(
      work,
      {.Bundle = "SongHouse",
       .Name = "song_house",
       .Build = BuildHouse,
       .Day = "Environment mood=room sky=none sunLight=0,0,0 ambientIntensity=1.25 shadowReach=0\n",
       .BakeReach = 1.8f,
       .FarDistance = 0});
});

// Beside the door of a room; whoever taps it sees who is inside.
void Terminal(Kit& kit) {
  kit.Post({}, .28f, 1.9f);
  kit.Lathe({}, {{.3, 0}, {.28, .05}, {.07, .08}, {.06, .86}}, Gold, 16);
  // What follows leans back by 24 degrees. Box and panel start half their height below 0, so both
  // are centred on the tilt.
  const auto here = kit.At({0, 1.12, 0}, 0, -24);
  kit.Box({0, -.27, 0}, {.78, .54, .07}, Rose, .03f);
  kit.Panel({0, -.22, .04}, {.68, .44}, Paint(0xfff4e4, .85f));
  for (int i = 0; i < 3; ++i) {
    kit.Ball({i * .2f - .2f, .06, .045}, .062f, Candy(i).Glowing(.8f), 8);
    kit.Egg({i * .2f - .2f, -.08, .045}, {.085, .07, .02}, Candy(i).Glowing(.8f), 8);
  }
  MusicNote(kit, {-.06, .36, 0}, .36f, Gold.Glowing(.9f));
}

// A single model, so it is written straight to its file instead of going through MakePlace. `fine`
// has to live while Terminal builds.
const Commission terminal("things/karaoke_terminal", [](Work& work) {
  Kit kit(work.Roll);
  const auto fine = kit.CutTo(3);
  Terminal(kit);
  work.Write("SongHouse/karaoke/terminal.glb", WriteGlb(MakeModel(kit)));
});

}  // namespace
}  // namespace Zorvan::Studio
