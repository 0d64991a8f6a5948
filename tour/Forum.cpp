#include "app/api/facade/NetworkClient.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/realtime/avatars/NetworkAvatarView.h"
#include "app/world/interactables/kinds/InteractableSeat.h"
#include "engine/core/SceneManager.h"
#include "engine/store/Database.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/ThingSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

// Mio comes to an evening of films that Riku looks after, and on the next day she meets Sora.
namespace {

constexpr std::int32_t Plaza = 10107, Forum = 14001, Lounge = 31101, Booth = 31201, Ticket = 7206;
constexpr std::int32_t Wave = 1, Peace = 10;

const VisitorProfile Sora{
    .Name = "ソラ",
    .Outfit = {2121, 2211, 2031, 2043, 2051, 2061, 3032, 3041, 3051, 3061},
    .IsPerformer = true};

void Plan(Tour& tour, double fromMinutes, double toMinutes, const Visitor& moderator) {
  tour.Servers().Edit([&](Database& db) {
    db.Run("INSERT INTO forum_events (area_id, start_at, end_at) VALUES (140, ?, ?)",
           tour.Out().Now().AddMinutes(fromMinutes), tour.Out().Now().AddMinutes(toMinutes));
    db.Run(
        "INSERT INTO forum_moderators (event_id, account_id, position) "
        "SELECT ?, id, 1 FROM accounts WHERE user_id = ?",
        db.LastId(), moderator.UserId);
  });
}

void Play(Visitor& who, std::int32_t emote) {
  who.In([&] { who.Player()->EmoteExecute(emote); });
}

void GoIn(Tour& tour, Visitor& mio) {
  mio.StandAt({-9.5f, 0, -5.4f}, 180);
  mio.Step(1);
  tour.Show("the-gate-to-the-forum");
  mio.GoTo(Forum);
  mio.WaitForText("テキストチャット");
  tour.Show("no-microphones-here");
  mio.Tap("OkCancelDialog(Clone)/okButton");
  mio.Step(1);
  tour.Show("the-forum");
}

void WatchTheFilm(Tour& tour, Visitor& mio, Visitor& riku) {
  tour.Out().SetTime(tour.Out().Now().AddMinutes(9.9));
  mio.Step(40);
  mio.StandAt({0, 0, -4.5f}, 0);
  mio.Step(1);
  tour.Show("the-film-has-begun");
  riku.StandAt({-1.5f, .6f, 10.6f}, 180);
  riku.Step(1);
  Play(riku, Wave);
  riku.Step(1);
  mio.StandAt({-.4f, 0, 1.4f}, 0);
  mio.Step(.6);
  tour.Show("a-moderator-takes-the-stage");
  Turn(mio);
  mio.Step(1);
  tour.Show("a-moderator-takes-the-stage-turned");
  Turn(mio);
}

void Film(Tour& tour, Visitor& riku) {
  riku.Step(1);
  tour.Show("from-the-stage", riku);
  riku.Tap("cameraModeOnButton/button");
  riku.Step(1);
  tour.Show("through-a-stage-camera", riku);
  for (const char* picture : {"from-the-left", "from-above", "the-audience"}) {
    riku.Tap("cameraSwitchButton/button");
    riku.Step(.5);
    tour.Show(picture, riku);
  }
  riku.Tap("cameraModeHideUIButton/button");
  tour.Show("how-to-get-the-buttons-back", riku);
  riku.Tap("OkCancelDialog(Clone)/okButton");
  riku.Step(1);
  tour.Show("nothing-but-the-picture", riku);
  riku.PressBack();
  riku.Tap("cameraModeOffButton/button");
}

void Invite(Tour& tour, const Visitor& guest) {
  tour.Servers().Edit([&](Database& db) {
    db.Run("INSERT INTO items (item_id, character_id, master_item_id, created_at) "
           "VALUES ('ticket of ' || ?1, ?1, ?2, ?3)",
           guest.CharacterId, Ticket, tour.Out().Now());
  });
}

void MeetSora(Tour& tour, Visitor& mio) {
  Visitor& sora = tour.Out().SignIn(Sora);
  for (Visitor* guest : {&mio, &sora}) {
    Invite(tour, *guest);
    guest->Await([] { return NetworkClient::Current().RequestMeegreeDetails(); });
  }
  mio.GoTo(Lounge);
  mio.Step(1);
  tour.Show("where-the-guests-wait");
  sora.GoTo(Booth);
  mio.WalkTo({0, 0, 4.6f});
  tour.Show("the-door-of-the-booth");
  mio.GoTo(Booth);
  sora.StandAt({.5f, .14f, 3.1f}, 200);
  mio.StandAt({-.5f, 0, 1.7f}, 20);
  mio.Until([&] { return mio.GetApp().Scenes().FindAll<NetworkAvatarView>().size() == 2; }, "Sora");
  mio.Step(2);
  Play(sora, Wave);
  mio.Step(1);
  tour.Show("meeting-sora");
  sora.StandAt({.45f, .14f, 3.1f}, 180);
  mio.StandAt({-.45f, .14f, 3.1f}, 180);
  Play(sora, Peace);
  Play(mio, Peace);
  sora.Step(1);
  tour.Show("a-picture-for-two", sora);
}

void BringPresents(Tour& tour, Visitor& mio) {
  mio.GoTo(31301);
  mio.Step(1);
  tour.Show("the-gift-room");
  mio.WalkTo({0, 0, -5});
  mio.WaitForArrival();
  tour.Show("back-in-the-lounge");
}

}  // namespace

void ForumEvening(Tour& tour) {
  Visitor& mio = tour.Arrive(Plaza, Mio, 18);
  Visitor& riku = tour.Out().SignIn(Riku);
  Plan(tour, 10, 60, riku);
  riku.GoTo(Forum);
  const std::pair<const char*, Vector3> guests[] = {
      {"ハナ", {-2.6f, 0, 3.4f}}, {"ユナ", {2.9f, 0, 3.4f}}, {"ソウ", {-5.4f, 0, 4.6f}}};
  for (const auto& [name, place] : guests) {
    Visitor& guest = tour.Out().Arrive(Forum, {.Name = name});
    Use(guest, Nearest<InteractableSeat>(guest, place));
  }
  GoIn(tour, mio);
  WatchTheFilm(tour, mio, riku);
  Film(tour, riku);
}

void MeetAndGreet(Tour& tour) {
  Visitor& mio = tour.SignIn(Mio, 14);
  MeetSora(tour, mio);
  BringPresents(tour, mio);
}

}  // namespace Zorvan
