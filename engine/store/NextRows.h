#pragma once

#include <cstdint>
#include <string>

#include "engine/store/Database.h"

namespace Zorvan {

// For going through a table in steps: the rowid of the last of the next so many rows behind this
// one, or 0 at the end of the table.
inline std::int64_t LastOfNextRows(Database& db, const std::string& table, std::int64_t behind,
                                   int count) {
  return db.Number("SELECT max(rowid) FROM (SELECT rowid FROM " + table +
                       " WHERE rowid > ? ORDER BY rowid LIMIT ?)",
                   behind, count);
}

}  // namespace Zorvan
