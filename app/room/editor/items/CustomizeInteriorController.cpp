/*
 * Makes a piece of furniture editable and answers questions about its placement from its master
 * data and its place in the scene tree. What stands on what is not stored separately: parents and
 * children are looked up in the tree at each call, so moving an object there is enough to change
 * the answers.
 */
#include "app/room/editor/items/CustomizeInteriorController.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/masterdata/tables/RoomTables.h"
#include "app/room/editor/placement/OrnamentPlacementArea.h"
#include "app/world/interactables/InteractableObject.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

CustomizeInteriorController* CustomizeInteriorController::AddTo(
    const InteriorController& interior) {
  auto* controller = interior.Owner()->Add<CustomizeInteriorController>();
  controller->Initialize();
  return controller;
}

void CustomizeInteriorController::InitializeInternal() {
  BaseController()->SetEnableCollision(true);
  _ornamentPlacementArea = GetInChildren<Zorvan::OrnamentPlacementArea>();
  AddOutline();
  // The colliders of usable parts are turned off while the furniture is edited, also those further
  // down in the part's own tree.
  for (InteractableObject* usable : Owner()->AllInChildren<InteractableObject>()) {
    for (Collider* collider : usable->Owner()->AllInChildren<Collider>(true))
      collider->SetEnabled(false);
    if (usable->Type() == InteractableType::Lamp) usable->State.Set(1);
  }
}

const MasterItem* CustomizeInteriorController::MasterItem() const {
  return MasterDataManager::Current().Item->GetRecordById(MasterItemId());
}

std::vector<Ref<CustomizeInteriorController>> CustomizeInteriorController::ChildInteriors() const {
  std::vector<Ref<CustomizeInteriorController>> children;
  // Direct children only: what stands on a child belongs to that child. Other objects below the
  // furniture are skipped.
  for (const SceneObject* child : Owner()->Children()) {
    if (auto* interior = child->Get<CustomizeInteriorController>()) children.push_back(interior);
  }
  return children;
}

CustomizeInteriorController* CustomizeInteriorController::ParentInterior() const {
  // Null at the top of the tree and also when the parent is no furniture, as for a piece that
  // stands on nothing else.
  return Owner()->Parent() ? Owner()->Parent()->Get<CustomizeInteriorController>() : nullptr;
}

RoomPlacementType CustomizeInteriorController::PlacementType() const {
  return RoomPlacementType(MasterInterior().PlacementType);
}

bool CustomizeInteriorController::IsAllowCollision() const {
  return MasterInterior().IsCollision;
}

bool CustomizeInteriorController::IsLockPosition() const {
  return MasterInterior().FixedFurniture;
}

bool CustomizeInteriorController::IsOrnament() const {
  // Furniture without a cost counts as 0 and is no ornament.
  return MasterInterior().OrnamentCost.value_or(0) > 0;
}

bool CustomizeInteriorController::IsParentOrnament() const {
  float stack = 0;
  for (const auto& child : ChildInteriors())
    stack += child->MasterInterior().OrnamentCost.value_or(0);
  // With a limit of 3, two children of cost 1 leave room (2 < 3), and a third fills it (3 < 3
  // fails). Without a limit the answer is no even when empty, since 0 < 0 fails.
  return stack < MasterInterior().StackOnTopLimit.value_or(0);
}

bool CustomizeInteriorController::HasChild(const CustomizeRoomItemController& item) const {
  return item.Owner()->Parent() == Owner();
}

// Gathers the colliders of the direct children and of the parent, if there is one. The item's own
// colliders and those of its siblings are not included.
ColliderList CustomizeInteriorController::GetHierarchyColliders() const {
  auto kin = ChildInteriors();
  if (ParentInterior()) kin.push_back(ParentInterior());
  ColliderList colliders;
  for (const auto& item : kin)
    colliders.insert(colliders.end(), item->Colliders().begin(), item->Colliders().end());
  return colliders;
}

const InteriorItemData& CustomizeInteriorController::SaveToInteriorData(
    const SceneObject& roomRoot) {
  // Writes into the interior's own data and returns a reference to it; a caller that needs the
  // earlier pose must copy it first.
  SavePose(BaseController()->RoomItemData, roomRoot);
  return BaseController()->RoomItemData;
}

}  // namespace Zorvan
