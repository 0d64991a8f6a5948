#pragma once

#include <cstddef>
#include <memory>
#include <optional>
#include <string>

namespace Zorvan {

// A file, or a part of one, that is read piece by piece by whoever sends it. Nobody needs memory
// for all of it, and it stays readable when the file is deleted or replaced.
class FileSlice {
 public:
  static std::optional<FileSlice> Open(const std::string& path);

  std::size_t Start() const { return _start; }
  std::size_t Size() const { return _size; }
  // For reading at a place of one's own; it is closed with the last part.
  int Descriptor() const { return *_file; }
  FileSlice Part(std::size_t start, std::size_t size) const;
  // Whether somebody else has a part of it.
  bool IsShared() const { return _file.use_count() > 1; }
  // All in one. Throws std::runtime_error when somebody has shortened the file.
  std::string Bytes() const;
  // Gives the whole file another name in the place of what has it, so that the disk holds it once.
  // False where that can't be done, as on another disk.
  bool LinkTo(const std::string& path) const;

 private:
  std::string _path;
  std::shared_ptr<const int> _file;
  std::size_t _start = 0;
  std::size_t _size = 0;
};

}  // namespace Zorvan
