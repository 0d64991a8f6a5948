#pragma once

#include "app/room/editor/items/CustomizeRoomItemController.h"
#include "engine/physics/Physics.h"
#include "engine/ui/IPointerCancelHandler.h"
#include "engine/ui/PointerHandlers.h"

namespace Zorvan {

class CustomizeRoomController;

// On the room's picture: turns taps and drags into what lies under them, nearest first.
class CustomizeRoomRaycaster : public Component,
                               public IPointerClickHandler,
                               public IBeginDragHandler,
                               public IDragHandler,
                               public IEndDragHandler,
                               public IPointerCancelHandler {
 public:
  using Hits = std::vector<RaycastHit>;

  void Initialize(std::shared_ptr<CustomizeRoomController> roomController) {
    _roomController = std::move(roomController);
  }
  // From now on drags are told, with the areas and items of this item's kind.
  void PrepareDragRaycast(const CustomizeRoomItemController& item);
  void ResetDragRaycast();

  Stream<Hits>& OnClickObservable() { return _onClickSubject; }
  Stream<Hits>& OnBeginDragObservable() { return _onBeginDragSubject; }
  Stream<Hits>& OnDragObservable() { return _onDragSubject; }
  Stream<Unit>& OnDragEndObservable() { return _onDragEndSubject; }

  void OnPointerClick(PointerEvent& event) override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  // The item stays where it has come to.
  void OnPointerCanceled(PointerEvent& event) override { OnEndDrag(event); }

 protected:
  void OnDestroyed() override { ResetDragRaycast(); }

 private:
  Hits Raycast(Vector2 screenPosition, int moreLayers) const;
  Hits DragRaycast(Vector2 screenPosition) const;
  std::optional<RaycastHit> FindFarEnd(Vector2 screenPosition) const;
  bool IsDraggedAlong(const Collider& collider) const;

  std::shared_ptr<CustomizeRoomController> _roomController;
  std::optional<RoomPlacementType> _dragType;
  // That has the item; a second one zooms, or does nothing.
  int _finger = 0;
  Subject<Hits> _onClickSubject;
  Subject<Hits> _onBeginDragSubject;
  Subject<Hits> _onDragSubject;
  Subject<> _onDragEndSubject;
};

}  // namespace Zorvan
