/*
 * Keeps a local observable in step with the replicated display item id and announces a model once
 * it has spawned.
 */
#include "app/world/moderation/display/NetworkDisplayModel.h"

#include "engine/core/AppStatic.h"

namespace Zorvan {

namespace {

// Belongs to no single model, so a listener can subscribe before the first one exists.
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
  // Covers later changes; the value already there at the spawn is copied in Spawned.
  DisplayItemId.Changes().Subscribe(this,
                                    [this](std::int32_t item) { _displayItemIdRx.Set(item); });
}

void NetworkDisplayModel::Spawned() {
  NetworkModelBase::Spawned();
  // Whoever hears of it must not take it for empty first.
  _displayItemIdRx.Set(DisplayItemId);
  SpawnedDisplays->Publish(this);
}

}  // namespace Zorvan
