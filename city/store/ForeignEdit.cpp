/*
 * Opens transactions for calls while another program may hold the right to write. Begin asks for
 * that right and falls back to reading. When writing then fails, PutOff marks the kind of call and
 * has it made again, so that Begin no longer lets this kind read in vain. GoOn keeps trying
 * instead.
 */
#include "city/store/ForeignEdit.h"

#include <stdexcept>
#include <thread>

namespace Zorvan {

namespace {

// Apps wait longer for an answer.
constexpr std::chrono::seconds LongestWait{20};

}  // namespace

void ForeignEdit::Begin(std::optional<Database::Transaction>& transaction, Database& db,
                        const std::string& kind) {
  try {
    transaction.emplace(db);
    _since.reset();
    _writers.clear();
  } catch (const DatabaseError& error) {
    if (!error.IsLocked || _writers.contains(kind)) throw;
    transaction.emplace(db, Database::Transaction::For::Reading);
  }
}

void ForeignEdit::GoOn(std::optional<Database::Transaction>& transaction, Database& db,
                       std::unique_lock<FairLock>& lock) {
  const auto end = std::chrono::steady_clock::now() + LongestWait;
  while (std::chrono::steady_clock::now() < end) {
    try {
      transaction.emplace(db);
      return;
    } catch (const DatabaseError& error) {
      if (!error.IsLocked) throw;
    }
    // The other calls need this lock, so it is let go during the pause.
    lock.unlock();
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
    lock.lock();
  }
  throw std::runtime_error("another program has kept the database");
}

void ForeignEdit::PutOff(const std::string& kind, const DatabaseError& error) {
  if (!error.IsLocked) return;
  const auto now = std::chrono::steady_clock::now();
  if (!_since) _since = now;
  _writers.insert(kind);
  // The wait counts from the first call put off, of whatever kind, until Begin can write again.
  if (now - *_since < LongestWait) throw TryLater();
}

}  // namespace Zorvan
