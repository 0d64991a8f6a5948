/*
 * Plays the pavilion chapter with one visitor, first on the platform and then at the tracks. The
 * steps of PavilionSteps move her and tap things, while Tour takes pictures between them. The
 * order is that of the game: the toolbox goes to the worker before the line is inspected, and what
 * the guide says is pictured before HearTheGuide presses it away.
 */
#include "app/text/UserLanguage.h"
#include "tour/Arrivals.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/PavilionSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {


// On item 1 the second choice is tapped first, which is wrong because RightAnswers begins with 1.
// Inspect then uses the same item again and answers it rightly, so it relies on the item asking
// twice.
void InspectTheLine(Tour& tour, Visitor& mio) {
  for (int item = 1; item <= 7; ++item) {
    StandAtThing(mio, "keyItem_" + std::to_string(item));
    tour.Show("found-" + std::to_string(item));
    if (item == 1) {
      UseThing(mio, "keyItem_1");
      tour.Show("a-question");
      tour.Tap("choice2Button");
      tour.Show("a-wrong-answer");
      tour.Tap("feedbackView/closeButton");
    }
    if (item == 3) {
      // Item 3 is still unanswered here, as Inspect follows below.
      for (int wrong = 1; wrong <= 6; ++wrong) {
        UseThing(mio, "wrongItem_" + std::to_string(wrong));
        tour.Show("nothing-wrong-here-" + std::to_string(wrong));
        tour.Tap("notePanel/noteButton");
      }
    }
    Inspect(mio, item);
    if (item == 5) tour.Show("the-worker-on-the-line");
  }
}

// The first card is there once the button is, so seven taps lead to cards 2 to 8.
void ReadTheBoard(Tour& tour, Visitor& mio) {
  tour.WaitFor("knowledgeView/nextButton");
  tour.Show("the-first-card");
  for (int card = 2; card <= 8; ++card) {
    tour.Tap("knowledgeView/nextButton");
    tour.Show("card-" + std::to_string(card));
  }
  tour.Tap("knowledgeView/closeButton");
}

}  // namespace

void PavilionGames(Tour& tour) {
  // A performer's LIVE switch wants room beside the clock.
  VisitorProfile performer = Mio;
  performer.IsPerformer = true;
  Visitor& mio = tour.SignIn(performer);
  tour.Out().SetTime(DateTime(2026, 4, 4, 12, 0, 0));
  mio.GoTo(AtThePlatform);
  mio.WaitFor(Next);
  tour.Show("the-guide-welcomes");
  HearTheGuide(mio);
  StandAtThing(mio, "toolbox_1");
  tour.Show("the-toolbox");
  UseThing(mio, "toolbox_1");
  tour.Show("taken");
  tour.Tap("notePanel/noteButton");
  UseThing(mio, "worker_1");
  tour.Show("the-worker");
  tour.Tap("notePanel/noteButton");
  HearTheGuide(mio);
  tour.Show("what-needs-a-look");
  InspectTheLine(tour, mio);
  tour.Show("the-reward");
  tour.Tap("okButton");
  tour.WaitFor(Next);
  tour.Show("well-done");
  tour.Tap(Next);
  ReadTheBoard(tour, mio);
  HearTheGuide(mio);
  StandAtThing(mio, "registerBoard_1");
  tour.Show("the-board-to-register-at");
  UseThing(mio, "registerBoard_1");
  tour.Tap("notePanel/noteButton");
  HearTheGuide(mio);

  // Set between the two places, so that the tracks are pictured in English on a turned screen.
  UserLanguage().Set(SystemLanguage::English);
  Turn(mio);
  mio.GoTo(AtTheTracks);
  mio.WaitFor(Next);
  tour.Show("the-trackside-turned");
  HearTheGuide(mio);
  BringTheToolbox(mio);
  HearTheGuide(mio);
  StandAtThing(mio, "pointSwitch_1");
  tour.Show("the-lever");
  WorkTheLever(mio);
  tour.Show("thanks");
  mio.WaitFor(Next);
  tour.Show("the-turtle-is-free");
  HearTheGuide(mio);
  tour.Show("afterwards");
  UseThing(mio, "knowledgeBoard_1");
  tour.Show("the-board-turned");
}

}  // namespace Zorvan
