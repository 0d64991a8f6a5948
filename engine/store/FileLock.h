#pragma once

#include <string>

namespace Zorvan {

// Says that somebody works with a file or a folder, for as long as they live: a killed process leaves
// none behind.
class FileLock {
 public:
  // Of a folder that exists, or a file, which is made if need be.
  explicit FileLock(const std::string& path);
  FileLock(FileLock&& other) noexcept;
  ~FileLock();

  bool IsOurs() const { return _error == 0; }
  // Some file systems have no locks: there it is neither ours nor taken.
  bool IsTaken() const;

 private:
  int _file;
  int _error;
};

}  // namespace Zorvan
