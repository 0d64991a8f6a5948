#include "city/store/Accounts.h"

#include <cstdint>
#include <cstring>

#include "engine/store/Database.h"
#include "engine/store/Random.h"

namespace Zorvan {

std::string NewUserId(Database& db) {
  constexpr std::uint64_t Lowest = 1'000'000'000;
  for (;;) {
    std::uint64_t number = 0;
    std::memcpy(&number, RandomBytes(sizeof number).data(), sizeof number);
    const std::string id = std::to_string(Lowest + number % (9 * Lowest));
    if (!db.First("SELECT 1 FROM accounts WHERE user_id = ?", id)) return id;
  }
}

}  // namespace Zorvan
