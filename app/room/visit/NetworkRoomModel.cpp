#include "app/room/visit/NetworkRoomModel.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "app/world/interactables/InteractableObjectManager.h"
#include "engine/core/App.h"
#include "engine/core/SceneManager.h"
#include "engine/realtime/ReplicatedObject.h"

namespace Zorvan {

namespace {

constexpr double SecondsBetweenMaps = 0.5;

}  // namespace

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
    _states.Values().Subscribe(this, [this, things](const States& states) {
      // The others may have been switched here since, which the host hears only now.
      States changed;
      std::ranges::set_difference(states, _followed, std::inserter(changed, changed.end()));
      _followed = states;
      if (things) things->SetObjectsState(changed);
    });
    return;
  }
  for (const Ref<InteractableObject>& object : things->InteractableObjects()) {
    // A chair never changes.
    if (!object || !object->HasStates()) continue;
    object->State.Subscribe(
        this, [this, id = object->InteractableId](std::int32_t state) { SetState(id, state); });
  }
}

// Every change sends the whole map. Guests who switch without end must not hold up what the host
// has to say.
void NetworkRoomModel::OnNetworkTick() {
  const double now = App::Current().Time().RealTime();
  if (_unsent.empty() || now < _nextSending) return;
  _nextSending = now + SecondsBetweenMaps;
  for (const auto& [id, state] : std::exchange(_unsent, {})) _states.SetEntry(id, state);
}

}  // namespace Zorvan
