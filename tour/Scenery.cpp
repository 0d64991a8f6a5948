/*
 * Pictures three places from fixed spots, by day, in the evening and with simpler graphics. The
 * views are taken on a turned screen, which is turned back each time, so they can follow each
 * other in any order. The hour and the last choice of quality stay as they are set.
 */
#include "tour/Arrivals.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/QualitySteps.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {


void ShowTurned(Tour& tour, Visitor& visitor, const std::string& picture) {
  Turn(visitor);
  tour.Show(picture);
  Turn(visitor);
}

void ShowBothWays(Tour& tour, Visitor& visitor, const std::string& name) {
  // The toggle is pressed after each picture: once to simplify, and again after "-simple" to
  // restore what was chosen before.
  for (const char* suffix : {"", "-simple"}) {
    ShowTurned(tour, visitor, name + suffix);
    ChooseQuality(visitor, {"itemSimplify/toggle"});
  }
}

void ShowJukebox(Tour& tour, Visitor& visitor, const std::string& picture) {
  visitor.StandAt({4, 0, 8.9f}, 0);
  ShowTurned(tour, visitor, picture);
}

}  // namespace

void Scenery(Tour& tour) {
  Visitor& mio = tour.Arrive(RoofGarden, Mio);
  ShowJukebox(tour, mio, "jukebox");
  mio.StandAt({-2, 0, 10.8f}, -30);
  ShowBothWays(tour, mio, "skyline");

  tour.Out().SetHour(21);
  // Entered again, so that the garden comes up at the new hour.
  mio.GoTo(RoofGarden);
  ShowJukebox(tour, mio, "jukebox-by-night");
  mio.GoTo(Hill);
  mio.StandAt({-7, 0, -18}, 205);
  ShowBothWays(tour, mio, "city-from-the-hill");

  mio.GoTo(Plaza);
  mio.StandAt({-7, 0, 10}, 120);
  ShowTurned(tour, mio, "plaza");
  ChooseQuality(mio, {"itemFXAA/toggle", "itemVisualEffect/toggle", "itemHDR/toggle",
                      "itemSimplify/toggle", "itemResolution/dropdown", "SD"});
  ShowTurned(tour, mio, "plaza-at-the-lowest-quality");
}

}  // namespace Zorvan
