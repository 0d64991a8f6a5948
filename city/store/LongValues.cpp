#include "city/store/LongValues.h"

#include <mutex>

#include "city/server/Call.h"
#include "city/store/Recordings.h"

namespace Zorvan {

LongValues::LongValues(const std::string& databasePath) {
  if (databasePath.empty()) return;
  _db.emplace(databasePath).Attach(Recordings::PathFor(databasePath), "recordings");
}

std::optional<std::string> LongValues::Read(Call& call, std::string_view sql,
                                            const std::string& name) {
  std::optional<std::string> value;
  const auto read = [&](Database& db) {
    if (const auto row = db.First(sql, name)) value = row->Text({});
  };
  if (_db) {
    call.Aside([&] {
      const std::lock_guard lock(_lock);
      read(*_db);
    });
  } else {
    read(call.Db);
  }
  return value;
}

}  // namespace Zorvan
