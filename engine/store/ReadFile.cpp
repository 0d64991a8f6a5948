/*
 * Reads a whole file into a string whose size is taken beforehand.
 */
#include "engine/store/ReadFile.h"

#include <filesystem>
#include <fstream>

namespace Zorvan {

std::optional<std::string> ReadFile(const std::string& path) {
  std::error_code error;
  const auto size = std::filesystem::file_size(path, error);
  std::ifstream file(path, std::ios::binary);
  if (error || !file) return std::nullopt;
  std::string bytes(size, '\0');
  file.read(bytes.data(), static_cast<std::streamsize>(size));
  if (file.bad()) return std::nullopt;
  // A file that shrank meanwhile gives fewer bytes, and the rest of the string would be zeros.
  bytes.resize(static_cast<std::size_t>(file.gcount()));
  return bytes;
}

}  // namespace Zorvan
