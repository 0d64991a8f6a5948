#pragma once

#include <memory>
#include <string_view>

#include "engine/graphics/PictureStream.h"

namespace Zorvan {

struct WebmFile;

// Decodes the pictures of a film, one packet after the other from a key packet on.
class VideoDecoder {
 public:
  explicit VideoDecoder(const WebmFile& film);
  ~VideoDecoder();

  // False when the packet is damaged.
  bool Decode(std::string_view packet);
  // The picture that was decoded last; false when there is none.
  bool CopyTo(StreamedPicture& picture) const;

 private:
  struct State;

  std::unique_ptr<State> _state;
};

}  // namespace Zorvan
