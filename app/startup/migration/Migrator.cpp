/*
 * Lists the migrations by release; MigrationManager runs them in this order, so a newer one
 * belongs at the end.
 */
#include "app/startup/migration/Migrator.h"

#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "app/core/util/StringExtensions.h"

namespace Zorvan {

namespace {

// Its bundles have another format.
Task<> ClearAssetCache() { co_await MainSystem::Instance()->RemoteAssets->ClearAllCache(); }

}  // namespace

std::vector<Migrator> AllMigrators() {
  return {{StringExtensions::GetVersionCode("01.02.00"), ClearAssetCache}};
}

}  // namespace Zorvan
