/*
 * Carries out what a visitor does in the pavilion, by finding a thing by name, standing beside it
 * and tapping its middle. UseThing builds on StandAtThing, and the toolbox and the questions build
 * on UseThing. Guide and lever are loops instead, which act again until their control is gone.
 */
#include "tour/PavilionSteps.h"

#include <algorithm>
#include <cmath>

#include "app/events/expo/pavilion/InteractableViewObject.h"
#include "engine/core/SceneManager.h"
#include "engine/math/Math.h"
#include "engine/physics/BoxCollider.h"
#include "tour/ThingSteps.h"

namespace Zorvan {

namespace {

constexpr const char* Noted = "notePanel/noteButton";
// Indexed by keyItem - 1, so items run from 1 to 7; 1 stands for choice1Button and 2 for
// choice2Button.
constexpr int RightAnswers[] = {1, 2, 1, 2, 1, 2, 1};
// Beyond it lie the rails of the station.
constexpr float PlatformEdge = -3.9f;

// The box's centre is relative to the thing, so it is turned and moved with it. A thing without a
// box counts as having its middle 0.9 above its origin.
Vector3 MiddleOf(const SceneObject& thing) {
  const auto* box = thing.Get<BoxCollider>();
  const Vector3 middle = box ? box->Center : Vector3{0, .9f, 0};
  return thing.Position() + thing.Rotation().Rotate(middle);
}

}  // namespace

// The first wait matters: before the guide speaks there is no button, and the loop would take that
// for the end. A button that can't be pressed yet is left for the next round.
void HearTheGuide(Visitor& visitor) {
  visitor.WaitFor(Next);
  visitor.Until(
      [&] {
        if (visitor.CanPress(Next)) visitor.Press(Next);
        return !visitor.Find(Next);
      },
      "the guide's last words");
}

// Stands 2.2 in front and 1.1 to the side. A middle at (-3, 0.9, 0) facing +X gives the place
// (-0.8, 0, 1.1) and a heading of about -117 - 12 = -129 degrees.
void StandAtThing(Visitor& visitor, const std::string& name) {
  const SceneObject* thing = ThingNamed<InteractableViewObject>(visitor, name);
  const Vector3 at = MiddleOf(*thing);
  const bool isOnTheRails = at.X < PlatformEdge - 1;
  Vector3 place = at + thing->Forward() * 2.2f + Vector3{0, 0, at.Z > 6 ? -1.1f : 1.1f};
  // A thing beyond X -4.9 is looked at from the platform's edge. The heading is worked out
  // afterwards, so it still points at the thing.
  if (isOnTheRails) place.X = PlatformEdge;
  const Vector3 way = at - place;
  visitor.StandAt(place.WithY(0), std::atan2(way.X, way.Z) * Math::ToDegrees - 12);
}

void UseThing(Visitor& visitor, const std::string& name) {
  StandAtThing(visitor, name);
  visitor.TapInWorld(MiddleOf(*ThingNamed<InteractableViewObject>(visitor, name)));
}

void BringTheToolbox(Visitor& visitor) {
  for (const char* thing : {"toolbox_1", "worker_1"}) {
    UseThing(visitor, thing);
    visitor.Tap(Noted);
  }
}

void Inspect(Visitor& visitor, int keyItem, bool isRight) {
  UseThing(visitor, "keyItem_" + std::to_string(keyItem));
  // Item 2 has the answer 2: with isRight the comparison is false and the second choice is tapped,
  // without it true and the first.
  const bool isFirst = (RightAnswers[keyItem - 1] == 1) == isRight;
  visitor.Tap(isFirst ? "choice1Button" : "choice2Button");
  visitor.Tap("feedbackView/closeButton");
}

void WorkTheLever(Visitor& visitor) {
  StandAtThing(visitor, "pointSwitch_1");
  const Vector3 lever = MiddleOf(*ThingNamed<InteractableViewObject>(visitor, "pointSwitch_1"));
  // The panel must be there as soon as she stands at the lever, since a missing panel ends the
  // loop at once.
  visitor.Until(
      [&] {
        if (visitor.Find("clickProgressPanel")) visitor.TapInWorld(lever);
        return !visitor.Find("clickProgressPanel");
      },
      "the turtle's freedom", 140);
}

}  // namespace Zorvan
