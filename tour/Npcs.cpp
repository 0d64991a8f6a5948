/*
 * Leads one visitor past the people of the city, place by place, taking pictures of talks and
 * portraits. Talks go through TapNpc and Listen, while portraits just place the visitor and show
 * the scene. Npcs fixes the order: the stamp card comes first, the daytime places follow, and the
 * clock is moved to the evening before the last two parts.
 */
#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/core/MainSystem.h"
#include "app/text/UserLanguage.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceSharing.h"
#include "tour/Arrivals.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/NpcSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {

// The ids used with FindNpc. Names without a number count on from the one before, so Koharu is 2,
// Midori 6 and Minato 20; a name put in between shifts those after it up to the next written
// number.
enum Who {
  Hina = 1,
  Koharu,
  Machine = 4,
  Hoshino,
  Midori,
  PlazaLantern,
  Gen = 10,
  Nagi,
  Haru,
  Tomo,
  Luca,
  Uta,
  Rin,
  Ume,
  Tetsu,
  Sora,
  Minato,
  Tsuyu = 21,
  Kanade,
  Ren,
  Yuki,
  Taki
};

// The first tap shows the whole line, the next goes on.
void Listen(Tour& tour, Visitor& visitor, int lines, const std::string& picture = {}) {
  for (int line = 0; line < lines; ++line) {
    visitor.WaitFor("serifText");
    visitor.Until([&] { return !visitor.TextOf("serifText").empty(); }, "the line");
    const std::string text = visitor.TextOf("serifText");
    visitor.Press("nextButton");
    if (line == 0 && !picture.empty()) tour.Show(picture);
    // Goes on pressing while the same line stands there, with 0.3 seconds between tries. It ends
    // when the text changes or the button can no longer be pressed, as after the last line. Two
    // equal lines in a row would be passed over as one.
    while (visitor.CanPress("nextButton") && visitor.TextOf("serifText") == text) {
      visitor.Press("nextButton");
      visitor.Step(0.3);
    }
  }
}

// The order matters: Hina is heard out, then Tomo hands over the card, and then the lantern is
// tapped for its stamp. Each dialog is closed before the next person is approached, as it would be
// in the way of the tap.
void CollectTheFirstStamp(Tour& tour, Visitor& visitor) {
  tour.Show("people-in-the-plaza");
  TapNpc(visitor, Hina);
  Listen(tour, visitor, 3, "hina-welcomes");
  TapNpc(visitor, Tomo);
  Listen(tour, visitor, 2, "tomo-whom-only-friends-of-hina-meet");
  visitor.WaitFor("closeButton");
  tour.Show("a-stamp-card-from-tomo");
  visitor.Tap("closeButton");
  StandBefore(visitor, PlazaLantern);
  tour.Show("now-the-lantern-is-there");
  TapNpc(visitor, PlazaLantern);
  tour.WaitFor("StampCardReceiveView(Clone)/backButton");
  tour.Show("the-first-stamp");
  tour.Tap("StampCardReceiveView(Clone)/backButton");
}

// Stands further off than StandBefore does by default, 2.4 instead of 1.6. A negative distance
// takes the picture from the person's other side.
void Portrait(Tour& tour, Visitor& visitor, int npc, const std::string& picture,
              float away = 2.4f) {
  StandBefore(visitor, npc, away);
  tour.Show(picture);
}

// The balloon over a head leaves room for the face.
void LookInTheFace(Tour& tour, Visitor& visitor, int npc, const std::string& picture) {
  StandBefore(visitor, npc, 1);
  const Ref<CharacterCameraManager> cameras = MainSystem::Instance()->CharacterCameraManager;
  cameras->ChangeToFirstPersonView();
  // The view has to have changed before the visitor looks towards the face. Afterwards the camera
  // goes back to third person for the steps that follow.
  tour.Await(cameras->WaitForCameraChanged());
  visitor.LookTowards(FindNpc(visitor, npc)->Position());
  tour.Show(picture);
  cameras->ChangeToThirdPersonView();
}

