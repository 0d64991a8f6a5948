#pragma once

#include <deque>
#include <memory>
#include <string>

#include "app/ui/pictures/PictureSource.h"
#include "engine/core/Task.h"

namespace Zorvan {

class Texture;

// Reads the album's photos on another thread, one after the other as they are asked for. What is
// not wanted any more when its turn comes costs nothing.
//   PictureSlot::Show(_thumbnail, AlbumReader::Source(name, true));
class AlbumReader {
 public:
  static AlbumReader& Current();
  // The photo, or its thumbnail, for any image.
  static PictureSource Source(const std::string& name, bool isThumbnail);

  // None for a photo that can't be read.
  Task<std::shared_ptr<Texture>> ReadAsync(std::string name, bool isThumbnail,
                                           CancelToken token = {});
  bool IsProgress() const { return _isReading; }

 private:
  struct Request {
    std::string Name;
    bool IsThumbnail;
    CompletionSource<std::shared_ptr<Texture>> Answer;
  };
  Task<> WorkAsync();

  std::deque<Request> _requests;
  bool _isReading = false;
};

}  // namespace Zorvan
