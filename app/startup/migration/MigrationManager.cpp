/*
 * Compares the version code stored on the device with that of the running app, and runs the
 * migrations that lie between, one after another in list order.
 */
#include "app/startup/migration/MigrationManager.h"

#include "app/core/util/StringExtensions.h"
#include "app/startup/migration/MigrationPrefs.h"
#include "engine/device/Device.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

MigrationManager::MigrationManager(std::vector<Migrator> migrators)
    : _migrators(std::move(migrators)),
      _currentVersionCode(
          StringExtensions::GetVersionCode(Platform::Current().Device().Info.AppVersion)) {
  // A new installation has nothing to migrate, but the next update will.
  const auto& stored = Prefs::LastMigrationRunVersionCode;
  if (!stored.Exists()) stored.Set(_currentVersionCode);
  _lastMigrationRunVersionCode = stored.Get();
}

Task<> MigrationManager::MigrateIfNeededAsync() {
  if (_lastMigrationRunVersionCode >= _currentVersionCode) co_return;
  for (const Migrator& migrator : _migrators) {
    // Above the last run, up to and including this version: with 10 stored and 12 running, those
    // of 11 and 12 run, but not 10 or 13.
    const bool isNecessary = migrator.VersionCode > _lastMigrationRunVersionCode &&
                             migrator.VersionCode <= _currentVersionCode;
    if (isNecessary) co_await migrator.ExecuteAsync();
  }
  Prefs::LastMigrationRunVersionCode.Set(_currentVersionCode);
}

}  // namespace Zorvan
