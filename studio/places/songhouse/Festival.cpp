// A pavilion at a summer festival, for four: its sides are open to the stalls and the fireworks.
#include "studio/places/Palette.h"
#include "studio/places/parts/Ground.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/parts/Plants.h"
#include "studio/places/parts/Stalls.h"
#include "studio/places/pictures/Greenery.h"
#include "studio/places/pictures/Patterns.h"
#include "studio/places/songhouse/SongRoom.h"

namespace Zorvan::Studio {
namespace {

using namespace Palette;

// Walls, beams and barriers follow from this size, but the floor's 5.5 and 11, the picture on the
// north wall and the places of the furniture are plain figures that have to be changed by hand.
constexpr Vector3 Size{8.6f, 4.6f, 11};
constexpr float Half = Size.X / 2;
// The sides are open south of here, and up to the transom.
constexpr float OpenTo = 1.2f, Transom = 3;
constexpr Paint Cedar = 0xb4704a, Lacquer = 0xd83c34, Indigo = 0x3c50a8, Straw = 0xe8c880;

// Rays stand about 13.8 degrees apart and are turned by 3 at most, so neighbours don't cross. They
// may reach a little beyond the given reach, by a factor of up to 1.04.
void Burst(Brush& brush, float x, float y, float reach, Paint paint) {
  for (int ray = 0; ray < 26; ++ray) {
    const float turn = ray * 360.f / 26 + brush.Roll(-3, 3), far = reach * brush.Roll(.86f, 1.04f);
    const auto at = [&](float share) {
      // The last term is the fall of the sparks: y grows downwards, and the square keeps the ray
      // straight near the middle. With a reach of 60 the tip sinks by 6 and the joint at .62 by
      // about 2.3.
      return Vector2{x + Cos(turn) * far * share,
                     y + Sin(turn) * far * share + share * share * reach * .1f};
    };
    // A faint inner part and a bright, thicker outer part meet at .62, so the ray seems to fly
    // outwards.
    brush.Line({at(.24f), at(.62f)}, paint.Faded(.55f), reach * .03f);
    brush.Line({at(.62f), at(1)}, paint, reach * .045f);
    brush.Dot(at(1).X, at(1).Y, reach * .045f, White);
    brush.Dot(at(.7f).X, at(.7f).Y, reach * .026f, paint.Lighter(.6f));
  }
  brush.Dot(x, y, reach * .07f, White);
}

// A part of the sky; each has fireworks of its own.
Picture Sky(int part) {
  // The part goes into the name, so the three skies have names of their own and not one name for
  // different contents.
  return {"festival sky " + std::to_string(part), 3, 4, [part](Brush& brush) {
            brush.Ground(0x2c2670);
            brush.Fade(-9, -9, 320, 280, 0x1c1a58, 0x5c3c98);
            // The lower fade starts with the colour in which the upper one ends, and 3 higher, so
            // no seam shows.
            brush.Fade(-9, 268, 320, 150, 0x5c3c98, 0xe88ca0);
            for (int i = 0; i < 60; ++i)
              brush.Dot(brush.Roll(2, 298), brush.Roll(0, 300), brush.Roll(.4f, 1.3f),
                        White.Faded(.8f));
            // The bursts keep clear of the left and right edges, because each picture ends there
            // and another sky follows.
            Burst(brush, 92, 272, 52, Candy(part));
            Burst(brush, 218, 236, 40, Candy(part + 2));
            Burst(brush, 196, 326, 24, Candy(part + 1));
          }};
}

// Over the river, behind whoever sings.
Picture OverTheRiver() {
  return {"over the river", 6, 3, [](Brush& brush) {
            brush.Ground(0x282468);
            brush.Fade(-9, -9, 620, 215, 0x1c1a58, 0xa8589c);
            for (int i = 0; i < 90; ++i)
              brush.Dot(brush.Roll(0, 600), brush.Roll(0, 130), brush.Roll(.4f, 1.2f),
                        White.Faded(.8f));
            // One table serves twice, for the bursts and for their light on the water, so a moved
            // shell takes its reflection along.
            const struct {
              float X, Y, Reach;
              int Colour;
            } shells[] = {{70, 74, 60, 0},
                          {168, 44, 34, 3},
                          {530, 70, 62, 1},
                          {432, 42, 36, 2},
                          {300, 34, 30, 4}};
            for (const auto& [x, y, reach, colour] : shells)
              Burst(brush, x, y, reach, Candy(colour));
            for (float x = -5; x < 610; x += 16) {
              const float tall = brush.Roll(10, 42);
              brush.Box(x, 206 - tall, 17, tall + 3, 0x241c54);
              // The rows start 4 below the roof and stop before 200, so a house of 10 has no
              // window and one of 42 has up to six. The offset of 2 to 11 keeps a window 3 wide
              // within the wall of 17.
              for (float y = 210 - tall; y < 200; y += 6)
                if (brush.Roll(0, 1) > .45f) brush.Box(x + brush.Roll(2, 11), y, 3, 3, 0xffd888);
            }
            brush.Fade(-9, 206, 620, 110, 0x7c4894, 0x242460);
            for (const auto& [x, y, reach, colour] : shells) {
              // Streaks gather within .6 of the reach around the shell's x, and start below the
              // bank at 206.
              for (int i = 0; i < 14; ++i)
                brush.Box(x + brush.Roll(-reach, reach) * .6f, brush.Roll(212, 290),
                          brush.Roll(8, 26), 1.6f, Candy(colour).Faded(.6f));
            }
          }};
}

// Two mats with their cloth borders.
Picture Tatami() {
  return {"tatami", 2, 2, [](Brush& brush) {
            brush.Ground(0xf4f0dc);
            for (float y = 1; y < 200; y += 4) brush.Box(-9, y, 220, 1.6f, 0xdcd6b8);
            // The outer borders lie half beyond the canvas. When the picture repeats, two halves
            // make one border, as wide as the one in the middle.
            for (const float x : {0.f, 100.f, 200.f}) {
              brush.Box(x - 5, -9, 10, 220, 0x607058);
              brush.Box(x - .7f, -9, 1.4f, 220, 0x39443c);
            }
            for (const float y : {0.f, 200.f}) brush.Box(-9, y - 1, 220, 2, 0x8c8868);
          }};
}

Picture DrumSkin() {
  return {"drum skin", 1, 1, [](Brush& brush) {
            brush.Ground(0xfff0d4);
            for (int swirl = 0; swirl < 3; ++swirl) {
              const float turn = swirl * 120.f;
              brush.Dot(50 + Cos(turn) * 13, 50 + Sin(turn) * 13, 10, Ink);
              std::vector<Vector2> tail;
              // An eighth is exact in binary, so t arrives at 1 precisely and the tail gets its
              // ninth point. It winds through 130 degrees while its radius grows from 14 to 26.
              for (float t = 0; t <= 1; t += .125f)
                tail.push_back({50 + Cos(turn + t * 130) * (14 + t * 12),
                                50 + Sin(turn + t * 130) * (14 + t * 12)});
              brush.Line(tail, Ink, 6);
            }
          }};
}

Picture Lattice() {
  return {"lattice", 2, 1, [](Brush& brush) {
            brush.Ground(0xfff2d0);
            for (float x = 0; x < 201; x += 25) brush.Box(x - 2, -9, 4, 120, 0x6c3c2c);
            for (const float y : {0.f, 33.f, 67.f, 100.f})
              brush.Box(-9, y - 1.5f, 220, 3, 0x6c3c2c);
          }};
}

// --- Outside.

void Night(Kit& kit) {
  constexpr int Sectors = 8;
  const auto coarse = kit.CutTo(4);
  for (int sector = 0; sector < Sectors; ++sector) {
    // Each sector covers 45 degrees, from 2 below the horizon to 60 above it. The lower edge thus
    // lies at about -.66, under the street; the dome is open at the top, where the pavilion has
    // its ceiling.
    const auto dome = [=](float u, float v) {
      const float yaw = (sector + u) * 360 / Sectors, up = v * 62 - 2;
      return Toward(yaw, 19 * Cos(up)).WithY(19 * Sin(up));
    };
    // sector % 3 runs 0, 1, 2, 0, 1, 2, 0, 1, so neighbours differ, even where the last sector
    // meets the first.
    kit.Surface(4, 5, dome, Paint(0xffffff, .93f), Sky(sector % 3));
  }
}

void Street(Kit& kit, float side) {
  // The lower x has to come first, or the width handed to Tiled would turn negative and flip the
  // paving. Both sides come out 13.7 wide.
  const float low = side < 0 ? -18 : Half, high = side < 0 ? -Half : 18;
  // Laid .01 below the pavilion's floor, so the two don't share a plane.
  kit.Tiled({low, -.01f, -11}, {high - low, 0, 0}, {0, 0, 20}, 3.4f, 0xc89c9c, Patterns::Paving());
  const Wares* wares[] = {side < 0 ? &Stalls::CandyApples : &Stalls::GlowSticks,
                          side < 0 ? &Stalls::ShavedIce : &Stalls::Noodles};
  int place = 0;
  // The stalls take their wares in the order of this loop: the first entry goes to z = -3.9. The
  // turn makes both sides face the pavilion.
  for (const float z : {-3.9f, -.5f}) Stall(kit, {side * 8.4f, 0, z}, side * -90, *wares[place++]);
  for (const float z : {-7.6f, 3.4f}) CherryTree(kit, {side * 10, 0, z}, 1.1f);
  for (const float x : {6.1f, 11.2f}) {
    Garland(kit, {side * x, 4, -10}, {side * x, 4, 5}, .5f, Hanging::Lanterns, x > 7 ? 9 : 11);
  }
  kit.Lamp({side * 6.4f, 2.6f, -2}, Warm, 2.5f, 7);
}

// --- The pavilion.

void Walls(Kit& kit) {
  for (const float side : {-1, 1}) {
    // Barriers without paint, on the open sides as well, so one can look out but not walk out.
    // Their inner faces stand .05 inside the walls, and the extra length closes the corners.
    kit.Block({side * (Half + .45f), 0, 0}, {1, Size.Y, Size.Z + 2});
    kit.Block({0, 0, side * (Size.Z / 2 + .45f)}, {Size.X + 2, Size.Y, 1});
  }
  kit.Block({0, Size.Y, 0}, {Size.X, .5f, Size.Z});
}

// Seen from within, its middle at x = 0; a beam would cross a picture.
void Boarding(Kit& kit, float length, bool hasBeam = true) {
  const auto fine = kit.CutTo(.8f);
  kit.Tiled({length / 2, 0, 0}, {-length, 0, 0}, {0, 1, 0}, 1, 0x9c4c38, Patterns::Slats());
  // The lower edge meets the slats at 1 and the upper one the ceiling; the rail in the next line
  // hides the joint.
  kit.Quad({length / 2, 1, 0}, {-length, 0, 0}, {0, Size.Y - 1, 0}, 0xf8dcac);
  kit.Box({0, 1, .02f}, {length, .1f, .1f}, DarkWood, .02f);
  kit.Box({0, 3.85f, .02f}, {length, .14f, .12f}, DarkWood, .02f);
  if (hasBeam) kit.Box({0, Transom, .02f}, {length, .14f, .12f}, DarkWood, .02f);
}

// A glass bell with a slip of paper, which the wind would turn.
void Chime(Kit& kit, Vector3 top, Paint paint) {
  const auto here = kit.At(top);
  kit.Rod({0, -.62f, 0}, {}, .004f, Cream, 3);
  kit.Lathe({0, -.27f, 0}, {{.075f, 0}, {.095f, .05f}, {.07f, .12f}, {0, .15f}},
            paint.Glowing(.55f), 8);
  // Set after the bell, so the finish applies to the paper alone. The slip hangs from -.35 to
  // -.62, just under the bell's rim at -.27.
  const auto slip = kit.Of(Finish::CutOut);
  kit.Panel({0, -.62f, 0}, {.07f, .27f}, paint.Lighter(.5f).Glowing(.3f));
}

void OpenSide(Kit& kit, float side) {
  constexpr float From = -Size.Z / 2, Length = OpenTo - From;
  // The pose sits in the middle of the opening, at z = -2.15, and faces inwards, so both sides
  // share the measures below.
  const auto wall = kit.At({side * Half, 0, (From + OpenTo) / 2}, side * -90);
  constexpr int Bays = 3;
  for (int i = 0; i <= Bays; ++i) {
    // The factor 1.f forces a division of floats; i / Bays in whole numbers would put the first
    // three posts on one spot. They come to -3.35, -1.12, 1.12 and 3.35.
    const float x = (1.f * i / Bays - .5f) * Length;
    kit.Box({x, 0, 0}, {.2f, 3.95f, .2f}, DarkWood, .03f);
    if (i == Bays) continue;
    const float middle = x + Length / Bays / 2;
    for (const float y : {.12f, .42f})
      kit.Box({middle, y, 0}, {Length / Bays, .07f, .07f}, Lacquer);
    for (const float aside : {-.36f, .36f})
      kit.Box({middle + aside, .1f, 0}, {.07f, .7f, .07f}, Lacquer);
    kit.Panel({middle, Transom + .14f, .01f}, {Length / Bays - .1f, .75f}, Backlit, Lattice());
    // Even colours go to one side and odd ones to the other, so the six chimes use the indices 0
    // to 5 once each.
    Chime(kit, {middle, Transom, .05f}, Candy(i * 2 + (side > 0)));
  }
  kit.Box({0, .74f, 0}, {Length, .1f, .16f}, Lacquer, .03f);
  for (const float y : {Transom, 3.9f}) kit.Box({0, y, .02f}, {Length, .16f, .2f}, DarkWood, .02f);
  kit.Quad({Length / 2, 4, 0}, {-Length, 0, 0}, {0, Size.Y - 4, 0}, 0xf8dcac);
}

void Sides(Kit& kit) {
  for (const float side : {-1, 1}) {
    OpenSide(kit, side);
    const float length = Size.Z / 2 - OpenTo;
    // Takes up the wall where OpenSide ends: the boards are 4.3 long around z = 3.35, from 1.2 to
    // the north wall at 5.5.
    const auto wall = kit.At({side * Half, 0, OpenTo + length / 2}, side * -90);
    Boarding(kit, length);
    kit.Lamp({0, 3.6f, .9f}, Warm, 1, 3.5f);
  }
}

void Ceiling(Kit& kit) {
  {
    const auto fine = kit.CutTo(1.1f);
    // The second edge runs towards negative z, against the direction used for floors, which turns
    // the face downwards.
    kit.Tiled({-Half, Size.Y, Size.Z / 2}, {Size.X, 0, 0}, {0, 0, -Size.Z}, 1.8f,
              Cedar.Glowing(.12f), Patterns::Planks());
  }
  for (const float z : {-4.4f, -2.2f, 0.f, 2.2f, 4.4f})
    kit.Box({0, Size.Y - .26f, z}, {Size.X, .26f, .2f}, DarkWood, .03f);
  for (const float x : {-2.2f, 2.2f})
    kit.Box({x, Size.Y - .36f, 0}, {.22f, .3f, Size.Z}, DarkWood, .03f);
  // Two rows along the beams, which leave the words free.
  for (int i = 0; i < 12; ++i) {
    // i % 2 picks the beam and i / 2 the row, in whole numbers, so lanterns hang in pairs at z =
    // 2.8, 1.25 and on to -4.95. The hook's height is the underside of the long beams and has to
    // move with them.
    const Vector3 hook{i % 2 ? 2.2f : -2.2f, Size.Y - .36f, 2.8f - i / 2 * 1.55f};
    // The cord ends .02 below the lantern's top, so the two don't come apart.
    kit.Rod(hook - Vector3{0, .2f, 0}, hook, .008f, Ink, 3);
    PaperLantern(kit, hook - Vector3{0, .18f, 0}, i / 2 % 2 ? Paint(0xffd070) : Paint(0xff6440),
                 1.15f);
  }
  // Six lamps give the light for twelve lanterns.
  for (const float z : {-3.8f, -1.f, 1.8f})
    for (const float x : {-1.9f, 1.9f}) kit.Lamp({x, 3, z}, 0xffc080, 1.3f, 5);
}

// With a rope of straw, and papers that ward off evil.
void ShrineGate(Kit& kit) {
  const auto here = kit.At({0, 0, .95f});
  for (const float x : {-2.65f, 2.65f}) {
    const auto solid = kit.Solid();
    kit.Lathe({x, 0, 0}, {{.21f, 0}, {.21f, .32f}, {.14f, .34f}, {.12f, 3.75f}}, Lacquer, 14);
  }
  // The dark sleeve is .01 wider than the post's foot, or the two surfaces would coincide. It ends
  // just below the red rim.
  for (const float x : {-2.65f, 2.65f})
    kit.Lathe({x, 0, 0}, {{.22f, 0}, {.22f, .3f}, {.15f, .33f}}, Ink, 14);
  kit.Box({0, 3.5f, 0}, {5.9f, .16f, .17f}, Lacquer, .02f);
  // Makes a curve for a given height; y is copied into it, as the argument is gone by the time
  // Sweep calls the curve.
  const auto lintel = [](float y) {
    return [=](float t) {
      // Flat in the middle and bent up by .2 at the ends: a quarter of the way along, the rise is
      // still below .04. The absolute value is needed because a negative number has no real power
      // of 2.4.
      return Vector3{(.5f - t) * 6.9f, y + std::pow(std::abs(t * 2 - 1), 2.4f) * .2f, 0};
    };
  };
  kit.Sweep(lintel(3.88f), .17f, Lacquer, 16, 6);
  kit.Sweep(lintel(4.04f), .13f, Ink, 16, 6);
  const auto rope = [](float t) {
    return Vector3{(.5f - t) * 5, 3.47f - Sin(t * 180) * .06f, .13f};
  };
  // The rope thickens from .035 at its ends to about twice that in the middle. 7200 degrees make
  // 20 ripples, so 60 steps leave three for each; with 40 steps every sample would meet a zero of
  // the sine and the twist would vanish.
  kit.Sweep(
      rope, [](float t) { return .035f + .035f * Sin(t * 180) + .009f * Sin(t * 7200); }, Straw, 60,
      6);
  for (const float t : {.08f, .92f}) {
    const auto hung = kit.At(rope(t));
    const auto paper = kit.Of(Finish::CutOut);
    // Three papers step to and fro by .07. Each is .14 high but only .11 below the last, so they
    // overlap into one folded strip.
    for (int fold = 0; fold < 3; ++fold)
      kit.Panel({fold % 2 * .07f - .03f, -.2f - fold * .11f, .02f}, {.11f, .14f},
                White.Glowing(.35f));
  }
}

void Drum(Kit& kit, Vector3 foot, float yaw) {
  const auto here = kit.At(foot, yaw);
  kit.Block({}, {1.1f, 1.5f, .8f});
  for (const float x : {-.36f, .36f}) {
    kit.Box({x, 0, 0}, {.1f, .62f, .7f}, DarkWood, .02f);
    kit.Box({x, 0, 0}, {.16f, .08f, .86f}, DarkWood, .02f);
  }
  // The pitch of 90 lays the barrel down, so from here on the second coordinate runs towards the
  // front. Starting at -.34, its length of .68 is centred over the stand.
  const auto lying = kit.At({0, .95f, -.34f}, 0, 90);
  kit.Lathe({}, {{.42f, 0}, {.53f, .2f}, {.55f, .34f}, {.53f, .48f}, {.42f, .68f}},
            Lacquer.Darker(.1f), 20);
  for (const float y : {.05f, .63f}) {
    kit.Lathe({0, y - .025f, 0}, {{.46f, 0}, {.46f, .05f}}, 0xfff0d4, 20);
    // The nails sit at .465, just outside the band's .46, so that their heads show.
    for (int nail = 0; nail < 14; ++nail)
      kit.Ball(Toward(nail * 360.f / 14, .465f).WithY(y), .022f, Gold, 4);
  }
  const auto skin = [](float u, float v) { return Toward(-u * 360, (1 - v) * .43f).WithY(.685f); };
  // Taken while the lying pose still holds, since the points have to be brought back into that
  // very frame.
  const Kit::Pose pose = kit.Here();
  // The points come back placed in the room, so the pose is undone before they are measured. Using
  // x and z lays the picture flat across the skin; a grid of angle and radius would wind it around
  // the centre. Only position and turn are undone, so this relies on a drum built without scaling.
  for (Point& point : kit.Surface(20, 2, skin, 0xffffff, DrumSkin())) {
    const Vector3 at = pose.Rotation.Inverse().Rotate(point.Position - pose.Position);
    point.Uv = {.5f + at.X, .5f - at.Z};
  }
  kit.Rod({-.2f, .82f, -.5f}, {.3f, .8f, -.58f}, .022f, Straw, 5);
}

void North(Kit& kit) {
  const auto north = kit.At({0, 0, Size.Z / 2}, 180);
  // No beam here: the transom at 3 would cross the picture, which fills the wall from 1.1 up to
  // the beam at 3.85.
  Boarding(kit, Size.X, false);
  kit.Panel({0, 1.1f, .03f}, {8.4f, 2.75f}, Backlit, OverTheRiver());
  SongStage(kit, {.Radius = 2.9f, .Boards = 0xe87850, .Rim = 0xffd070, .Frame = DarkWood}, 3.5f,
            1.3f);
  ShrineGate(kit);
  for (const float side : {-1, 1}) Drum(kit, {side * 3.62f, 0, 1.1f}, side * -16);
  kit.Lamp({0, 3, 2.3f}, 0xffdcc0, 2.2f, 5.5f);
}

// Drawn around the origin and looking along z; the caller's pose decides where the mask hangs.
void Fox(Kit& kit) {
  kit.Egg({}, {.18f, .19f, .08f}, White, 12);
  kit.Egg({0, -.09f, .05f}, {.08f, .08f, .07f}, White, 8);
  kit.Ball({0, -.07f, .12f}, .022f, Ink, 5);
  for (const float side : {-1, 1}) {
    {
      // The inner braces end the ear's pose. Without them the eye would be placed from the ear and
      // share its slant.
      const auto ear = kit.At({side * .1f, .13f, 0}, 0, 0, side * -20);
      kit.Lathe({}, {{.065f, 0}, {.05f, .09f}, {0, .2f}}, White, 6);
      kit.Egg({0, .07f, .045f}, {.028f, .06f, .02f}, Lacquer, 6);
    }
    const auto eye = kit.At({side * .078f, .03f, .074f}, 0, 0, side * 22);
    kit.Egg({}, {.052f, .019f, .016f}, Ink, 6);
    kit.Egg({0, -.05f, -.004f}, {.042f, .014f, .014f}, Lacquer, 6);
  }
}

void Demon(Kit& kit) {
  kit.Egg({}, {.18f, .2f, .08f}, 0xf04c40, 12);
  kit.Egg({0, -.02f, .08f}, {.035f, .04f, .035f}, 0xd03830, 6);
  kit.Egg({0, -.1f, .066f}, {.08f, .025f, .018f}, White, 6);
  for (const float side : {-1, 1}) {
    kit.Ball({side * .07f, .04f, .07f}, .036f, Gold, 6);
    // The pupil stands out .009 further than the gold eye, just enough to be seen.
    kit.Ball({side * .07f, .04f, .098f}, .017f, Ink, 5);
    // The horn comes last in the loop, so its pose ends with the pass and needs no braces.
    const auto horn = kit.At({side * .1f, .15f, .02f}, 0, 0, side * -14);
    kit.Lathe({}, {{.045f, 0}, {.03f, .08f}, {0, .16f}}, Gold, 7);
  }
}

// Faces to put on, and wheels for the wind.
void Toys(Kit& kit) {
  kit.Box({0, .95f, .05f}, {2.3f, 1.8f, .06f}, Indigo, .02f);
  for (const float y : {.92f, 2.74f}) kit.Box({0, y, .06f}, {2.44f, .1f, .12f}, DarkWood, .02f);
  // Two rows of four. Odd places hold wheels; of the even ones, 0 and 4 are foxes and 2 and 6
  // demons, so each column shows the same kind twice.
  for (int i = 0; i < 8; ++i) {
    const auto spot = kit.At({(i % 4 - 1.5f) * .55f, i < 4 ? 2.3f : 1.42f, .12f});
    if (i % 2) {
      for (int sail = 0; sail < 6; ++sail) {
        const auto turned = kit.At({}, 0, 0, sail * 60.f);
        // One corner is raised to .05, which gives the sails their twist; turning the same
        // triangle in steps of 60 degrees closes the wheel.
        kit.Triangle({.02f, .03f, .02f}, {-.1f, .1f, .05f}, {0, .24f, .02f},
                     Candy(sail + i).Glowing(.25f));
      }
      kit.Ball({0, 0, .05f}, .03f, Gold, 6);
      continue;
    }
    i % 4 ? Demon(kit) : Fox(kit);
  }
}

// Wishes tied to bamboo.
void Bamboo(Kit& kit, Vector3 foot) {
  const auto here = kit.At(foot);
  // The outline turns inwards at the rim and drops to .36, so the tub looks filled. The canes
  // start at .3, below that surface.
  kit.Lathe({}, {{.24f, 0}, {.28f, .4f}, {.24f, .4f}, {0, .36f}}, Indigo, 12);
  kit.Post({}, .3f, 1.6f);
  for (int stem = 0; stem < 3; ++stem) {
    const Vector3 out = Toward(stem * 120 + 40, .34f);
    // The square bends the cane outwards more and more: it is .07 from the middle at its foot and
    // .41 at its tip, 3.4 high.
    const auto cane = [=](float t) { return out * (.2f + t * t) + Vector3{0, .3f + t * 3.1f, 0}; };
    kit.Sweep(cane, .028f, 0x7cb860, 6, 5);
    for (const float t : {.45f, .65f, .85f, 1.f}) {
      const Vector3 at = cane(t);
      Tuft(kit, at - Vector3{0, .12f, 0}, {.62f, .42f}, 0x8cd06c, Greenery::Blades());
      const auto slip = kit.At(at + out * .7f, kit.Roll(0, 360));
      const auto paper = kit.Of(Finish::CutOut);
      // Cutting t * 10 to a whole number gives 4, 6, 8 and 10, so the wishes on one stem take
      // different colour indices.
      kit.Panel({0, -.42f, 0}, {.09f, .3f},
                Candy(stem * 4 + static_cast<int>(t * 10)).Glowing(.3f));
    }
  }
}

void South(Kit& kit) {
  {
    const auto south = kit.At({0, 0, -Size.Z / 2});
    Boarding(kit, Size.X);
    for (const float side : {-1, 1}) {
      // This pose adds to that of the wall, so Toys needs no place of its own. The boards, 2.3
      // wide at 2.75, leave 3.2 free between them.
      const auto beside = kit.At({side * 2.75f, 0, 0});
      Toys(kit);
    }
    kit.Lamp({0, 2.6f, 1.4f}, Warm, 1.6f, 4.5f);
  }
  // The wall's pose has ended, so these places count from the middle of the room.
  for (const float side : {-1, 1}) Bamboo(kit, {side * 3.75f, 0, -4.7f});
  WayBack(kit, Size, 0xe88834);
}

// A keg with a cushion on it.
void Keg(Kit& kit, Vector3 foot, float yaw, Paint cloth) {
  const auto here = kit.At(foot, yaw);
  kit.Post({}, .36f, .4f);
  // Each keg asks for a name, because four of them are built and a fixed one would be used four
  // times. The seat and the visible shapes belong to this part; the post was added before it.
  const auto outlined = kit.Part(kit.NextName("bench"));
  kit.Mark("seat", {0, 0, .42f});
  kit.Lathe({}, {{.31f, 0}, {.35f, .13f}, {.31f, .28f}, {0, .28f}}, Straw, 16);
  for (const float y : {.05f, .2f})
    kit.Lathe({0, y, 0}, {{.35f, 0}, {.365f, .02f}, {.35f, .04f}}, Cedar, 16);
  // The cushion starts .01 below the lid of the keg, so no slit shows between them.
  kit.Box({0, .27f, 0}, {.66f, .15f, .66f}, cloth, .07f);
  kit.Ball({0, .42f, 0}, .025f, Gold, 6);
}

void Table(Kit& kit) {
  {
    const auto solid = kit.Solid();
    kit.Box({0, .52f, .4f}, {1.9f, .08f, 2.2f}, Cedar, .03f);
    for (const float x : {-.8f, .8f})
      for (const float z : {-.5f, 1.3f}) kit.Box({x, 0, z}, {.12f, .52f, .12f}, DarkWood);
  }
  // The board is .08 thick and starts at .52, so zero is now the surface and the dishes need no
  // height.
  const auto top = kit.At({0, .6f, 0});
  kit.Mat({0, .004f, .4f}, {.62f, 2.1f}, Lacquer.Lighter(.1f), Patterns::Stripes());
  const std::pair<const Wares*, Vector3> dishes[] = {
      {&Stalls::Noodles, {-.6f, 0, -.3f}},   {&Stalls::ShavedIce, {.58f, 0, -.35f}},
      {&Stalls::MoonSoda, {-.66f, 0, .35f}}, {&Stalls::CandyApples, {.06f, 0, .1f}},
      {&Stalls::Noodles, {.62f, 0, .3f}},    {&Stalls::MoonSoda, {.66f, 0, .95f}},
      {&Stalls::ShavedIce, {-.6f, 0, 1.1f}}, {&Stalls::Buns, {0, 0, .75f}}};
  int index = 0;
  for (const auto& [wares, at] : dishes) {
    // Each dish is turned 50 degrees further than the last, from 0 to 350, so wares that appear
    // twice don't look alike.
    const auto dish = kit.At(at, index * 50.f);
    const auto scaled = kit.Scaled(.95f);
    // The index is raised only here, after the turn above has used it, so both see the same
    // number.
    wares->Display(kit, index++);
  }
}

void Ground(Kit& kit) {
  // At 2.15 the picture fits the width of 8.6 four times, which makes eight whole mats side by
  // side.
  Floor(kit, {-Half, -5.5f}, {Half, 5.5f}, 0, 0xe8dc98, Tatami(), 2.15f);
  for (const float side : {-1, 1}) {
    // The planks reach from 3.6 to the wall at 4.3 and lie .006 above the mats, enough to keep the
    // surfaces apart.
    kit.Tiled({side * 3.95f - .35f, .006f, -5.5f}, {.7f, 0, 0}, {0, 0, 11}, 1.4f, Cedar,
              Patterns::Planks());
  }
}

void Festival(Kit& kit) {
  Night(kit);
  for (const float side : {-1, 1}) Street(kit, side);
  Ground(kit);
  Walls(kit);
  Sides(kit);
  Ceiling(kit);
  North(kit);
  South(kit);
  QueueScreens(kit, Size, 2.6f, DarkWood);
  for (const float side : {-1, 1}) {
    // Two kegs on each side of the table, which is 1.9 wide, so at 1.9 from the middle they stand
    // clear of its edge.
    for (const float z : {-.3f, 1.2f})
      Keg(kit, {side * 1.9f, 0, z}, side * -20, z > 0 ? Lacquer : Indigo);
  }
  Table(kit);
}

// One after the other, over the stalls.
std::string Fireworks() {
  // The shells change sides and start 1.6 apart, close to the life of a spark, so one fades as the
  // next opens. At x = 15 they are beyond the stalls but still inside the dome of 19.
  const struct {
    const char* At;
    const char* Colours;
    float Begin;
  } shells[] = {{"-15,5.2,-3.4", "#ff6ea8,#ffd0e0", .4f},
                {"15,5.6,-1.6", "#48c8ff,#c8f4ff", 2},
                {"-15,6.2,.6", "#ffc83c,#fff0b0", 3.6f},
                {"15,5,-5", "#9cff8c,#f0ffd0", 5.2f}};
  std::string lines;
  for (const auto& [at, colours, begin] : shells) {
    // The first piece has to be a std::string, since two character pointers can't be added. Each
    // shell adds an object line and an indented line below it, ended by a line break.
    lines += std::string("object firework at=") + at +
             "\n  ParticleSystem picture=sparkle duration=6.6 emissionRate=0 bursts=" +
             std::to_string(begin) +
             ",64,64 shape=sphere radius=0.05 startLifetime=1.5,2 "
             "startSpeed=4,4.8 drag=2.2 gravity=0.08 startSize=0.35,0.5 endSize=0.4 startColor=" +
             colours + " colorOverLifetime=#ffffff,#ffffff,#ffffff,#ffffff00\n";
  }
  return lines;
}

// The effects text is put together when this function runs, while Festival is handed over to be
// called later by its receiver.
const Commission festival("places/song_room_3", [](Work& work) {
  MakeSongRoom(work, {.Name = "song_room_3",
                      .Build = Festival,
                      .Ambient = "1.2",
                      .ScreenWidth = "3.5",
                      .Effects = Fireworks()});
});

}  // namespace
}  // namespace Zorvan::Studio
