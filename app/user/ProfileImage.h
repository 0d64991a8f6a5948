#pragma once

#include <memory>
#include <string>
#include <utility>

#include "engine/graphics/Texture.h"

namespace Zorvan {

// The header or the icon of a character's profile, with the server's path to it.
class ProfileImage {
 public:
  ProfileImage(std::string path, std::shared_ptr<Zorvan::Texture> texture)
      : Path(std::move(path)), Texture(std::move(texture)) {}

  const std::string Path;
  std::shared_ptr<Zorvan::Texture> Texture;

  // Frees the picture wherever it is still held.
  void Release() {
    if (const auto texture = std::exchange(Texture, nullptr)) texture->Destroy();
  }
};

}  // namespace Zorvan
