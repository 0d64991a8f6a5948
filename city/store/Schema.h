#pragma once

namespace Zorvan {

class Database;

// Brings the city's database, new or of an earlier version, to that of this program.
void Migrate(Database& db);
// Whether it is that.
bool IsMigrated(Database& db);

}  // namespace Zorvan
