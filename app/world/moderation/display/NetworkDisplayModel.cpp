#include "app/world/moderation/display/NetworkDisplayModel.h"

#include "app/user/SystemAuthority.h"
#include "engine/core/AppStatic.h"

namespace Zorvan {

namespace {

const AppStatic<Subject<Ref<NetworkDisplayModel>>> SpawnedDisplays;

}  // namespace

SceneObject* NetworkDisplayModel::Create() {
  SceneObject* object = SceneObject::Create(TemplateKey);
  object->Add<ReplicatedObject>()->SetShared(true);
  object->Add<NetworkDisplayModel>();
  return object;
}

Stream<Ref<NetworkDisplayModel>>& NetworkDisplayModel::OnSpawned() {
  return *SpawnedDisplays;
}

void NetworkDisplayModel::OnCreate() {
  DisplayItemId.Changes().Subscribe(this, [this] { OnDisplayItemChanged(); });
}

void NetworkDisplayModel::Spawned() {
  NetworkModelBase::Spawned();
  SpawnedDisplays->Publish(this);
}

void NetworkDisplayModel::OnDisplayItemChanged() {
  if (!IsSpawned()) return;
  const auto marks = static_cast<SystemAuthority>(NetworkObject()->AuthorityIdentity().Marks);
  const bool isModerator =
      SystemAuthorityExtensions::Intersect(marks, SystemAuthority::AreaManager);
  _displayItemIdRx.Set(isModerator ? DisplayItemId.Value() : 0);
}

}  // namespace Zorvan
