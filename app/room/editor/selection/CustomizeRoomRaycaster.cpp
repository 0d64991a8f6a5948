/*
 * Casts a thick ray from the finger into the room and publishes what it meets. Taps need no
 * preparation, while drags are told only between PrepareDragRaycast and ResetDragRaycast, and only
 * for the finger that began them. Drag hits are narrowed to the prepared type, and a far point is
 * made up where no surface was met.
 */
#include "app/room/editor/selection/CustomizeRoomRaycaster.h"

#include "app/core/util/ZorvanLayers.h"
#include "app/room/editor/CustomizeRoomController.h"
#include "app/room/editor/camera/MyRoomCustomizeCameraController.h"
#include "app/room/editor/placement/ColliderBounds.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"

namespace Zorvan {

namespace {

constexpr float RaycastDistance = 50, FingerRadius = 0.1f;

}  // namespace

void CustomizeRoomRaycaster::PrepareDragRaycast(const CustomizeRoomItemController& item) {
  if (item.PlacementType() == RoomPlacementType::Default) return;
  _dragType = item.PlacementType();
  // This setting belongs to all physics queries, not just to these, so it must be put back by
  // ResetDragRaycast. It lets a ray meet a ceiling from behind.
  Physics::Settings().QueriesHitBackfaces = _dragType == RoomPlacementType::Ceiling;
}

void CustomizeRoomRaycaster::ResetDragRaycast() {
  // The setting is touched only if a drag was prepared, so a repeated reset, or one on
  // destruction, changes nothing.
  if (std::exchange(_dragType, std::nullopt)) Physics::Settings().QueriesHitBackfaces = false;
}

void CustomizeRoomRaycaster::OnPointerClick(PointerEvent& event) {
  if (Input::Current().Touches().size() > 1 || event.IsDragging) return;
  _onClickSubject.Publish(Raycast(event.Position, 0));
}

// By the time that a press counts as a drag, it may have left a small item.
void CustomizeRoomRaycaster::OnBeginDrag(PointerEvent& event) {
  if (!_dragType || Input::Current().Touches().size() > 1) return;
  _finger = event.Finger;
  _onBeginDragSubject.Publish(DragRaycast(event.PressPosition));
}

void CustomizeRoomRaycaster::OnDrag(PointerEvent& event) {
  if (_dragType && event.Finger == _finger) _onDragSubject.Publish(DragRaycast(event.Position));
}

void CustomizeRoomRaycaster::OnEndDrag(PointerEvent& event) {
  // Told without asking for _dragType, so the end still arrives when the selection was cleared in
  // the middle of a drag. Listeners have to bear an end to a drag they have dropped.
  if (event.Finger == _finger) _onDragEndSubject.Publish();
}

CustomizeRoomRaycaster::Hits CustomizeRoomRaycaster::Raycast(Vector2 screenPosition,
                                                             int moreLayers) const {
  const auto camera = _roomController ? _roomController->CameraController() : nullptr;
  if (!camera) return {};
  const int mask = camera->CurrentCameraControllerObservable().Value()->RaycastMask() | moreLayers;
  Hits hits = Physics::SphereCastAll(camera->MainCamera()->ScreenPointToRay(screenPosition),
                                     FingerRadius, RaycastDistance, mask, QueryTriggers::Collide);
  std::erase_if(hits, [](const RaycastHit& hit) {
    const auto* item = hit.Collider->Get<CustomizeRoomItemController>();
    return item && !item->IsInView();
  });
  // Listeners take the first hit that suits them and count on it being the nearest.
  std::ranges::stable_sort(hits, {}, &RaycastHit::Distance);
  return hits;
}

CustomizeRoomRaycaster::Hits CustomizeRoomRaycaster::DragRaycast(Vector2 screenPosition) const {
  Hits hits = Raycast(screenPosition, ZorvanLayers::BackGroundObjectMask);
  std::erase_if(hits, [&](const RaycastHit& hit) { return !IsDraggedAlong(*hit.Collider); });
  const bool hasSurface = std::ranges::any_of(hits, [](const RaycastHit& hit) {
    return !hit.Collider->Get<CustomizeRoomItemController>();
  });
  const auto farEnd = hasSurface ? std::nullopt : FindFarEnd(screenPosition);
  // Goes last whatever its distance, so furniture that can carry an ornament is still considered
  // before it.
  if (farEnd) hits.push_back(*farEnd);
  return hits;
}

// A finger high on a far wall, or on what stands there, still points at that end of the floor.
std::optional<RaycastHit> CustomizeRoomRaycaster::FindFarEnd(Vector2 screenPosition) const {
  const auto camera = _roomController ? _roomController->CameraController() : nullptr;
  if (!camera || _dragType == RoomPlacementType::Wall) return std::nullopt;
  const Ray ray = camera->MainCamera()->ScreenPointToRay(screenPosition);
  // Cast from the far end back towards the camera, so the first side it meets is the one where the
  // finger's ray leaves the room. Met after 38 of the 50, that point lies 12 from the camera.
  const Ray back(ray.GetPoint(RaycastDistance), ray.Direction * -1);
  const float inwards = _dragType == RoomPlacementType::Ceiling ? -1 : 1;
  for (const auto& area : _roomController->PlacementAreas()) {
    if (area->PlacementType != _dragType || area->PlacementColliders.empty()) continue;
    Bounds room = BoundsOf(area->PlacementColliders);
    // The colliders' box is drawn out by 50, up from a floor or down from a ceiling, so that a
    // finger pointing above the floor's edge still meets a side. ClampPosition later drops the
    // height.
    room.Encapsulate(room.Center + Vector3{0, inwards * RaycastDistance, 0});
    const std::optional<float> end = room.Raycast(back);
    if (!end) continue;
    const float distance = RaycastDistance - *end;
    return RaycastHit{area->PlacementColliders.front(), ray.GetPoint(distance), {}, distance};
  }
  return std::nullopt;
}

bool CustomizeRoomRaycaster::IsDraggedAlong(const Collider& collider) const {
  if (const auto* item = collider.Get<CustomizeRoomItemController>())
    return item->PlacementType() == _dragType;
  // There is a room controller whenever a hit gets here, because Raycast returns no hits without
  // one.
  return std::ranges::any_of(_roomController->PlacementAreas(), [&](const auto& area) {
    return area->PlacementType == _dragType && Holds(area->PlacementColliders, collider);
  });
}

}  // namespace Zorvan
