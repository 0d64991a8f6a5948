/*
 * Models a wall-mounted topic wheel and the scene text that makes it work. Build lays down the
 * backing disc, rim and bulbs, then calls Wheel and Pointer, which put their shapes in the named
 * parts "wheel" and "pointer". .Life refers to those same names, and SlotLines and SlotNames
 * supply the matching text objects. OnWheel is the shared polar mapping that keeps slices, pegs,
 * bulbs and labels aligned.
 */
#include <array>

#include "studio/places/parts/Lights.h"
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

// Slice angles, bulb count and label names follow from this value, but SlotPaints needs a colour
// for each slot: too few would leave default paints, too many would not compile.
constexpr int Slots = 8;
constexpr float SlotDegrees = 360.f / Slots;
constexpr float WheelRadius = .54f, RimRadius = .6f, TextRadius = .385f;
constexpr Vector3 Board{0, .72, .06};
constexpr std::array<Paint, Slots> SlotPaints{0xffa0b0, 0xffc490, 0xffe48c, 0xbce8a0,
                                              0x94e0d4, 0xa0d0fc, 0xbcb0fc, 0xf8b0e4};

// Clockwise from the top, as seen from the front.
Vector3 OnWheel(float degrees, float radius, float z) {
  // The minus sign is needed because +x is on the viewer's left: 90 degrees gives x = -radius, the
  // viewer's right.
  return {-Sin(degrees) * radius, Cos(degrees) * radius, z};
}

void Ring(Kit& kit, float radius, float z, float thickness, Paint paint) {
  // One full turn as t goes from 0 to 1, so the tube's ends meet.
  kit.Sweep([=](float t) { return OnWheel(t * 360, radius, z); }, thickness, paint, 48, 8);
}

void Wheel(Kit& kit) {
  // Open until the function returns, so everything below belongs to the part that .Life names as
  // rotatableObject.
  const auto wheel = kit.Part("wheel");
  for (int i = 0; i < Slots; ++i) {
    const float middle = i * SlotDegrees;
    kit.Surface(
        6, 3,
        [=](float u, float v) {
          // u sweeps one slice around its middle and v runs from hub to edge; slot 0 covers -22.5
          // to 22.5 degrees, centred at the top.
          return OnWheel(middle + (u - .5f) * SlotDegrees, v * WheelRadius, .1f);
        },
        SlotPaints[i].Glowing(.45f));
    // Dividers and pegs sit on the boundary between this slice and the next, so each boundary is
    // drawn once.
    const float edge = middle + SlotDegrees / 2;
    kit.Rod(OnWheel(edge, .1f, .1f), OnWheel(edge, WheelRadius, .1f), .007f, Linen);
    kit.Ball(OnWheel(edge, WheelRadius - .03f, .115f), .02f, Brass, 8);
  }
  Ring(kit, WheelRadius, .1f, .014f, Linen);
  kit.Egg({0, 0, .1}, {.11, .11, .045}, Linen, 16);
  PlumpStar(kit, {0, 0, .145}, .085f, Brass);
}

void Pointer(Kit& kit) {
  // Shapes below are placed relative to this point near the top of the rim, at height .58.
  const auto here = kit.At({0, RimRadius - .02f, .15});
  const auto part = kit.Part("pointer");
  kit.Triangle({.06, .06, .012}, {-.06, .06, .012}, {0, -.12, .012}, Clay);
  kit.Egg({0, .055, 0}, {.066, .05, .03}, Coral, 12);
  kit.Sweep(
      [](float t) {
        // Runs down from .06 to -.11 while the radius shrinks from .061 to .006, giving a pointed
        // drop.
        return Vector3{0, .06f - t * .17f, 0};
      },
      [](float t) { return .055f * (1 - t) + .006f; }, Coral, 8, 10);
}

