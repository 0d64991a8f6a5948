#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Zorvan {

class Database;
class DatabaseRow;

// An account costs nothing, so somebody may have many. Until one has been here on so many days
// `accounts.address` tells where it was made, and all from there count together where things are few:
// each account counts as `coalesce(address, user_id)`, its crowd.
inline constexpr int DaysOfNewcomer = 3;

// Ten digits that no account has: people read a user id off a screen and type it into fields that
// take 13 or 15 characters. It is no secret.
std::string NewUserId(Database& db);

// The name of an ID is the same from every keyboard: "Hana", "ｈａｎａ" or with a space behind it.
std::string IdNameOf(std::string_view typed);
std::optional<DatabaseRow> FindIdUser(Database& db, std::string_view typed);

}  // namespace Zorvan
