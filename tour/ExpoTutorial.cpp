/*
 * Plays the Expo's guided tour from the guest login to the arrival at the Expo itself, leaving it
 * once midway and coming back through the move menu. ShowTalk and the steps of ExpoTour alternate
 * in the order of the tour: a talk has to be heard out before the control that it speaks of is
 * tapped. Much of the waiting is for the professor's words, which mark the next stage.
 */
#include "app/text/UserLanguage.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/ExpoTourSteps.h"
#include "tour/FilmSteps.h"
#include "tour/MenuSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {

using namespace ExpoTour;

// Counted from zero, so this is the fourth row of the city list; it has to follow the order of
// that list.
constexpr int ExpoRow = 3;

void ShowTalk(Tour& tour, Visitor& mio, const std::string& picture) {
  // Listen waits for the words as well, but it also ends the talk, so the picture needs a wait of
  // its own before it.
  mio.Until([&] { return IsTalking(mio); }, "the professor's words");
  tour.Show(picture);
  Listen(mio);
}

void ArriveFromTheTitle(Tour& tour, Visitor& mio) {
  tour.Tap("guestLoginButton");
  tour.Tap("okButton");
  tour.Tap("okButton");
  mio.WaitFor("ExpoTutorialMovie(Clone)/picture");
  // Ten seconds into the film, so that the picture shows a scene of it.
  AwaitFilm(mio, 10);
  tour.Show("a-film-of-the-expo");
}

// The way back leads through the move menu.
void LeaveAndReturn(Tour& tour, Visitor& mio) {
  mio.Until([&] { return IsTalking(mio); }, "the professor's words");
  Listen(mio);
  tour.Tap("leaveButton");
  tour.Show("leave-the-tour");
  tour.Tap("okButton");
  mio.WaitForArrival();
  tour.Show("at-home");
  // Nothing in this chapter sets the language back, so the pictures from here on are in English.
  UserLanguage().Set(SystemLanguage::English);
  OpenMenu(tour.App(), "SideMenuMoveButton");
  tour.WaitFor("backButton");
  // The list is scrolled first, so that the row of the Expo is in view for the picture and the
  // tap.
  mio.Drag("cityScrollView", {0, 500});
  tour.Show("the-expo-in-the-move-menu");
  // The row is picked by its index and then its own button, since the name button alone would not
  // tell which row is meant.
  mio.Tap(mio.Find("cityScrollView")->Children().at(ExpoRow)->FindChild("button"));
  mio.WaitForArrival();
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
  tour.Tap("okButton");
  LeaveAndReturn(tour, mio);
  ShowTalk(tour, mio, "the-binder-is-in-the-menu");
  tour.Show("the-menu-lights-up");
  // The menu and the binder are opened with separate taps, not with OpenBinder, to leave room for
  // a picture in between.
  tour.Tap(MenuButton);
  tour.Show("the-binder-lights-up");
  tour.Tap("SideMenuExpoBinderButton/button");
  ShowTalk(tour, mio, "the-binder");
  tour.Show("close-the-binder");
  CloseBinder(mio);
  ShowTalk(tour, mio, "the-first-stamp");
  ShowTalk(tour, mio, "the-stamp-stand");
  tour.Show("go-to-the-stamp");
  GetStamp(mio);
  ShowTalk(tour, mio, "farewell");
  // After the farewell no tap leads on; the change of scene comes by itself and is waited for.
  mio.Until([&] { return mio.SceneName() == "City"; }, "the Expo");
  tour.Show("at-the-expo");
}

}  // namespace Zorvan
