#include "app/avatar/character/CharacterBase.h"
#include "app/live/hall/LiveEventScheduleController.h"
#include "app/live/hall/LiveScene.h"
#include "engine/core/SceneManager.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/Tour.h"

namespace Zorvan {

// Mio walks in from the street, while others are there already.
namespace {

constexpr std::int32_t Street = 10203, Hall = 30101;

// The player of a song of the show; none while another one plays.
TimelinePlayer* Playing(Visitor& mio, const std::string& song) {
  const LiveScene& hall = *mio.In([] { return App::Current().Scenes().FindFirst<LiveScene>(); });
  for (const auto& programme : hall.Schedule().PlayableBehaviours()) {
    const SceneObject* object = programme->MusicalProgramObj();
    if (object->IsActive() && object->Name() == song + "(Clone)") return object->Get<TimelinePlayer>();
  }
  return nullptr;
}

// Sets all clocks to a moment of the song.
void GoOnTo(Tour& tour, Visitor& mio, const std::string& song, double seconds) {
  const auto skip = [&](double time) { tour.Out().SetTime(tour.Out().Now().AddSeconds(time)); };
  for (int i = 0; i < 180 && !Playing(mio, song); ++i) skip(20);
  const TimelinePlayer* player = Playing(mio, song);
  if (!player) throw DriveError("the show has no " + song);
  skip(seconds - player->Time());
  mio.Step(2);
}

void WatchFrom(Tour& tour, Visitor& mio, Vector3 place, float heading, const std::string& picture) {
  mio.StandAt(place, heading);
  mio.Step(1);
  tour.Show(picture, mio);
}

void GoIn(Tour& tour, Visitor& mio) {
  mio.StandAt({0, 0, 128}, 0);
  tour.Show("the-hall");
  mio.StandAt({0, 0, 137}, 0);
  tour.Show("its-door");
  const Ref<CharacterBase> player = mio.Player();
  mio.WalkTo(mio.Player()->Owner(), {0, 0, 141.5f}, 0.3f,
             [player] { return !player || player->IsPaused(); });
  mio.Until([&] { return mio.CanPress("okButton"); }, "the question before the download");
  tour.Press("okButton");
  mio.WaitForArrival();
  tour.Show("inside");
}

void AnswerACall(Tour& tour, Visitor& mio, const std::vector<Visitor*>& others) {
  mio.Until([&] { return mio.CanPress("callButton"); }, "a call", 60);
  mio.Step(0.4);
  tour.Show("a-call");
  for (Visitor* other : others) other->Press("callButton");
  tour.Press("callButton");
  mio.Step(0.8);
  tour.Show("answered-by-all");
  mio.Step(4);
}

}  // namespace

void LanternHall(Tour& tour) {
  Visitor& mio = tour.Arrive(Street, Mio, 19);
  std::vector<Visitor*> others;
  const Vector3 places[] = {{-1.6f, 0, -2.2f}, {1.7f, 0, -1.6f}, {-3.4f, 0, -.6f}, {3.3f, 0, -3}};
  const VisitorProfile people[] = {Riku, {.Name = "ハナ"}, {.Name = "ユナ"}, {.Name = "ソラ"}};
  for (int i = 0; i < 4; ++i) {
    others.push_back(&tour.Out().Arrive(Hall, people[i]));
    others.back()->StandAt(places[i], 0);
  }
  GoIn(tour, mio);

  GoOnTo(tour, mio, "midnight_rocket", 35);
  WatchFrom(tour, mio, {0, 0, -7}, 0, "from-the-back");
  WatchFrom(tour, mio, {0, 0, -4}, 0, "among-the-others");
  AnswerACall(tour, mio, others);
  GoOnTo(tour, mio, "water_signal", 50);
  WatchFrom(tour, mio, {9, 0, -1}, -35, "from-the-side");
  GoOnTo(tour, mio, "carry_the_lanterns", 125);
  WatchFrom(tour, mio, {-1, 0, 2.2f}, 5, "at-the-stage");
  Turn(mio);
  mio.Step(1);
  tour.Show("at-the-stage-turned");
  Turn(mio);

  tour.Press("exitButton");
  tour.Show("the-way-out");
  tour.Press("OkCancelDialog(Clone)/okButton");
  mio.WaitForArrival();
}

}  // namespace Zorvan
