#pragma once

#include <memory>
#include <string>

#include "engine/core/Task.h"

namespace Zorvan {

class Texture;

enum class GallerySave;
enum class CropShape { Rectangle, Oval };

// The device's photo gallery.
class ImageUtility {
 public:
  // Lets the user pick a picture and cut it to exactly this size; cancelled when they don't.
  static Task<std::shared_ptr<Texture>> GetImageFromGalleryAsync(CropShape shape, float width,
                                                                 float height);
  // Nobody is asked; without permission it ends as denied.
  static Task<GallerySave> AddToGalleryAsync(std::shared_ptr<const Texture> texture,
                                             std::string fileName);
  // Asks first. Whether the picture now lies in the app's album.
  static Task<bool> SaveImageToGalleryAsync(std::shared_ptr<Texture> texture, std::string fileName);
};

}  // namespace Zorvan
