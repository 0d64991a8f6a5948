// The rooms of the Song House. Each has a stage in the north with the words above it, two screens
// with the queue, seats for its guests, and a world of its own.
#include "studio/places/Palette.h"
#include "studio/places/Place.h"
#include "studio/places/parts/Furnishings.h"
#include "studio/places/parts/Ground.h"
#include "studio/places/parts/Interiors.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/parts/Music.h"
#include "studio/places/parts/Plants.h"
#include "studio/places/pictures/Panorama.h"
#include "studio/places/pictures/Patterns.h"
#include "studio/places/pictures/Signs.h"

namespace Zorvan::Studio {
namespace {

using namespace Palette;

// Height of each stage. The marker, the microphone and whatever stands on the boards start from
// it.
constexpr float Rise = .18f;

// What sets one room's stage apart from another's. Radius is that of the half circle of boards;
// Rim colours the bulbs along its edge, Frame the border of the screen.
struct StageLook {
  float Radius;
  Paint Boards;
  Paint Rim;
  Paint Frame;
};

// Against the north wall, which is at z = 0. The screen is 16 by 9.
void SongStage(Kit& kit, const StageLook& look, float screenWidth, float screenFoot) {
  {
    const auto solid = kit.Solid();
    kit.Lathe({}, {{look.Radius, 0}, {look.Radius, Rise}, {0, Rise}}, look.Boards, 32, 180);
  }
  // The step shrinks as the stage grows, so the bulbs keep about .43 apart: at radius 4.7 it is
  // 5.2 degrees, at 2.7 it is 9.1.
  for (float yaw = -86; yaw < 87; yaw += 86 / (look.Radius * 3.5f))
    kit.Ball(Toward(yaw, look.Radius + .02f).WithY(Rise * .55f), .05f, look.Rim.Glowing(1), 6);
  // The height follows from the width: 5.4 gives about 3.04. Screens below looks for this marker
  // as "lyric_screen_1" and writes the same width once more as text.
  WallScreen(kit, "lyric_screen", {0, screenFoot, 0}, {screenWidth, screenWidth * 9 / 16},
             look.Frame);
  // Just over halfway out: 2.585 from the wall at radius 4.7. The stand goes .5 further, between
  // singer and guests.
  kit.Mark("stage", {0, Rise, look.Radius * .55f});
  // As high as a singer's chin: the face is filmed over it.
  const auto standing = kit.At({0, Rise, look.Radius * .55f + .5f});
  // Opened after `standing`, so it shrinks the stand towards its own foot and leaves that on the
  // boards.
  const auto low = kit.Scaled(.87f);
  MicrophoneStand(kit, {}, Gold);
}

// On both sides of the room, turned to those who sit.
void QueueScreens(Kit& kit, Vector3 size, float z, Paint frame) {
  // Mirrored: side moves the screen to its wall and turns its front into the room. Two screens
  // come of it, which Screens names "queue_screen_1" and "queue_screen_2" and gives the 2.2 used
  // here.
  for (const float side : {-1, 1}) {
    const auto wall = kit.At({side * size.X / 2, 0, z}, side * -90);
    WallScreen(kit, "queue_screen", {0, 1.5, 0}, {2.2, 1.5}, frame);
  }
}

void WayBack(Kit& kit, Vector3 size, Paint frame) {
  const auto wall = kit.At({0, 0, -size.Z / 2});
  Doorway(kit, frame);
}

// x is the middle of one curtain, in the frame of the wall it hangs on. u goes across the cloth
// and v from floor to top.
void Curtains(Kit& kit, float x, float height, Paint cloth) {
  const auto folds = [=](float u, float v) {
    // Narrowest at v = .3, where the tie sits: .6 of the width there, all of it at the top, about
    // .77 at the floor. Sin(u * 1800) makes five folds, .09 deep to each side.
    const float gathered = .6f + .4f * std::abs(v - .3f) / .7f;
    return Vector3{x + (.5f - u) * 1.7f * gathered, v * height, .45f + Sin(u * 1800) * .09f};
  };
  kit.Surface(22, 6, folds, cloth);
  kit.Block({x, 0, .3f}, {1.6f, height, .6f});
  kit.Sweep(
      [=](float t) {
        return Vector3{x + (t - .5f) * 1.25f, height * .3f, .58f};
      },
      .06f, Gold, 5, 8);
}

// --- Room 1: a theatre under the stars, for twelve.

constexpr Vector3 TheatreSize{14, 5.6, 17};

// Built around the origin with the stage in the north. The inner braces end the frame of the north
// wall before the seats are set in the room's own measures.
void Theatre(Kit& kit) {
  Floor(kit, {-7, -8.5}, {7, 8.5}, 0, 0xa87ca0, Patterns::Planks(), 1.8f);
  Hall(kit, TheatreSize,
       {.Wall = 0x8c4070, .Dado = 0x5c2c64, .Ceiling = 0x40306c, .Cove = 0xffb0c8});
  {
    // Half a turn over makes a picture meant for the floor look down, .03 below the ceiling so
    // that the two don't coincide.
    const auto overhead = kit.At({0, TheatreSize.Y - .03f, -1}, 0, 180);
    Decal(kit, {}, {8, 8}, White.Glowing(.75f), Signs::StarChart());
  }
  {
    const auto north = kit.At({0, 0, TheatreSize.Z / 2}, 180);
    SongStage(kit, {.Radius = 4.7f, .Boards = 0xd8a878, .Rim = 0xffe0a8, .Frame = Gold}, 5.4f,
              1.35f);
    for (const float x : {-3.7f, 3.7f}) Curtains(kit, x, 4.9f, 0xd02850);
    // v = 1 is the straight upper edge. The absolute sine repeats after 180 degrees, so u * 900
    // cuts five scallops, whose hem goes between 4.53 and 4.33; u * 3600 adds ten shallow folds.
    const auto valance = [](float u, float v) {
      return Vector3{(.5f - u) * 9.2f, 4.85f - (1 - v) * (.32f + .2f * std::abs(Sin(u * 900))),
                     .5f + Sin(u * 3600) * .05f};
    };
    kit.Surface(60, 2, valance, 0xe83860);
    for (const float side : {-1, 1}) Loudspeaker(kit, {side * 5.6f, 0, 1.2}, side * -22, 0xff90b8);
    // The lower bar is at 4.6, where the spotlights hang, 3 from the wall as they are.
    for (const float y : {4.6f, 4.85f}) kit.Rod({-7, y, 3}, {7, y, 3}, .04f, Stone);
    // None between the guests and the words.
    for (const float x : {-5.5f, -4.1f, 4.1f, 5.5f})
      Spotlight(kit, {x, 4.6, 3}, 12, Candy(x < 0 ? 0 : 2), 4.4f);
    kit.Lamp({0, 3.2f, 2.6f}, 0xffe0d0, 2, 6);
  }
  QueueScreens(kit, TheatreSize, 2.2f, Gold);
  // Three arcs of red sofas.
  for (const float side : {-1, 1}) {
    // A sofa faces along its z, so side * -26 turns both towards the middle and the stage; the
    // pair further out and back turns by 62.
    Sofa(kit, {side * 3.4f, 0, -.4f}, side * -26, 2.6f, 0xd84468);
    Sofa(kit, {side * 5.5f, 0, -3.6f}, side * -62, 2.6f, 0xb83c88);
    CafeTable(kit, {side * 3.6f, 0, -3.2f}, Gold);
    PottedPalm(kit, {side * 6.1f, 0, -7.6}, 1.4f);
    FramedPicture(kit, {side * 4.4f, 1.6, -TheatreSize.Z / 2 + .1f}, {2.4, 1.6}, Gold,
                  Signs::Poster(side > 0 ? 0 : 2));
    PendantLamp(kit, {side * 3.6f, TheatreSize.Y, -3.2f}, 1.7f, 0xffb060);
  }
  Rug(kit, {0, 0, -3}, 2, 0xf0a0b8, 0xc03c70);
  Garland(kit, {-6.8, 4.6, -6}, {6.8, 4.6, -2}, .8f, Hanging::Stars, 20);
  Garland(kit, {6.8, 4.6, -6}, {-6.8, 4.6, -2}, .8f, Hanging::Stars, 20);
  WayBack(kit, TheatreSize, 0xe0486c);
}

// --- Room 2: a lagoon at the bottom of the sea, for eight.

constexpr Vector3 LagoonSize{11, 4.8, 14};

// A picture of 4 by 2 is painted on 400 by 200, with y downward. The frame in Lagoon, 5.4 by 2.7,
// has the same shape, so nothing is stretched.
Picture DeepSea() {
  return {"deep sea", 4, 2, [](Brush& brush) {
            brush.Ground(0x2888c8);
            // Starts at -9 and ends beyond the far edges, so no border of the ground shows.
            brush.Fade(-9, -9, 420, 220, 0x60d8e8, 0x2858a8);
            for (int i = 0; i < 7; ++i) {
              const float x = 20 + i * 62;
              brush.Shape({{x, -9}, {x + 22, -9}, {x - 20, 210}, {x - 64, 210}}, White.Faded(.09f));
            }
            for (int i = 0; i < 11; ++i) {
              const float x = brush.Roll(10, 390), y = brush.Roll(20, 150);
              const Paint fish = Candy(i);
              brush.Oval(x, y, 11, 6.5f, fish);
              brush.Shape({{x - 9, y}, {x - 18, y - 7}, {x - 18, y + 7}}, fish);
              brush.Dot(x + 6, y - 1.5f, 1.6f, Ink);
            }
            for (int i = 0; i < 40; ++i)
              brush.Ring(brush.Roll(0, 400), brush.Roll(0, 190), brush.Roll(1, 4), White.Faded(.7f),
                         1);
            for (int i = 0; i < 26; ++i) {
              const float x = i * 16.f, tall = brush.Roll(18, 60);
              brush.Line({{x, 205}, {x + 6, 200 - tall * .5f}, {x - 3, 200 - tall}},
                         Paint(i % 3 ? 0x38b090 : 0xf088a8), 6);
            }
          }};
}

void Jellyfish(Kit& kit, Vector3 at, Paint colour, float size) {
  const auto here = kit.At(at);
  const auto scaled = kit.Scaled(size);
  // Even the lowest and smallest one's thread reaches the ceiling: 2.9 + 2.4 * .8 = 4.82 in a room
  // 4.8 high.
  kit.Rod({0, .2, 0}, {0, 2.4, 0}, .004f, White, 3);
  kit.Lathe({}, {{.3, 0}, {.33, .06}, {.26, .22}, {.1, .3}, {0, .31}}, colour.Glowing(.85f), 16);
  for (int i = 0; i < 7; ++i) {
    const Vector3 from = Toward(i * 51.4f, .2f);
    // Seven arms, as 7 * 51.4 is a full round. i % 3 gives lengths of .5, .64 and .78, and i * 60
    // shifts the wave so that neighbours don't bend alike.
    const auto arm = [=](float t) {
      return from + Vector3{Sin(t * 540 + i * 60) * .05f, -t * (.5f + i % 3 * .14f), 0};
    };
    kit.Sweep(arm, .014f, colour.Lighter(.4f).Glowing(.8f), 8, 4);
  }
  kit.Lamp({0, -.3f, 0}, colour, .9f, 3.4f);
}

void Shell(Kit& kit, Vector3 foot, float yaw, Paint colour) {
  const auto here = kit.At(foot, yaw);
  kit.Block({0, 0, 0}, {1.8, .85, .8});
  // The block is made before this part is opened, so it stays out of it; seat markers, ribs and
  // cushion go in. Each shell takes a name of its own from NextName.
  const auto outlined = kit.Part(kit.NextName("bench"));
  for (const float side : {-1, 1}) kit.Mark("seat", {side * .38f, 0, .6f});
  for (int rib = 0; rib < 9; ++rib) {
    // From -76 to 76 degrees, with rib 4 upright; the ribs share one hinge and lean back by 10.
    const float turn = rib * 19.f - 76;
    const auto fanned = kit.At({0, .3f, -.32f}, 0, -10, turn);
    kit.Egg({0, .42f, 0}, {.17f, .42f, .1f}, rib % 2 ? colour : colour.Lighter(.3f), 12);
  }
  kit.Egg({0, .2, .12}, {.92, .24, .5}, colour.Lighter(.55f), 16);
  kit.Ball({.72, .55, .1}, .11f, Paint(0xfff8f0, .5f), 10);
}

void Lagoon(Kit& kit) {
  Floor(kit, {-5.5, -7}, {5.5, 7}, 0, 0xbcf4ec, Patterns::Chequers(), 2.2f);
  Hall(kit, LagoonSize,
       {.Wall = 0x78d0e0, .Dado = 0x2c90b8, .Ceiling = 0x2c6cb0, .Cove = 0xa0fff0});
  for (const float side : {-1, 1}) {
    const auto wall = kit.At({side * (LagoonSize.X / 2 - .05f), 0, -2.6f}, side * -90);
    FramedPicture(kit, {0, 1.15, 0}, {5.4, 2.7}, 0xf8e0c0, DeepSea());
  }
  {
    const auto north = kit.At({0, 0, LagoonSize.Z / 2}, 180);
    SongStage(kit, {.Radius = 3.7f, .Boards = 0xfff0dc, .Rim = 0x90ffe8, .Frame = 0xf8e0c0}, 4.4f,
              1.35f);
    for (const float side : {-1, 1}) {
      Loudspeaker(kit, {side * 4.6f, 0, 1}, side * -22, 0x70ffe0);
      FlowerPot(kit, {side * 2.9f, Rise, .7f}, .8f);
    }
  }
  QueueScreens(kit, LagoonSize, 3.4f, 0xf8e0c0);
  for (const float side : {-1, 1}) {
    Shell(kit, {side * 2.6f, 0, -.6f}, side * -24, 0xf890a8);
    Shell(kit, {side * 4.3f, 0, -3.8f}, side * -70, 0xa890f0);
    FlowerPot(kit, {side * 4.8f, 0, -6.3}, 1.1f);
  }
  kit.Lathe({0, 0, .4}, {{.5, 0}, {.3, .1}, {.22, .4}, {.7, .44}, {.7, .5}, {0, .5}}, 0xffa888, 20);
  kit.Post({0, 0, .4}, .6f, .5f);
  // None between the guests and the words.
  for (int i = 0; i < 7; ++i) {
    // By turns left and right, at least 4.1 from the middle, and 1.25 further south each time: z
    // goes from 2.4 to -5.1.
    const float x = (i % 2 ? 1 : -1) * kit.Roll(4.1f, 4.8f);
    Jellyfish(kit, {x, kit.Roll(2.9f, 3.5f), 2.4f - i * 1.25f}, Candy(i * 2 + 2),
              kit.Roll(.8f, 1.3f));
  }
  WayBack(kit, LagoonSize, 0x2c98c8);
}

// --- Room 3: a summer festival behind paper screens, for four.

constexpr Vector3 FestivalSize{8.6, 4.6, 11};

Picture PaperScreen() {
  return {"paper screen", 2, 2, [](Brush& brush) {
            brush.Ground(0xfff4dc);
            for (float x = 0; x < 201; x += 40) brush.Box(x - 2, -9, 4, 220, 0x8a5038);
            for (float y = 0; y < 201; y += 50) brush.Box(-9, y - 1.5f, 220, 3, 0x8a5038);
          }};
}

Picture Fireworks() {
  return {"fireworks", 3, 1, [](Brush& brush) {
            brush.Ground(0x241c58);
            brush.Fade(-9, -9, 320, 120, 0x1c1850, 0x7c4488);
            for (int i = 0; i < 7; ++i) {
              const float x = 26 + i * 41.f, y = brush.Roll(20, 48), reach = brush.Roll(14, 25);
              for (float turn = 0; turn < 360; turn += 20) {
                brush.Line({{x + Cos(turn) * reach * .3f, y + Sin(turn) * reach * .3f},
                            {x + Cos(turn) * reach, y + Sin(turn) * reach}},
                           Candy(i), 1.6f);
                brush.Dot(x + Cos(turn) * reach, y + Sin(turn) * reach, 1.7f, White);
              }
            }
            // Each roof is 14 wide and 13 from the last, so no gap opens between them; 40 high,
            // they run out below the edge.
            for (float x = -5; x < 310; x += 13)
              brush.Box(x, 100 - brush.Roll(8, 24), 14, 40, 0x14103c);
          }};
}

void Festival(Kit& kit) {
  Floor(kit, {-4.3, -5.5}, {4.3, 5.5}, 0, 0xd8c878, Patterns::Slats(), 1.8f);
  Hall(kit, FestivalSize,
       {.Wall = 0xf4d8a8, .Dado = 0xa04c38, .Ceiling = 0x70402c, .Cove = 0xffc070});
  for (const float side : {-1, 1}) {
    const auto wall = kit.At({side * (FestivalSize.X / 2 - .04f), 0, -1.9f}, side * -90);
    kit.Panel({0, 1.1, .05}, {4.2, 2.4}, Paint(0xffffff, .75f), PaperScreen());
    for (const float x : {-2.16f, 0.f, 2.16f}) kit.Box({x, 0, .06}, {.12, 3.6, .12}, DarkWood);
  }
  {
    const auto north = kit.At({0, 0, FestivalSize.Z / 2}, 180);
    kit.Panel({0, 1, .03}, {8.4, 2.8}, Backlit, Fireworks());
    SongStage(kit, {.Radius = 2.9f, .Boards = 0xd85840, .Rim = 0xffd070, .Frame = DarkWood}, 3.5f,
              1.3f);
    // The posts and the beam of a shrine gate frame the stage.
    for (const float x : {-2.6f, 2.6f}) {
      const auto solid = kit.Solid();
      kit.Lathe({x, 0, .9}, {{.2, 0}, {.2, .25}, {.13, .28}, {.12, 3.9}}, Red, 12);
    }
    // The beam takes in the tops of the posts at 3.9, and the dark one lies on it: 3.85 + .24 =
    // 4.09.
    kit.Box({0, 3.85, .9}, {6.4, .24, .3}, Red, .04f);
    kit.Box({0, 4.09, .9}, {6.9, .12, .4}, Ink, .03f);
    kit.Box({0, 3.5, .9}, {5.3, .16, .16}, Red, .02f);
  }
  QueueScreens(kit, FestivalSize, 2.6f, DarkWood);
  for (const float side : {-1, 1}) {
    for (const float z : {-.3f, 1.2f}) {
      // Plump cushions around the table, turned to the stage.
      const auto here = kit.At({side * 1.9f, 0, z}, side * -20);
      kit.Post({}, .36f, .4f);
      const auto outlined = kit.Part(kit.NextName("bench"));
      kit.Mark("seat", {0, 0, .42f});
      kit.Lathe({}, {{.34, 0}, {.42, .1}, {.42, .28}, {.34, .38}, {0, .42}}, Candy(z > 0 ? 0 : 2),
                20);
    }
    FlowerPot(kit, {side * 3.7f, 0, -4.9}, 1);
  }
  {
    const auto solid = kit.Solid();
    // Its top is at .52 + .08 = .6, where the flower pot stands.
    kit.Box({0, .52, .4}, {1.9, .08, 2.2}, DarkWood, .03f);
    for (const float x : {-.8f, .8f})
      for (const float z : {-.5f, 1.3f}) kit.Box({x, 0, z}, {.12, .52, .12}, DarkWood);
  }
  FlowerPot(kit, {.5, .6, 1.1}, .34f);
  // Seven rows of two, 1.25 apart. i % 4 / 2 is 0, 0, 1, 1, so the pairs hang by turns 1.3 and 2.8
  // from the middle: i = 6 comes to x = -2.8, z = -.35.
  for (int i = 0; i < 14; ++i) {
    const float x = (i % 2 ? 1 : -1) * (1.3f + i % 4 / 2 * 1.5f);
    PaperLantern(kit, {x, FestivalSize.Y - .1f, 3.4f - i / 2 * 1.25f}, i % 3 ? 0xff7048 : 0xffd070,
                 .95f);
  }
  for (const float z : {-3.2f, .4f, 3.f}) kit.Lamp({0, 3, z}, Warm, 1.7f, 6);
  WayBack(kit, FestivalSize, 0xe88834);
}

// --- The room for one: a studio high above the river, at night.

constexpr Vector3 BoothSize{7.8f, 4.5f, 10};

// Painted from back to front: sky, stars, moon, houses, then water and its glints, so the order of
// the strokes matters.
Picture RiverAtNight() {
  return {"river at night", 3, 1, [](Brush& brush) {
            brush.Ground(0x2c2c78);
            brush.Fade(-9, -9, 320, 78, 0x242468, 0xc074b0);
            for (int i = 0; i < 34; ++i)
              brush.Dot(brush.Roll(2, 298), brush.Roll(2, 44), brush.Roll(.3f, .9f), White);
            brush.Dot(232, 20, 12, 0xfff0c0);
            // A disc of night laid over the moon, up and to the left, leaves a crescent.
            brush.Dot(227, 17, 10.5f, 0x3a3080);
            for (float x = -4; x < 304; x += 15) {
              const float tall = brush.Roll(9, 34);
              // The foot is at 67, one below the water line at 66: the water is painted later and
              // hides the rest.
              brush.Box(x, 66 - tall, 14, tall + 1, 0x2a2460);
              // Rows of windows 5 apart, from 2 under the roof; about three in five are lit.
              for (float y = 68 - tall; y < 62; y += 5)
                for (const float side : {2.5f, 8.f})
                  if (brush.Roll(0, 1) > .4f) brush.Box(x + side, y, 3, 2.6f, 0xffd888);
            }
            brush.Fade(-9, 66, 320, 44, 0x8c5cb0, 0x2c3c90);
            for (int i = 0; i < 46; ++i) {
              const float x = brush.Roll(0, 300);
              brush.Box(x, brush.Roll(69, 96), brush.Roll(5, 15), .9f, Paint(0xffe0a0).Faded(.6f));
            }
          }};
}

Picture Faders() {
  return {"faders", 3, 1, [](Brush& brush) {
            brush.Ground(0x3c3a68);
            // Eighteen strips; i / 3 gives three neighbours one colour. Each cap is rolled to a
            // height of its own on its slot.
            for (int i = 0; i < 18; ++i) {
              const float x = 12 + i * 16.2f;
              brush.Dot(x, 15, 4.6f, Candy(i / 3));
              brush.Line({{x, 15}, {x + 2.6f, 12}}, White, 1.4f);
              brush.Box(x - 1, 32, 2, 58, Ink);
              brush.Box(x - 4.5f, brush.Roll(38, 78), 9, 6, Cream, 1.5f);
            }
          }};
}

Picture Waves() {
  return {"waves", 2, 1, [](Brush& brush) {
            brush.Ground(0x1c1848);
            for (int track = 0; track < 4; ++track) {
              const float y = 16 + track * 23.f;
              brush.Box(6, y - 10, 188, 20, Candy(track + 2).Faded(.25f), 3);
              // The roll makes the strokes ragged, and the sine makes them swell and fade every 69
              // units or so: 180 / 2.6. They grow up and down from y alike.
              for (float x = 10; x < 192; x += 3.4f) {
                const float high = brush.Roll(1, 8.6f) * (.4f + .6f * std::abs(Sin(x * 2.6f)));
                brush.Box(x, y - high, 2, high * 2, Candy(track + 2));
              }
            }
            brush.Box(96, 2, 1.4f, 96, White);
          }};
}

Picture OnAir() {
  return {"on air", 4, 1, [](Brush& brush) {
            brush.Ground(0xd83058);
            brush.Fade(-9, -9, 420, 120, 0xf0507c, 0xc82850);
            brush.Dot(50, 50, 17, White);
            brush.Text("録音中  ON AIR", 226, 50, 44, White, 300);
          }};
}

// They stand around the screen like a gate.
void Headphones(Kit& kit, float reach) {
  // Half an ellipse from x = -reach to reach, with its ends at 2.1 and its top at 4.1. The cups
  // hang a little lower, around 1.7.
  const auto band = [reach](float t) {
    return Vector3{-Cos(t * 180) * reach, 2.1f + Sin(t * 180) * 2, .3f};
  };
  kit.Sweep(band, .13f, 0xf8f0ff, 30, 10);
  kit.Sweep(
      [=](float t) {
        return band(.2f + t * .6f) + Vector3{0, -.13f, .02f};
      },
      .1f, 0xff90b8, 20, 8);
  for (const float side : {-1, 1}) {
    kit.Block({side * reach, 0, .4f}, {.7f, 2.4f, .9f});
    kit.Egg({side * (reach + .1f), 1.7f, .34f}, {.2f, .62f, .44f}, 0xf8f0ff, 20);
    // The cushion is nearer to the screen than the shell, and a little larger so that it shows all
    // round.
    kit.Egg({side * (reach - .12f), 1.7f, .34f}, {.2f, .7f, .5f}, 0xff90b8, 20);
    kit.Ball({side * (reach + .27f), 1.7f, .34f}, .13f, Paint(0x90f0ff).Glowing(1), 12);
  }
}

void MixingDesk(Kit& kit, Vector3 foot, float yaw) {
  const auto here = kit.At(foot, yaw);
  {
    const auto solid = kit.Solid();
    kit.Box({0, 0, .1f}, {3, .74f, .7f}, DarkWood, .04f);
  }
  // Up to the top of its screens: nobody should look at their backs.
  kit.Block({0, .74f, -.2f}, {3, 1.1f, .5f});
  {
    // Half a turn points z towards the wall, and -14 lifts that edge: the desk rises away from the
    // stool, which Booth puts on the near side.
    const auto slope = kit.At({0, .82f, .18f}, 180, -14);
    kit.Box({0, -.1f, 0}, {3.2f, .09f, .95f}, Wood, .03f);
    kit.Mat({0, .005f, 0}, {2.9f, .8f}, Backlit, Faders());
  }
  for (const float side : {-1, 1}) {
    // Each screen turns 9 degrees inward, to the one seat before them.
    const auto turned = kit.At({side * .78f, 1.05f, -.14f}, side * -9);
    kit.Box({0, -.04f, 0}, {1.36f, .76f, .06f}, Ink, .02f);
    kit.Panel({0, 0, .034f}, {1.28f, .66f}, Backlit, Waves());
  }
  kit.Lamp({0, 1.3f, .6f}, 0xa0b0ff, .8f, 3);
}

// Soft wedges that swallow the sound, in a chequerboard of colours.
void SoftWall(Kit& kit, Vector3 foot, int columns, int rows) {
  constexpr Paint Soft[] = {0x6c5cc8, 0x8468d8, 0x5c74d0, 0xb070d0};
  for (int row = 0; row < rows; ++row) {
    for (int column = 0; column < columns; ++column) {
      // Centred on foot: 2.f keeps the half for an even count, so 8 columns go from -3.5 to 3.5
      // steps. Wedges of .58 at steps of .62 leave a gap of .04.
      const Vector3 at = foot + Vector3{(column - (columns - 1) / 2.f) * .62f, row * .62f, .03f};
      // Depths of .1 and .17 by turns. row * 3 starts each row one colour back, so that wedges
      // side by side or one above the other differ.
      kit.Box(at, {.58f, .58f, .1f + (row + column) % 2 * .07f}, Soft[(row * 3 + column) % 4],
              .05f);
    }
  }
}

void Cloud(Kit& kit, Vector3 at, float size) {
  const auto here = kit.At(at);
  const auto scaled = kit.Scaled(size);
  for (const Vector3 puff :
       {Vector3{-.62f, 0, 0}, {0, .1f, .08f}, {.6f, -.02f, 0}, {.1f, -.04f, -.42f}})
    kit.Egg(puff, {.62f, .26f, .46f}, Paint(0xf4ecff, .3f), 14);
  // The smallest cloud's threads still pass the ceiling: 3.8 + 1.4 * .75 = 4.85 against 4.5.
  for (const float x : {-.5f, .5f}) kit.Rod({x, .2f, 0}, {x, 1.4f, 0}, .01f, White, 3);
}

void Booth(Kit& kit) {
  Floor(kit, {-3.9f, -5}, {3.9f, 5}, 0, 0xe0a878, Patterns::Planks(), 1.8f);
  Hall(kit, BoothSize, {.Wall = 0x7468c8, .Dado = 0x483c90, .Ceiling = 0x3c3480, .Cove = 0xc8b0ff});
  {
    const auto north = kit.At({0, 0, BoothSize.Z / 2}, 180);
    SongStage(kit, {.Radius = 2.7f, .Boards = 0xffd0a0, .Rim = 0xffb0d8, .Frame = 0xf8f0ff}, 3.5f,
              1.25f);
    // A reach of 2.5 clears the screen, which ends at 1.75 to each side.
    Headphones(kit, 2.5f);
    for (const float side : {-1, 1}) SoftWall(kit, {side * 3.35f, 1.2f, 0}, 1, 5);
  }
  {
    // The river behind glass, and a seat in front of it.
    const auto west = kit.At({-BoothSize.X / 2 + .04f, 0, -.9f}, 90);
    FramedPicture(kit, {0, 1.1f, 0}, {5.4f, 1.8f}, 0xf8f0ff, RiverAtNight());
    for (const float x : {-.9f, .9f}) kit.Box({x, 1.1f, .05f}, {.07f, 1.8f, .06f}, 0xf8f0ff);
    SoftWall(kit, {0, 3.15f, 0}, 8, 1);
    Sofa(kit, {-1, 0, .6f}, 0, 2.4f, 0xff90a8);
    FlowerPot(kit, {1.1f, 0, .5f}, 1.05f);
  }
  {
    const auto east = kit.At({BoothSize.X / 2, 0, -.2f}, -90);
    MixingDesk(kit, {0, 0, .5f}, 0);
    // Starts just above the sign, which ends at 1.88 + .375 = 2.255.
    SoftWall(kit, {0, 2.3f, 0}, 7, 3);
    kit.Panel({0, 1.88f, .05f}, {1.5f, .375f}, Backlit, OnAir());
    Stool(kit, {.3f, 0, 1.5f}, 0x70d8e0);
    PottedPalm(kit, {-2.5f, 0, .7f}, 1.1f);
  }
  QueueScreens(kit, BoothSize, 3.35f, 0xf8f0ff);
  Rug(kit, {0, 0, -1.1f}, 1.5f, 0xffb8d0, 0x8870e0);
  Cloud(kit, {-1.9f, 3.75f, .9f}, .8f);
  Cloud(kit, {1.9f, 3.85f, -.6f}, .9f);
  Cloud(kit, {-1.2f, 3.8f, -2.8f}, .75f);
  Garland(kit, {-3.8f, 4, 2.4f}, {3.8f, 4, 1.2f}, .5f, Hanging::Stars, 11);
  for (const float x : {-2.2f, 2.2f})
    Spotlight(kit, {x, 4.35f, 1.8f}, 14, Candy(x < 0 ? 0 : 2), 3.4f);
  kit.Lamp({0, 2.9f, 2.2f}, 0xffe4d8, 1.8f, 5);
  kit.Lamp({0, 3, -2.4f}, 0xffd0c0, 1.6f, 5.5f);
  WayBack(kit, BoothSize, 0xf070a0);
}

// The widths are those of the markers' screens.
std::string Screens(const char* stageWidth) {
  // Text for what hangs on a room's markers: a `node` line, then its components indented under it.
  std::string lines;
  const auto add = [&](const char* marker, const char* width) {
    lines += std::string("node ") + marker + "\n  KaraokeDisplay width=" + width + "\n";
  };
  add("lyric_screen_1", stageWidth);
  // Has to come before the next `node` line, or it would belong to a queue screen.
  lines += "  Spectacle\n";
  for (const char* marker : {"queue_screen_1", "queue_screen_2"}) add(marker, "2.2");
  return lines;
}

// What the rooms have in common. stageWidth repeats, as text, the width that `build` hands to
// SongStage; change the two together, or the display no longer fits its screen.
void MakeRoom(Work& work, std::string name, void (*build)(Kit&), const char* ambient,
              const char* stageWidth) {
  MakePlace(work, {.Bundle = "SongHouse",
                   .Name = std::move(name),
                   .Build = build,
                   .Day = std::string("Environment mood=room sky=none sunLight=0,0,0 shadowReach=0 "
                                      "ambientIntensity=") +
                          ambient + "\n",
                   .Life = Screens(stageWidth),
                   .BakeReach = 1.6f,
                   .FarDistance = 0});
}

// 5.4 is the width in Theatre, as 4.4, 3.5 and 3.5 below are those in Lagoon, Festival and Booth.
const Commission theatre("places/song_room_1",
                         [](Work& work) { MakeRoom(work, "song_room_1", Theatre, "1.25", "5.4"); });
const Commission lagoon("places/song_room_2",
                        [](Work& work) { MakeRoom(work, "song_room_2", Lagoon, "1.25", "4.4"); });
const Commission festival("places/song_room_3", [](Work& work) {
  MakeRoom(work, "song_room_3", Festival, "1.2", "3.5");
});
const Commission booth("places/song_booth",
                       [](Work& work) { MakeRoom(work, "song_booth", Booth, "1.25", "3.5"); });

}  // namespace
}  // namespace Zorvan::Studio
