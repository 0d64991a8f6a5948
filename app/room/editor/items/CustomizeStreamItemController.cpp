/*
 * Makes a placed fixture editable by adding an editor controller next to its StreamItemController.
 * That neighbour supplies the master record, which decides the placement type, and the data record
 * into which the pose is saved.
 */
#include "app/room/editor/items/CustomizeStreamItemController.h"

#include "app/core/util/ZorvanLayers.h"
#include "app/masterdata/controllers/MasterStreamItemController.h"
#include "engine/core/SceneObject.h"
#include "engine/render/Outline.h"

namespace Zorvan {

CustomizeStreamItemController* CustomizeStreamItemController::AddTo(
    const StreamItemController& item) {
  auto* controller = item.Owner()->Add<CustomizeStreamItemController>();
  // Initialize reads PlacementType(), so the fixture's MasterStreamItem has to be set before AddTo
  // is called.
  controller->Initialize();
  return controller;
}

void CustomizeStreamItemController::InitializeInternal() {
  for (Outline* outline : Owner()->AllInChildren<Outline>()) _outlines.push_back(outline);
  // A fixture that brings its own outlines keeps them; only one without gets the standard outline.
  if (_outlines.empty()) AddOutline();
  for (Collider* collider : Owner()->AllInChildren<Collider>()) {
    // Sets the state both ways: colliders on the Sensor layer go off, and the others found go on
    // even if they were off before.
    collider->SetEnabled(collider->Owner()->Layer != ZorvanLayers::Sensor);
  }
}

std::int32_t CustomizeStreamItemController::MasterStreamItemId() const {
  return BaseController()->MasterStreamItem->Id;
}

RoomPlacementType CustomizeStreamItemController::PlacementType() const {
  return MasterStreamItemExtensions::GetPlacementType(*BaseController()->MasterStreamItem);
}

const StreamItemData& CustomizeStreamItemController::SaveToStreamItemData(
    const SceneObject& roomRoot) {
  // Overwrites the pose in the fixture's own record and returns that record by reference, so a
  // later save changes what the caller holds.
  SavePose(BaseController()->RoomItemData, roomRoot);
  return BaseController()->RoomItemData;
}

}  // namespace Zorvan
