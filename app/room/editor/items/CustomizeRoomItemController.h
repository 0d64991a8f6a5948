#pragma once

#include "app/room/data/RoomItemData.h"
#include "app/room/editor/items/CustomizeRoomItemCollideManager.h"
#include "app/room/editor/placement/RoomItemPositionCalculator.h"

namespace Zorvan {

class OrnamentPlacementArea;
class Outline;

// What the editor adds to a placed item: it measures it, moves it, and outlines it while it is
// selected, in red where it does not fit.
class CustomizeRoomItemController : public Component {
 public:
  void Initialize();

  virtual RoomPlacementType PlacementType() const = 0;
  virtual bool IsAllowCollision() const { return true; }
  virtual bool IsLockPosition() const { return false; }
  bool IsLockRotation() const {
    return IsLockPosition() || PlacementType() == RoomPlacementType::Wall;
  }

  // It can stand on another item; it has room for one more of these.
  virtual bool IsOrnament() const { return false; }
  virtual bool IsParentOrnament() const { return false; }
  virtual Zorvan::OrnamentPlacementArea* OrnamentPlacementArea() const { return nullptr; }
  virtual bool HasChild(const CustomizeRoomItemController& item) const { return false; }
  virtual ColliderList GetHierarchyColliders() const { return {}; }

  // Those of its own object.
  const ColliderList& Colliders() const { return _colliders; }
  // As of the last CalculateBounds.
  const Zorvan::Bounds& Bounds() const { return _bounds; }
  Vector3 CenterOffset() const { return _centerOffset; }
  void CalculateBounds();

  void ApplyPositionCalculatorResult(const RoomItemPositionCalculator::Result& result);
  void DoRotate(Quaternion rotation);

  bool IsColliding() const { return _collideManager->IsColliding(); }
  Stream<bool>& IsCollidingObservable() { return _collideManager->IsCollidingObservable(); }
  bool IsOnKeptFree() const { return _collideManager->IsOnKeptFree(); }
  bool IsIgnoring(const Collider& collider) const { return _collideManager->IsIgnoring(collider); }
  void IgnoreColliders(const ColliderList& colliders) { _collideManager->Ignore(colliders); }
  void ResetCollider() { _collideManager->Reset(); }

  bool IsSelected() const { return _isSelected; }
  void SetSelected(bool isSelected);
  // It is in the user's hand, over a spot that is taken.
  bool IsMisplaced() const { return _isSelected && IsColliding(); }

  // Out of view it is neither seen nor picked, unless it is selected, but still takes its room.
  bool IsInView() const { return _isInView || _isSelected; }
  void SetInView(bool isInView);

 protected:
  virtual void InitializeInternal() = 0;
  void AddOutline();
  void SavePose(RoomItemData& data, const SceneObject& roomRoot) const;

  std::vector<Ref<Outline>> _outlines;

 private:
  void SetOutlineColor(bool isColliding);
  void ShowIfInView();

  ColliderList _colliders;
  Zorvan::Bounds _bounds;
  Vector3 _centerOffset;
  std::optional<CustomizeRoomItemCollideManager> _collideManager;
  bool _isSelected = false;
  bool _isInView = true;
};

// Beside the T that runs the item in any room.
template <class T>
class CustomizeRoomItemControllerOf : public CustomizeRoomItemController {
 public:
  T* BaseController() const { return Get<T>(); }
};

}  // namespace Zorvan
