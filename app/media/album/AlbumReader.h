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
  // Since the reader last had nothing to do. What was withdrawn is asked for but never read.
  struct ProgressData {
    int totalCount = 0;
    int processedCount = 0;

    bool IsRuntime() const { return totalCount > 0; }
  };

  static AlbumReader& Current();
  // The photo, or its thumbnail, for any image.
  static PictureSource Source(const std::string& name, bool isThumbnail);

  // None for a photo that can't be read.
  Task<std::shared_ptr<Texture>> ReadAsync(std::string name, bool isThumbnail,
                                           CancelToken token = {});
  bool IsProgress() const { return _progress.IsRuntime(); }
  const ProgressData& Progress() const { return _progress; }

 private:
  struct Request {
    std::string Name;
    bool IsThumbnail;
    CompletionSource<std::shared_ptr<Texture>> Answer;
  };
  Task<> WorkAsync();

  std::deque<Request> _requests;
  ProgressData _progress;
};

}  // namespace Zorvan
