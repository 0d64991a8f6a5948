/*
 * Takes photos with the app's own camera, alone and as a selfie of two, and then looks through the
 * album. The app's gallery is replaced by a folder on disk, and Shoot watches that folder to learn
 * when a photo has been kept. Both visitors run their own app, so settings are changed inside In.
 */
#include <cstdint>

#include "app/text/UserLanguage.h"
#include "desktop/gallery/DesktopGallery.h"
#include "engine/device/Device.h"
#include "tour/Arrivals.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/Outing.h"
#include "tour/Tour.h"
#include "tour/Visitor.h"

namespace Zorvan {

namespace {

constexpr const char* Peace = "emote10/button";

// A larger count proves that the photo was written, and a button that can be pressed shows that
// the camera is ready for the next one. Without the second condition, a following step could come
// too early.
void Shoot(Tour& tour, Visitor& photographer, const PictureFolder& gallery) {
  const std::size_t before = gallery.OfApp().List().size();
  tour.Tap("captureButton");
  photographer.Until(
      [&] {
        return gallery.OfApp().List().size() > before && photographer.CanPress("captureButton");
      },
      "the photo in the picture folder");
}

// Opens Riku's own emotes; Mio reaches hers from the camera's screen instead.
void Pose(Visitor& person) {
  person.Tap("EmoteButton/button");
  person.Tap("selfCameraToggle");
}

}  // namespace

void Photos(Tour& tour) {
  Visitor& mio = tour.Arrive(Plaza, Mio);
  // RemoveFormerTour clears a folder of this name, so a new name here must be added to its pattern
  // too.
  const PictureFolder gallery(tour.Folder() + "/photos-of-the-tour");
  mio.In([&] {
    Platform::Current().Device().Gallery = std::make_unique<DesktopGallery>(mio.GetApp(), gallery);
  });
  Visitor& riku = tour.Out().Arrive(Plaza, Riku);
  mio.StandAt({0, 0, -3}, 180);
  riku.StandAt({0.6f, 0, -2.9f}, 185);
  tour.Tap("CameraButton/button");
  tour.WaitFor("captureButton");
  tour.Show("camera");
  Shoot(tour, mio, gallery);

  tour.Tap("selfieButton/button");
  mio.Pinch(0.8f);
  mio.LookAround({-260, 0});
  tour.Show("selfie");
  tour.Tap("emoteButton/button");
  tour.Show("poses");
  Pose(riku);
  riku.Tap(Peace);
  tour.Tap(Peace);
  // Gives both poses time to begin before the shutter.
  mio.Step(0.5);
  Shoot(tour, mio, gallery);
  tour.Show("selfie-taken");

  mio.In([] { UserLanguage().Set(SystemLanguage::English); });
  Turn(mio);
  tour.Show("selfie-turned");
  Shoot(tour, mio, gallery);
  tour.Tap("prevButton");
  tour.Show("album-turned");
  // Undoes the turn above, so the rest of the album is seen upright.
  Turn(mio);
  tour.Tap("selectButton");
  tour.Tap("AlbumScrollCell(Clone)");
  tour.Show("choosing");
  tour.Tap("backButton");
  mio.Tap("gridList/AlbumScrollCell(Clone)");
  tour.Show("photo");
}

}  // namespace Zorvan
