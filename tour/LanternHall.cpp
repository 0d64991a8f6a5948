/*
 * Shows a concert from the door to the finale, with five others in the audience. The show follows
 * the clock, so the script doesn't wait for songs: GoOnTo moves the time until the wanted song
 * plays and then to the wanted second. The others are in the hall before Mio enters, and their
 * apps act along when a call is answered and when the light sticks come out.
 */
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
constexpr std::int32_t LightStick = 7;

const std::pair<VisitorProfile, Vector3> Audience[] = {
    {Riku, {-1.7f, 0, -.9f}},
    {{.Name = "ハナ", .Outfit = {2164, 2242, 2032, 2044, 2052, 2065, 2072, 3107, 3201, 3064}},
     {1.5f, 0, -.6f}},
    {{.Name = "ユナ", .Outfit = {2182, 2225, 2033, 2041, 2051, 2063, 3103, 3203, 3051, 3063}},
     {-3.3f, 0, .5f}},
    {{.Name = "ソラ", .Outfit = {2123, 2213, 2031, 2042, 2051, 2064, 3012, 3066}}, {3.2f, 0, .4f}},
    {{.Name = "カイ", .Outfit = {2176, 2022, 2032, 2046, 2052, 2062, 3022, 3065}}, {.1f, 0, 1.2f}}};

// The player of a song of the show; none while another one plays.
TimelinePlayer* Playing(Visitor& mio, const std::string& song) {
  const LiveScene& hall = *mio.In([] { return App::Current().Scenes().FindFirst<LiveScene>(); });
  for (const auto& programme : hall.Schedule().PlayableBehaviours()) {
    const SceneObject* object = programme->MusicalProgramObj();
    // A song's object carries the suffix of an instantiated prefab, such as
    // midnight_rocket(Clone). The inactive ones belong to songs that are not on now.
    if (object->IsActive() && object->Name() == song + "(Clone)")
      return object->Get<TimelinePlayer>();
  }
  return nullptr;
}

// Sets all clocks to a moment of the song.
void GoOnTo(Tour& tour, Visitor& mio, const std::string& song, double seconds) {
  const auto skip = [&](double time) { tour.Out().SetTime(tour.Out().Now().AddSeconds(time)); };
  // Looks ahead in jumps of 20 seconds, at most 180 of them, which makes one hour of the show. A
  // song already playing needs no jump.
  for (int i = 0; i < 180 && !Playing(mio, song); ++i) skip(20);
  const TimelinePlayer* player = Playing(mio, song);
  if (!player) throw DriveError("the show has no " + song);
  // Can go back as well: with the player at 50 and 35 wanted, the clocks move by -15.
  skip(seconds - player->Time());
  // The apps need some time to follow the new clock before anything is shown.
  mio.Step(2);
}

void WatchFrom(Tour& tour, Visitor& mio, Vector3 place, float heading, const std::string& picture) {
  mio.StandAt(place, heading);
  tour.Show(picture, mio);
}

void GoIn(Tour& tour, Visitor& mio) {
  mio.StandAt({0, 0, 134.8f}, 0);
  tour.Show("its-door");
  const Ref<CharacterBase> player = mio.Player();
  // The door pauses the player with its question. The Ref is tested first, as the player could be
  // gone with the scene.
  mio.WalkTo(mio.Player()->Owner(), {0, 0, 141.5f}, 0.3f,
             [player] { return !player || player->IsPaused(); });
  mio.WaitUntilReady("okButton");
  tour.Tap("okButton");
  mio.WaitForArrival();
  tour.Show("inside");
}

void AnswerACall(Tour& tour, Visitor& mio, const std::vector<Visitor*>& others) {
  mio.Until([&] { return mio.CanPress("callButton"); }, "a call", 60);
  // It waits for nobody.
  mio.Step(0.4);
  tour.ShowNow("a-call");
  // Turned once for the picture and once back, so that the answer is given in the usual position.
  Turn(mio);
  mio.Step(0.4);
  tour.ShowNow("a-call-turned");
  Turn(mio);
  // The others press before Mio does, so that all answers are in when the picture is taken.
  for (Visitor* other : others) other->Press("callButton");
  tour.Tap("callButton");
  tour.Show("answered-by-all");
  mio.Step(0.9);
  tour.Show("everybody-cheers");
}

void SeeTheFinale(Tour& tour, Visitor& mio, const std::vector<Visitor*>& others) {
  GoOnTo(tour, mio, "carry_the_lanterns", 151);
  mio.StandAt({-.2f, 0, -1.6f}, 0);
  for (Visitor* other : others) {
    // Each emote is started inside the app of the person who makes it.
    other->In([&] { other->Player()->EmoteExecute(LightStick); });
  }
  mio.Player()->EmoteExecute(LightStick);
  // Gives the light sticks time to go up.
  mio.Step(1.6);
  tour.Show("finale");
  Turn(mio);
  tour.Show("finale-turned");
  Turn(mio);
}

}  // namespace

void LanternHall(Tour& tour) {
  Visitor& mio = tour.Arrive(Street, Mio, 19);
  std::vector<Visitor*> others;
  for (const auto& [profile, place] : Audience) {
    others.push_back(&tour.Out().Arrive(Hall, profile));
    // Turns everybody a little towards the middle: 5.1 degrees at -1.7, and -9.6 at 3.2.
    others.back()->StandAt(place, -place.X * 3);
  }
  GoIn(tour, mio);

  GoOnTo(tour, mio, "midnight_rocket", 35);
  WatchFrom(tour, mio, {0, 0, -7}, 0, "from-the-back");
  mio.StandAt({-.2f, 0, -3.6f}, 0);
  AnswerACall(tour, mio, others);
  GoOnTo(tour, mio, "water_signal", 30);
  WatchFrom(tour, mio, {9, 0, -1}, -35, "from-the-side");
  GoOnTo(tour, mio, "carry_the_lanterns", 60);
  WatchFrom(tour, mio, {5.2f, 0, 3}, -32, "at-the-stage");
  // The same song is still on, so its search ends at once and the clock only moves ahead to the
  // finale.
  SeeTheFinale(tour, mio, others);

  WatchFrom(tour, mio, {0, 0, -6}, 180, "the-door");
  tour.Tap("exitButton/button");
  tour.Show("the-way-out");
  tour.Tap("OkCancelDialog(Clone)/okButton");
  mio.WaitForArrival();
}

}  // namespace Zorvan
