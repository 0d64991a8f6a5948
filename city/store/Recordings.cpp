#include "city/store/Recordings.h"

#include <filesystem>

#include "engine/store/Database.h"

namespace Zorvan {

namespace {

// What they took in the database would stay in its file.
void GiveBackRoom(Database& db) {
  if (4 * db.Number("PRAGMA main.freelist_count") < db.Number("PRAGMA main.page_count")) return;
  try {
    db.Script("VACUUM main");
  } catch (const DatabaseError&) {
    // It needs as much room on the disk for a moment. Without, the file just stays as large as it is.
  }
}

// None is given up here before it is safe there, or a power cut could take it. Whoever is stopped in
// between goes on the next time.
void BringOver(Database& db) {
  constexpr int AtOnce = 20;
  for (std::int64_t done = -1;;) {
    const std::int64_t last = db.Number(
        "SELECT coalesce(max(rowid), ?1) FROM (SELECT rowid FROM main.karaoke_recordings "
        "WHERE rowid > ?1 ORDER BY rowid LIMIT ?2)",
        done, AtOnce);
    if (last == done) break;
    db.Run(
        "INSERT OR IGNORE INTO recordings.karaoke_recordings (archive_id, pitch, mix, avatar) "
        "SELECT archive_id, pitch, mix, avatar FROM main.karaoke_recordings "
        "WHERE rowid > ? AND rowid <= ?",
        done, last);
    done = last;
  }
  db.Script("PRAGMA recordings.wal_checkpoint(TRUNCATE)");
  db.Script("DROP TABLE main.karaoke_recordings");
  GiveBackRoom(db);
}

}  // namespace

std::string Recordings::PathFor(const std::string& databasePath) {
  if (databasePath.empty()) return {};
  return std::filesystem::path(databasePath).replace_extension(".recordings.db").string();
}

void Recordings::Open(Database& db, const std::string& databasePath) {
  db.Attach(PathFor(databasePath), "recordings");
  db.Script(
      "CREATE TABLE IF NOT EXISTS recordings.karaoke_recordings "
      "(archive_id TEXT PRIMARY KEY, pitch TEXT NOT NULL, mix BLOB NOT NULL, avatar TEXT)");
  if (db.First("SELECT 1 FROM main.sqlite_master WHERE name = 'karaoke_recordings'")) BringOver(db);
  db.Script(
      "CREATE TEMP TRIGGER recording_goes_with_archive AFTER DELETE ON main.karaoke_archives BEGIN "
      "DELETE FROM karaoke_recordings WHERE archive_id = OLD.id; END");
}

}  // namespace Zorvan
