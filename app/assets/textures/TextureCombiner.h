#pragma once

#include <memory>
#include <string>

#include "engine/core/Task.h"

namespace Zorvan {

class Texture;

// What stands on a framed photo; the names may hold tags.
struct PhotoCaption {
  std::string UserName;
  std::string DistributorName;
  std::string ShootingDate;
};

// Makes one picture of a photo, its frame and its caption.
class TextureCombiner {
 public:
  enum class Frame { Cheki, Poster };

  // Writes it to a file of the app's cache, whole or not at all.
  static Task<> CombineTexturesAsync(std::string filePath, std::shared_ptr<Texture> photo,
                                     PhotoCaption caption, Frame frame = Frame::Cheki);
  // The text in a colour such as "ff8800".
  static std::string GetRichTextString(const std::string& text, const std::string& colorCode);
};

}  // namespace Zorvan
