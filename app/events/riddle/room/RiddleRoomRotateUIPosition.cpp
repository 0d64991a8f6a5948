#include "app/events/riddle/room/RiddleRoomRotateUIPosition.h"

#include <stdexcept>

#include "engine/core/SceneObject.h"
#include "engine/ui/LayoutPass.h"

namespace Zorvan {

namespace {

// Not a marker of the same name.
SceneObject* FindControl(SceneObject& within, const std::string& name) {
  if (within.Get<RiddleRoomRotateUIPosition>()) return nullptr;
  if (within.Name() == name) return &within;
  for (SceneObject* child : within.Children()) {
    if (SceneObject* found = FindControl(*child, name)) return found;
  }
  return nullptr;
}

}  // namespace

void RiddleRoomRotateUIPosition::OnCreate() {
  AddMarkers(*Owner(), false);
  if (const SceneObject* pov = Owner()->FindChild("pov")) AddMarkers(*pov, true);
}

void RiddleRoomRotateUIPosition::AddMarkers(const SceneObject& parent, bool isPov) {
  for (SceneObject* marker : parent.Children()) {
    if (marker->Name() == "pov") continue;
    SceneObject* control = FindControl(*Owner()->Parent(), marker->Name());
    if (!control) throw std::runtime_error("no control for the marker " + marker->Name());
    _relativeObjects.push_back({isPov, marker, control});
  }
}

void RiddleRoomRotateUIPosition::Set(bool isPov) {
  // Markers that were never laid out are nowhere yet.
  LayoutPass::Run(RectTransform::Of(Owner()->Parent()));
  for (const RelativeObjectPos& each : _relativeObjects) {
    if (each.IsPov && !isPov) continue;
    each.TargetObj->SetPosition(each.PositionObj->Position());
  }
}

}  // namespace Zorvan
