#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/device/DevicePost.h"

namespace Zorvan {

class DeviceLife;

struct SharedContent {
  std::string Text;
  std::string Link;
  std::string FilePath = {};
};

// The share sheet. The clipboard is that of Input.
class DeviceSharing {
 public:
  DeviceSharing(DevicePost post, DeviceLife& life) : _post(std::move(post)), _life(life) {}
  virtual ~DeviceSharing() = default;

  // Returns at once; that the sheet has closed is only seen as the app regaining the focus.
  virtual void Share(SharedContent content);
  std::vector<SharedContent> Shared;
  // Off where nothing answers to a messaging app's address, as on a desktop.
  bool HasMessagingApp = true;

 private:
  DevicePost _post;
  DeviceLife& _life;
};

struct DevicePicture {
  int Width = 0;
  int Height = 0;
  // RGBA, 8 bits each, row after row.
  std::vector<std::uint8_t> Pixels;
};

struct CropRequest {
  DevicePicture Picture;
  // The exact size of the result.
  int Width = 0;
  int Height = 0;
  bool IsOval = false;
};

enum class GallerySave { Saved, Denied, Failed };

struct GalleryPicture {
  std::string Album;
  std::string Name;
  std::string Png;
};

// The photo gallery and the picture cropper.
class DeviceGallery {
 public:
  explicit DeviceGallery(DevicePost post) : _post(std::move(post)) {}
  virtual ~DeviceGallery() = default;

  // An empty path: the user closed the picker.
  virtual void Pick(const std::string& mimeType, std::function<void(std::string path)> done);
  virtual void Save(GalleryPicture picture, std::function<void(GallerySave)> done);
  // None: the user cancelled.
  virtual void Crop(CropRequest request, std::function<void(std::optional<DevicePicture>)> done);
  virtual bool IsCropping() const { return _crop != nullptr; }
  virtual void CancelCrop() { EndCrop(false); }

  // What the user picks.
  std::string PickedPath;
  GallerySave SaveAnswer = GallerySave::Saved;
  std::vector<GalleryPicture> Saved;
  // Off: the cropper stays open until EndCrop.
  bool ConfirmsCrop = true;
  void EndCrop(bool isConfirmed);

 private:
  struct OpenCrop;

  DevicePost _post;
  std::shared_ptr<OpenCrop> _crop;
};

}  // namespace Zorvan
