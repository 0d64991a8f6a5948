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

 private:
  std::shared_ptr<const void> _memory;
  std::string_view _bytes;
};

}  // namespace Zorvan
