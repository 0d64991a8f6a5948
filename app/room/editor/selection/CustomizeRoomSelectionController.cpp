/*
 * Keeps one selected item and carries it through turning, dragging, dropping and removal. The
 * raycaster's hits come in as streams: a tap selects, and a drag records the old place, moves the
 * item through OnDrag and ends in Drop, which keeps the new place or restores the old one. The
 * collision state drives the decide button and the hint. Initialize has to run before anything is
 * selected or cleared, since both use the room controller and the raycaster.
 */
#include "app/room/editor/selection/CustomizeRoomSelectionController.h"

#include "app/masterdata/MasterItemExtensions.h"
#include "app/room/RoomTexts.h"
#include "app/room/editor/CustomizeRoomController.h"
#include "app/room/editor/camera/MyRoomCustomizeCameraController.h"
#include "app/room/editor/items/CustomizeInteriorController.h"
#include "app/room/editor/placement/OrnamentPlacementArea.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"
#include "engine/core/Wait.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"

namespace Zorvan {

namespace {

CustomizeRoomItemController* ItemOf(const RaycastHit& hit) {
  return hit.Collider->Get<CustomizeRoomItemController>();
}

std::string NameOfPlaced(const CustomizeRoomItemController& item) {
  const auto* interior = dynamic_cast<const CustomizeInteriorController*>(&item);
  if (!interior || !interior->MasterItem()) return Texts::StreamItemText();
  return MasterItemExtensions::GetItemNameWithSubstitutedUsernames(
      *interior->MasterItem(), interior->BaseController()->RoomItemData.GiftedItemInfo);
}

std::string HintFor(const CustomizeRoomItemController& item, RoomType room) {
  // Asked before the collision, so that an item for which both hold gets the more exact hint.
  if (item.IsOnKeptFree()) {
    return room == RoomType::CharacterRoom ? Texts::RoomEditorDoorHintText()
                                           : Texts::RoomEditorKeptFreeHintText();
  }
  if (item.IsColliding()) return Texts::RoomEditorOverlapHintText();
  return item.IsLockPosition() ? Texts::RoomEditorFixedHintText() : Texts::RoomEditorDragHintText();
}

}  // namespace

void CustomizeRoomSelectionController::OnCreate() {
  LocalizedText::Show(_rotateButton->Label(), Texts::RoomEditorRotateText);
  LocalizedText::Show(_deleteButton->Label(), Texts::DeleteText);
  LocalizedText::Show(_decideButton->Label(), Texts::DecisionText);
  _rotateButton->AddClickWithAnimation([this] { OnRotateBtnClicked(); }, Se::Select);
  _deleteButton->AddClickWithAnimation([this] { OnDeleteBtnClicked(); }, Se::Delete);
  _decideButton->AddClickWithAnimation([this] { OnDecideBtnClicked(); }, Se::Select);
  _hasSelection.Subscribe(this, [this](bool isOn) { _controlButtonRoot->SetActive(isOn); });
  Input::Current().OnFingerDown().Subscribe(this, [this] { ForgetRefusal(); });
}

void CustomizeRoomSelectionController::Initialize(
    std::shared_ptr<CustomizeRoomController> roomController, CustomizeRoomRaycaster& raycaster) {
  _roomController = std::move(roomController);
  _raycaster = &raycaster;
  _roomController->RoomLoadedObservable().Subscribe(this, [this] { ClearSelection(); });
  _roomController->RoomResetObservable().Subscribe(this, [this] { ClearSelection(); });
  _roomController->AddItemObservable().Subscribe(this,
                                                 [this](const Item& item) { SetSelection(item); });
  raycaster.OnClickObservable().Subscribe(this, [this](const Hits& hits) { OnPointerClick(hits); });
  raycaster.OnBeginDragObservable().Subscribe(this,
                                              [this](const Hits& hits) { OnBeginDrag(hits); });
  raycaster.OnDragObservable().Subscribe(this, [this](const Hits& hits) { OnDrag(hits); });
  raycaster.OnDragEndObservable().Subscribe(this, [this] { OnDragEnd().Forget(); });
}

void CustomizeRoomSelectionController::SetSelection(Item item) {
  // A tap on another item, or a newly added one, changes nothing until ClearSelection has let go
  // of the present one.
  if (_selectingItem) return;
  _selectingItem = item;
  item->ResetCollider();
  MeasureSelection();
  item->SetSelected(true);
  _selectionReactiveDisposable =
      item->IsCollidingObservable().Subscribe(this, [this] { ShowSelection(); });
  _hasSelection.Set(true);
  _raycaster->PrepareDragRaycast(*item);
}

// Needs a selected item. ForgetRefusal checks for one, and the collision subscription lives only
// as long as the selection.
void CustomizeRoomSelectionController::ShowSelection() {
  _decideButton->SetInteractable(!_selectingItem->IsColliding());
  _nameText->SetPlainText(NameOfPlaced(*_selectingItem));
  _hintText->SetText(_refusal.empty() ? HintFor(*_selectingItem, _roomController->RoomType())
                                      : _refusal);
}

void CustomizeRoomSelectionController::ForgetRefusal() {
  // A press that follows no refusal leaves the texts alone.
  if (std::exchange(_refusal, {}).empty()) return;
  if (_selectingItem) ShowSelection();
}

void CustomizeRoomSelectionController::MeasureSelection() {
  if (!_selectingItem) return;
  // Bounds and areas have to be up to date before CheckRotatable, which reads both.
  _selectingItem->CalculateBounds();
  _rotationCalculator.Init(_roomController->PlacementAreas());
  _rotateButton->SetInteractable(_rotationCalculator.CheckRotatable(*_selectingItem));
  // The same turn has two signs, and only one of them is a preset.
  const Quaternion turn = _selectingItem->Owner()->Rotation();
  // A turn by 270 is also one by -90, and the two quaternions are each other's negatives. One sign
  // gives 3 and the other -1, so the larger is the index; where neither fits, -1 makes TryRotate
  // begin at 0.
  _rotationIndex = std::max(_rotationCalculator.CalcIndex(turn),
                            _rotationCalculator.CalcIndex({-turn.X, -turn.Y, -turn.Z, -turn.W}));
}

void CustomizeRoomSelectionController::ClearSelection() {
  // Disposed before _selectingItem is emptied, because ShowSelection uses the item without a
  // check.
  _selectionReactiveDisposable.Dispose();
  if (const Item item = std::exchange(_selectingItem, nullptr)) item->SetSelected(false);
  _isDragging = false;
  _refusal.clear();
  _selectionParent = nullptr;
  _hasSelection.Set(false);
  _raycaster->ResetDragRaycast();
  if (const auto camera = _roomController->CameraController()) camera->UpdateRoomObjectView();
}

void CustomizeRoomSelectionController::OnRotateBtnClicked() {
  if (!_selectingItem) return;
  // Moves _rotationIndex along, so the next press goes on from there. The turns are not worked out
  // anew here, only on selection and after a drop.
  const std::optional<Quaternion> rotation = _rotationCalculator.TryRotate(_rotationIndex);
  if (!rotation) return;
  ForgetRefusal();
  _selectingItem->DoRotate(*rotation);
  _roomController->MarkAsDirty();
}

void CustomizeRoomSelectionController::OnDeleteBtnClicked() {
  // Removed before the selection is cleared, since clearing empties _selectingItem.
  _roomController->RemoveItem(_selectingItem);
  ClearSelection();
}

void CustomizeRoomSelectionController::OnPointerClick(const Hits& hits) {
  // Surfaces are passed over, so a tap takes the nearest item even if a wall or floor was met
  // first.
  const auto nearest = std::ranges::find_if(hits, ItemOf);
  if (nearest != hits.end()) SetSelection(ItemOf(*nearest));
}

void CustomizeRoomSelectionController::OnBeginDrag(const Hits& hits) {
  // A second begin during a drag would overwrite the backup with a place in mid-drag.
  if (!_selectingItem || _selectingItem->IsLockPosition() || _isDragging) return;
  std::optional<float> toSurface, toItem;
  for (const RaycastHit& hit : hits) {
    if (!ItemOf(hit)) toSurface = hit.Distance;
    if (ItemOf(hit) == _selectingItem.Get()) toItem = hit.Distance;
  }
  SceneObject* object = _selectingItem->Owner();
  // What is lifted off goes to the floor or the wall under the finger, whatever was behind it.
  const bool isLiftedOff = object->Parent() != _roomController->Root() || IsOnWallOutOfView();
  // The press must have met the selected item itself. Unless it is lifted off, a surface is needed
  // too, or there is no distance to keep.
  if (!toItem || (!toSurface && !isLiftedOff)) return;

  // How far in front of the surface the item was gripped, along the ray: a surface at 10 and the
  // item at 8 give 2.
  _dragOffset = isLiftedOff ? 0 : *toSurface - *toItem;
  _isDragging = true;
  // Taken before the change of parent below, because the position and rotation are relative to the
  // old one.
  _transformBackup = {object->Parent(), object->LocalPosition(), object->LocalRotation()};
  // Has to be zero before the pointer is made below, which adds it to its result.
  _grip = {};
  if (!isLiftedOff && _selectingItem->PlacementType() != RoomPlacementType::Wall) {
    // A pointer is certain here: an item that is not lifted off got this far only with a surface
    // among the hits. The difference to the pivot is kept, so the item does not jump to the
    // finger.
    const PlacementPointer held = *TryCreatePlacementPointer(hits);
    if (!held.ParentInterior) _grip = object->Position() - held.Position;
  }
  object->SetParent(_roomController->Root());
  _selectingItem->ResetCollider();
}

bool CustomizeRoomSelectionController::IsOnWallOutOfView() const {
  const SceneObject* eye = _roomController->CameraController()->MainCamera()->Owner();
  // Above 0 the item faces the way the camera looks, so one would see its back.
  return _selectingItem->PlacementType() == RoomPlacementType::Wall &&
         Vector3::Dot(_selectingItem->Owner()->Forward(), eye->Forward()) > 0;
}

std::optional<CustomizeRoomSelectionController::PlacementPointer>
CustomizeRoomSelectionController::TryCreatePlacementPointer(const Hits& hits) const {
  // The nearest usable hit wins: a surface, or for an ornament the top of furniture that can carry
  // it. Other items are looked through.
  for (const RaycastHit& hit : hits) {
    CustomizeRoomItemController* item = ItemOf(hit);
    if (!item) {
      const Vector3 eye = _roomController->CameraController()->MainCamera()->Owner()->Position();
      // Pulls the point back towards the eye by the gripped distance. With an offset of 2 and a
      // surface at 10, the share is 0.8 of the way. The clamp keeps it between eye and surface,
      // and a distance of 0 is never divided by.
      const float share =
          hit.Distance > 0 ? std::clamp(1 - _dragOffset / hit.Distance, 0.f, 1.f) : 0;
      return PlacementPointer{Vector3::Lerp(eye, hit.Point, share) + _grip};
    }
    if (item == _selectingItem.Get() || !_selectingItem->IsOrnament() || !item->IsParentOrnament())
      continue;
    if (const OrnamentPlacementArea* top = item->OrnamentPlacementArea()) {
      // Neither _dragOffset nor _grip counts here, as the ornament is set on the top right under
      // the finger.
      return PlacementPointer{
          top->CalcPlacementPosition(hit.Point, _selectingItem->Bounds().Size()), item};
    }
  }
  return std::nullopt;
}

void CustomizeRoomSelectionController::OnDrag(const Hits& hits) {
  if (!_isDragging || !_selectingItem) return;
  const std::optional<PlacementPointer> pointer = TryCreatePlacementPointer(hits);
  // With nothing usable under the finger the item stays where the last move left it.
  if (!pointer) return;

  CustomizeRoomItemController& item = *_selectingItem;
  // The colliders are changed only when the furniture below changes, not on each move. The new
  // parent's are ignored so that standing on it is no collision.
  if (std::exchange(_selectionParent, pointer->ParentInterior) != pointer->ParentInterior) {
    item.ResetCollider();
    if (_selectionParent) item.IgnoreColliders(_selectionParent->Colliders());
  }
  // A place on furniture is already within the edges of its top, so only the others go through the
  // room's planes. The parent itself is not set until Drop.
  if (_selectionParent) {
    item.Owner()->SetPosition(pointer->Position);
  } else {
    item.ApplyPositionCalculatorResult(_roomController->PositionCalculator.ClampPosition(
        item.PlacementType(), item.Bounds().Size(), item.CenterOffset(), pointer->Position));
  }
  _roomController->MarkAsDirty();
}

// The last move may have come with the release, and overlaps are only told in a physics step.
Task<> CustomizeRoomSelectionController::OnDragEnd() {
  if (!_isDragging) co_return;
  co_await NextPhysicsStep(LifeToken());
  Drop();
}

void CustomizeRoomSelectionController::Drop() {
  // Asked again after the wait, in which ClearSelection may have ended the drag. The exchange also
  // lets only one of two ends drop the item.
  if (!std::exchange(_isDragging, false) || !_selectingItem) return;
  SceneObject* object = _selectingItem->Owner();
  // Emptied for the next drag, whose first move onto furniture must count as a change.
  const Item parent = std::exchange(_selectionParent, nullptr);
  if (_selectingItem->IsColliding()) {
    // Read before the item goes back, while it still shows why it was refused. ShowSelection then
    // prefers this text until the next press or turn.
    _refusal = HintFor(*_selectingItem, _roomController->RoomType());
    // The parent comes first, because the position and rotation that follow are relative to it.
    object->SetParent(_transformBackup.Parent);
    object->SetLocalPosition(_transformBackup.Position);
    object->SetLocalRotation(_transformBackup.Rotation);
  } else {
    object->SetParent(parent ? parent->Owner() : _roomController->Root());
  }
  _selectingItem->ResetCollider();
  // At another place other turns may fit, so the rotate button and the index are worked out again.
  MeasureSelection();
}

}  // namespace Zorvan
