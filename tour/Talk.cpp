/*
 * Holds two spoken talks, one in Japanese and one in English on a turned screen. AskAloud puts
 * generated speech into the visitor's microphone between two taps, and the chapter waits for a
 * piece of the expected answer before it goes on.
 */
#include "app/text/UserLanguage.h"
#include "tour/Arrivals.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/NpcSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {

constexpr std::int32_t RiverBank = 10204;
enum { AskMidori = 6, AskGenzo = 60 };

// From the button that listens to the one that sends.
void AskAloud(Tour& tour, Visitor& visitor, const std::string& reading, const char* picture) {
  tour.WaitFor("recordButton");
  tour.Tap("recordButton");
  tour.WaitFor("endRecordButton");
  // The button that ends the recording is ready by now, so the words don't start before there is
  // something to record them.
  visitor.Say(reading);
  if (picture) tour.Show(picture);
  visitor.Step(4);  // As long as the words take.
  tour.Tap("endRecordButton");
}

}  // namespace

void Talk(Tour& tour) {
  Visitor& mio = tour.Arrive(Conservatory, Mio);
  TapNpc(mio, AskMidori);
  tour.WaitForText("今夜はどの花が咲くと思いますか？");
  tour.Show("midori-greets");
  AskAloud(tour, mio, "びじゅつかんわ どこですか", "midori-listens");
  tour.WaitForText("美術館は水辺の通りの西側");
  tour.Show("midori-answers-and-is-heard");
  AskAloud(tour, mio, "あしたの てんきわ", nullptr);
  tour.WaitForText("明日の天気はわかりません");
  tour.Show("what-nobody-can-know");
  tour.Tap("sizeToggle");
  tour.Show("the-whole-talk");
  mio.PressBack();

  mio.GoTo(RiverBank);
  // Set before the talk opens, because the greeting awaited below is the English one.
  UserLanguage().Set(SystemLanguage::English);
  Turn(mio);
  TapNpc(mio, AskGenzo);
  tour.WaitForText("Shall we talk about the river?");
  AskAloud(tour, mio, "what does the crab eat", nullptr);
  tour.WaitForText("eats the light of the lanterns");
  tour.Show("genzo-in-english-on-a-turned-screen");
}

}  // namespace Zorvan
