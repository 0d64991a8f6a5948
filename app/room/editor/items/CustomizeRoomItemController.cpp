/*
 * Gives a placed item its editor behaviour: bounds, movement, outline, visibility and a saved
 * pose. Initialize comes first, since it creates the collide manager that the collision methods
 * dereference. From then on the manager's stream drives the outline colour, while selection and
 * view state together decide whether the renderers are on.
 */
#include "app/room/editor/items/CustomizeRoomItemController.h"

#include "app/core/util/ZorvanLayers.h"
#include "app/room/items/IStreamItemPart.h"
#include "engine/core/SceneObject.h"
#include "engine/render/Outline.h"
#include "engine/render/Renderer.h"

namespace Zorvan {

namespace {

// Floor, wall and ceiling items take the layer of their surface; other types keep the layer passed
// in.
int LayerOf(RoomPlacementType type, int otherwise) {
  switch (type) {
    case RoomPlacementType::Floor:
      return ZorvanLayers::RoomFloor;
    case RoomPlacementType::Wall:
      return ZorvanLayers::RoomWall;
    case RoomPlacementType::Ceiling:
      return ZorvanLayers::RoomCeiling;
    default:
      return otherwise;
  }
}

}  // namespace

void CustomizeRoomItemController::Initialize() {
  // The subclass goes first because it fills _outlines, which the next step switches off.
  InitializeInternal();
  for (const auto& outline : _outlines) outline->SetEnabled(false);
  for (Component* component : Owner()->Components()) {
    if (auto* collider = dynamic_cast<Collider*>(component)) _colliders.push_back(collider);
  }
  CalculateBounds();
  // Needs _colliders complete, as the manager's constructor turns them into triggers.
  _collideManager.emplace(*this);
  IsCollidingObservable().Subscribe(this,
                                    [this](bool isColliding) { SetOutlineColor(isColliding); });
  Owner()->Layer = LayerOf(PlacementType(), Owner()->Layer);
}

void CustomizeRoomItemController::CalculateBounds() {
  if (_colliders.empty()) return;
  _bounds = BoundsOf(_colliders);
  // Added to a wanted centre, this gives the object's position. With the object at (0,0,0) and the
  // centre at (0,1,0) it is (0,-1,0). Moving without turning leaves it valid, though _bounds
  // itself goes stale.
  _centerOffset = Owner()->Position() - _bounds.Center;
}

void CustomizeRoomItemController::ApplyPositionCalculatorResult(
    const RoomItemPositionCalculator::Result& result) {
  Owner()->SetPosition(result.Position);
  // Only wall items turn to face along the surface normal. The limit is on the squared length, so
  // a difference below 1e-5 is taken as already aligned and spares the rotation and new bounds.
  if (PlacementType() == RoomPlacementType::Wall &&
      (Owner()->Forward() - result.Normal).SqrLength() >= 1e-10f) {
    DoRotate(Quaternion::LookRotation(result.Normal));
  }
}

void CustomizeRoomItemController::DoRotate(Quaternion rotation) {
  Owner()->SetRotation(rotation);
  // Turning changes the extent of the bounds and the centre offset, so both are measured again
  // before the part hears of it.
  CalculateBounds();
  if (auto* part = GetInChildren<IStreamItemPart>(true)) part->OnTurned();
}

void CustomizeRoomItemController::SetSelected(bool isSelected) {
  _isSelected = isSelected;
  for (const auto& outline : _outlines) outline->SetEnabled(isSelected);
  // Has to follow the change of _isSelected, which IsInView() reads: selecting shows an item that
  // is out of view, and deselecting hides it again.
  ShowIfInView();
  if (auto* part = GetInChildren<IStreamItemPart>(true)) part->OnSelected(isSelected);
}

void CustomizeRoomItemController::SetInView(bool isInView) {
  if (std::exchange(_isInView, isInView) != isInView) ShowIfInView();
}

void CustomizeRoomItemController::ShowIfInView() {
  // Only renderers are switched. The colliders stay on, so a hidden item still counts as an
  // obstacle.
  for (Renderer* renderer : Owner()->AllInChildren<Renderer>(true))
    renderer->SetEnabled(IsInView());
}

void CustomizeRoomItemController::AddOutline() {
  auto* outline = Owner()->GetOrAdd<Outline>();
  // What hangs from the ceiling may hide all of it.
  outline->Mode = OutlineMode::All;
  outline->Width = 4;
  _outlines.push_back(outline);
}

void CustomizeRoomItemController::SetOutlineColor(bool isColliding) {
  for (const auto& outline : _outlines)
    outline->Tint = isColliding ? Color(1, 0, 0) : Color(0, 1, 1);
}

void CustomizeRoomItemController::SavePose(RoomItemData& data, const SceneObject& roomRoot) const {
  // The pose is stored relative to the room root, so it holds wherever the room stands. With the
  // root turned 90 degrees about the vertical axis and the item 120, the saved turn is 30.
  data.Position = roomRoot.InverseTransformPoint(Owner()->Position());
  data.Rotation = roomRoot.Rotation().Inverse() * Owner()->Rotation();
}

}  // namespace Zorvan
