#pragma once

#include <chrono>
#include <exception>
#include <mutex>
#include <optional>
#include <set>
#include <string>

#include "city/server/FairLock.h"
#include "engine/store/Database.h"

namespace Zorvan {

// While another program has the right to write, such as the operator's, calls that only read go on.
// The others come back a moment later, until it takes too long.
class ForeignEdit {
 public:
  // Ends a call that has changed nothing and is to be made again.
  struct TryLater : std::exception {};

  // Calls of one kind do the same: when one has wanted to write, the next ones don't begin.
  void Begin(std::optional<Database::Transaction>& transaction, Database& db,
             const std::string& kind);
  // For a call that has kept something already, and can't be made again: it waits, and the others
  // go on.
  static void GoOn(std::optional<Database::Transaction>& transaction, Database& db,
                   std::unique_lock<FairLock>& lock);
  // Returns when the error is of another sort, or the call has come back often enough.
  void PutOff(const std::string& kind, const DatabaseError& error);

 private:
  std::optional<std::chrono::steady_clock::time_point> _since;
  std::set<std::string> _writers;
};

}  // namespace Zorvan
