#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace Zorvan {

class Database;

// Gives it to a character who has none.
void SeeThatOwned(Database& db, std::string_view characterId, std::int32_t masterItemId);

// Gives a character these clothes, and puts them on.
void Dress(Database& db, std::string_view characterId, const std::vector<std::int32_t>& outfit);

}  // namespace Zorvan
