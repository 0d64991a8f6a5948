/*
 * Makes the screens and clues of a riddle room in two halves that must agree: BuildScreen models a
 * screen's frame and portrait in the kit, while LifeOf writes the lines for the objects that act
 * there. Both work from the same HostScreen, so a room should give the same values to each, or the
 * film will not cover the portrait. For a clue there are lines alone; its model is left to the
 * room. Nothing is kept between calls.
 */
#include "studio/places/riddle/RiddleThings.h"

#include <algorithm>
#include <cmath>

#include "engine/math/Math.h"
#include "studio/places/Palette.h"
#include "studio/rooms/kit/Lines.h"

namespace Zorvan::Studio {

namespace {

using namespace Palette;

// Height by width: a screen 3.2 metres wide is 1.8 high.
constexpr float Shape = 9.f / 16;

// Professor Hoo, as simple as a sign.
Picture Portrait() {
  // Drawn on a sheet of 400 by 300 with y going down. Later shapes cover earlier ones, so the ears
  // come before the head, which hides their roots.
  return {"host portrait", 4, 3, [](Brush& brush) {
            brush.Ground(0x2c2454);
            for (int i = 0; i < 40; ++i)
              brush.Dot(brush.Roll(0, 400), brush.Roll(0, 300), brush.Roll(.8f, 2.2f), 0xa898ff);
            brush.Text("？", 66, 120, 96, Paint(0xffd060).Faded(.5f));
            brush.Text("？", 336, 190, 70, Paint(0xffd060).Faded(.35f));
            brush.Oval(200, 262, 112, 118, 0x8c7cc8);
            brush.Oval(200, 285, 74, 76, 0xf4ecff);
            brush.Shape({{100, 96}, {148, 116}, {108, 160}}, 0x7a6ab4);
            brush.Shape({{300, 96}, {252, 116}, {292, 160}}, 0x7a6ab4);
            brush.Oval(200, 164, 100, 72, 0x8c7cc8);
            // The rings of an eye shift towards the beak, 42, 40, then 38 from the middle, which
            // makes him look at the viewer. The glint is moved by +6 in both eyes, not mirrored,
            // as if from one light.
            for (const float side : {-1, 1}) {
              brush.Dot(200 + side * 42, 164, 41, 0xf4ecff);
              brush.Dot(200 + side * 40, 164, 29, 0xffd060);
              brush.Dot(200 + side * 38, 164, 18, Ink);
              brush.Dot(200 + side * 38 + 6, 157, 6, White);
            }
            brush.Shape({{187, 182}, {213, 182}, {200, 212}}, 0xffb040);
            brush.Shape({{92, 84}, {200, 52}, {308, 84}, {200, 116}}, 0x4a3c88);
            brush.Line({{200, 84}, {286, 92}, {286, 124}}, Gold, 4);
            brush.Dot(286, 128, 7, Gold);
          }};
}

// Has neither indent nor line end, so that callers can add more settings to the same line, as
// Closely does. The point is where the eye is, in the place's coordinates.
std::string LookAt(Vector3 from, float away) {
  return "CameraLookAtObject distanceToCamera=" + Written(away) +
         " povCameraTarget=" + Written(from);
}

std::string ObjectLine(const std::string& name, Vector3 at, float yaw) {
  return "object " + name + " at=" + Written(at) + " turn=0," + Written(yaw) + ",0\n";
}

// The film's quad starts inactive and hangs .03 before the middle, in front of the portrait that
// BuildScreen puts at .01. For a width of 3.2 the eye stands 3.68 away.
std::string Screen(const HostScreen& screen) {
  const Vector3 out = Toward(screen.Yaw);
  const float away = screen.Width * 1.15f, height = screen.Width * Shape;
  // The picture just fills an upright phone from edge to edge.
  return ObjectLine("hostScreen", screen.Middle + out * .03f, screen.Yaw) +
         "  RiddleDisplayController videoPlayer=screen audioSource=screen\n"
         "  object screen active=false turn=0,180,0 scale=" +
         Written(Vector3{screen.Width, height, 1}) +
         "\n    MeshRenderer shape=quad shader=Unlit shadows=off\n"
         "    AudioEmitter minDistance=5 maxDistance=20\n    VideoPlayer\n"
         "  object view own-layer=Hidden\n    BoxCollider size=" +
         Written(Vector3{screen.Width * .52f, height, .02f}) + " trigger=true\n    " +
         LookAt(screen.Middle + out * away, away) + "\n";
}

// The first box is what must be seen, and half as wide as the picture; the second is the zone, which
// who walks up to the end of a wide picture is in as well.
std::string Closely(const Clue& clue) {
  // Narrow pictures still get a zone of 1.1 metres; from a width of 1.375 on, the zone grows with
  // the picture, to 1.6 for a width of 2.
  const float zone = std::max(1.1f, clue.Width * .8f);
  const float height = clue.Height > 0 ? clue.Height : clue.Width * .75f;
  // The angle by which the eye must look down to meet the middle: a rise of .1 at a distance of 1
  // gives about 5.7 degrees. The 180 added to the yaw below turns the eye back to the clue.
  const float down = std::atan2(clue.Rise, clue.Away) * Math::ToDegrees;
  const Vector3 eye = clue.Middle + Toward(clue.Yaw, clue.Away) + Vector3{0, clue.Rise, 0};
  // Boxes are relative to the clue, so 1 - Middle.Y sets the zone's centre one metre above y = 0
  // however high the clue hangs; it reaches from .1 to 1.9. The box called room, which
  // povCameraConfineVolume names, spans .18 to 1.02 of the distance and so just holds the eye.
  return ObjectLine(clue.Name, clue.Middle, clue.Yaw) +
         "  BoxCollider size=" + Written(Vector3{clue.Width / 2, height, .02f}) +
         " trigger=true\n  BoxCollider center=" +
         Written(Vector3{0, 1 - clue.Middle.Y, clue.Before}) +
         " size=" + Written(Vector3{zone, 1.8f, clue.Depth}) + " trigger=true\n  " +
         LookAt(eye, clue.Away) + " povCameraConfineVolume=room\n" +
         "  RiddleRoomItemPovCameraSetting povMax=72 povLandscapeMax=60 rotate=" +
         Written(Vector3{down, clue.Yaw + 180, 0}) + "\n" +
         "  object room own-layer=Hidden\n    BoxCollider center=" +
         Written(Vector3{0, clue.Rise / 2, clue.Away * .6f}) +
         " size=" + Written(Vector3{clue.Width, clue.Width + clue.Rise, clue.Away * .84f}) +
         " trigger=true\n";
}

}  // namespace

void BuildScreen(Kit& kit, const HostScreen& screen, Paint frame) {
  const auto here = kit.At(screen.Middle, screen.Yaw);
  const float width = screen.Width, height = width * Shape;
  // Layers come forward in small steps so that no two share a plane: the frame ends at -.01, the
  // dark edge at .005, then follow the panel at .006 and the portrait at .01.
  kit.Box({0, -height / 2 - .12f, -.07f}, {width + .24f, height + .24f, .12f}, frame, .05f);
  kit.Box({0, -height / 2 - .05f, -.005f}, {width + .1f, height + .1f, .02f}, Ink);
  // The portrait is less wide than the films.
  kit.Panel({0, -height / 2, .006f}, {width, height}, 0x2c2454);
  // At a width of 3.2 the portrait is 2.4 wide, and the dark panel shows for .4 on either side.
  kit.Panel({0, -height / 2, .01f}, {height * 4 / 3, height}, Backlit, Portrait());
  kit.Lamp({0, 0, .9f}, 0xb8a8ff, 1.2f, 4);
}

// Needs at least one screen, since front() of an empty list is undefined. The clues may be empty.
std::string LifeOf(const std::vector<HostScreen>& screens, const std::vector<Clue>& clues) {
  std::string text = "object host tag=Effect at=" +
                     Written(screens.front().Middle + Toward(screens.front().Yaw, .3f)) + "\n";
  for (const HostScreen& screen : screens) text += Screen(screen);
  for (const Clue& clue : clues) text += Closely(clue);
  return text;
}

}  // namespace Zorvan::Studio
