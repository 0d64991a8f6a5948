/*
 * Makes a folder of a unique name in the system's temporary directory and deletes it with its
 * contents on destruction.
 */
#pragma once

#include <filesystem>
#include <string>

namespace Zorvan {

// An empty folder that goes with its test.
class TemporaryFolder {
 public:
  TemporaryFolder() {
    std::string path = (std::filesystem::temp_directory_path() / "zorvan-test-XXXXXX").string();
    _path = mkdtemp(path.data());
  }
  ~TemporaryFolder() {
    // Given an error code, remove_all reports a failure there instead of throwing out of a
    // destructor.
    std::error_code ignored;
    std::filesystem::remove_all(_path, ignored);
  }
  TemporaryFolder(const TemporaryFolder&) = delete;

  const std::string& Path() const { return _path; }
  std::string operator/(const std::string& name) const { return _path + "/" + name; }

 private:
  std::string _path;
};

}  // namespace Zorvan
