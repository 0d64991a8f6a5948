#pragma once

#include <functional>
#include <string>

#include "desktop/gallery/PictureFolder.h"
#include "engine/device/DeviceSharing.h"

namespace Zorvan {

// A desktop has no share sheet. A picture opens from the user's folder, in the program that they
// have for pictures, and the words that go with it wait on the clipboard.
class DesktopSharing : public DeviceSharing {
 public:
  DesktopSharing(DeviceLife& life, PictureFolder folder);

  void Share(SharedContent content) override;

  // The program that opens files with other programs.
  std::string Opener = "xdg-open";
  // Tells the user where the picture lies when nothing has opened it.
  std::function<void(const std::string& path)> TellPlace;

 private:
  PictureFolder _folder;
};

}  // namespace Zorvan