void VisitThePlaza(Tour& tour, Visitor& visitor) {
  TapNpc(visitor, Koharu);
  Listen(tour, visitor, 1, "koharu-at-her-stall");
  tour.Show("the-shop-of-koharu");
  visitor.GoTo(Plaza);
  Portrait(tour, visitor, Gen, "gen-sweeps");
  Portrait(tour, visitor, Nagi, "nagi-sits");
  Portrait(tour, visitor, Haru, "haru-strolls");
  TapNpc(visitor, Uta);
  Listen(tour, visitor, 1);
  visitor.WaitFor("answerField");
  // Typed in full-width letters and stops, as a Japanese keyboard may give them; the word awaited
  // below shows that the riddle accepts this.
  visitor.Type("answerField", "ｍｏｏｎ．ｓｅａ");
  tour.Show("uta-asks-a-riddle");
  visitor.Tap("answerButton");
  tour.Show("is-that-the-answer");
  visitor.Tap("answerButton");
  visitor.WaitForText("Tsukimi");
  tour.Show("a-word-to-tell");
  visitor.Tap("okButton");
  // The device keeps what was handed to its share sheet, so a filled record tells that sharing
  // took place.
  visitor.Until([] { return !Platform::Current().Device().Sharing->Shared.empty(); },
                "the share sheet");
}

// Turns the screen twice, so that it ends as it began, and sets Japanese again for the part that
// follows.
void HearItInEnglish(Tour& tour, Visitor& visitor) {
  UserLanguage().Set(SystemLanguage::English);
  Turn(visitor);
  TapNpc(visitor, Hina);
  Listen(tour, visitor, 1, "hina-in-english-on-a-turned-screen");
  // There is more to tell when it is night in Japan too.
  HearOut(visitor, "nextButton", "EmoteButton/button");
  Turn(visitor);
  TapNpc(visitor, Luca);
  Listen(tour, visitor, 1, "luca-dances-at-night");
  UserLanguage().Set(SystemLanguage::Japanese);
}

void VisitTheRiver(Tour& tour, Visitor& visitor) {
  visitor.GoTo(Riverside);
  TapNpc(visitor, Ume);
  Listen(tour, visitor, 1);
  visitor.WaitFor("closeButton");
  tour.Show("a-candy-from-ume");
  visitor.Tap("closeButton");
  // These two face a wall and the water.
  Portrait(tour, visitor, Tetsu, "tetsu-feeds-the-crab", -2);
  Portrait(tour, visitor, Minato, "minato-looks-at-the-water", -2);
  Portrait(tour, visitor, Sora, "sora-walks", -2);
  TapNpc(visitor, Machine);
  tour.Show("the-exchange");
  visitor.PressBack();
}

// Leaves the detail dialog open at the end, so whatever is added after this has to close it first.
void AskTheStars(Tour& tour, Visitor& visitor) {
  visitor.GoTo(Hill);
  Portrait(tour, visitor, Yuki, "yuki-counts-stars");
  TapNpc(visitor, Hoshino);
  visitor.WaitFor("okButton");
  tour.Show("a-fortune-from-the-stars");
  visitor.Tap("okButton");
  visitor.WaitFor("RandomLotteryDetailDialog(Clone)");
  tour.Show("what-the-stars-say");
}

}  // namespace

void Npcs(Tour& tour) {
  Visitor& visitor = tour.SignIn(Riku);
  // Guests of the tour have one of everything.
  tour.Out().TakeAway({7203});
  visitor.GoTo(Plaza);
  CollectTheFirstStamp(tour, visitor);
  VisitThePlaza(tour, visitor);
  VisitTheRiver(tour, visitor);
  visitor.GoTo(Conservatory);
  Portrait(tour, visitor, Midori, "midori");
  LookInTheFace(tour, visitor, Midori, "midori-from-close-by");
  visitor.GoTo(RoofGarden);
  Portrait(tour, visitor, Kanade, "kanade");
  Portrait(tour, visitor, Ren, "ren");
  // The hour is set before the plaza is entered, because a place takes on the new time of day on
  // entering.
  tour.Out().SetHour(21);
  visitor.GoTo(Plaza);
  HearItInEnglish(tour, visitor);
  AskTheStars(tour, visitor);
}

}  // namespace Zorvan
