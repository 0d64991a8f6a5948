#include "city/store/Checkpoints.h"

#include <chrono>
#include <condition_variable>
#include <cstdio>
#include <mutex>

#include "city/store/Recordings.h"
#include "engine/store/Database.h"

namespace Zorvan {

std::jthread BeginCheckpoints(const std::string& databasePath) {
  return std::jthread([databasePath](const std::stop_token& end) {
    std::mutex mutex;
    std::condition_variable_any wake;
    std::unique_lock lock(mutex);
    try {
      Database db(databasePath);
      db.Attach(Recordings::PathFor(databasePath), "recordings");
      while (!end.stop_requested()) {
        wake.wait_for(lock, end, std::chrono::seconds(1), [] { return false; });
        db.Script("PRAGMA wal_checkpoint(PASSIVE)");
      }
    } catch (const DatabaseError& error) {
      // The city then does it by itself, when its log has grown long.
      std::fprintf(stderr, "%s\n", error.what());
    }
  });
}

}  // namespace Zorvan
