#pragma once

#include <functional>
#include <string>

#include "engine/core/Component.h"
#include "engine/core/Task.h"

namespace Zorvan {

class Image;
class RawImage;

// Pictures for widgets that show many in their life, such as the rows of a list. The newest request
// wins, one whose widget is gone is dropped, and an asset is released when the next has come or the
// widget goes.
//   RemotePicture::Show(_thumbnail, row.ThumbnailAddress);
class RemotePicture : public Component {
 public:
  // An asset that does not load leaves the picture that is there. The task needs no awaiting.
  static Task<> ShowAsync(Image* image, std::string address, bool isNativeSize = false);
  static void Show(Image* image, std::string address) {
    ShowAsync(image, std::move(address)).Forget();
  }
  // From the web. Until it is there, and without an address, the image is switched off.
  static void ShowUrl(RawImage* image, std::string url);
  // The usual profile icon stands in for a missing one.
  static void ShowUserIcon(RawImage* image, std::string url);

 protected:
  void OnDestroyed() override;

 private:
  CancelToken Supersede();
  Task<> LoadAssetAsync(std::string address, bool isNativeSize);
  Task<> DownloadAsync(std::string url, bool isUserIcon);

  CancelSource _latest;
  // Lets go of the asset that shows.
  std::shared_ptr<void> _held;
};

}  // namespace Zorvan
