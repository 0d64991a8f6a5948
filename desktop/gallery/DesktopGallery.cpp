/*
 * Picking and cropping are queued on the app; when their turn comes, each runs a window of its own
 * to its end and then passes the answer to the callback. The screens only report through OnLeave,
 * which stores the answer and closes the window. Saving needs no window: the file is written at
 * once and just the outcome is queued.
 */
#include "desktop/gallery/DesktopGallery.h"

#include "app/core/Constants.h"
#include "app/core/device/DevicePictures.h"
#include "app/media/MediaTexts.h"
#include "desktop/gallery/CropScreen.h"
#include "desktop/gallery/GalleryScreen.h"
#include "engine/core/App.h"
#include "engine/core/Guard.h"
#include "engine/core/MainQueue.h"
#include "engine/device/Device.h"
#include "engine/graphics/Texture.h"
#include "engine/platform/Platform.h"
#include "engine/window/SideWindow.h"

namespace Zorvan {

namespace {

DevicePost PostTo(const App& app) {
  return [queue = app.Queue()](std::function<void()> work) { queue->Post(std::move(work)); };
}

std::string LetPick(const PictureFolder& folder) {
  // The window's own app has no master data to look texts up in.
  const std::string emptyText = Texts::PictureEmptyText();
  std::string picked;
  SideWindow window(folder.Path());
  auto* screen = Template::Instantiate<GalleryScreen>(window.Root());
  // Captures locals by reference, which holds because the window is run to its end before this
  // function returns.
  screen->OnLeave = [&](std::string path) {
    picked = std::move(path);
    window.Close();
  };
  screen->Open(folder, emptyText);
  window.Run();
  return picked;
}

std::optional<DevicePicture> LetCrop(const CropRequest& request) {
  std::shared_ptr<Texture> cut;
  SideWindow window(Constants::PRODUCT_NAME);
  auto* screen = Template::Instantiate<CropScreen>(window.Root());
  screen->OnLeave = [&](std::shared_ptr<Texture> part) {
    cut = std::move(part);
    window.Close();
  };
  screen->Open(ToTexture(request.Picture),
               Vector2(static_cast<float>(request.Width), static_cast<float>(request.Height)),
               request.IsOval);
  window.Run();
  // No picture was stored if the user cancelled, and that becomes an empty optional.
  return cut ? std::optional(ToDevicePicture(*cut)) : std::nullopt;
}

// The app is in the background meanwhile, as under any other page of the device.
template <class F>
auto OverApp(F show) {
  DeviceLife& life = Platform::Current().Device().Life;
  life.Leave();
  // Starts as an empty path or no picture, so there is an answer to return even when show throws
  // before the assignment and RunGuarded comes back.
  decltype(show()) answer{};
  RunGuarded([&] { answer = show(); });
  // Comes before the caller's callback, which therefore runs with the app already back in the
  // foreground.
  life.Return();
  return answer;
}

}  // namespace

DesktopGallery::DesktopGallery(App& app, PictureFolder folder)
    : DeviceGallery(PostTo(app)), _app(app), _folder(std::move(folder)) {}

void DesktopGallery::Pick(const std::string& mimeType, std::function<void(std::string)> done) {
  // The queued work uses the folder through `this`, so the gallery must still exist when it runs.
  _app.Queue()->Post(
      [this, done = std::move(done)] { done(OverApp([this] { return LetPick(_folder); })); });
}

void DesktopGallery::Save(GalleryPicture picture, std::function<void(GallerySave)> done) {
  // Add gives an empty path when it can't write. A picture that is already there counts as saved.
  const bool isSaved = !_folder.OfApp().Add(picture.Name, picture.Png).empty();
  _app.Queue()->Post([done = std::move(done), isSaved] {
    if (done) done(isSaved ? GallerySave::Saved : GallerySave::Failed);
  });
}

void DesktopGallery::Crop(CropRequest request,
                          std::function<void(std::optional<DevicePicture>)> done) {
  _app.Queue()->Post([request = std::move(request), done = std::move(done)] {
    done(OverApp([&] { return LetCrop(request); }));
  });
}

}  // namespace Zorvan
