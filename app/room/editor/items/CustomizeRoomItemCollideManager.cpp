/*
 * Tracks the room colliders that overlap an item and boils them down to one observable yes or no.
 * Trigger events of the item's object add and remove entries in _colliding, and changes there or
 * in the ignore list end in Recount, which works out both flags and tells the observers.
 */
#include "app/room/editor/items/CustomizeRoomItemCollideManager.h"

#include "app/core/util/ZorvanLayers.h"
#include "app/room/editor/items/CustomizeRoomItemController.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/TriggerEvents.h"

namespace Zorvan {

CustomizeRoomItemCollideManager::CustomizeRoomItemCollideManager(CustomizeRoomItemController& item)
    : _roomItemController(item) {
  // The handlers capture this, so the manager has to stay at one address while they are
  // subscribed.
  auto* events = item.Owner()->GetOrAdd<TriggerEvents>();
  events->Entered.Subscribe(&item, [this](Collider* other) { OnTriggerEnter(*other); });
  events->Exited.Subscribe(&item, [this](Collider* other) { OnTriggerExit(*other); });
  // The collider list is read once here, so the item has to fill it before it makes its manager.
  for (const auto& collider : item.Colliders()) collider->IsTrigger = true;
}

void CustomizeRoomItemCollideManager::Ignore(const ColliderList& colliders) {
  _ignoreColliders.insert(_ignoreColliders.end(), colliders.begin(), colliders.end());
  Recount();
}

void CustomizeRoomItemCollideManager::Reset() {
  _ignoreColliders.clear();
  // Entries whose collider is gone have to leave before Ignore runs Recount, which would count
  // them as a collision.
  std::erase_if(_colliding, [](const auto& collider) { return !collider; });
  Ignore(_roomItemController.GetHierarchyColliders());
}

void CustomizeRoomItemCollideManager::OnTriggerEnter(Collider& other) {
  if (!(ZorvanLayers::MaskOf(other.Owner()->Layer) & ZorvanLayers::RoomObjectMask)) return;
  const auto* item = other.Get<CustomizeRoomItemController>();
  // Another item counts only if both sides allow collision; a collider without an item controller
  // counts regardless.
  if (item && !(item->IsAllowCollision() && _roomItemController.IsAllowCollision())) return;
  _colliding.push_back(&other);
  Recount();
}

void CustomizeRoomItemCollideManager::OnTriggerExit(const Collider& other) {
  const auto known = std::ranges::find(_colliding, &other, &Ref<Collider>::Get);
  if (known == _colliding.end()) return;
  // Takes out a single entry. A collider entered by two of the item's colliders is listed twice,
  // so after one exit it still collides.
  _colliding.erase(known);
  Recount();
}

void CustomizeRoomItemCollideManager::Recount() {
  const bool isOnKeptFree = std::ranges::any_of(_colliding, [&](const Ref<Collider>& collider) {
    return collider && !IsIgnoring(*collider) && !collider->Get<CustomizeRoomItemController>();
  });
  const bool isColliding = std::ranges::any_of(
      _colliding, [&](const auto& collider) { return !collider || !IsIgnoring(*collider); });
  // Stored before anyone is told, so that an observer reading IsOnKeptFree() gets the current
  // value.
  const bool wasOnKeptFree = std::exchange(_isOnKeptFree, isOnKeptFree);
  if (isColliding != IsColliding()) return _isColliding.Set(isColliding);
  // Sliding from another item straight onto a spot that is kept free leaves isColliding true, so
  // the observers have to be told by force.
  if (isOnKeptFree != wasOnKeptFree) _isColliding.ForceNotify();
}

}  // namespace Zorvan
