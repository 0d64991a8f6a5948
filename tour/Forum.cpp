/*
 * Two chapters around the forum: an evening with a film, a moderator on the stage and a game
 * master at the stage cameras, and a meeting of Mio with the performer Sora. Several visitors are
 * signed in at once, so helpers take the one who acts, and pictures without a named visitor are
 * Mio's. ForumEvening plans the event first and then moves the clock to its start. MeetAndGreet
 * hands out tickets before it enters the lounge and the booth.
 */
#include "app/api/facade/NetworkClientEvent.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/world/interactables/kinds/InteractableSeat.h"
#include "engine/core/SceneManager.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/ProfileSteps.h"
#include "tour/ThingSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

// Mio comes to an evening of films that Riku looks after, and on the next day she meets Sora.
namespace {

// The first four are places to arrive at or go to; Ticket is an item that the guests are given.
constexpr std::int32_t BeforeTheForum = 10107, Forum = 14001, Lounge = 31101, Booth = 31201,
                       Ticket = 7206;
constexpr std::int32_t Wave = 1, Peace = 10;

const VisitorProfile Sora{.Name = "ソラ",
                          .Outfit = {2164, 2211, 2031, 2043, 2051, 2061, 3032, 3041, 3051, 3061},
                          .IsPerformer = true};

// The event lasts one hour from start, and moderator is the one person in its list.
void Plan(Tour& tour, DateTime start, const Visitor& moderator) {
  tour.Out().PlanEvent(140, start, start.AddHours(1), {moderator});
}

void Play(Visitor& who, std::int32_t emote) {
  // In runs this within the app of who, which matters while several apps are open.
  who.In([&] { who.Player()->EmoteExecute(emote); });
}

void CloseNotice(Visitor& guest) {
  guest.Tap("OkCancelDialog(Clone)/okButton");
}

void GoIn(Tour& tour, Visitor& mio) {
  mio.StandAt({-9.5f, 0, -5.4f}, 180);
  tour.Show("the-gate-to-the-forum");
  mio.GoTo(Forum);
  // The notice about text chat comes up on entering. It gets its own picture and is closed before
  // the forum is shown.
  mio.WaitForText("テキストチャット");
  tour.Show("no-microphones-here");
  CloseNotice(mio);
  tour.Show("the-forum");
}

void WatchTheFilm(Tour& tour, Visitor& mio, Visitor& riku, DateTime start) {
  mio.StandAt({0, 0, -4.5f}, 0);
  // One second before the start, so that the four of Step carry the clock over it and the film is
  // seen to begin.
  tour.Out().SetTime(start.AddSeconds(-1));
  mio.Step(4);
  tour.Show("the-film-has-begun");
  // They face each other: Riku at z 10.6 on the raised stage looks along -Z, Mio at z 1.4 along
  // +Z.
  riku.StandAt({-1.5f, .6f, 10.6f}, 180);
  mio.StandAt({-.4f, 0, 1.4f}, 0);
  Play(riku, Wave);
  tour.Show("a-moderator-takes-the-stage");
  Turn(mio);
  tour.Show("a-moderator-takes-the-stage-turned");
  Turn(mio);
}

void Film(Tour& tour, Visitor& master) {
  master.Tap("cameraModeOnButton/button");
  tour.Show("through-a-stage-camera", master);
  // Together with the picture before the loop this makes four views; the tap after the loop
  // switches once more before the buttons are hidden.
  for (const char* picture : {"from-the-left", "from-above", "the-audience"}) {
    master.Tap("cameraSwitchButton/button");
    tour.Show(picture, master);
  }
  master.Tap("cameraSwitchButton/button");
  master.Step(.5);  // Of these buttons one acts at a time.
  master.Tap("cameraModeHideUIButton/button");
  tour.Show("how-to-get-the-buttons-back", master);
  master.Tap("OkCancelDialog(Clone)/okButton");
  tour.Show("nothing-but-the-picture", master);
  // The buttons are hidden now, so the way out is the back key; after it cameraModeOffButton can
  // be tapped.
  master.PressBack();
  master.Tap("cameraModeOffButton/button");
}

void MeetSora(Tour& tour, Visitor& mio) {
  Visitor& sora = tour.Out().SignIn(Sora);
  for (Visitor* guest : {&mio, &sora}) {
    tour.Out().Give(*guest, Ticket);
    // The ticket is given from outside the guest's app, so the app asks for the details of the
    // meeting before it goes on.
    guest->Await([] { return NetworkClientEvent::Current().RequestMeegreeDetails(); });
  }
  mio.GoTo(Lounge);
  tour.Show("where-the-guests-wait");
  sora.GoTo(Booth);
  mio.WalkTo({0, 0, 4.6f});
  tour.Show("the-door-of-the-booth");
  mio.GoTo(Booth);
  sora.StandAt({.7f, .14f, 3}, 210);
  mio.StandAt({-.75f, 0, 1.3f}, 12);
  // Sora's greeting would be lost on the picture if Mio's app did not show her yet.
  mio.Until([&] { return Sees(mio, sora); }, "Sora");
  Play(sora, Wave);
  tour.Show("meeting-sora");
  sora.StandAt({.4f, .14f, 3}, 180);
  mio.StandAt({-.4f, .14f, 3}, 180);
  mio.LookTowards({-.2f, 1, 4.8f});
  Play(sora, Peace);
  Play(mio, Peace);
  tour.Show("a-picture-for-two");
}

void BringPresents(Tour& tour, Visitor& mio) {
  mio.GoTo(31301);
  tour.Show("the-gift-room");
  // The walk itself leads out of the room: no tap follows, just the wait for the arrival.
  mio.WalkTo({0, 0, -5});
  mio.WaitForArrival();
  tour.Show("back-in-the-lounge");
}

}  // namespace

void ForumEvening(Tour& tour) {
  Visitor& mio = tour.Arrive(BeforeTheForum, Mio, 18);
  Visitor& riku = tour.Out().SignIn(Riku);
  // Eight minutes ahead, which leaves time for seating the guests and for GoIn before WatchTheFilm
  // sets the clock near the start.
  const DateTime start = tour.Out().Now().AddMinutes(8);
  Plan(tour, start, riku);
  riku.GoTo(Forum);
  // The places need not be exact, because Nearest picks the seat closest to them.
  const std::pair<const char*, Vector3> guests[] = {
      {"ハナ", {-2.6f, 0, 3.4f}}, {"ユナ", {2.9f, 0, 3.4f}}, {"ソウ", {-5.4f, 0, 4.6f}}};
  for (const auto& [name, place] : guests) {
    Visitor& guest = tour.Out().Arrive(Forum, {.Name = name});
    // The notice has to go before the guest can turn to a seat.
    CloseNotice(guest);
    Use(guest, Nearest<InteractableSeat>(guest, place));
  }
  Visitor& master = tour.Out().Arrive(Forum, {.Name = "運営", .IsGameMaster = true});
  master.StandAt({6, 0, -5}, -30);
  GoIn(tour, mio);
  WatchTheFilm(tour, mio, riku, start);
  tour.Show("from-the-stage", riku);
  Film(tour, master);
}

void MeetAndGreet(Tour& tour) {
  Visitor& mio = tour.SignIn(Mio, 14);
  MeetSora(tour, mio);
  BringPresents(tour, mio);
}

}  // namespace Zorvan
