#pragma once

#include <set>
#include <string>
#include <utility>
#include <vector>

#include "engine/core/Cancel.h"
#include "engine/core/Holds.h"
#include "engine/core/Task.h"

namespace Zorvan {

// The files of songs. They stay on the disk for a day: what was fetched ahead is there when its
// turn comes, and after a lost line or a restart only the rest is still to come. What the disk
// doesn't take is kept in memory.
class SongFiles {
 public:
  struct File {
    std::string Url;
    // What it is, where the same file has another address each time.
    std::string Name = Url;
  };

  static SongFiles& Current();

  // Goes before all that is fetched ahead. Fails with a DownloadError.
  Task<std::string> LoadAsync(File file, CancelToken token);
  Task<> FetchAheadAsync(File file, CancelToken token);
  // What can't be read comes anew the next time.
  void Forget(const File& file);

 private:
  Task<> DownloadAsync(File file, CancelToken token);
  // None when it is elsewhere.
  const std::string* FindInMemory(const std::string& path) const;
  bool Has(const std::string& path) const;
  void MakeRoom();

  // By their paths, as all here.
  std::set<std::string> _running;
  // The oldest first.
  std::vector<std::pair<std::string, std::string>> _inMemory;
  Holds _needs;
  CancelSource _ahead;
};

}  // namespace Zorvan
