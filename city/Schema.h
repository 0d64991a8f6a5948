#pragma once

namespace Zorvan {

class Database;

// Creates what is missing in the city's database.
void CreateTables(Database& db);

}  // namespace Zorvan
