#pragma once

#include <string>

namespace Zorvan {

class Database;

// The sound of recordings lies in a file of its own beside the city's database, so that a backup of the
// accounts stays small. Statements find its table, karaoke_recordings, as if it were in there.
struct Recordings {
  // Also brings over those that an earlier version kept in the database itself.
  static void Open(Database& db, const std::string& databasePath);
  // city.db has city.recordings.db; in memory there is none.
  static std::string PathFor(const std::string& databasePath);
};

}  // namespace Zorvan
