#pragma once

#include <string>

#include "app/room/editor/placement/CustomizeRoomItemRotationCalculator.h"
#include "app/room/editor/selection/CustomizeRoomRaycaster.h"
#include "engine/assets/Element.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// The item in the user's hand: a tap picks it, a drag moves it, and its three buttons turn, keep or
// remove it. A drop where it does not fit is taken back.
class CustomizeRoomSelectionController : public Component {
 public:
  using Item = Ref<CustomizeRoomItemController>;

  void Initialize(std::shared_ptr<CustomizeRoomController> roomController,
                  CustomizeRoomRaycaster& raycaster);

  const Item& SelectingItem() const { return _selectingItem; }
  bool IsDragging() const { return _isDragging; }
  Stream<bool>& HasSelection() { return _hasSelection; }
  // Nothing while another is selected.
  void SetSelection(Item item);
  void ClearSelection();
  // The item has moved by other means, such as a turn of the room.
  void MeasureSelection();

  void OnRotateBtnClicked();
  // The item may be on its way again by then, and is still to be judged where it ends.
  void OnDecideBtnClicked() {
    if (!_isDragging) ClearSelection();
  }
  void OnDeleteBtnClicked();

 protected:
  void OnCreate() override;

 private:
  using Hits = CustomizeRoomRaycaster::Hits;
  struct TransformBackup {
    Ref<SceneObject> Parent;
    Vector3 Position;
    Quaternion Rotation;
  };
  struct PlacementPointer {
    Vector3 Position;
    Item ParentInterior;
  };

  void OnPointerClick(const Hits& hits);
  void OnBeginDrag(const Hits& hits);
  void OnDrag(const Hits& hits);
  Task<> OnDragEnd();
  void Drop();
  bool IsOnWallOutOfView() const;
  std::optional<PlacementPointer> TryCreatePlacementPointer(const Hits& hits) const;
  void ShowSelection();
  void ForgetRefusal();

  std::shared_ptr<CustomizeRoomController> _roomController;
  Ref<CustomizeRoomRaycaster> _raycaster;
  Item _selectingItem;
  ObservableValue<bool> _hasSelection{false};
  Subscription _selectionReactiveDisposable;
  CustomizeRoomItemRotationCalculator _rotationCalculator;
  int _rotationIndex = -1;

  bool _isDragging = false;
  // Along the ray, from where the item was taken hold of to the surface behind it.
  float _dragOffset = 0;
  // From there to its pivot, so that it does not jump under the finger.
  Vector3 _grip;
  TransformBackup _transformBackup;
  // What the dragged ornament is over.
  Item _selectionParent;
  // Why the last drop was taken back, until the next touch.
  std::string _refusal;

  ELEMENT(SceneObject, _controlButtonRoot);
  ELEMENT(Text, _nameText);
  ELEMENT(Text, _hintText);
  ELEMENT(Button, _rotateButton);
  ELEMENT(Button, _decideButton);
  ELEMENT(Button, _deleteButton);
};

}  // namespace Zorvan
