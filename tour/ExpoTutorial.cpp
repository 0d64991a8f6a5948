#include "app/avatar/character/CharacterBase.h"
#include "app/events/expo/tutorial/ExpoTutorialDoctorNPCController.h"
#include "engine/core/SceneManager.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/NpcSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {

constexpr int FirstStamp = 136;

// To the end of what the professor says.
void Listen(Tour& tour, const std::string& picture) {
  tour.WaitFor("talk/serifText");
  tour.App().Step(2);
  tour.Show(picture);
  while (!tour.App().CanPress("next/backButton")) {
    tour.Press("nextButton");
    tour.App().Step(0.5);
  }
  tour.Press("next/backButton");
}

SceneObject* Professor(Visitor& visitor) {
  return visitor.GetApp().Scenes().FindFirst<ExpoTutorialDoctorNPCController>()->Owner();
}

void WalkToProfessor(Tour& tour, Visitor& mio) {
  const SceneObject* professor = Professor(mio);
  mio.WalkTo(professor->Position() + professor->Forward() * 1.7f);
  mio.LookTowards(professor->Position());
  tour.Show("the-professor-is-near");
  mio.TapInWorld(professor->Position() + Vector3{0, 0.9f, 0});
}

void ArriveFromTheTitle(Tour& tour, Visitor& mio) {
  tour.Press("guestLoginButton");
  tour.Press("okButton");
  tour.Press("okButton");
  mio.WaitFor("ExpoTutorialMovie/picture");
  mio.Step(6);
  tour.Show("a-film-of-the-expo");
}

void OpenTheBinder(Tour& tour) {
  Listen(tour, "the-binder-is-in-the-menu");
  tour.Show("the-menu-lights-up");
  tour.Press("GlobalSideMenuControls/button");
  tour.Show("the-binder-lights-up");
  tour.Press("SideMenuExpoBinderButton/button");
  Listen(tour, "the-binder");
  tour.Show("close-the-binder");
  tour.Press("StampCardView(Clone)/backButton");
}

}  // namespace

void ExpoTutorial(Tour& tour) {
  Visitor& mio = tour.SignIn(Mio);
  tour.Out().SetTime(DateTime(2026, 4, 4, 12, 0, 0));
  ArriveFromTheTitle(tour, mio);
  Listen(tour, "the-professor");
  Listen(tour, "how-to-walk");
  WalkToProfessor(tour, mio);
  Listen(tour, "a-talk");
  tour.WaitFor("itemNameText");
  tour.Show("a-binder-for-stamps");
  tour.Press("okButton");
  OpenTheBinder(tour);
  Listen(tour, "the-first-stamp");
  Listen(tour, "the-stamp-stand");
  StandBefore(mio, FirstStamp);
  TapNpc(mio, FirstStamp);
  mio.Step(5);
  tour.Show("stamped");
  tour.Press("okButton");
  tour.Press("backButton");
  Listen(tour, "farewell");
  mio.WaitForArrival();
  tour.Show("at-the-expo");
}

}  // namespace Zorvan
