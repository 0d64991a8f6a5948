// The Lantern Hall: a wooden vault full of paper lanterns, balconies along both sides, and in the
// north a stage within a ring of light. Its roof can be taken away, for a finale under the sky.
#include "studio/places/Palette.h"
#include "studio/places/Place.h"
#include "studio/places/parts/Furnishings.h"
#include "studio/places/parts/Ground.h"
#include "studio/places/parts/Interiors.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/parts/Skyline.h"
#include "studio/places/parts/Stalls.h"
#include "studio/places/pictures/Patterns.h"
#include "studio/places/pictures/Signs.h"
#include "studio/shows/Script.h"
#include "studio/shows/StagePlan.h"

namespace Zorvan::Studio {
namespace {

using namespace Palette;
using namespace StagePlan;

constexpr Paint Plum = 0x5a4898, Night = 0x332c6c, Beam = 0x9c5a3c, Coral = 0xff7c98;
constexpr float EavesHeight = 7.2f, RidgeHeight = 11.6f;
constexpr float BalconyHeight = 3.5f, BalconyDepth = 3.2f;

void Ground(Kit& kit) {
  Floor(kit, {-HalfWidth, -HalfLength}, {HalfWidth, HalfLength}, 0, 0x7a62ac, Patterns::Planks(),
        2.4f);
  StoneRings(kit, {0, 0, -3}, 2.2f, {Gold, 0x8c74c8, 0xe88ab0, 0x8c74c8});
  Decal(kit, {0, 0, -3}, {4, 4}, Paint(0xffe6a8, .35f), Signs::StarChart());
  // From the door to the middle, below the lanterns.
  kit.Tiled({-1.4f, .006f, 1 - HalfLength}, {2.8f, 0, 0}, {0, 0, HalfLength - 8.1f}, 2.8f, 0xd8487c,
            Patterns::Medallion());
  for (const float side : {-1, 1}) {
    for (float z = 1.6f - HalfLength; z < -7.4f; z += 1.2f)
      kit.Egg({side * 1.55f, .01f, z}, {.045f, .02f, .045f}, Bulb, 8);
    for (const float z : {-13.f, -8.f, -2.f, 3.f}) kit.Lamp({side * 5, 2.8f, z}, Warm, 2.4f, 7);
  }
}

// What a wall shows between the floor and the balcony: arches with a lantern in each.
void Arcade(Kit& kit, float length) {
  const auto fine = kit.CutTo(.9f);
  // This reaches .05 into the room and 1.05 behind the wall. It is 2 longer than the wall, so the
  // blocks overlap at the corners, and at 9 it is higher than the eaves.
  kit.Block({0, 0, -.5f}, {length + 2, 9, 1.1f});
  // The order of the two edges decides which side is seen. Floors run along +x and then +z to face
  // up; a wall runs along -x and then up to face +z, into the room.
  kit.Tiled({length / 2, 0, 0}, {-length, 0, 0}, {0, EavesHeight, 0}, 1.8f, Plum,
            Patterns::Stripes());
  kit.Box({0, 0, .02f}, {length, .9f, .12f}, Night);
  kit.Box({0, .9f, .02f}, {length, .07f, .18f}, Gold);
  // Rounding down makes a bay at least 3.4 wide, and the rest is shared out: a length of 20 gives
  // 5 bays of 4, with middles from -8 to 8. Below 3.4 there are no bays, just the plain wall.
  const int bays = static_cast<int>(length / 3.4f);
  for (int i = 0; i < bays; ++i) {
    const float x = (i - (bays - 1) / 2.f) * length / bays;
    const auto bay = kit.At({x, 0, 0});
    kit.Panel({0, 1.05f, .03f}, {1.7f, 1.9f}, Paint(i % 2 ? 0xff9a6c : 0xff7c98, .5f));
    // Its middle is at the panel's top edge and its half width is the panel's, .85, so its upper
    // half rounds the panel off to an arch.
    kit.Egg({0, 2.95f, .03f}, {.85f, .45f, .02f}, Paint(i % 2 ? 0xff9a6c : 0xff7c98, .5f), 12);
    PaperLantern(kit, {0, 2.75f, .42f}, i % 2 ? Paint(0xffd088) : Paint(0xf85838), 1.7f);
    // A post at the right edge of the bay. The left end of the wall gets none.
    kit.Box({length / bays / 2, 0, .12f}, {.26f, EavesHeight, .26f}, Beam);
    kit.Lamp({0, 2.2f, 1.1f}, i % 2 ? Warm : Paint(0xff8a5c), 1.5f, 5);
  }
}

void Balcony(Kit& kit, float length) {
  const auto up = kit.At({0, BalconyHeight, 0});
  kit.Box({0, 0, BalconyDepth / 2}, {length, .28f, BalconyDepth}, Beam.Darker(.2f));
  kit.Box({0, .28f, BalconyDepth - .08f}, {length, .8f, .1f}, Night.Lighter(.1f));
  kit.Box({0, 1.08f, BalconyDepth - .08f}, {length, .08f, .2f}, Gold.Glowing(.6f));
  kit.Box({0, -.03f, BalconyDepth - .05f}, {length, .06f, .12f}, Coral.Glowing(1));
  for (float x = 1.2f - length / 2; x < length / 2 - .6f; x += 1.6f) {
    const auto cloth = kit.Of(Finish::CutOut);
    // Adding 40 keeps the number from going below 0 as long as the balcony is shorter than 80.
    kit.Triangle({x - .55f, .98f, BalconyDepth}, {x + .55f, .98f, BalconyDepth},
                 {x, .34f, BalconyDepth}, Candy(static_cast<int>(x + 40)).Glowing(.25f));
  }
  kit.Lamp({0, -.6f, BalconyDepth - .6f}, Coral, .8f, 5);
}

void Sides(Kit& kit) {
  for (const float side : {-1, 1}) {
    // Centred 4.2 south of the middle, the arcade's length of 2 * HalfLength - 8.4 runs from the
    // south wall to 8.4 before the north wall. Backdrop fills the rest with wings of 8.4, so these
    // numbers belong together. The balcony is 2.6 shorter and leaves 1.3 free at both ends.
    const auto wall = kit.At({side * HalfWidth, 0, -4.2f}, side * -90);
    Arcade(kit, 2 * HalfLength - 8.4f);
    Balcony(kit, 2 * HalfLength - 11);
    kit.Mark("audience", {0, BalconyHeight + .28f, 1.5f});
  }
}

void SouthWall(Kit& kit) {
  const auto wall = kit.At({0, 0, -HalfLength});
  Arcade(kit, 2 * HalfWidth);
  // The arcade's posts stand out by .25, so the doorway and the stalls start at .3, in front of
  // them.
  const auto front = kit.At({0, 0, .3f});
  Doorway(kit, 0xe0486c);
  Stall(kit, {-7.6f, 0, 1.3f}, 0, Stalls::GlowSticks);
  Stall(kit, {7.6f, 0, 1.3f}, 0, Stalls::MoonSoda);
}

// The vault's height above x.
Vector3 Vault(float across) {
  const float side = across * 2 - 1;
  // 1 in the middle and 0 at the walls. A quarter of the way across, side is -.5 and .5 to the
  // power of 2.2 is .22, so the vault is 7.2 + 4.4 * .78 = 10.6 high. Without abs, pow would give
  // NaN for the western half.
  const float bow = 1 - std::pow(std::abs(side), 2.2f);
  return {side * HalfWidth, EavesHeight + (RidgeHeight - EavesHeight) * bow, 0};
}

// Planks on ribs, from which the lanterns hang.
void Roof(Kit& kit) {
  // What is made while this is held belongs to the roof, lanterns and their lamps included, and
  // Life names the part as roomRoot.
  const auto part = kit.Part("roof");
  constexpr int strips = 12;
  for (int i = 0; i < strips; ++i) {
    const Vector3 from = Vault(float(i) / strips), to = Vault(float(i + 1) / strips);
    // The strip runs along +x and then -z, the reverse of a floor, so its planks face down into
    // the hall. Neighbouring strips take their shared edge from the same Vault value and leave no
    // gap.
    kit.Tiled(from + Vector3{0, 0, HalfLength}, to - from, {0, 0, -2 * HalfLength}, 2.3f,
              Paint(0x54448c, .12f), Patterns::Planks());
  }
  for (const float side : {-1, 1}) {
    const auto gable = [side](float u, float v) {
      // One gable runs through u backwards, so that the two are mirrored and both face inwards. At
      // v = 1 the height is exactly the vault's; at 0 it is .1 below the eaves.
      const Vector3 top = Vault(side > 0 ? u : 1 - u);
      return Vector3{top.X, EavesHeight - .1f + (top.Y - EavesHeight + .1f) * v, side * HalfLength};
    };
    kit.Surface(16, 2, gable, 0x3c3278);
  }
  for (float z = -HalfLength + 1; z < HalfLength; z += 4.8f) {
    kit.Sweep([&](float t) { return Vault(t) + Vector3{0, -.1f, z}; }, .15f, Beam, 14, 5);
  }
  for (const float x : {-6.f, 6.f}) {
    kit.Rod({x, 10.7f, -HalfLength}, {x, 10.7f, HalfLength}, .11f, Beam, 5);
  }
  constexpr Paint paper[] = {0xffd088, 0xf85838, 0xff88a0, 0xffe8b0, 0xff9a5c};
  for (int row = 0; row < 6; ++row) {
    for (int i = 0; i < 5; ++i) {
      const float x = (i - 2) * 4.1f + (row % 2 ? 1.1f : -1.1f) + kit.Roll(-.4f, .4f);
      const float z = -14.2f + row * 3.7f + kit.Roll(-.6f, .6f), y = kit.Roll(6.6f, 8.8f);
      kit.Rod({x, y, z}, {x, 10.4f, z}, .012f, Ink, 3);
      // Shifting the colours by two per row keeps a lantern from having the colour of its
      // neighbour in the same row or of the one with the same i in the next. Of the thirty, ten
      // also get a lamp.
      PaperLantern(kit, {x, y, z}, paper[(row * 2 + i) % 5], kit.Roll(1.5f, 2.6f));
      if ((row + i) % 3 == 0) kit.Lamp({x, y - 1.2f, z}, Warm, 1.5f, 7);
    }
  }
}

void Platform(Kit& kit) {
  const auto here = kit.At({0, 0, StageFront});
  {
    const auto solid = kit.Solid();
    kit.Box({0, 0, (HalfLength - StageFront) / 2},
            {2 * HalfWidth, StageHeight, HalfLength - StageFront}, Night.Lighter(.06f));
    // The half turn points the rounded front towards the audience, since z runs from the stage's
    // front to the north here.
    const auto turned = kit.At({}, 180);
    kit.Lathe({}, {{ThrustRadius, 0}, {ThrustRadius, StageHeight}, {0, StageHeight}},
              Night.Lighter(.06f), 28, 180);
  }
  const auto top = kit.At({0, StageHeight + .004f, 0});
  kit.Tiled({-HalfWidth, 0, 0}, {2 * HalfWidth, 0, 0}, {0, 0, HalfLength - StageFront}, 2.2f,
            0x6a58a4, Patterns::Planks());
  Decal(kit, {}, {4.8f, 4.8f}, Paint(0xffe6a8, .5f), Signs::StarChart());
  // A line of light along the edge, and dots below it.
  const auto edge = [](float t) {
    const float x = (t * 2 - 1) * HalfWidth;
    // In front of the thrust the line follows the circle x² + z² = ThrustRadius², beside it the
    // straight front. The test also keeps the root from getting a negative number.
    const float out =
        std::abs(x) < ThrustRadius ? std::sqrt(ThrustRadius * ThrustRadius - x * x) : 0;
    return Vector3{x, -.05f, -out - .02f};
  };
  kit.Sweep(edge, .045f, Paint(0xffc8e0, 1), 96, 4);
  for (float t = .01f; t < 1; t += .0165f) {
    kit.Ball(edge(t) - Vector3{0, .42f, 0}, .05f, Bulb, 4);
  }
  for (const float x : {-8.f, -4.f, 0.f, 4.f, 8.f}) {
    kit.Lamp({x, 1.6f, x == 0 ? -2.f : 1}, 0xff9ad0, 1.3f, 5.5f);
  }
}

// Speakers that hang in a bow, as at real concerts.
void SpeakerArray(Kit& kit, Vector3 top, float yaw) {
  const auto here = kit.At(top, yaw);
  kit.Rod({0, 0, 0}, {0, 2.5f, 0}, .03f, Iron, 3);
  float y = 0, z = 0;
  for (int i = 0; i < 7; ++i) {
    const float lean = i * 4.f;
    // y and z add up from box to box while the lean grows by 4 degrees, so the boxes hang in a
    // bow: the last is 3.22 below the top, about .6 further back, and leans 24 degrees.
    y -= .46f, z -= Sin(lean) * .42f;
    const auto box = kit.At({0, y, z}, 0, lean);
    kit.Box({}, {1.15f, .42f, .6f}, Ink, .03f);
    kit.Panel({0, .06f, .31f}, {1, .3f}, Night.Lighter(.25f), Patterns::Slats());
  }
}

void Truss(Kit& kit, float z, float y, float halfWidth) {
  for (const Vector3& corner : {Vector3{0, .22f, .2f}, {0, .22f, -.2f}, {0, -.18f, 0}}) {
    kit.Rod(corner + Vector3{-halfWidth, y, z}, corner + Vector3{halfWidth, y, z}, .04f, Slate, 4);
  }
  // One turn of the zigzag is .8 long. Stopping .1 early keeps rounding errors in x from starting
  // another turn past the end: a half width of 9.6 gives 24.
  for (float x = -halfWidth; x < halfWidth - .1f; x += .8f) {
    kit.Rod({x, y - .18f, z}, {x + .4f, y + .22f, z + .2f}, .02f, Slate, 3);
    kit.Rod({x + .4f, y + .22f, z + .2f}, {x + .8f, y - .18f, z}, .02f, Slate, 3);
  }
}

Picture IdleScreen() {
  return {"lantern hall", 4, 2, [](Brush& brush) {
            brush.Ground(0x241c58);
            brush.Fade(-9, -9, 420, 220, 0x2c2270, 0x8c3c90);
            for (int i = 0; i < 26; ++i) {
              const float x = brush.Roll(0, 400), y = brush.Roll(0, 200), r = brush.Roll(3, 10);
              const Paint paper = i % 2 ? Paint(0xffb058) : Paint(0xff7858);
              brush.Oval(x, y, r * 1.7f, r * 2, paper.Faded(.18f));
              brush.Oval(x, y, r, r * 1.25f, paper.Faded(.85f));
            }
            brush.Text("灯りホール", 200, 96, 50, White, 360);
            brush.Text("THE LANTERN HALL", 200, 136, 20, 0xffe28a, 300);
          }};
}

void Backdrop(Kit& kit) {
  const auto north = kit.At({0, 0, HalfLength}, 180);
  {
    const auto fine = kit.CutTo(1.5f);
    kit.Block({0, 0, -.5f}, {2 * HalfWidth, EavesHeight, 1});
    kit.Tiled({HalfWidth, 0, 0}, {-2 * HalfWidth, 0, 0}, {0, EavesHeight, 0}, 2.4f, Night,
              Patterns::Stripes());
    for (const float side : {-1, 1}) {
      // To where the arcades begin.
      const auto wing = kit.At({side * -HalfWidth, 0, 4.2f}, side * 90);
      kit.Tiled({4.2f, 0, 0}, {-8.4f, 0, 0}, {0, EavesHeight, 0}, 2.4f, Night, Patterns::Stripes());
    }
  }
  kit.Box({0, ScreenFoot - .14f, .25f}, {ScreenWidth + .3f, ScreenHeight + .28f, .2f}, Ink, .05f);
  kit.Panel({0, ScreenFoot, .37f}, {ScreenWidth, ScreenHeight}, Backlit, IdleScreen());
  kit.Mark("screen", {0, ScreenFoot + ScreenHeight / 2, .42f});
  // The ring stands on the stage and runs over the top of the screen.
  const auto ring = [](float radius, float z) {
    return [=](float t) {
      // t from 0 to 1 runs from -49.5 to 229.5 degrees, so the ring covers 279 degrees and is open
      // at the bottom, where it meets the stage.
      const float angle = (t * 1.55f - .275f) * 180;
      return Vector3{-Cos(angle) * radius,
                     ScreenFoot + ScreenHeight / 2 - .25f + Sin(angle) * radius, z};
    };
  };
  // Taken after the screen is made, so the part holds just the two hoops and their lamp. Life
  // names it as stageRoot.
  const auto part = kit.Part("ring");
  kit.Sweep(ring(RingRadius, .8f), .2f, 0xb8323c, 40, 7);
  kit.Sweep(ring(RingRadius - .28f, .86f), .07f, Paint(0xffd890, 1), 40, 5);
  kit.Lamp({0, 6, 3}, 0xffb0d8, 1.6f, 8);
}

// What is there once the roof is gone.
void City(Kit& kit) {
  // Effects in the commission below switches this part off by name, so the city is hidden at the
  // start.
  const auto part = kit.Part("city");
  const auto beyond = kit.Shown(Reach::Backdrop);
  for (int i = 0; i < 26; ++i) {
    // The towers are 13.8 degrees apart and shift by up to 4 either way, so two neighbours keep at
    // least 5.8 between their middles.
    const float yaw = i * 360.f / 26 + kit.Roll(-4, 4), far = kit.Roll(38, 62);
    Tower(kit, Toward(yaw, far), {kit.Roll(6, 11), kit.Roll(14, 30), kit.Roll(6, 11)},
          Paint(i % 3 ? 0x4c4490 : 0x64508c), yaw);
  }
  BigWheel(kit, {-9, 0, 44}, 17);
}

void Build(Kit& kit) {
  Ground(kit);
  Sides(kit);
  SouthWall(kit);
  Platform(kit);
  Backdrop(kit);
  Roof(kit);
  City(kit);
  Truss(kit, StageFront - .6f, TrussHeight, 9.6f);
  Truss(kit, HalfLength - 3, TrussHeight + .5f, 8);
  for (const float side : {-1, 1}) {
    SpeakerArray(kit, {side * 9.4f, 8.6f, StageFront - .3f}, 180 + side * 14);
    kit.Block({side * (HalfWidth - .4f), 0, HalfLength - 5}, {1, 9, 12});
  }
  kit.Mark("spawn", {0, 0, -12});
}

// The regulars on the balconies: two rows on each side, in which the same faces come back only
// after some steps.
std::string Regulars() {
  // Six faces make up one block of 6 * .82 = 4.92, and the block is repeated four times along the
  // balcony. Over two sides and two rows that is 24 different fans in 96 places.
  constexpr int InARow = 6, Times = 4;
  constexpr float Apart = .82f;
  std::string lines;
  int fan = 0;
  for (const float side : {-1.f, 1.f}) {
    for (const int row : {0, 1}) {
      for (int seat = 0; seat < InARow; ++seat) {
        // Numbers run from 1 to 24 across both sides. They pick the random seed and also the
        // model, so fans/fan_1.glb to fans/fan_24.glb have to exist.
        const std::string seed = std::to_string(++fan);
        lines +=
            "object regulars at=" + Text(side * (10.5f + row) - .5f) + "," +
            Text(BalconyHeight + .9f + row * .35f) + "," + Text(-17.4f + seat * Apart) +
            "\n  CrowdRenderer body=fan randomSeed=" + seed + "\n    crowd standInBlock=1," +
            std::to_string(Times) + " standPitch=1," + Text(InARow * Apart) +
            " standPosRange=0.03 blockCount=1,1 meshHeight=1.5\n  object model model=fans/fan_" +
            seed + ".glb\n    node fan\n      set MeshRenderer shader=Crowd\n";
      }
    }
  }
  return lines;
}

// The three roots are the names given to kit.Part in City, Roof and Backdrop; a part renamed there
// has to be renamed here too. It ends in a newline because the lines of Regulars are appended
// directly.
constexpr const char* Life = R"(LumbrelShibuyaStage cityRoot=city roomRoot=roof stageRoot=ring
object mainLight turn=50,0,0
  Light type=directional intensity=0
LiveGlobalObject mainDirectionalLight=mainLight
)";

const Commission hall("places/lantern_hall", [](Work& work) {
  MakePlace(work, {.Bundle = "LanternHall",
                   .Name = "lantern_hall",
                   .Build = Build,
                   .Day = "Environment mood=room sky=none sunLight=0,0,0 skyLight=0.2,0.17,0.42 "
                          "groundLight=0.24,0.15,0.3 shadowReach=0 lamps=0.85 glow=1 bloom=0.8\n",
                   .Effects = "node city active=false\n",
                   .Life = Life + Regulars(),
                   .BakeReach = 2,
                   .FarDistance = 0});
});

}  // namespace
}  // namespace Zorvan::Studio