void Build(Kit& kit) {
  const auto disc = [](float u, float v) { return OnWheel(u * 360, v * RimRadius, .05f); };
  kit.Surface(32, 1, disc, Navy);
  Ring(kit, RimRadius, .07f, .05f, Lilac);
  for (int i = 0; i < 2 * Slots; ++i) {
    // Bulbs are 22.5 degrees apart; the one at the top is left out, where the pointer sits.
    if (i != 0)
      kit.Ball(OnWheel(i * SlotDegrees / 2, RimRadius, .118f), .017f, Mustard.Glowing(1), 8);
  }
  Wheel(kit);
  Pointer(kit);
  for (const float x : {-.4f, .4f})
    kit.Rod({x, .4, .05}, {x, Board.Y + .04f, .05}, .022f, Brass, 8);
  kit.Box(Board - Vector3{0, 0, .015f}, {1.24, .38, .07}, Lilac, .032f);
  kit.Box(Board + Vector3{0, .035f, .012f}, {1.15, .31, .05}, Linen.Glowing(.6f), .02f);
  for (const float x : {-.6f, .6f}) PlumpStar(kit, Board + Vector3{x, .36f, .05f}, .07f, Brass);
}

std::string SlotLines() {
  std::string lines = "node wheel\n";
  for (int i = 0; i < Slots; ++i) {
    // Indentation nests theme_i under slot_i under the wheel, so the labels belong to the turning
    // node. Slot 2 is at 90 degrees: x = -.385, y about 0, turned by 90 to point outward.
    lines += "  object slot_" + std::to_string(i) +
             " at=" + Written(OnWheel(i * SlotDegrees, TextRadius, .112f)) + " turn=0,0," +
             Written(i * SlotDegrees) + "\n    object theme_" + std::to_string(i) +
             " turn=0,180,0\n      WorldText fontSize=0.043 maxWidth=0.27 color=#343868\n";
  }
  return lines;
}

std::string SlotNames() {
  std::string names;
  // Gives "theme_0;theme_1" and so on, with no trailing separator; the names must match the
  // objects SlotLines writes.
  for (int i = 0; i < Slots; ++i) names += (i ? ";theme_" : "theme_") + std::to_string(i);
  return names;
}

// A wheel of things to talk about.
const Furniture roulette(
    {.Name = "roulette",
     .Build = Build,
     .Stands = Stands::OnWall,
     .Life = Outlined + SlotLines() +
             "InteractableRouletteCameraController roulette=.\n"
             "InteractableRoulette outlines=look rotatableObject=wheel pointerObject=pointer "
             "interactableRouletteCameraController=. talkThemeTextList=" +
             SlotNames() + R"(
node pointer
  RoulettePointer
object virtualCamera active=false
  VirtualCamera
    lens fieldOfView=66
object activateCollider layer=InteractableRange
  BoxCollider center=0,-0.4,1.3 size=3,2.6,2.6 trigger=true
object interactCollider layer=InteractionObject active=false
  BoxCollider center=0,0.2,0.1 size=1.3,1.7,0.2 trigger=true
object judgedTalkTheme at=0,0.91,0.12 turn=0,180,0
  WorldText fontSize=0.092 maxWidth=1.08 color=#343868
object fxRouletteStar at=0,0.9,0.2 turn=90,0,0
  ParticleSystem picture=star loop=false playOnStart=false duration=1 emissionRate=0 bursts=0,34,34 shape=circle radius=0.3 startLifetime=0.9,1.6 startSpeed=0.7,1.7 drag=1.6 gravity=0.12 startSize=0.08,0.2 startRotation=0,72 spin=-160,160 endSize=0.4 startColor=#ffd23c,#ffe88a,#ff9cbc,#9cd8ff colorOverLifetime=#ffffff,#ffffff,#ffffff,#ffffff00
  object sparkles
    ParticleSystem picture=sparkle isAdditive=true loop=false playOnStart=false duration=1 emissionRate=30 bursts=0,20,20 shape=circle radius=0.6 startLifetime=0.4,0.9 startSpeed=0.1,0.4 startSize=0.08,0.18 startColor=#fff2c0 colorOverLifetime=#ffffff00,#ffffff,#ffffff00
)"});

}  // namespace
}  // namespace Zorvan::Studio
