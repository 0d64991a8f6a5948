// A clockmaker's attic, early in the afternoon. All its clocks have been stopped, because a baby
// sleeps behind the curtain; much in the room tells of it.
#include "studio/places/Palette.h"
#include "studio/places/Place.h"
#include "studio/places/parts/Ground.h"
#include "studio/places/parts/Interiors.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/pictures/Patterns.h"
#include "studio/places/pictures/Signs.h"
#include "studio/places/riddle/RiddleThings.h"
#include "studio/rooms/kit/Joinery.h"

namespace Zorvan::Studio {
namespace {

using namespace Palette;
using Joinery::Brass, Joinery::Walnut;

// Half of the floor, the walls beside the roof, and the ridge.
constexpr float Wide = 5.4f, Deep = 6.4f, Knee = 2.6f, Ridge = 6.8f;
constexpr Paint Plaster = 0xa8c8b4, Beam = 0x84543c, Boards = 0xc09478, Wool = 0xff9cb0,
                Sunlight = 0xffd898, Night = 0x3c4890;
// A quarter past one, in degrees from the top.
constexpr float HourHand = 37.5f, MinuteHand = 90;

// Both screens go to BuildScreen and to LifeOf from these same values, which keeps the built frame
// and the live object in one spot. The first looks into the room from the gable at +z, the second
// from the opposite one.
const HostScreen MainScreen{{0, 1.5f, Deep - .35f}, 180, 2.1f},
    SmallScreen{{3.2f, 1.75f, .12f - Deep}, 0, 1.5f};

// Places and turns are written a second time in the functions that build these things: Bell,
// ClockWall, Workbench, Knitting, Family and Curtain. Whoever moves one of them has to move its
// clue as well. The turns are equal, such as 210 for the bell in both, while a place may differ by
// some centimetres.
const std::vector<Clue> Clues{
    {"bell", {3.72f, 1.5f, 4.8f}, 210, 1.7f, 2.1f, .1f, 1.5f},
    {"clocks", {Wide - .12f, 1.65f, .6f}, 270, 2.5f, 2.8f},
    {"workbench", {.68f - Wide, .95f, 1.55f}, 90, 1.5f, 1.35f, .85f, 1.2f},
    {"knitting", {Wide - 1.3f, .62f, -3.1f}, 290, 1.2f, 1.2f, .9f, 1.3f},
    {"portraits", {.1f - Wide, 1.6f, -2.6f}, 90, 2.1f, 2.5f},
    {"curtain", {-3.4f, 1.5f, 4.75f}, 145, 1.5f, 1.9f, 0, 1.2f}};

// Draws a hand on a square dial, whose middle is the same in x and y. The turn is in degrees
// clockwise from the top, and a tail of 18 hundredths of the length sticks out behind. With middle
// 50, turn 90 and length 33, the line runs from (44.06, 50) to (83, 50).
void Hand(Brush& brush, float middle, float turn, float length, float width, Paint paint) {
  brush.Line({{middle - Sin(turn) * length * .18f, middle + Cos(turn) * length * .18f},
              {middle + Sin(turn) * length, middle - Cos(turn) * length}},
             paint, width);
}

// The kind chooses the face and the marks: ovals on cream, dots on pink, stars on pale blue.
// Another number would give a cream face without marks, so callers keep to 0, 1 and 2.
Picture Dial(int kind) {
  return {"stopped dial " + std::to_string(kind), 1, 1, [kind](Brush& brush) {
            const Paint face = kind == 1 ? Paint(0xfff0f4) : kind == 2 ? Paint(0xe4f4ff) : Cream;
            brush.Ground(face);
            for (float turn = 0; turn < 360; turn += 30) {
              // Sine for x and minus cosine for y put turn 0 at the top, since y grows downwards.
              // Hand counts in the same way, so marks and hands agree.
              const float x = 50 + 39 * Sin(turn), y = 50 - 39 * Cos(turn);
              if (kind == 0) brush.Oval(x, y, 2, 5, Ink, turn);
              if (kind == 1) brush.Dot(x, y, 3.4f, 0xe07890);
              if (kind == 2) brush.Star(x, y, 5, 0x5468b8);
            }
            // The hour hand's 37.5 degrees are one and a quarter hours of 30 degrees each, and the
            // minute hand's 90 are 15 minutes of 6. The dot goes on last and covers the place
            // where both cross.
            Hand(brush, 50, HourHand, 22, 6, Ink);
            Hand(brush, 50, MinuteHand, 33, 4, Ink);
            brush.Dot(50, 50, 5, Brass);
          }};
}

// The tower's clock from within, where it runs the other way.
Picture TowerDial() {
  return {"tower dial", 6, 6, [](Brush& brush) {
            brush.Ground(0xffe8b0);
            brush.Dot(300, 300, 290, 0xfff2cc);
            // The roofs beyond the milky glass.
            for (int i = 0; i < 9; ++i) {
              const float x = i * 70.f, y = 410 + brush.Roll(-30, 30);
              brush.Shape({{x - 30, y + 40}, {x + 35, y - 20}, {x + 100, y + 40}},
                          Paint(0xf0b890).Faded(.5f));
              brush.Box(x - 14, y + 38, 98, 200, Paint(0xf4c8a0).Faded(.5f));
            }
            brush.Ring(300, 300, 288, Beam, 16);
            brush.Ring(300, 300, 214, Beam, 5);
            for (float turn = 0; turn < 360; turn += 30) {
              // The hour marks are bars between the inner ring at 214 and the outer one at 288;
              // those at the quarters are nearly twice as wide. Comparing the float directly works
              // because steps of 30 stay whole numbers.
              brush.Line({{300 + 214 * Sin(turn), 300 - 214 * Cos(turn)},
                          {300 + 288 * Sin(turn), 300 - 288 * Cos(turn)}},
                         Beam, turn == 0 || turn == 180 || turn == 90 || turn == 270 ? 22 : 12);
            }
            for (float turn = 0; turn < 180; turn += 90) {
              brush.Line({{300 - 286 * Sin(turn), 300 + 286 * Cos(turn)},
                          {300 + 286 * Sin(turn), 300 - 286 * Cos(turn)}},
                         Beam, 5);
            }
            Hand(brush, 300, -HourHand, 140, 30, 0x4c3040);
            // The minus sign mirrors the hand: at -90 its tip is at (80, 300), on the left, where
            // the front of the clock would have it on the right.
            Hand(brush, 300, -MinuteHand, 220, 20, 0x4c3040);
            brush.Dot(300, 300, 26, 0x4c3040);
          }};
}

// People of the family, as one sees them on a wall; the last frame waits for its picture.
Picture Portrait(int kind) {
  // Kind 0 shows two people of different size and kind 1 a pair among confetti. Kind 2 paints over
  // the background and has only words.
  return {"family " + std::to_string(kind), 2, 2, [kind](Brush& brush) {
            constexpr Paint skin = 0xffd8b8;
            brush.Fade(-9, -9, 218, 218, kind == 1 ? 0xd8f0ff : 0xffe4cc,
                       kind == 1 ? 0xffe8f0 : 0xf8c8a8);
            // Everything in a figure is measured by size, around a face at y = 130, so one number
            // makes an adult or a child. The order matters: the hair is a larger disc behind the
            // skin and shows as a rim, and the fringe comes last, over the forehead. The shoulders
            // are centred at 214, below the picture's edge at 200, and are cut off there.
            const auto person = [&](float x, float size, Paint hair, Paint cloth) {
              brush.Oval(x, 214, size * 1.3f, size * 1.5f, cloth);
              brush.Dot(x, 124 - size * .1f, size * 1.08f, hair);
              brush.Dot(x, 130, size * .9f, skin);
              for (const float side : {-1, 1}) {
                brush.Dot(x + side * size * .36f, 130, size * .1f, Ink);
                brush.Oval(x + side * size * .55f, 130 + size * .3f, size * .17f, size * .1f, Wool);
              }
              brush.Line({{x - size * .2f, 130 + size * .38f},
                          {x, 130 + size * .48f},
                          {x + size * .2f, 130 + size * .38f}},
                         0xb05048, size * .07f);
              brush.Shape({{x - size, 118}, {x - size * .4f, 96}, {x + size, 116}, {x, 126 - size}},
                          hair);
            };
            if (kind == 0) {
              person(64, 36, 0xe8e4f0, 0x6c88b8);
              person(140, 27, 0x7c4830, 0xff98b0);
            }
            if (kind == 1) {
              person(66, 32, 0x4c3c58, 0x4c5890);
              person(134, 32, 0x7c4830, White);
              brush.Star(134, 78, 12, 0xffd060, 6);
              for (int i = 0; i < 16; ++i)
                brush.Dot(brush.Roll(6, 194), brush.Roll(6, 190), 4, Candy(i));
            }
            if (kind == 2) {
              brush.Ground(0xfff4e0);
              brush.Text("？", 100, 88, 90, Paint(Wool).Faded(.7f));
              brush.Text("もうすぐ", 100, 160, 30, 0xc87888);
            }
          }};
}

// "Shh": an owl with a feather before its beak would do, but a moon is enough.
Picture Hush() {
  return {"hush", 3, 2, [](Brush& brush) {
            brush.Ground(0xfff6e2);
            brush.Frame(8, 8, 284, 184, Wool, 6, 16);
            brush.Crescent(64, 92, 36, 0xffc850);
            brush.Text("しーっ", 186, 76, 62, Night, 190);
            brush.Text("SHH…", 186, 142, 40, 0xd07088, 170);
          }};
}

void Gear(Kit& kit, Vector3 center, float radius, int teeth, Paint paint) {
  // Tips the wheel up: its axis, which is y for a Lathe, then points along the caller's z. A
  // caller who wants a wheel lying flat has to tip it by another 90 degrees, as Workbench does for
  // its loose ones.
  const auto flat = kit.At(center, 0, 90);
  const float thick = radius * .12f;
  // The profile returns to its first point and so closes the rim into a ring, from .74 of the
  // radius outwards. The middle stays open for the hub and the spokes.
  kit.Lathe({},
            {{radius * .74f, -thick},
             {radius, -thick},
             {radius, thick},
             {radius * .74f, thick},
             {radius * .74f, -thick}},
            paint, 24);
  kit.Lathe({},
            {{0, -thick * 1.6f},
             {radius * .2f, -thick * 1.6f},
             {radius * .2f, thick * 1.6f},
             {0, thick * 1.6f}},
            paint.Darker(.15f), 12);
  // The spokes start inside the hub, at .12 of the radius, and end inside the rim, at .8, so that
  // no gap shows at either end.
  for (int i = 0; i < 5; ++i)
    kit.Rod(Toward(i * 72, radius * .12f), Toward(i * 72, radius * .8f), thick * .8f, paint, 4);
  for (int i = 0; i < teeth; ++i) {
    // Each tooth has its own place and turn, and its width shrinks as the number of teeth grows.
    // With a radius of .3 and 12 teeth, they stand 30 degrees apart and are .065 wide.
    const auto tooth = kit.At(Toward(i * 360.f / teeth, radius * 1.04f), i * 360.f / teeth);
    kit.Box({0, -thick, 0}, {radius * 2.6f / teeth, thick * 2, radius * .16f}, paint);
  }
}

// A clock on a wall at z = 0.
void WallClock(Kit& kit, Vector3 middle, float radius, Paint frame, int dial) {
  const auto here = kit.At(middle);
  const auto flat = kit.At({}, 0, 90);
  kit.Lathe({}, {{radius * 1.2f, 0}, {radius * 1.22f, .06f}, {radius * 1.08f, .1f}, {radius, .06f}},
            frame, 24);
  // Undoes the tipping that the frame needed, so disc can be written in the plane of the wall,
  // with z pointing into the room.
  const auto up = kit.At({}, 0, -90);
  // u goes once round and v from the middle to the edge. At .062 the face lies just before the
  // frame's inner edge at .06.
  const auto disc = [&](float u, float v) {
    return Vector3{-Sin(u * 360) * radius * v, Cos(u * 360) * radius * v, .062f};
  };
  const Vector3 center = kit.Here().Apply({0, 0, .062f});
  const Quaternion back = kit.Here().Rotation.Inverse();
  // The points come back in the coordinates of the whole place, while the dial's picture has to
  // lie flat on the disc instead of being wound round it. So each point is taken back into the
  // clock's own frame, by place, turn and scale, and its picture position is read from x and y.
  // The middle gets {.5, .5}, a point one radius up {.5, 1}, and one radius along +x {0, .5}.
  for (Point& point : kit.Surface(20, 1, disc, Backlit.Glowing(.35f), Dial(dial))) {
    const Vector3 offset = back.Rotate(point.Position - center) / kit.Here().Scale;
    point.Uv = {.5f - offset.X / radius * .5f, .5f + offset.Y / radius * .5f};
  }
}

// Its pendulum is tied up with a ribbon.
void LongCase(Kit& kit, Vector3 foot, float yaw, float height, Paint wood, int dial) {
  const auto here = kit.At(foot, yaw);
  {
    const auto solid = kit.Solid();
    // The body alone is solid; foot, head and cornice are added after the braces. Most heights are
    // shares of the whole: at 2.3 the head starts at 1.61 and the dial's middle is at 1.91.
    kit.Box({}, {.62f, height * .72f, .42f}, wood, .03f);
  }
  kit.Box({0, 0, .02f}, {.72f, .2f, .5f}, wood.Darker(.15f), .03f);
  kit.Box({0, height * .7f, .02f}, {.76f, height * .26f, .5f}, wood, .05f);
  kit.Box({0, height * .95f, .02f}, {.86f, .08f, .56f}, wood.Darker(.15f), .03f);
  // The head is .5 deep and centred on z = .02, which puts its front at .27, where the clock
  // hangs.
  WallClock(kit, {0, height * .83f, .27f}, .25f, Brass, dial);
  kit.Box({0, .34f, .2f}, {.36f, height * .3f, .03f}, 0x3c2830);
  kit.Rod({0, .34f + height * .28f, .24f}, {0, .62f, .24f}, .012f, Brass, 4);
  // The pendulum's weight, tipped so that its flat side looks forward. The ribbon below is placed
  // in this same tipped frame, so its y points out of the case.
  const auto bob = kit.At({0, .6f, .24f}, 0, 90);
  kit.Lathe({}, {{0, -.02f}, {.1f, 0}, {0, .02f}}, Brass, 16);
  for (const float side : {-1, 1}) {
    const auto bow = kit.At({}, side * 50);
    kit.Egg({0, .03f, .08f}, {.05f, .03f, .09f}, Wool, 8);
  }
}

void Shell(Kit& kit) {
  Floor(kit, {-Wide, -Deep}, {Wide, Deep}, 0, 0xbc8458, Patterns::Planks());
  const auto fine = kit.CutTo(.7f);
  // One round builds a long wall with its slope of the roof and then one gable. All of it is
  // solid, as that setting lasts for the whole round, while the braces end the long wall's turn
  // before the gable sets its own.
  for (const float side : {-1.f, 1.f}) {
    const auto solid = kit.Solid();
    {
      // Turned so that z points into the room on either side. The panelling at .02 therefore lies
      // before the plaster, and the same lines serve both walls.
      const auto wall = kit.At({side * Wide, 0, 0}, side * -90);
      kit.Tiled({Deep, 0, 0}, {-2 * Deep, 0, 0}, {0, Knee, 0}, 1.6f, Plaster, Patterns::Stripes());
      kit.Tiled({Deep, 0, .02f}, {-2 * Deep, 0, 0}, {0, .9f, 0}, 1.2f, Boards, Patterns::Slats());
      // The slope's second edge is {0, 4.2, 5.4}: from the top of the low wall up to the ridge and
      // inwards to x = 0. There the two halves meet.
      kit.Tiled({Deep, Knee, 0}, {-2 * Deep, 0, 0}, {0, Ridge - Knee, Wide}, 1.8f, Boards,
                Patterns::Planks());
      kit.Box({0, .88f, .03f}, {2 * Deep, .08f, .08f}, Beam);
      kit.Box({0, Knee - .12f, .06f}, {2 * Deep, .2f, .2f}, Beam);
    }
    const auto gable = kit.At({0, 0, side * Deep}, side > 0 ? 180 : 0);
    kit.Tiled({Wide, 0, 0}, {-2 * Wide, 0, 0}, {0, Ridge, 0}, 1.6f, Plaster, Patterns::Stripes());
    kit.Tiled({Wide, 0, .02f}, {-2 * Wide, 0, 0}, {0, .9f, 0}, 1.2f, Boards, Patterns::Slats());
    kit.Box({0, .88f, .03f}, {2 * Wide, .08f, .08f}, Beam);
  }
  // Six pairs of rafters, from z = -6.2 to 6.2. The four inner ones also get a cross-beam at 4.1;
  // it ends at 3.4 either way, just short of the slope, which is about 3.47 from the middle at
  // that height.
  for (float z = -Deep + .2f; z <= Deep; z += 2.48f) {
    for (const float side : {-1.f, 1.f})
      kit.Rod({side * (Wide - .05f), Knee, z}, {0, Ridge - .08f, z}, .13f, Beam, 4);
    if (std::abs(z) < 5) kit.Rod({-3.4f, 4.1f, z}, {3.4f, 4.1f, z}, .12f, Beam, 4);
  }
  kit.Rod({0, Ridge - .1f, -Deep}, {0, Ridge - .1f, Deep}, .16f, Beam, 4);
}

void TowerClock(Kit& kit) {
  // In this frame z points from the gable into the room, and heights count from the dial's middle,
  // 4.15 above the floor.
  const auto gable = kit.At({0, 4.15f, Deep}, 180);
  constexpr float Radius = 1.75f;
  const auto disc = [&](float u, float v) {
    return Vector3{-Sin(u * 360) * Radius * v, Cos(u * 360) * Radius * v, .05f};
  };
  const Vector3 center = kit.Here().Apply({});
  // Lays the picture flat on the disc as WallClock does, but without dividing by the scale, so it
  // counts on a scale of 1 here.
  for (Point& point : kit.Surface(40, 2, disc, Backlit, TowerDial())) {
    const Vector3 offset = kit.Here().Rotation.Inverse().Rotate(point.Position - center);
    point.Uv = {.5f - offset.X / Radius * .5f, .5f + offset.Y / Radius * .5f};
  }
  {
    const auto flat = kit.At({}, 0, 90);
    kit.Lathe({},
              {{Radius * 1.12f, 0}, {Radius * 1.12f, .14f}, {Radius, .16f}, {Radius * .98f, .04f}},
              Beam, 40);
  }
  kit.Lamp({0, -.4f, 1.8f}, Sunlight, 2.4f, 10);
  kit.Lamp({0, -1.8f, 4.4f}, Sunlight, 1.8f, 7);
  // Wheels that stand still.
  kit.Rod({0, 0, .1f}, {0, 0, .75f}, .05f, Brass.Darker(.3f), 8);
  Gear(kit, {0, 0, .72f}, .3f, 12, Brass);
  Gear(kit, {.6f, -.62f, .7f}, .42f, 16, 0xd08850);
  Gear(kit, {-.5f, -.86f, .7f}, .5f, 18, 0xc8a070);
  Gear(kit, {-1.2f, -1.2f, .7f}, .3f, 12, Brass.Darker(.1f));
  Gear(kit, {1.22f, -1.05f, .7f}, .34f, 14, 0xc8a070);
  // The afternoon falls in.
  const auto light = kit.Of(Finish::Light);
  // Five sheets of light side by side, .58 apart. On its way down each one spreads from .3 to .64
  // in width, and they drift away from each other. They start .3 before the dial and end 5.9
  // before it, about half a metre above the floor.
  for (int i = 0; i < 5; ++i) {
    const float x = (i - 2) * .58f;
    const auto beam = [&](float u, float v) {
      return Vector3{x * (1 + v * .7f) + (.5f - u) * (.3f + v * .34f), -v * 3.9f + .3f,
                     .3f + v * 5.6f};
    };
    for (Point& point : kit.Surface(1, 6, beam, Sunlight)) {
      // How far along the beam a point is. The points are in the coordinates of the whole place,
      // where the beam runs towards -z, hence the subtraction from the dial's z. It goes from
      // about .05 at the glass to 1 at the end, where the light has faded to nothing and no edge
      // can be seen.
      const float way = (kit.Here().Apply({}).Z - point.Position.Z) / 5.9f;
      point.Tint = Paint(Sunlight).Faded(.11f * (1 - way)).Tint;
    }
  }
}

// The hammer has been wrapped up, so that the hour strikes softly.
void Bell(Kit& kit) {
  const auto here = kit.At({3.55f, 0, 4.9f}, 210);
  // One block takes in the posts and the bell together.
  kit.Block({}, {1.5f, 2.4f, .8f});
  for (const float side : {-1, 1}) {
    kit.Box({side * .74f, 0, 0}, {.16f, 2.42f, .2f}, Beam, .02f);
    kit.Box({side * .74f, 0, 0}, {.3f, .14f, .8f}, Beam, .02f);
  }
  kit.Box({0, 2.36f, 0}, {1.8f, .18f, .24f}, Beam, .03f);
  kit.Rod({0, 2, 0}, {0, 2.4f, 0}, .05f, Iron, 6);
  kit.Lathe({0, 1.18f, 0},
            {{.44f, .02f}, {.5f, 0}, {.47f, .1f}, {.36f, .3f}, {.32f, .6f}, {.22f, .8f}, {0, .86f}},
            Brass, 28);
  kit.Lathe({0, 1.18f, 0}, {{.52f, .01f}, {.53f, .05f}, {.5f, .09f}}, Brass.Lighter(.3f), 28);
  {
    const auto arm = kit.At({-.66f, 1.9f, .32f}, 0, 0, 28);
    kit.Rod({}, {0, -.62f, 0}, .03f, Iron, 6);
    // Starts from the end of the arm, .62 down, and turns by 90 degrees more, so the hammer's head
    // lies across its handle.
    const auto head = kit.At({0, -.62f, 0}, 0, 0, 90);
    kit.Lathe({0, -.17f, 0},
              {{0, 0}, {.13f, .01f}, {.16f, .1f}, {.16f, .25f}, {.13f, .34f}, {0, .35f}}, Wool, 14);
    // Six turns of yarn, from y = -.13 to .145. At .178 they stand out from the wool, which is .16
    // thick at most.
    for (float y = -.13f; y < .16f; y += .055f)
      kit.Lathe({0, y, 0}, {{.15f, -.02f}, {.178f, 0}, {.15f, .02f}},
                Wool.Lighter(y > 0 ? .25f : .1f), 14);
    // A loose end of yarn: 500 degrees of sine make it sway to and fro as it hangs down.
    kit.Sweep(
        [](float t) {
          return Vector3{.16f + .06f * Sin(t * 500), .1f - t * .16f, .1f + t * .12f};
        },
        .012f, Wool, 10, 4);
  }
  kit.Lamp({0, 1.9f, 1}, Warm, 1.5f, 3.6f);
}

void ClockWall(Kit& kit) {
  // Moves the origin to the wall and turns z into the room, so that x runs along the wall and the
  // list below can be read as places on it.
  const auto wall = kit.At({Wide, 0, .6f}, 270);
  const Paint woods[] = {Walnut, Brass, 0xc86858, 0x5c88a8, 0xe8c8a0, 0x7c9c6c};
  const std::tuple<float, float, float> places[] = {
      {-.95f, 2.15f, .22f}, {-.4f, 1.95f, .2f},   {.16f, 2.2f, .19f},  {.75f, 2.05f, .26f},
      {-1.12f, 1.56f, .2f}, {-.58f, 1.45f, .22f}, {.04f, 1.62f, .27f}, {.68f, 1.45f, .2f},
      {1.2f, 1.58f, .19f},  {-.2f, 1.13f, .15f},  {.4f, 1.16f, .16f},  {1.3f, 2.2f, .15f}};
  int i = 0;
  // The remainder by 6 has to match the number of woods. As 3 divides 6, a wood always comes with
  // the same dial: clocks 0 and 6 are both walnut with dial 0, and clocks 4 and 10 share frame and
  // dial 1. Their places and sizes keep them apart.
  for (const auto& [x, y, radius] : places) {
    WallClock(kit, {x, y, .02f}, radius, woods[i % 6], i % 3);
    ++i;
  }
  kit.Lamp({0, 1.9f, 1.2f}, Warm, 1.6f, 3.6f);
  LongCase(kit, {-2.15f, 0, .3f}, 0, 2.3f, 0x9c5c40, 0);
  LongCase(kit, {2.1f, 0, .3f}, 0, 2.1f, 0x5c6c98, 2);
}

void Workbench(Kit& kit) {
  // The bench is .9 deep and its middle .5 from the wall, so 5 centimetres remain behind it. z
  // points into the room.
  const auto here = kit.At({.5f - Wide, 0, 1.5f}, 90);
  {
    const auto solid = kit.Solid();
    kit.Box({0, .78f, 0}, {2.7f, .08f, .9f}, 0xc08c5c, .02f);
  }
  kit.Block({}, {2.7f, .8f, .9f});
  for (const float x : {-1.2f, 1.2f}) kit.Box({x, 0, 0}, {.12f, .78f, .74f}, Beam, .02f);
  kit.Box({0, .2f, -.3f}, {2.3f, .06f, .3f}, Beam);
  // The upper face of the board, .78 + .08. Whatever lies on the bench is placed by it, so a
  // change to the board belongs here too.
  const float top = .86f;
  // What has become of old wheels: a rattle. It lies on its side.
  {
    // Tipped by 84 degrees, so the handle is nearly level. The two wheels sit .03 to either side
    // of it, with coloured beads in a ring at .05.
    const auto rattle = kit.At({.06f, top + .041f, .24f}, 20, -84);
    kit.Rod({0, -.2f, 0}, {0, .1f, 0}, .02f, 0xffe8c8, 8);
    kit.Ball({0, -.2f, 0}, .026f, 0xffe8c8, 8);
    Gear(kit, {0, .2f, .03f}, .11f, 10, Brass);
    Gear(kit, {0, .2f, -.03f}, .11f, 10, 0xff9cb0);
    for (int i = 0; i < 5; ++i)
      kit.Ball(Vector3{0, .2f, 0} + Vector3{Sin(i * 72) * .07f, Cos(i * 72) * .07f, .05f}, .018f,
               Candy(i), 6);
  }
  // Milk keeps warm in a bowl.
  {
    const auto bowl = kit.At({-.34f, top, .12f});
    kit.Lathe({}, {{0, 0}, {.09f, 0}, {.17f, .1f}, {.18f, .12f}, {.16f, .12f}, {.08f, .03f}},
              0x7cb8d8, 18);
    // The bottle is placed within the bowl's frame and leans by 9 degrees, so bowl and milk can be
    // moved as one.
    const auto bottle = kit.At({0, .03f, 0}, 0, 0, 9);
    kit.Lathe({}, {{0, 0}, {.062f, 0}, {.066f, .16f}, {.045f, .2f}}, 0xfffdf4, 14);
    kit.Lathe({0, .2f, 0}, {{.05f, 0}, {.05f, .04f}, {.02f, .05f}, {.016f, .085f}, {0, .1f}},
              0xffb870, 14);
    for (const float y : {.06f, .09f, .12f})
      kit.Box({0, y, .064f}, {.035f, .005f, .006f}, 0x7890b8);
  }
  // A music box that plays without a hammer.
  {
    const auto box = kit.At({.46f, top, .06f}, -10);
    kit.Box({}, {.34f, .16f, .24f}, 0x9c5c40, .015f);
    kit.Box({0, .16f, -.1f}, {.34f, .22f, .03f}, 0x9c5c40, .01f);
    kit.Lathe({0, .17f, 0}, {{0, 0}, {.09f, 0}, {.09f, .02f}, {0, .02f}}, Wool, 16);
    Crescent(kit, {0, .3f, 0}, .075f, Bulb);
  }
  for (int i = 0; i < 9; ++i) {
    const Vector3 at{kit.Roll(-1.2f, 1.2f), top + .012f, kit.Roll(-.36f, -.16f)};
    // Together with the 90 degrees that Gear adds by itself, this makes a half turn, and the wheel
    // lies flat on the bench.
    const auto lying = kit.At(at, 0, 90);
    Gear(kit, {}, kit.Roll(.04f, .09f), 10, i % 2 ? Brass : Paint(0xc8ccd8));
  }
  for (int i = 0; i < 4; ++i) {
    const auto tool = kit.At({-.8f - i * .1f, top + .01f, .2f}, kit.Roll(-12, 12));
    kit.Rod({0, .01f, -.12f}, {0, .01f, .02f}, .008f, Joinery::Steel, 5);
    kit.Rod({0, .01f, .02f}, {0, .01f, .12f}, .014f, Candy(i), 6);
  }
  {
    const auto lamp = kit.At({1.06f, top, -.16f});
    kit.Lathe({}, {{0, 0}, {.12f, 0}, {.1f, .03f}, {0, .04f}}, 0x3c8c7c, 14);
    // The lamp's arm rises in a bow and ends at {-.42, .47, .08}. That is inside the shade, which
    // reaches from .4 to .55 at the same x and z; bulb and light are placed by these numbers as
    // well.
    kit.Sweep(
        [](float t) {
          return Vector3{-t * t * .42f, .02f + Sin(t * 120) * .52f, .08f * t};
        },
        .014f, Brass, 10, 5);
    kit.Lathe({-.42f, .4f, .08f}, {{.15f, 0}, {.05f, .14f}, {0, .15f}}, 0x3c8c7c, 14);
    kit.Ball({-.42f, .41f, .08f}, .045f, Bulb);
    kit.Lamp({-.42f, .34f, .1f}, Warm, 1.6f, 2.4f);
  }
  // Drawers of screws, and what hangs above them.
  for (int i = 0; i < 12; ++i) {
    // Remainder and whole-number division by 6 give column and row: drawer 7 is in column 1 of the
    // upper row, at x = -.66 and y = 1.8. Drawers 2 and 7 are the green ones.
    const Vector3 at{-1.1f + i % 6 * .44f, 1.5f + i / 6 * .3f, -.42f};
    kit.Box(at, {.42f, .28f, .12f}, i % 5 == 2 ? Paint(0x84a88c) : Paint(0xb87c50), .01f);
    kit.Ball(at + Vector3{0, .14f, .07f}, .02f, Brass, 6);
  }
  kit.Block({0, .8f, -.4f}, {2.7f, 1.4f, .2f});
}

void Knitting(Kit& kit) {
  const auto here = kit.At({Wide - 1.25f, 0, -3.1f}, 290);
  constexpr Paint cloth = 0x6c9cb0;
  // One block for the whole chair; the cushions and rockers below only give it its looks.
  kit.Block({0, 0, -.05f}, {1.1f, 1, .95f});
  Joinery::Cushion(kit, {0, .42f, .08f}, {.78f, .24f, .78f}, cloth.Lighter(.12f));
  Joinery::Cushion(kit, {0, .78f, -.34f}, {.92f, .95f, .26f}, cloth);
  for (const float side : {-1, 1}) {
    Joinery::Cushion(kit, {side * .47f, .5f, .02f}, {.22f, .42f, .84f}, cloth);
    // The rocker is a shallow parabola: .03 above the floor in the middle and .12 at both ends,
    // which are .65 to the front and to the back.
    kit.Sweep(
        [side](float t) {
          return Vector3{side * .42f, .03f + (t - .5f) * (t - .5f) * .36f, (t - .5f) * 1.3f};
        },
        .035f, Walnut, 12, 5);
    for (const float z : {-.3f, .34f})
      kit.Rod({side * .42f, .05f, z}, {side * .4f, .34f, z}, .03f, Walnut, 5);
  }
  // Socks for very small feet hang over the arm; their sister is on the needles.
  const auto sock = [&](Vector3 at, float yaw) {
    // The leg stands upright at the given place, and the foot points along z, so yaw decides where
    // the toes look.
    const auto turned = kit.At(at, yaw);
    kit.Lathe({},
              {{0, -.005f}, {.036f, 0}, {.036f, .08f}, {.044f, .085f}, {.044f, .11f}, {.03f, .11f}},
              Wool, 12);
    kit.Egg({0, .01f, .04f}, {.034f, .032f, .07f}, Wool, 10);
    kit.Egg({0, .012f, .098f}, {.026f, .026f, .026f}, Cream, 8);
  };
  sock({.47f, .73f, .26f}, 20);
  sock({.47f, .73f, .12f}, 35);
  sock({.06f, .56f, .22f}, -30);
  for (const float side : {-1, 1})
    kit.Rod({.06f + side * .02f, .66f, .22f}, {.06f + side * .16f, .8f, .16f}, .007f, 0xffe8c8, 4);
  kit.Ball({-.16f, .6f, .18f}, .085f, Wool, 12);
  // Four hoops at different turns and tilts make the ball look wound. Their radius of .092 lifts
  // them just out of the ball's .085.
  for (int i = 0; i < 4; ++i) {
    const auto wound = kit.At({-.16f, .6f, .18f}, i * 45, 40 + i * 25);
    kit.Lathe({}, {{.084f, -.012f}, {.092f, 0}, {.084f, .012f}}, Wool.Lighter(.3f), 14);
  }
  {
    const auto basket = kit.At({-.86f, 0, .36f});
    kit.Lathe({}, {{0, 0}, {.2f, 0}, {.26f, .22f}, {.24f, .24f}, {.2f, .1f}}, 0xd8a868, 14);
    // The balls lie in a ring, with every second one .04 higher, so that the basket looks heaped.
    for (int i = 0; i < 5; ++i)
      kit.Ball(Toward(i * 72, .11f).WithY(.22f + i % 2 * .04f), .095f, Candy(i).Lighter(.25f), 9);
    kit.Post({}, .25f, .5f);
  }
  {
    const auto lamp = kit.At({.75f, 0, -.5f});
    kit.Lathe({}, {{0, 0}, {.16f, 0}, {.02f, .04f}, {.016f, 1.5f}}, Brass, 12);
    kit.Lathe({0, 1.42f, 0}, {{.24f, 0}, {.15f, .3f}}, Paint(0xffe0b0, .8f), 16);
    kit.Lamp({0, 1.4f, .2f}, Warm, 2, 4);
    kit.Post({}, .16f, 1.6f);
  }
}

void Family(Kit& kit) {
  const auto wall = kit.At({-Wide, 0, -2.6f}, 90);
  for (int i = 0; i < 3; ++i) {
    // x falls from .72 to -.72. For somebody who faces this wall that is from left to right, so
    // the empty frame comes last. The middle picture hangs .06 higher than its neighbours.
    const auto hung = kit.At({.72f - i * .72f, 1.6f + (i == 1 ? .06f : 0), .02f});
    Joinery::Frame(kit, {.56f, .56f}, i == 2 ? Paint(Wool) : Paint(Brass), Portrait(i));
  }
  kit.Lamp({0, 1.9f, 1}, Warm, 1.3f, 3);
  // A sideboard with a cot's mobile that is nearly finished.
  {
    const auto solid = kit.Solid();
    kit.Box({0, 0, .24f}, {2, .82f, .46f}, 0xa86c48, .03f);
  }
  // Three columns by two rows. The sideboard's front is at .24 + .23 = .47, and the drawers stand
  // half a centimetre before it.
  for (const float x : {-.66f, 0.f, .66f})
    for (const float y : {.1f, .44f}) Joinery::Drawer(kit, {x, y, .475f}, {.58f, .3f}, 0xc08c5c);
  Joinery::PottedLeaves(kit, {.8f, .82f, .24f}, .5f, 0xf0a088);
  Joinery::Books(kit, {-.86f, .82f, .26f}, .5f);
}

// Behind it, it is quiet.
void Curtain(Kit& kit) {
  const auto here = kit.At({-3.4f, 0, 4.75f}, 145);
  constexpr float width = 3, height = 2.5f;
  kit.Block({0, 0, -.25f}, {width + .6f, 3, .5f});
  kit.Rod({-width / 2 - .2f, height + .04f, 0}, {width / 2 + .2f, height + .04f, 0}, .035f, Brass,
          8);
  for (const float side : {-1, 1})
    kit.Ball({side * (width / 2 + .22f), height + .04f, 0}, .07f, Brass, 10);
  // Nine pleats over the width. They are .09 deep at the hem and .06 at the rail, where the cloth
  // is gathered; v runs upwards from .06 above the floor.
  const auto cloth = [&](float u, float v) {
    return Vector3{(.5f - u) * width, .06f + v * (height - .06f),
                   Sin(u * 360 * 9) * (.09f - v * .03f)};
  };
  // Ninety steps across give each of the nine pleats ten, enough to look round. With far fewer the
  // folds would turn jagged.
  for (Point& point : kit.Surface(90, 6, cloth, Night)) {
    // Goes from about .02 at the hem to 1 at the rail and sets how much of the lighter violet is
    // mixed in. It reads the height directly, which works because the curtain stands upright on
    // the floor at y = 0.
    const float low = point.Position.Y / height;
    point.Tint = Paint(Night).Mixed(0x7868c8, low).Tint;
    point.Glow = .12f;
  }
  for (int i = 0; i < 26; ++i) {
    const Vector3 at{kit.Roll(-1.4f, 1.4f), kit.Roll(.5f, 2.3f), .11f};
    // Leaves room for the notice, which covers .42 to either side and 1.27 to 1.83 in height, and
    // for part of its strings. A star that falls there is dropped and not rolled again, so there
    // are at most 26.
    if (std::abs(at.X) < .55f && at.Y > 1.1f && at.Y < 1.95f) continue;
    PlumpStar(kit, at, kit.Roll(.03f, .06f), {0xffe8a0, .8f});
  }
  // A night light shines out below it.
  kit.Mat({0, .012f, .16f}, {width, .4f}, {0xffc888, .5f});
  kit.Lamp({0, .25f, .5f}, 0xffb870, 1.6f, 2.6f);
  kit.Lamp({0, 2, 1.2f}, 0xb0a8ff, 1.1f, 3);
  for (const float side : {-1, 1})
    kit.Rod({side * .3f, 1.83f, .12f}, {0, 2.05f, .12f}, .006f, Brass, 3);
  kit.Box({0, 1.27f, .12f}, {.84f, .56f, .03f}, Wool, .01f);
  // The notice's board ends at .135, so its picture lies half a centimetre before it.
  kit.Panel({0, 1.29f, .14f}, {.78f, .52f}, Backlit, Hush());
  // Slippers of somebody who walks on tiptoe.
  for (const float side : {-1, 1}) {
    kit.Egg({.9f + side * .08f, .05f, .46f}, {.055f, .05f, .13f}, 0xc86858, 10);
    kit.Egg({.9f + side * .08f, .07f, .4f}, {.04f, .045f, .07f}, 0x5c3038, 8);
  }
}

void Mobile(Kit& kit, Vector3 ceiling) {
  // The origin is the point it hangs from, and everything below has a negative y. Build passes
  // 4.1, the height of the cross-beams.
  const auto here = kit.At(ceiling);
  kit.Rod({}, {0, -1, 0}, .008f, Brass, 3);
  for (const float yaw : {0, 90})
    kit.Rod(Toward(yaw, -.55f).WithY(-1), Toward(yaw, .55f).WithY(-1), .014f, 0xffe8c8, 5);
  for (int i = 0; i < 4; ++i) {
    // Each piece hangs .53 out on a cross whose arms are .55 long. Odd ones are stars at -1.47,
    // even ones wheels at -1.35, so neighbours hang at different heights.
    const Vector3 at = Toward(i * 90, .53f).WithY(-1.35f - i % 2 * .12f);
    kit.Rod(at, at.WithY(-1), .005f, Brass, 3);
    i % 2 ? PlumpStar(kit, at, .14f, Paint(Candy(i)).Glowing(.4f)) : Gear(kit, at, .13f, 10, Brass);
  }
  kit.Rod({0, -1.5f, 0}, {0, -1, 0}, .005f, Brass, 3);
  Crescent(kit, {0, -1.62f, 0}, .16f, Bulb);
}

void Build(Kit& kit) {
  Shell(kit);
  TowerClock(kit);
  BuildScreen(kit, MainScreen, Brass);
  BuildScreen(kit, SmallScreen, Brass);
  Bell(kit);
  ClockWall(kit);
  Workbench(kit);
  Knitting(kit);
  Family(kit);
  Curtain(kit);
  Mobile(kit, {-2.3f, 4.1f, 2.1f});
  Rug(kit, {0, 0, .6f}, 1.9f, 0x5c7cb8, 0xe8a07c);
  for (const float x : {-2.1f, 2.1f}) PendantLamp(kit, {x, 4.05f, -2.4f}, .95f, 0x3c8c7c);
  Garland(kit, {-5, 2.75f, -5.9f}, {-5, 2.75f, 5}, .14f, Hanging::Bulbs, 16);
  Garland(kit, {5, 2.75f, -5.9f}, {5, 2.75f, 5}, .14f, Hanging::Bulbs, 16);
  {
    const auto door = kit.At({0, 0, -Deep});
    Doorway(kit, Walnut, Signs::Board("水辺の通り", "RIVERSIDE STREET", 0x3c8c7c, Cream));
  }
  // Holds to the end of Build: crates and plant count from this point at the wall beside the door.
  // Anything meant for the room's own coordinates has to be placed above.
  const auto south = kit.At({-3.2f, 0, -Deep});
  {
    const auto solid = kit.Solid();
    for (int i = 0; i < 5; ++i) {
      // Three crates stand below and two on top: crate 4 is in column 1 of the second row, .62 up,
      // which clears the .6 of the one beneath. A small roll keeps them from standing in line.
      const auto crate = kit.At({-.8f + i % 3 * .8f, i / 3 * .62f, .45f}, kit.Roll(-8, 8));
      kit.Box({}, {.7f, .6f, .62f}, 0xc89460, .02f);
    }
  }
  Joinery::PottedLeaves(kit, {1.45f, 0, .5f}, 1, 0x5c9cb0);
}

// Only Day is given here. That line sets sun and sky to nothing, so the room is lit by the ambient
// light and by what the functions above put in. The sound sits about half a metre behind the
// curtain's cloth; if the curtain moves, it should go along.
const Commission attic("places/riddle_attic", [](Work& work) {
  MakePlace(
      work,
      {.Bundle = "RiddleAttic",
       .Name = "riddle_attic",
       .Build = Build,
       .Day = "Environment mood=room sky=none sunLight=0,0,0 ambientIntensity=1 shadowReach=0\n",
       .Effects = R"(object dust at=0,2.2,1
  ParticleSystem picture=glow isAdditive=true shape=box boxSize=6,3,9 emissionRate=12 prewarm=true startLifetime=5,9 startSpeed=0,0.06 startSize=0.02,0.05 startColor=#ffe8b0 colorOverLifetime=#ffffff00,#ffffff,#ffffff00 flutter=0.25
)",
       .Life = LifeOf({MainScreen, SmallScreen}, Clues),
       .Sounds = {{"field/small_breath.ogg", {-3.6f, .6f, 5.2f}, 1.2f, 5}},
       .BakeReach = 3});
});

}  // namespace
}  // namespace Zorvan::Studio
