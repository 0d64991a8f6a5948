#pragma once

#include <cstdio>
#include <memory>
#include <span>
#include <string>
#include <vector>

namespace Zorvan {

// A file of raw 32-bit floats, too long to be held in memory. Places and counts are in values.
// Whatever fails throws std::system_error.
class FloatFile {
 public:
  enum Mode { Read, Create, Change };
  FloatFile(const std::string& path, Mode mode);

  std::size_t Length() const;
  std::size_t Position() const;
  void Seek(std::size_t position);
  // Fewer at the end of the file.
  std::vector<float> Take(std::size_t count);
  void Put(std::span<const float> values);
  // From now on values are on their way to the disk when Put returns, or it throws.
  void WriteThrough();
  // What is written is on its way to the disk afterwards, or this throws.
  void Flush();

 private:
  std::unique_ptr<std::FILE, int (*)(std::FILE*)> _file;
};

}  // namespace Zorvan
