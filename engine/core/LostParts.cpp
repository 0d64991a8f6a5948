#include "engine/core/LostParts.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "engine/assets/Element.h"
#include "engine/core/AppStatic.h"
#include "engine/core/SceneManager.h"

namespace Zorvan {

namespace {

bool LacksPart(const Component& component) {
  return std::ranges::any_of(component.Elements(), [](const ElementBase* element) {
    return !element->IsLinked() && !element->IsOptional();
  });
}

const AppStatic<std::int64_t> FrameOfLastLook;

}  // namespace

void LeaveOutWhatLostParts() {
  // Much may fail in one frame.
  const std::int64_t frame = App::Current().Time().FrameNumber();
  if (std::exchange(*FrameOfLastLook, frame) == frame) return;
  std::vector<Component*> components;
  for (const Scene* scene : App::Current().Scenes().Loaded()) {
    for (const SceneObject* root : scene->Roots()) root->Collect(components, false);
  }
  for (Component* component : components) {
    // What is still being built gets its parts before it is active.
    if (component->IsActiveAndEnabled() && LacksPart(*component)) Destroy(component);
  }
}

}  // namespace Zorvan
