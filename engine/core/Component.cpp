/*
 * Leads a component from creation through being switched on and off to its end. UpdateActivation
 * compares what should hold with what the hooks were last told, so OnEnabled and OnDisabled
 * alternate however often it is called. Bury closes the sequence.
 */
#include "engine/core/Component.h"

#include "engine/core/Guard.h"
#include "engine/core/SceneManager.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

Component::Component() = default;

Component::~Component() {
  if (_owner) _owner->Life()->Release();
}

const std::string& Component::Name() const {
  return _owner->Name();
}

void Component::SetActive(bool active) {
  _owner->SetActive(active);
}

bool Component::IsActive() const {
  return _owner->IsActive();
}

void Component::SetEnabled(bool enabled) {
  if (_enabled == enabled) return;
  _enabled = enabled;
  if (_created) UpdateActivation(_owner->IsActive());
}

CancelToken Component::LifeToken() {
  if (!_lifeSource) _lifeSource = std::make_unique<CancelSource>(*this);
  return _lifeSource->Token();
}

void Component::UpdateActivation(bool objectActive) {
  if (IsDestroyed()) return;
  if (objectActive && !_created) {
    // Set before the hook, so that a SetEnabled inside OnCreate does not create a second time.
    _created = true;
    // Half made, it would fail in every frame, and others would take it for whole.
    if (!RunGuarded([this] { OnCreate(); })) Destroy(this);
    // Creation may have hidden or destroyed its own object.
    if (IsDestroyed()) return;
    // Read again, because the argument dates from before OnCreate.
    objectActive = _owner->IsActive();
  }
  const bool on = objectActive && _enabled;
  if (on == _notifiedEnabled) return;
  _notifiedEnabled = on;
  if (on) {
    App::Current().Scenes().AddToHooks(this);
    RunGuarded([this] { OnEnabled(); });
  } else {
    RunGuarded([this] { OnDisabled(); });
  }
}

// Work tied to the life token is cancelled after OnDisabled and before OnDestroyed. A component
// that was never created gets neither hook.
void Component::Bury() {
  if (_notifiedEnabled) {
    _notifiedEnabled = false;
    RunGuarded([this] { OnDisabled(); });
  }
  if (_lifeSource) _lifeSource->Cancel();
  if (_created) RunGuarded([this] { OnDestroyed(); });
}

}  // namespace Zorvan
