/*
 * Opens the app and takes a picture of its splash.
 */
#include "tour/Chapters.h"
#include "tour/Tour.h"

namespace Zorvan {

void FirstStart(Tour& tour) {
  tour.OpenApp();
  tour.Show("splash");
}

}  // namespace Zorvan
