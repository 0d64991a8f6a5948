/*
 * Finds which toggles of a group exist and are on, and turns them off. Toggles copies the list, so
 * listeners may change the group while a loop runs.
 */
#include "engine/ui/ToggleGroup.h"

#include "engine/ui/Toggle.h"

namespace Zorvan {

std::vector<Toggle*> ToggleGroup::Toggles() const {
  std::vector<Toggle*> toggles;
  for (const Ref<Toggle>& toggle : _toggles) {
    if (toggle) toggles.push_back(toggle);
  }
  return toggles;
}

Toggle* ToggleGroup::FirstOn() const {
  for (Toggle* toggle : Toggles()) {
    if (toggle->IsOn()) return toggle;
  }
  return nullptr;
}

void ToggleGroup::TurnAllOff(bool notify) {
  TurnOthersOff(nullptr, notify);
}

// A toggle that a listener destroys on the way is still in the copy, so each is asked again.
void ToggleGroup::TurnOthersOff(Toggle* except, bool notify) {
  for (Toggle* toggle : Toggles()) {
    if (toggle != except && !toggle->IsDestroyed()) toggle->Set(false, notify);
  }
}

}  // namespace Zorvan
