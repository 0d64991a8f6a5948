#pragma once

#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "city/server/FairLock.h"
#include "engine/http/HttpResponse.h"
#include "engine/store/Database.h"
#include "engine/store/FileSlice.h"

namespace Zorvan {

struct Call;

// Sends pictures and recordings, which are long, as other files are sent. Each is read from the
// database once for all who fetch it, while other calls go on.
class LongValues {
 public:
  // Empty for one in memory, which nobody else can read.
  explicit LongValues(const std::string& databasePath);

  // One statement finds the row by this id, and the other reads the value by the id and that row.
  // Throws HttpError 404 without one.
  HttpResponse Send(Call& call, const std::string& find, const std::string& read,
                    const std::string& id, const std::string& type);

 private:
  struct File {
    std::string Name;
    FileSlice Bytes;
  };

  std::optional<FileSlice> Find(const std::string& name);
  // None when those that are on their way leave no room.
  std::optional<FileSlice> Keep(const std::string& name, std::string_view bytes);

  FairLock _lock;
  std::optional<Database> _db;
  std::mutex _filesMutex;
  // The latest last.
  std::vector<File> _files;
};

}  // namespace Zorvan
