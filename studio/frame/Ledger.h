#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

namespace Zorvan::Studio {

// What lies in the art folder: which work made each file, and from which code. While a ledger is
// open, other studios wait for the folder.
class Ledger {
 public:
  explicit Ledger(std::filesystem::path folder);
  ~Ledger();
  Ledger(const Ledger&) = delete;
  Ledger& operator=(const Ledger&) = delete;

  std::vector<std::string> Works() const;
  // Made from this code, and none of its files is missing.
  bool IsCurrent(const std::string& work, const std::string& stamp) const;
  // Writes the files and removes those that the work no longer makes.
  void Enter(const std::string& work, const std::string& stamp,
             const std::map<std::string, std::string>& files);
  void Strike(const std::string& work);
  // The other work that has this file, or "".
  std::string OtherOwner(const std::string& work, const std::string& path) const;

 private:
  struct Entry {
    std::string Stamp;
    std::vector<std::string> Paths;
  };
  void Remove(const std::string& path) const;
  void Save() const;

  std::filesystem::path _folder;
  int _lock;
  std::map<std::string, Entry> _entries;
};

}  // namespace Zorvan::Studio
