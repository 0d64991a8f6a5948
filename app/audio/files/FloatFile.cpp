/*
 * Treats a stdio stream as a row of floats: places and counts come in as values and are turned
 * into bytes here. Reading and writing share one position, so a caller that changes from one to
 * the other must Seek in between, as stdio demands. Check turns a failed call into an exception
 * that carries errno.
 */
#include "app/audio/files/FloatFile.h"

#include <sys/stat.h>

#include <filesystem>
#include <system_error>

namespace Zorvan {

static void Check(bool isDone) {
  if (!isDone) throw std::system_error(errno, std::generic_category(), "a temporary sound file");
}

FloatFile::FloatFile(const std::string& path, Mode mode) : _file(nullptr, std::fclose) {
  if (mode == Create)
    std::filesystem::create_directories(std::filesystem::path(path).parent_path());
  // Create empties a file that exists, while Change keeps its content and fails if there is none.
  _file.reset(std::fopen(path.c_str(), mode == Read ? "rbe" : mode == Create ? "w+be" : "r+be"));
  Check(_file != nullptr);
}

std::size_t FloatFile::Length() const {
  struct stat status {};
  // Values still in the stream's buffer would be missing from the size that fstat reports, hence
  // the flush.
  Check(std::fflush(_file.get()) == 0 && fstat(fileno(_file.get()), &status) == 0);
  return status.st_size / sizeof(float);
}

std::size_t FloatFile::Position() const {
  return std::ftell(_file.get()) / sizeof(float);
}

void FloatFile::Seek(std::size_t position) {
  Check(std::fseek(_file.get(), position * sizeof(float), SEEK_SET) == 0);
}

std::vector<float> FloatFile::Take(std::size_t count) {
  std::vector<float> values(count);
  if (count > 0) values.resize(std::fread(values.data(), sizeof(float), count, _file.get()));
  // A short read alone is just the end of the file; only the error flag makes it a failure.
  Check(!std::ferror(_file.get()));
  return values;
}

void FloatFile::Put(std::span<const float> values) {
  if (values.empty()) return;
  Check(std::fwrite(values.data(), sizeof(float), values.size(), _file.get()) == values.size());
}

// Must come before the first read or write, as setvbuf demands.
void FloatFile::WriteThrough() {
  Check(std::setvbuf(_file.get(), nullptr, _IONBF, 0) == 0);
}

void FloatFile::Flush() {
  Check(std::fflush(_file.get()) == 0);
}

}  // namespace Zorvan
