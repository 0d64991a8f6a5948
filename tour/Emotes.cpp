/*
 * Plays two chapters in which Mio and Riku meet on the plaza and see each other's emotes and
 * phrases. Each has an app of their own: calls on tour act on Mio's, calls on riku on his, and
 * Show pictures Mio's screen unless Riku is named. A picture on the side that did not act thus
 * shows that the emote or phrase reached the other.
 */
#include <cstdint>
#include <string>

#include "app/text/UserLanguage.h"
#include "tour/Arrivals.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/Outing.h"
#include "tour/ProfileSteps.h"
#include "tour/Tour.h"
#include "tour/Visitor.h"

namespace Zorvan {

namespace {

constexpr const char* Emotes = "EmoteButton/button";
constexpr const char* Phrases = "TextEmoteButton/button";

void Choose(Visitor& person, const std::string& tab, int emoteId) {
  person.Tap(Emotes);
  // The tab comes before the emote, whose button is looked for by number: 7 gives "emote7/button".
  person.Tap(tab);
  person.Tap("emote" + std::to_string(emoteId) + "/button");
}

void Speak(Visitor& person, SystemLanguage language) {
  // UserLanguage takes no person, so it is set from within that person's app.
  person.In([&] { UserLanguage().Set(language); });
}

// Mio looks past her own shoulder at Riku, who faces her.
Visitor& MeetRiku(Tour& tour, Visitor& mio) {
  Visitor& riku = tour.Out().Arrive(Plaza, Riku);
  mio.StandAt({0, 0, -3}, 0);
  riku.StandAt({0.85f, 0, -1.6f}, 190);
  // Riku stands in place in his own app first; Mio's has to learn of him before a picture can show
  // both.
  mio.Until([&] { return Sees(mio, riku); }, "the other to be there");
  return riku;
}

void TypePhrase(Visitor& person, const std::string& phrase) {
  person.Tap("addPhrase");
  person.Tap("textButton");
  person.Type("inputField", phrase);
  person.Tap("okButton");
  person.WaitForText(phrase);
  // Both steps have a button of the same name. Without this wait the second tap could hit the
  // first one again.
  person.WaitUntilGone("inputField");
  person.Tap("okButton");
}

}  // namespace

void EmotesTogether(Tour& tour) {
  Visitor& mio = tour.Arrive(Plaza);
  Visitor& riku = MeetRiku(tour, mio);
  tour.Tap(Emotes);
  tour.Show("emotes");
  tour.Tap("closeButton");
  Choose(riku, "positiveCameraToggle", 1);
  tour.Show("riku-waves");

  Choose(riku, "actionCameraToggle", 41);
  // Choosing the popper only readies it; this button, on Riku's own screen, sets it off.
  riku.WaitFor("emoteButton");
  tour.Show("popper-waits", riku);
  riku.Tap("emoteButton");
  tour.Show("popper-pops");
  riku.Step(4);

  Choose(riku, "danceCameraToggle", 7);
  Choose(mio, "danceCameraToggle", 7);
  mio.WaitFor("timeText");
  tour.Show("cheering-together");
  // The countdown goes away when the balloon bursts, so its absence is the sign to take the
  // picture.
  mio.Until([&] { return !mio.Find("timeText"); }, "the burst");
  tour.Show("the-balloon-bursts");

  Speak(mio, SystemLanguage::English);
  Turn(mio);
  tour.Tap(Emotes);
  tour.Tap("category1");
  tour.Show("emotes-turned");
  tour.Tap("emote23/button");
  Turn(mio);

  mio.GoTo(RoofGarden);
  tour.Tap("areaMotionRightButton/button");
  tour.Show("area-motions");
  tour.Tap("motion27/button");
  tour.Show("sitting-on-the-roof");
}

void SayingPhrases(Tour& tour) {
  Visitor& mio = tour.Arrive(Plaza);
  Visitor& riku = MeetRiku(tour, mio);
  riku.Tap(Phrases);
  for (const char* phrase : {"こんにちは", "ありがとう", "またね", "Hello"})
    TypePhrase(riku, phrase);
  tour.Show("phrases", riku);
  riku.Tap("sortButton");
  tour.Show("order", riku);
  riku.Tap("decideButton");
  riku.Tap("phrase1");
  tour.Show("riku-says-hello");

  Speak(riku, SystemLanguage::English);
  riku.Step(4);
  Turn(riku);
  riku.Tap(Phrases);
  riku.Tap("editTextEmoteToggle");
  tour.Show("editing-turned", riku);
  // Switches editing off again, so that the tap on the phrase says it.
  riku.Tap("editTextEmoteToggle");
  riku.Tap("phrase4");
  tour.Show("hello-turned", riku);

  tour.Tap(Phrases);
  tour.Tap("addPhrase");
  tour.Show("speak-or-type");
  tour.Tap("voiceButton");
  tour.WaitFor("startButton");
  tour.Show("before-recording");
  tour.Tap("startButton");
  // The recording itself is over before the screen comes to rest.
  tour.Show("about-to-speak");
  // Nobody has spoken in this first try, so it ends in the message that nothing was understood.
  tour.WaitFor("okButton");
  tour.Show("not-understood");
  tour.Tap("okButton");
  // Mio may speak only once the app listens. The picture is taken with ShowNow, as Show would wait
  // for rest and could outlast the recording.
  mio.WaitFor("pleaseSpeakObj");
  tour.ShowNow("speak-now");
  mio.Say("ありがとー");
  // The spoken form ends in a long mark, and the app is expected to write the word out in its
  // usual spelling.
  mio.WaitForText("「ありがとう」");
  tour.Show("understood");
  tour.Tap("okButton");
  tour.Tap("phrase5");
  tour.Show("mio-thanks", riku);
}

}  // namespace Zorvan
