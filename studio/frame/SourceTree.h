#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

namespace Zorvan::Studio {

// Tells whether the code behind a source file has changed: the file, all that it includes, and for
// each header the sources beside it that begin with its name and have no header of their own.
class SourceTree {
 public:
  explicit SourceTree(std::filesystem::path root) : _root(std::move(root)) {}

  struct State {
    std::string Hash;
    // When what has to be compiled changed last.
    std::filesystem::file_time_type ChangedAt = std::filesystem::file_time_type::min();
  };
  State StateOf(const std::string& sourceFile);

 private:
  struct File {
    State Own;
    std::vector<std::string> Uses;
  };
  const File& Open(const std::string& path);
  std::vector<std::string> SourcesOf(const std::string& header) const;

  std::filesystem::path _root;
  std::map<std::string, File> _files;
};

}  // namespace Zorvan::Studio
