#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/graphics/Texture.h"

namespace Zorvan {

// One picture of a film. Once it is handed out it doesn't change.
struct StreamedPicture {
  std::int64_t Number = -1;
  int Width = 0, Height = 0;
  // The lowest row first.
  std::vector<Color32> Pixels;
};

// A source that knows what comes next, so that the GPU can have it before it is due. Asked on any
// thread.
class IPictureStream : public IPictureSource {
 public:
  // The picture that is due; none before the first.
  virtual std::shared_ptr<const StreamedPicture> Now() = 0;
  // The one after it, if it is ready.
  virtual std::shared_ptr<const StreamedPicture> Next() = 0;
};

}  // namespace Zorvan
