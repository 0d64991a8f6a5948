#pragma once

#include <memory>
#include <vector>

#include "engine/graphics/Rect.h"
#include "studio/kit/Picture.h"

namespace Zorvan {
class Texture;
}

namespace Zorvan::Studio {

// All pictures of a model on one texture, so that it is drawn with few materials.
class Atlas {
 public:
  explicit Atlas(std::vector<Picture> pictures);

  // From (0, 0) at a picture's lower left and (1, 1) at its upper right to the texture.
  Vector2 UvOf(int picture, Vector2 within) const;
  std::shared_ptr<Texture> Painted(bool isNight) const;

 private:
  bool Pack();

  std::vector<Picture> _pictures;
  std::vector<Rect> _areas;  // in pixels from the top left, with their margins
  int _columns = 1;
  int _rows = 1;
};

}  // namespace Zorvan::Studio
