#include "app/world/portals/area/AreaPortalFactory.h"

#include <set>

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterAreaPortalController.h"
#include "app/masterdata/controllers/MasterExclusiveLoadingController.h"
#include "app/world/areas/AreaKinds.h"
#include "app/world/livers/LiverSessionManager.h"
#include "app/world/portals/area/CommonAreaPortalData.h"
#include "engine/core/Tasks.h"
#include "engine/physics/Collider.h"

namespace Zorvan {

namespace {

// None for a row that leads nowhere.
std::shared_ptr<AreaPortalData> DataOf(const MasterAreaPortal* row) {
  const MasterDataManager& master = MasterDataManager::Current();
  const MasterArea* destination = master.TryGetAreaRecordBySpawnPointId(row->SpawnPointId);
  if (!destination) return nullptr;
  const AreaKind* kind = AreaKinds::Find(destination->Type);
  if (kind && kind->Door) return kind->Door(row, destination);
  return std::make_shared<CommonAreaPortalData>(
      row, destination, master.ExclusiveLoading->GetRecordByAreaPortalId(row->Id));
}

}  // namespace

Task<> AreaPortalFactory::BuildAsync(AreaHandlerPtr handler, CancelToken token) {
  token.ThrowIfCanceled();
  const MasterArea* area = handler->DataAs<MasterArea>();
  if (!area) co_return;
  co_await OrNone(LiverSessionManager::Current().ReloadLiversIfNeeded(token), token);
  const Ref<SceneObject> doors = SceneObject::Create("AreaPortals");
  const std::int32_t groupId = area->AreaWarpGateGroupId;
  // New terms that come meanwhile would place the same doors beside these.
  std::int64_t terms;
  do {
    terms = MasterDataManager::Current().TermsVersion();
    co_await PlaceDoorsAsync(groupId, doors, token);
  } while (terms != MasterDataManager::Current().TermsVersion());
  // A door goes with its term, and is back for the next one.
  MasterDataManager::Current().OnTermsTaken().Subscribe(doors, [this, groupId, doors] {
    PlaceDoorsAsync(groupId, doors, doors->LifeToken()).Forget();
  });
}

Task<> AreaPortalFactory::PlaceDoorsAsync(std::int32_t groupId, Ref<SceneObject> parent,
                                          CancelToken token) {
  std::set<const MasterAreaPortal*> standing;
  for (auto* door : parent->AllInChildren<AreaPortalController>(true)) {
    if (!door->Data) continue;
    // One that opened before the eyes of those who are here stays by itself when its term is over.
    const auto* way = door->Get<Collider>();
    if (!door->Data->IsVisible() && way && way->IsEnabled()) {
      Destroy(door->Owner());
    } else {
      standing.insert(door->Data->MasterAreaPortal);
    }
  }
  for (const MasterAreaPortal* row :
       MasterDataManager::Current().AreaPortal->GetRecordsByGroup(groupId)) {
    if (OpenTermExtension::IsClose(*row) || standing.contains(row)) continue;
    if (const auto data = DataOf(row)) co_await PlaceAsync(data, token, parent);
  }
}

}  // namespace Zorvan
