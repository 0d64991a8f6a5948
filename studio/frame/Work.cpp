/*
 * Holds a work's files in memory while it is made, and the list of orders that Commission
 * constants fill before anyone reads it.
 */
#include "studio/frame/Work.h"

#include <stdexcept>

#include "engine/store/ReadFile.h"

namespace Zorvan::Studio {

namespace {

// The list is created on first use, because constants in different source files are initialised in
// no fixed order.
std::vector<WorkOrder>& Orders() {
  static std::vector<WorkOrder> orders;
  return orders;
}

}  // namespace

// Roll is declared before _name, so it is seeded before the name is moved away.
Work::Work(std::string name, std::string folder)
    : Roll(name), _name(std::move(name)), _folder(std::move(folder)) {}

void Work::Write(const std::string& path, std::string bytes) {
  if (!_files.emplace(path, std::move(bytes)).second) {
    throw std::runtime_error(path + " is written twice");
  }
}

std::string Work::Read(const std::string& path) const {
  // The work's own files come first, as they aren't in the folder yet.
  if (const auto own = _files.find(path); own != _files.end()) return own->second;
  if (auto bytes = ReadFile(_folder + "/" + path)) return std::move(*bytes);
  throw std::runtime_error(path + " has not been made");
}

Commission::Commission(std::string name, std::function<void(Work&)> make,
                       std::vector<std::string> after, std::string sourceFile) {
  Orders().push_back(
      {std::move(name), std::move(make), std::move(after), std::move(sourceFile)});
}

const std::vector<WorkOrder>& Commission::All() {
  return Orders();
}

}  // namespace Zorvan::Studio
