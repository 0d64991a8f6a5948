#include "city/store/Checkpoints.h"

#include <chrono>
#include <condition_variable>
#include <cstdint>
#include <filesystem>
#include <mutex>
#include <optional>

#include "city/server/OperatorLog.h"
#include "city/store/Recordings.h"
#include "engine/store/Database.h"

namespace Zorvan {

namespace {

constexpr std::uintmax_t LargeLog = 64 << 20;

bool HasLargeLog(const std::string& file) {
  std::error_code isMissing;
  const std::uintmax_t size = std::filesystem::file_size(file + "-wal", isMissing);
  return !isMissing && size > LargeLog;
}

}  // namespace

std::jthread BeginCheckpoints(const std::string& databasePath, OperatorLog& log) {
  return std::jthread([databasePath, &log](const std::stop_token& end) {
    const std::string recordings = Recordings::PathFor(databasePath);
    std::mutex mutex;
    std::condition_variable_any wake;
    std::unique_lock lock(mutex);
    std::optional<Database> db;
    while (!end.stop_requested()) {
      wake.wait_for(lock, end, std::chrono::seconds(1), [] { return false; });
      try {
        if (!db) {
          db.emplace(databasePath).Attach(recordings, "recordings");
          // While a copy is made, nobody could write for as long as this waits for its end.
          db->Script("PRAGMA busy_timeout = 0");
        }
        db->Script("PRAGMA wal_checkpoint(PASSIVE)");
        // While somebody always writes, the log never begins anew, and it keeps all room it took.
        // Everybody waits for this, but by now little is left to do.
        if (HasLargeLog(databasePath) || HasLargeLog(recordings))
          db->Script("PRAGMA wal_checkpoint(TRUNCATE)");
      } catch (const DatabaseError& error) {
        // There may be room on the disk again the next time.
        log.Note("Saving the database failed: " + std::string(error.what()));
        db.reset();
      }
    }
  });
}

}  // namespace Zorvan
