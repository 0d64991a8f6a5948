#include "app/room/visit/NetworkRoomModel.h"

#include <algorithm>

#include "app/world/interactables/InteractableObjectManager.h"
#include "engine/core/App.h"
#include "engine/core/SceneManager.h"
#include "engine/realtime/ReplicatedObject.h"

namespace Zorvan {

SceneObject* NetworkRoomModel::Create() {
  SceneObject* object = SceneObject::Create(TemplateKey);
  object->Add<ReplicatedObject>();
  object->Add<NetworkRoomModel>();
  return object;
}

void NetworkRoomModel::Spawned() {
  NetworkModelBase::Spawned();
  const Ref<InteractableObjectManager> things =
      App::Current().Scenes().FindFirst<InteractableObjectManager>();
  if (!things) return;
  if (!HasStateAuthority()) {
    _states.Values().Subscribe(this, [things](const std::map<std::int32_t, std::int32_t>& states) {
      if (things) things->SetObjectsState(states);
    });
    return;
  }
  InteractableObjectManager::Objects objects = things->InteractableObjects();
  std::erase(objects, nullptr);
  // A large room has more than the map holds. A chair, which never changes, can do without.
  std::ranges::stable_partition(objects, [](const auto& object) { return object->HasStates(); });
  for (const Ref<InteractableObject>& object : objects) {
    object->State.Subscribe(
        this, [this, id = object->InteractableId](std::int32_t state) { SetState(id, state); });
  }
}

}  // namespace Zorvan
