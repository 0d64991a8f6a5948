#pragma once

#include <cstdint>
#include <vector>

#include "app/startup/migration/Migrator.h"

namespace Zorvan {

// Runs, once after an update, the migrations of all releases since the one that ran here last.
class MigrationManager {
 public:
  explicit MigrationManager(std::vector<Migrator> migrators = AllMigrators());

  // One that fails is tried again at the next start, and so are those after it.
  Task<> MigrateIfNeededAsync();

 private:
  std::vector<Migrator> _migrators;
  std::int32_t _currentVersionCode;
  std::int32_t _lastMigrationRunVersionCode;
};

}  // namespace Zorvan
