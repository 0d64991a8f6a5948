#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "city/server/FairLock.h"
#include "engine/store/Database.h"

namespace Zorvan {

struct Call;

// Reads pictures and recordings, which are long, while other calls go on with the database.
class LongValues {
 public:
  // Empty for one in memory, which nobody else can read.
  explicit LongValues(const std::string& databasePath);

  // The first column of the first row for this name; none without one.
  std::optional<std::string> Read(Call& call, std::string_view sql, const std::string& name);

 private:
  FairLock _lock;
  std::optional<Database> _db;
};

}  // namespace Zorvan
