#pragma once

#include <string>

namespace Zorvan {

class Database;

// Ten digits that no account has: people read a user id off a screen and type it into fields that
// take 13 or 15 characters. It is no secret.
std::string NewUserId(Database& db);

}  // namespace Zorvan
