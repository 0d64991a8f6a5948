/*
 * Steps for the guided tour of the Expo: hearing the professor out, walking up to him, opening and
 * closing the binder, and fetching the first stamp. They keep no state of their own and read the
 * progress from the controls on the screen, so a step must be called when its control is there or
 * about to come.
 */
#include "tour/ExpoTourSteps.h"

#include <cmath>

#include "app/events/expo/tutorial/ExpoTutorialDoctorNPCController.h"
#include "engine/core/SceneManager.h"
#include "engine/math/Math.h"
#include "tour/MenuSteps.h"
#include "tour/NpcSteps.h"

namespace Zorvan::ExpoTour {

namespace {

constexpr int FirstStamp = 136;

}  // namespace

bool IsTalking(const Visitor& visitor) {
  return visitor.Find("talk/serifText") != nullptr;
}

// Presses nextButton until next/backButton can be pressed, then presses that one and waits until
// the words are gone.
void Listen(Visitor& visitor) {
  visitor.Until([&] { return IsTalking(visitor); }, "the professor's words");
  // The object is held so that the end is read from these very words; an empty reference counts as
  // the end too.
  const Ref<SceneObject> words = visitor.Find("talk/serifText");
  // Whoever taps once more than he has to say has ended the talk.
  for (int taps = 0; words && !visitor.CanPress("next/backButton"); ++taps) {
    // The count rises in each round, whether or not nextButton could be pressed. With steps of
    // 0.3, the error comes after 51 rounds, or 15.3 in all.
    if (taps > 50) throw DriveError("the professor goes on and on");
    if (visitor.CanPress("nextButton")) visitor.Press("nextButton");
    visitor.Step(0.3);
  }
  if (words) visitor.Press("next/backButton");
  visitor.Until([&] { return !words || !words->IsActive(); }, "the end of the talk");
}

// Needs a scene that has the professor in it, since the result of the search is used at once.
void AskProfessor(Visitor& visitor) {
  const SceneObject* professor =
      visitor.GetApp().Scenes().FindFirst<ExpoTutorialDoctorNPCController>()->Owner();
  const Vector3 place = professor->Position() + professor->Forward() * 1.7f;
  visitor.WalkTo(place);
  // From behind, the visitor would hide him.
  const Vector3 way = professor->Position() - place;
  // The heading towards him, less 22 degrees. If he stands at the origin and looks along +Z, place
  // is (0, 0, 1.7), way is (0, 0, -1.7), the angle is 180 and the visitor stands at 158.
  visitor.StandAt(place, std::atan2(way.X, way.Z) * Math::ToDegrees - 22);
  visitor.TapInWorld(professor->Position() + Vector3{0, 0.9f, 0});
}

void OpenBinder(Visitor& visitor) {
  OpenMenu(visitor, "SideMenuExpoBinderButton");
}

void CloseBinder(Visitor& visitor) {
  visitor.Tap("LandscapeStampCardView(Clone)/backButton");
}

void GetStamp(Visitor& visitor) {
  StandBefore(visitor, FirstStamp);
  TapNpc(visitor, FirstStamp);
  visitor.WaitFor("itemNameText");
  visitor.Tap("okButton");
  visitor.Tap("backButton");
}

}  // namespace Zorvan::ExpoTour
