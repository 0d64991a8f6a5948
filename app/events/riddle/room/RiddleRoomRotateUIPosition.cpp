/*
 * Moves controls to the places of marker objects. OnCreate pairs each marker with a control of the
 * same view by name, and Set copies the marker's anchors, pivot and position to it.
 */
#include "app/events/riddle/room/RiddleRoomRotateUIPosition.h"

#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/core/SceneObject.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

namespace {

constexpr std::string_view MarkerSuffix = "Place";

}  // namespace

void RiddleRoomRotateUIPosition::OnCreate() {
  // Common markers go in before the close-up ones, so in Set a close-up place overwrites the
  // common one.
  AddMarkers(*Owner(), false);
  if (const SceneObject* pov = Owner()->FindChild("pov")) AddMarkers(*pov, true);
}

void RiddleRoomRotateUIPosition::AddMarkers(const SceneObject& parent, bool isPov) {
  for (SceneObject* marker : parent.Children()) {
    if (marker->Name() == "pov") continue;
    std::string name = marker->Name();
    // A marker "HelpPlace" loses 5 of its 9 characters and finds the control "Help"; a name
    // without the suffix is searched for as it is.
    if (name.ends_with(MarkerSuffix)) name.resize(name.size() - MarkerSuffix.size());
    SceneObject* control = Owner()->Parent()->FindDescendant(name);
    if (!control) throw std::runtime_error("no control for the marker " + marker->Name());
    _relativeObjects.push_back({isPov, marker, control});
  }
}

void RiddleRoomRotateUIPosition::Set(bool isPov) {
  for (const RelativeObjectPos& each : _relativeObjects) {
    if (each.IsPov && !isPov) continue;
    const auto* place = RectTransform::Of(each.PositionObj.Get());
    auto* control = RectTransform::Of(each.TargetObj.Get());
    control->SetAnchors(place->AnchorMin(), place->AnchorMax());
    control->SetPivot(place->Pivot());
    control->SetAnchoredPosition(place->AnchoredPosition());
  }
}

}  // namespace Zorvan
