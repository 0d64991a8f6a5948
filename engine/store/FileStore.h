#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace Zorvan {

// The files below one folder: the app has one for its persistent data and one for its cache.
// Paths are relative to the folder and can't leave it (std::invalid_argument); a full path that
// lies in the folder is taken too. Failed writes throw std::system_error. All but
// SetFreeMegabytes may be called from any thread.
class FileStore {
 public:
  // Created when it is missing.
  explicit FileStore(const std::string& folder);

  const std::string& Folder() const { return _folder; }
  std::string FullPath(std::string_view path) const;

  // None when the file is missing or unreadable.
  std::optional<std::string> Read(std::string_view path) const;
  // Creates the folders on the way. A reader, or a crash, meets the old file or the new one.
  void Write(std::string_view path, std::string_view bytes) const;
  bool Exists(std::string_view path) const;
  std::int64_t Size(std::string_view path) const;

  void CreateFolder(std::string_view path) const;
  // Files and whole folders; deleting what is missing succeeds.
  void Delete(std::string_view path) const;
  // Empties the folder, except for the named files and folders at its top.
  void DeleteAll(std::span<const std::string> kept = {}) const;

  // The files directly in a folder, in ordinal order, as paths that the other calls take. An
  // empty extension lists all; ".png" matches regardless of case.
  std::vector<std::string> List(std::string_view folder, std::string_view extension = {}) const;

  // Free space in whole megabytes (1,048,576 bytes); a set value stands in for the device's.
  std::int64_t FreeMegabytes() const;
  void SetFreeMegabytes(std::optional<std::int64_t> megabytes) { _freeMegabytes = megabytes; }

 private:
  std::string _folder;
  std::optional<std::int64_t> _freeMegabytes;
};

}  // namespace Zorvan
