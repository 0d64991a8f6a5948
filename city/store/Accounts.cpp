/*
 * Draws user ids that are still free, and finds the users of IDs by the name they type.
 */
#include "city/store/Accounts.h"

#include <cstdint>
#include <cstring>

#include "engine/store/Database.h"
#include "engine/store/Random.h"
#include "engine/text/Utf8.h"

namespace Zorvan {

std::string NewUserId(Database& db) {
  constexpr std::uint64_t Lowest = 1'000'000'000;
  for (;;) {
    std::uint64_t number = 0;
    std::memcpy(&number, RandomBytes(sizeof number).data(), sizeof number);
    // From 1000000000 to 9999999999, so there are ten digits without a leading zero.
    const std::string id = std::to_string(Lowest + number % (9 * Lowest));
    if (!db.First("SELECT 1 FROM accounts WHERE user_id = ?", id)) return id;
  }
}

std::string IdNameOf(std::string_view typed) { return Utf8::Fold(Utf8::Trim(typed)); }

// Names of earlier versions stand there as they were typed.
std::optional<DatabaseRow> FindIdUser(Database& db, std::string_view typed) {
  // Where both spellings exist, the row that matches exactly what was typed comes first.
  return db.First(
      "SELECT id, name, password_hash FROM id_users WHERE name IN (?1, ?2) ORDER BY name = ?1 DESC",
      typed, IdNameOf(typed));
}

}  // namespace Zorvan
