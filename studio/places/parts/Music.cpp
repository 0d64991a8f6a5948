/*
 * Builds the things of a stage or singing room: notes, screens, loudspeakers, microphones and
 * spotlights, and the picture of piano keys. Round parts are lathes around the local y axis, so a
 * tilted scope is what aims them.
 */
#include "studio/places/parts/Music.h"

#include "studio/places/Palette.h"
#include "studio/places/parts/Lights.h"

namespace Zorvan::Studio {

using namespace Palette;

namespace {

// What a screen shows while nobody sings.
Picture IdleScreen() {
  return {"idle screen", 4, 2, [](Brush& brush) {
            brush.Ground(0x2a2060);
            brush.Fade(-9, -9, 420, 220, 0x3a2c8c, 0x8c4aa0);
            // Sixteen notes at even steps from 14 to 389 cross the picture's 400 units; only their
            // height is rolled. The text comes later, to stay readable over them.
            for (int i = 0; i < 16; ++i) {
              const float x = 14 + i * 25.f, y = brush.Roll(20, 180);
              const Paint note = Candy(i).Faded(.55f);
              brush.Oval(x, y, 6, 4.4f, note, -20);
              brush.Box(x + 4.2f, y - 22, 1.8f, 22, note);
              brush.Line({{x + 5, y - 21}, {x + 12, y - 13}}, note, 2.6f);
            }
            brush.Text("次に歌うのはだれ？", 200, 92, 38, White, 360);
            brush.Text("WHO SINGS NEXT?", 200, 130, 18, 0xffe28a, 300);
          }};
}

}  // namespace

void MusicNote(Kit& kit, Vector3 head, float size, Paint paint) {
  const auto here = kit.At(head);
  const auto scaled = kit.Scaled(size);
  {
    // The block ends the tilt after the head, so stem and flag stay upright.
    const auto tilted = kit.At({}, 0, 0, 22);
    kit.Egg({}, {.2, .14, .09}, paint, 12);
  }
  kit.Rod({.17, .04, 0}, {.17, .82, 0}, .035f, paint, 8);
  const auto flag = [](float t) {
    return Vector3{.17f + .3f * t * (1.3f - t * .5f), .8f - .42f * t, 0};
  };
  kit.Sweep(
      flag, [](float t) { return .06f * (1.15f - t); }, paint, 8, 8);
}

void WallScreen(Kit& kit, const char* marker, Vector3 foot, Vector2 size, Paint frame) {
  kit.Box(foot - Vector3{0, .09f, 0}, {size.X + .2f, size.Y + .18f, .1f}, frame, .04f);
  kit.Panel(foot + Vector3{0, 0, .056f}, size, Backlit, IdleScreen());
  // The mark is at the screen's centre and .019 before the idle picture, which itself lies .006
  // before the frame.
  kit.Mark(marker, foot + Vector3{0, size.Y / 2, .075f});
}

void Loudspeaker(Kit& kit, Vector3 foot, float yaw, Paint cone) {
  const auto here = kit.At(foot, yaw);
  {
    const auto solid = kit.Solid();
    kit.Box({}, {.85, 1.7, .6}, Ink, .05f);
  }
  for (const float y : {.5f, 1.25f}) {
    // The quarter turn points the lathes out of the box, so their heights now count forwards from
    // just before its front at .3.
    const auto turned = kit.At({0, y, .31}, 0, 90);
    kit.Lathe({}, {{.32, 0}, {.28, .02}}, cone.Glowing(1), 16);
    kit.Lathe({}, {{.28, .02}, {.1, 0}, {0, .05}}, 0x686c98, 16);
  }
}

void MicrophoneStand(Kit& kit, Vector3 foot, Paint head) {
  const auto here = kit.At(foot);
  kit.Lathe({}, {{.2, 0}, {.19, .03}, {.018, .05}, {.014, 1.02}}, Stone, 12);
  const auto tilted = kit.At({0, 1.04, 0}, 0, -28);
  kit.Lathe({}, {{.018, -.02}, {.028, .15}}, Ink, 10);
  kit.Ball({0, .19, 0}, .052f, head, 10);
}

void Spotlight(Kit& kit, Vector3 at, float lean, Paint colour, float reach) {
  const auto here = kit.At(at, 0, lean);
  kit.Lathe({}, {{.19, -.35}, {.13, 0}, {0, .05}}, Iron, 10);
  kit.Ball({0, -.33, 0}, .15f, colour.Glowing(1));
  // The lamp sits far down the beam, not in the housing: with a reach of 5 it is 4.3 below.
  kit.Lamp({0, .7f - reach, 0}, colour, 2.2f, reach);
  // LightBeam takes its start and height from the kit's frame, so this scope must be open at the
  // call.
  const auto below = kit.At({0, -.34f, 0});
  LightBeam(kit, reach * .8f, colour);
}

Picture PianoKeys() {
  return {"piano", 2, 1, [](Brush& brush) {
            brush.Ground(0x8a84a0);
            // Keys 0 to 6 fill the 200 units, each 200 / 7 wide; -1 and 7 fall just outside.
            for (int key = -1; key < 8; ++key)
              brush.Box(key * 200 / 7.f + .8f, -9, 200 / 7.f - 1.6f, 109, White, 3);
            // Each number is a border between white keys. Leaving out 3 gives the two and three
            // black keys of an octave from C.
            for (const int key : {1, 2, 4, 5, 6})
              brush.Box(key * 200 / 7.f - 8, -9, 16, 70, Ink, 2.5f);
          }};
}

}  // namespace Zorvan::Studio
