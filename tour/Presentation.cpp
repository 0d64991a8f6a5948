/*
 * Sits through a whole presentation and pictures its lines, film, questions, result and log, then
 * comes back in English on a turned screen and leaves early. ListenUntil does the work between
 * choices: it presses through the lines until a named control turns up. It takes a missing
 * presentation for the end, so the first message must be waited for before it is called.
 */
#include "app/events/expo/presentation/VirtualCpsView.h"
#include "app/text/UserLanguage.h"
#include "app/ui/views/ViewManager.h"
#include "engine/core/SceneManager.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/FilmSteps.h"
#include "tour/NpcSteps.h"
#include "tour/ScreenRest.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {

constexpr std::int32_t BeforeTheStage = 13005;
constexpr int Mirai = 138;

bool IsPresenting(Visitor& visitor) {
  return visitor.Find("cpsMessageController") != nullptr;
}

// Each line is heard to its end.
void ListenUntil(Tour& tour, Visitor& visitor, std::string_view control,
                 const std::string& picture = {}) {
  // Numbers the pictures: "the-two-begin" becomes "the-two-begin-1", "the-two-begin-2" and so on.
  // Without a name no line is pictured.
  int lines = 0;
  visitor.Until(
      [&] {
        // The end of the presentation stops the wait too, so a return doesn't prove that the
        // control is there.
        if (visitor.Find(control) || !IsPresenting(visitor)) return true;
        // A line is not ready while its text is empty or the button takes no press; the next round
        // looks again.
        if (!visitor.CanPress("nextButton") || visitor.TextOf("messageText").empty()) return false;
        AwaitRest(visitor);
        // The choice may have come up while the screen came to rest. Looking again keeps the press
        // below from going past it.
        if (visitor.Find(control)) return true;
        if (!picture.empty()) tour.Show(picture + "-" + std::to_string(++lines));
        visitor.Press("nextButton");
        return false;
      },
      "the next choice", 240);
}

void TakeASeat(Tour& tour, Visitor& visitor) {
  TapNpc(visitor, Mirai);
  visitor.WaitFor("messageText");
  tour.Show("mirai-welcomes");
  tour.Tap("nextButton");
  AwaitRest(visitor);
  tour.Tap("nextButton");
  // Long enough to be under way, and ShowNow takes her before she sits.
  visitor.Step(6);
  tour.ShowNow("on-the-way-to-a-seat");
}

void AnswerTheQuestions(Tour& tour, Visitor& visitor) {
  ListenUntil(tour, visitor, "selectButton");
  tour.Show("what-is-outside-the-window");
  // Moves the carousel on, so that the answer given is not the one shown first.
  visitor.Drag("carouselView", {-500, 0});
  tour.Show("a-forest");
  tour.Tap("selectButton");
  ListenUntil(tour, visitor, "mainButton");
  tour.Show("who-mends-the-clock");
  tour.Tap("mainButton");
}

}  // namespace

void Presentation(Tour& tour) {
  Visitor& mio = tour.SignIn(Mio);
  tour.Out().SetTime(DateTime(2026, 4, 4, 12, 0, 0));
  mio.GoTo(BeforeTheStage);
  TakeASeat(tour, mio);
  ListenUntil(tour, mio, "screen", "the-two-begin");
  AwaitFilm(mio, 1.5);
  tour.Show("a-film");
  tour.Tap("maximizeFilmButton");
  AwaitFilm(mio, 9);
  tour.Show("the-film-alone");
  AnswerTheQuestions(tour, mio);
  ListenUntil(tour, mio, "closeResultButton", "the-result");
  tour.Show("what-everybody-answered");
  tour.Tap("totalToggle");
  tour.Tap("closeResultButton");
  mio.WaitFor("showLogButton");
  tour.Tap("showLogButton");
  tour.Show("what-was-said");
  tour.Tap("hideLogButton");
  mio.WaitFor("nextButton");
  // What is left is pressed through without pictures. A button that can't be pressed yet is passed
  // over, and the loop ends when the presentation's controller is gone.
  mio.Until(
      [&] {
        if (mio.CanPress("nextButton")) mio.Press("nextButton");
        return !IsPresenting(mio);
      },
      "the end");
  tour.Show("afterwards");

  UserLanguage().Set(SystemLanguage::English);
  Turn(mio);
  TapNpc(mio, Mirai);
  // Without this, ListenUntil would find no presentation yet and return at once.
  mio.WaitFor("messageText");
  ListenUntil(tour, mio, "mainButton", "back-again");
  tour.Show("again-in-english-on-a-turned-screen");
  tour.Tap("mainButton");
  ListenUntil(tour, mio, "selectButton");
  tour.Show("the-windows-turned");
  tour.Tap("backButton");
  tour.Show("left-early");
}

}  // namespace Zorvan
