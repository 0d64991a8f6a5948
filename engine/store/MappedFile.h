#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace Zorvan {

// A file's bytes without a copy of them: apps that read the same file share its memory. The bytes
// stay when the file is deleted or replaced; nobody may shorten it meanwhile.
class MappedFile {
 public:
  static std::optional<MappedFile> Open(const std::string& path);

  std::string_view Bytes() const { return _bytes; }
  // Holds the memory as well.
  MappedFile Part(std::size_t start, std::size_t size) const;
  // Gives the whole file another name in the place of what has it, so that the disk holds it once.
  // False where that can't be done, as on another disk.
  bool LinkTo(const std::string& path) const;

 private:
  std::string _path;
  std::shared_ptr<const void> _memory;
  std::string_view _bytes;
};

}  // namespace Zorvan
