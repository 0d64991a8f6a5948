#pragma once

#include "desktop/gallery/PictureFolder.h"
#include "engine/device/DeviceSharing.h"

namespace Zorvan {

class App;

// The gallery of the desktop: the user's pictures folder, with a picker and a cropper in small
// windows over the app.
class DesktopGallery : public DeviceGallery {
 public:
  DesktopGallery(App& app, PictureFolder folder);

  void Pick(const std::string& mimeType, std::function<void(std::string path)> done) override;
  // Into the app's own folder.
  void Save(GalleryPicture picture, std::function<void(GallerySave)> done) override;
  void Crop(CropRequest request, std::function<void(std::optional<DevicePicture>)> done) override;

 private:
  App& _app;
  PictureFolder _folder;
};

}  // namespace Zorvan
