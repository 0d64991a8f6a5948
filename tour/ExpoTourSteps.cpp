#include "tour/ExpoTourSteps.h"

#include "app/events/expo/tutorial/ExpoTutorialDoctorNPCController.h"
#include "engine/core/SceneManager.h"
#include "tour/NpcSteps.h"

namespace Zorvan::ExpoTour {

namespace {

constexpr int FirstStamp = 136;

}  // namespace

bool IsTalking(const Visitor& visitor) {
  return visitor.Find("talk/serifText") != nullptr;
}

void Listen(Visitor& visitor) {
  visitor.Until([&] { return IsTalking(visitor); }, "the professor's words");
  while (!visitor.CanPress("next/backButton")) {
    if (visitor.CanPress("nextButton")) visitor.Press("nextButton");
    visitor.Step(0.3);
  }
  visitor.Press("next/backButton");
  visitor.Step(0.5);
}

void AskProfessor(Visitor& visitor) {
  const SceneObject* professor =
      visitor.GetApp().Scenes().FindFirst<ExpoTutorialDoctorNPCController>()->Owner();
  visitor.WalkTo(professor->Position() + professor->Forward() * 1.7f);
  visitor.LookTowards(professor->Position());
  visitor.Step(0.5);
  visitor.TapInWorld(professor->Position() + Vector3{0, 0.9f, 0});
}

void OpenBinder(Visitor& visitor) {
  visitor.Tap("GlobalSideMenuControls/button");
  visitor.Step(1);
  visitor.Tap("SideMenuExpoBinderButton/button");
}

void CloseBinder(Visitor& visitor) {
  visitor.Tap("StampCardView(Clone)/backButton");
}

void GetStamp(Visitor& visitor) {
  StandBefore(visitor, FirstStamp);
  TapNpc(visitor, FirstStamp);
  visitor.Tap("okButton");
  visitor.Tap("backButton");
}

}  // namespace Zorvan::ExpoTour
