/*
 * Pictures the city's places upright and turned, outdoors by day, at dusk and by night, and then
 * two stream rooms and the lobby. ShowSight and ShowStreamRoom turn the screen twice, so that the
 * next place begins upright. The hour set last, 21, stays for the rooms and the lobby.
 */
#include <span>

#include "app/world/building/BuildingAreaTransitionUtil.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/ThingSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {

// The first picture is taken from the spawn point, the turned one from the place and heading given
// here.
struct Sight {
  const char* Name;
  std::int32_t SpawnPoint;
  // Where the second picture is taken from.
  Vector3 Place;
  float Heading;
  // An indoor sight is pictured in the first round alone and has no hour in its name.
  bool IsOutdoors = true;
};

// The order counts: the dusk round takes the first two, so a sight put before the riverside would
// push it out.
const Sight Sights[] = {{"plaza", 10101, {-7, 0, 10}, 120},
                        {"riverside", 10201, {8.4f, 0, 102}, -15},
                        {"roof", 10401, {0, 0, 5}, 20},
                        {"hill", 11001, {0, 2, 5}, 15},
                        {"conservatory", 10301, {-5, 0, 0}, 90, false}};

// The hour becomes part of the name: "riverside" with "-at-dusk" gives "riverside-at-dusk" and
// "riverside-at-dusk-turned".
void ShowSight(Tour& tour, Visitor& visitor, const Sight& sight, const std::string& hour) {
  visitor.GoTo(sight.SpawnPoint);
  tour.Show(sight.Name + hour);
  Turn(visitor);
  visitor.StandAt(sight.Place, sight.Heading);
  tour.Show(sight.Name + hour + "-turned");
  Turn(visitor);
}

// A performer takes a room of the tower in this style, and the visitor finds them there.
void ShowStreamRoom(Tour& tour, Visitor& visitor, std::int32_t style, const std::string& name,
                    const char* performerName) {
  Visitor& performer = tour.Out().SignIn({.Name = performerName, .IsPerformer = true});
  // The performer's room must be known before the visitor can be sent to it.
  const BuildingArea room = StreamFromRoom(performer, style);
  performer.StandAt({0.9f, 0, 3}, 190);
  visitor.Await([&] { return BuildingAreaTransitionUtil::ToBuildingAreaAsync(room); });
  // The notice of the visitor's coming shows on the performer's screen, and in Japanese, so she
  // must not have another language set.
  performer.WaitForText("入室しました");
  visitor.StandAt({-0.6f, 0, -0.5f}, 5);
  tour.Show(name + "-a-visitor-comes", performer);
  tour.Show(name);
  Turn(visitor);
  tour.Show(name + "-turned");
  Turn(visitor);
}

}  // namespace

void Places(Tour& tour) {
  Visitor& mio = tour.Arrive(10301, Mio);
  // No hour is set before this round, so the day pictures rely on the hour the city starts with.
  for (const Sight& sight : Sights) ShowSight(tour, mio, sight, sight.IsOutdoors ? "-by-day" : "");
  tour.Out().SetHour(17);
  for (const Sight& sight : std::span(Sights).first(2)) ShowSight(tour, mio, sight, "-at-dusk");
  tour.Out().SetHour(21);
  for (const Sight& sight : Sights) {
    if (sight.IsOutdoors) ShowSight(tour, mio, sight, "-by-night");
  }

  ShowStreamRoom(tour, mio, 1, "lounge", "ユナ");
  ShowStreamRoom(tour, mio, 2, "stage", "ソラ");
  EnterLobby(mio);
  tour.Show("lobby");
  Turn(mio);
  tour.Show("lobby-turned");
}

}  // namespace Zorvan
