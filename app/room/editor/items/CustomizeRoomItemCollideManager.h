#pragma once

#include "app/room/editor/placement/ColliderBounds.h"
#include "engine/core/Stream.h"

namespace Zorvan {

class CustomizeRoomItemController;

// Keeps count of what an item overlaps that it must not.
class CustomizeRoomItemCollideManager {
 public:
  // Turns the item's colliders into triggers.
  explicit CustomizeRoomItemCollideManager(CustomizeRoomItemController& item);

  bool IsColliding() const { return _isColliding.Value(); }
  // Told anew when what is in the way is of another kind.
  Stream<bool>& IsCollidingObservable() { return _isColliding; }
  // Nothing may be seen of what has to stay free, so the user must be told.
  bool IsOnKeptFree() const { return _isOnKeptFree; }
  bool IsIgnoring(const Collider& collider) const { return Holds(_ignoreColliders, collider); }
  void Ignore(const ColliderList& colliders);
  // Forgets what is gone, and ignores only what stands on the item and what it stands on.
  void Reset();

 private:
  void OnTriggerEnter(Collider& other);
  void OnTriggerExit(const Collider& other);
  void Recount();

  CustomizeRoomItemController& _roomItemController;
  ObservableValue<bool> _isColliding{false};
  bool _isOnKeptFree = false;
  ColliderList _ignoreColliders;
  // Once for each of the item's colliders that it is in.
  ColliderList _colliding;
};

}  // namespace Zorvan
