#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/ExpoTourSteps.h"
#include "tour/NpcSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {

using namespace ExpoTour;

void ShowTalk(Tour& tour, Visitor& mio, const std::string& picture) {
  mio.Until([&] { return IsTalking(mio); }, "the professor's words");
  mio.Step(2);
  tour.Show(picture);
  Listen(mio);
}

void ArriveFromTheTitle(Tour& tour, Visitor& mio) {
  tour.Press("guestLoginButton");
  tour.Press("okButton");
  mio.Step(3);
  tour.Press("okButton");
  mio.WaitFor("ExpoTutorialMovie/picture");
  mio.Step(6);
  tour.Show("a-film-of-the-expo");
}

}  // namespace

void ExpoTutorial(Tour& tour) {
  Visitor& mio = tour.SignIn(Mio);
  tour.Out().SetTime(Noon);
  ArriveFromTheTitle(tour, mio);
  ShowTalk(tour, mio, "the-professor");
  ShowTalk(tour, mio, "how-to-walk");
  tour.Show("over-here");
  AskProfessor(mio);
  ShowTalk(tour, mio, "a-talk");
  tour.WaitFor("okButton");
  tour.Show("a-binder-for-stamps");
  tour.Press("okButton");
  ShowTalk(tour, mio, "the-binder-is-in-the-menu");
  tour.Show("the-menu-lights-up");
  tour.Press("GlobalSideMenuControls/button");
  tour.Show("the-binder-lights-up");
  tour.Press("SideMenuExpoBinderButton/button");
  ShowTalk(tour, mio, "the-binder");
  tour.Show("close-the-binder");
  CloseBinder(mio);
  ShowTalk(tour, mio, "the-first-stamp");
  ShowTalk(tour, mio, "the-stamp-stand");
  tour.Show("go-to-the-stamp");
  GetStamp(mio);
  ShowTalk(tour, mio, "farewell");
  mio.WaitForArrival();
  tour.Show("at-the-expo");
}

}  // namespace Zorvan
