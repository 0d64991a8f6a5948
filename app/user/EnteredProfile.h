#pragma once

#include <memory>
#include <string>

namespace Zorvan {

class Texture;

// What the user has entered of a character, and nobody has saved yet.
struct EnteredProfile {
  std::string UserName;
  std::string BodyText;
  // None where the user has chosen no picture.
  std::shared_ptr<Texture> BgTexture;
  std::shared_ptr<Texture> IconTexture;

  bool operator==(const EnteredProfile&) const = default;
};

}  // namespace Zorvan
