/*
 * Brings Mio through a gate in the plaza to the Expo and shows its sights at noon, at eight in the
 * evening and with the screen turned. LookAround makes the rounds: it stands her at the places of
 * a list and builds the picture's name from the sight and a suffix. The suffix does not set the
 * clock, so the two have to be changed together.
 */
#include "app/avatar/character/CharacterBase.h"
#include "tour/Arrivals.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/NpcSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {

constexpr std::int32_t Koyomi = 137;

// Heading is in degrees: 0 looks along +Z and 90 along +X, so 270 at the-hall-of-the-sea looks
// along -X.
struct Sight {
  const char* Name;
  Vector3 Place;
  float Heading;
};

void LookAround(Tour& tour, Visitor& visitor, std::initializer_list<Sight> sights,
                const std::string& hour) {
  for (const Sight& sight : sights) {
    visitor.StandAt(sight.Place, sight.Heading);
    // The suffix keeps pictures of one place apart: the-lagoon by day and the-lagoon-by-night.
    tour.Show(sight.Name + hour);
  }
}

void GetTheBinder(Tour& tour, Visitor& visitor) {
  StandBefore(visitor, Koyomi);
  TapNpc(visitor, Koyomi);
  // The talk has begun once nextButton is there; the picture would come too early without this
  // wait.
  tour.WaitFor("nextButton");
  tour.Show("koyomi-has-a-binder");
  HearOut(visitor, "nextButton", "closeButton");
  tour.Tap("closeButton");
}

}  // namespace

// It is open on Saturdays; the plaza's gate leads there.
void ExpoVisit(Tour& tour) {
  Visitor& mio = tour.SignIn(Mio);
  // A Saturday at noon, set before she goes to the plaza, because the gate depends on the day.
  tour.Out().SetTime(DateTime(2026, 4, 4, 12, 0, 0));
  mio.GoTo(10106);
  mio.StandAt({9.5f, 0, -5}, 180);
  tour.Show("a-gate-in-the-plaza");
  // She faces 180 at z -5, so the goal at z -9.5 lies 4.5 straight ahead. The condition watches
  // for okButton, the question that the next tap answers.
  tour.App().WalkTo(mio.Player()->Owner(), {9.5f, 0, -9.5f}, 0.3f,
                    [&] { return mio.Find("okButton") != nullptr; });
  tour.Tap("okButton");
  mio.WaitForArrival();
  tour.Show("the-pier");
  GetTheBinder(tour, mio);
  LookAround(tour, mio,
             {{"the-lagoon", {0, 0, -15}, 0},
              {"the-hall-of-the-sea", {-17, 0, 0}, 270},
              {"its-film", {-29, 0, 1}, 262},
              {"the-terrace-behind", {-39.5f, 0, -6.4f}, 340},
              {"the-hall-of-the-sky", {27, 0, 0}, 90},
              {"the-stage", {-1.2f, 0, 24}, 0},
              {"the-workshop", {-13, 0, -13}, 225},
              {"the-garden-of-light", {-14, 0, 14}, 315}},
             "");
  mio.GoTo(AtThePlatform);
  tour.Show("the-platform");
  mio.GoTo(AtTheTracks);
  tour.Show("the-trackside");
  tour.Out().SetHour(20);
  mio.GoTo(AtThePier);
  LookAround(tour, mio,
             {{"the-pier", {0, 0, -43}, 0},
              {"the-lagoon", {0, 0, -15}, 0},
              {"the-harbour", {22, 0, -24}, 120},
              {"the-garden-of-light", {-14, 0, 14}, 330}},
             "-by-night");
  Turn(mio);
  LookAround(tour, mio, {{"the-square", {0, 0, -17}, 0}, {"the-bay", {27, 0, -27}, 150}},
             "-turned");
}

}  // namespace Zorvan
