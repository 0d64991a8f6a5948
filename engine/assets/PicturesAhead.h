#pragma once

#include <cstddef>
#include <cstdint>
#include <future>
#include <map>
#include <memory>
#include <string>
#include <string_view>

namespace Zorvan {

class Texture;

// Large pictures, many small ones at once, such as those of a list, and those that come with a
// model are decoded on another thread and wait here for the load that wants them. Those that nobody
// comes for are dropped after some seconds.
class PicturesAhead {
 public:
  PicturesAhead();
  static PicturesAhead& Current();
  static bool IsPicture(std::string_view file);
  // Its pixels are read when somebody looks at them. None when the bytes are no picture; throws a
  // NoSpaceError.
  static std::shared_ptr<Texture> Open(std::string_view bytes);

  // Whether this frame still has the time to decode a file of so many bytes by itself, which then
  // counts as done.
  bool HasTimeNowFor(std::size_t bytes);

  void Begin(const std::string& file, std::string_view bytes);
  bool IsDecoding(const std::string& file) const;
  // Only once. None when it is not ready, or is no picture.
  std::shared_ptr<Texture> Take(const std::string& file);
  void Clear() { _waiting.clear(); }

 private:
  struct Waiting {
    std::future<std::shared_ptr<Texture>> Picture;
    double Until = 0;
  };

  std::map<std::string, Waiting> _waiting;
  std::int64_t _frame = 0;
  std::size_t _bytesOfFrame = 0;
};

}  // namespace Zorvan
