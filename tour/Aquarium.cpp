/*
 * Photographs the aquarium's tanks on a Saturday, first at noon and then at eight in the evening.
 * The visitor is put in front of one pane after the other, and the tour takes a picture from
 * there.
 */
#include "tour/Arrivals.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {


void LookThroughTheGlass(Tour& tour, Visitor& visitor, Vector3 place, float heading,
                         const std::string& picture) {
  visitor.StandAt(place, heading);
  tour.Show(picture);
}

void ChangeNameplates(Visitor& visitor, int times) {
  for (int i = 0; i < times; ++i) {
    visitor.Tap("PlayerNameSwitcher/button");
  }
}

}  // namespace

// It stands in the Expo's Hall of the Sea, which is open on Saturdays.
void Aquarium(Tour& tour) {
  Visitor& mio = tour.SignIn(Mio);
  // The fourth of April 2026 is a Saturday, and it is set before the visitor goes there.
  tour.Out().SetTime(DateTime(2026, 4, 4, 12, 0, 0));
  mio.GoTo(AtThePier);
  mio.StandAt({-23, 0, 0}, 300);
  // The fish come one by one.
  mio.Step(24);
  tour.Show("the-great-tank");
  LookThroughTheGlass(tour, mio, {-29.6f, 0, 2.2f}, 0, "rays-and-a-shoal");
  LookThroughTheGlass(tour, mio, {-28.6f, 0, 4.3f}, 0, "clownfish-in-their-anemone");
  LookThroughTheGlass(tour, mio, {-31.2f, 0, 3}, 330, "sea-goldies-over-the-reef");
  LookThroughTheGlass(tour, mio, {-22.3f, 0, 2.9f}, 332, "a-seahorse-and-what-it-is");
  ChangeNameplates(mio, 2);
  // The same place and heading as for the rays, so that the view can be compared with and without
  // nameplates.
  LookThroughTheGlass(tour, mio, {-29.6f, 0, 2.2f}, 0, "without-names");
  ChangeNameplates(mio, 2);

  tour.Out().SetHour(20);
  // The visitor goes there anew after the change of hour, so the fish get their 24 seconds again.
  mio.GoTo(AtThePier);
  mio.StandAt({-23, 0, 0}, 300);
  mio.Step(24);
  tour.Show("the-great-tank-by-night");
  Turn(mio);
  LookThroughTheGlass(tour, mio, {-30, 0, 2.2f}, 10, "by-night-turned");
}

}  // namespace Zorvan
