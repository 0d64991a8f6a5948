#pragma once

#include <cstdint>
#include <deque>
#include <memory>
#include <mutex>
#include <vector>

#include "engine/graphics/PictureStream.h"
#include "engine/video/VideoDecoder.h"

namespace Zorvan {

struct WebmFile;

// The pictures of one playing film, for the texture that shows them. While somebody looks they are
// decoded on other threads, a few ahead; on a clock that is stepped by hand, on the spot and only
// those that are looked at.
class VideoFrames final : public IPictureStream, public std::enable_shared_from_this<VideoFrames> {
 public:
  VideoFrames(std::shared_ptr<const WebmFile> film, bool isStepped);

  // The picture that is due, once in each frame of the app.
  void Want(std::int64_t frame);
  // The same, and has it decoded although nobody looks.
  void Fetch(std::int64_t frame);
  // Whether the picture that is due can be shown at once; also true when it is damaged.
  bool IsThere() const;
  // Somebody looks, and it is not there.
  bool IsLate() const;
  // Nothing has been decoded but damage.
  bool IsBroken() const;

  std::shared_ptr<const StreamedPicture> Now() override;
  std::shared_ptr<const StreamedPicture> Next() override;
  void ShowIn(Texture& texture) override;
  std::int64_t Moment() const override;

 private:
  bool CanStop() const;
  void BeginDecoding(std::unique_lock<std::mutex>& lock);
  void DecodeAside();
  void DecodeWhileNeeded(std::unique_lock<std::mutex>& lock, int most);
  void DecodeOne(std::unique_lock<std::mutex>& lock);
  std::shared_ptr<StreamedPicture> FreePicture();

  const std::shared_ptr<const WebmFile> _film;
  const bool _isStepped;

  mutable std::mutex _mutex;
  // Used without the mutex by the one who decodes.
  std::unique_ptr<VideoDecoder> _decoder;
  bool _isDecoding = false;

  std::int64_t _wanted = 0;
  // The packet to decode next; everything before it that counts has been.
  std::int64_t _next = 0;
  // For how many frames of the app somebody still counts as looking.
  int _interest = 0;
  bool _isFetching = false;
  bool _hasAny = false;
  std::shared_ptr<StreamedPicture> _now;
  std::deque<std::shared_ptr<StreamedPicture>> _ready;
  // All of them, to be used again.
  std::vector<std::shared_ptr<StreamedPicture>> _pictures;

  // For whoever draws without the GPU.
  std::int64_t _copied = -1;
  std::vector<Color32> _copy;
};

}  // namespace Zorvan
