#include "city/store/Checkpoints.h"

#include <chrono>
#include <condition_variable>
#include <mutex>
#include <optional>

#include "city/server/OperatorLog.h"
#include "city/store/Recordings.h"
#include "engine/store/Database.h"

namespace Zorvan {

std::jthread BeginCheckpoints(const std::string& databasePath, OperatorLog& log) {
  return std::jthread([databasePath, &log](const std::stop_token& end) {
    std::mutex mutex;
    std::condition_variable_any wake;
    std::unique_lock lock(mutex);
    std::optional<Database> db;
    while (!end.stop_requested()) {
      wake.wait_for(lock, end, std::chrono::seconds(1), [] { return false; });
      try {
        if (!db) db.emplace(databasePath).Attach(Recordings::PathFor(databasePath), "recordings");
        db->Script("PRAGMA wal_checkpoint(PASSIVE)");
      } catch (const DatabaseError& error) {
        // There may be room on the disk again the next time.
        log.Note("Saving the database failed: " + std::string(error.what()));
        db.reset();
      }
    }
  });
}

}  // namespace Zorvan
