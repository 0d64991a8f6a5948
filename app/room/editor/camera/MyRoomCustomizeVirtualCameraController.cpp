/*
 * Aims a virtual camera at the room and works out how far the room may be panned. Frame sets pose
 * and zoom from the authored position, while DoZoom changes the zoom alone; both end in
 * SetFieldOfView, which gives the ray camera the same angle and then recomputes the limits in
 * MoveLimitRect. Those limits need the viewport corners, so they are not computed before
 * SetViewportCorner has run.
 */
#include "app/room/editor/camera/MyRoomCustomizeVirtualCameraController.h"

#include <algorithm>
#include <numbers>

#include "app/core/util/ZorvanLayers.h"
#include "app/room/editor/CustomizeRoomController.h"
#include "app/room/editor/items/CustomizeRoomItemController.h"
#include "app/room/shell/RoomExteriorController.h"
#include "engine/camera/VirtualCamera.h"
#include "engine/math/Plane.h"
#include "engine/render/Camera.h"
#include "engine/window/Screen.h"

namespace Zorvan {

namespace {

constexpr float Narrowest = 30, Widest = 80;
constexpr float Degrees = 180 / std::numbers::pi_v<float>;

}  // namespace

void MyRoomCustomizeVirtualCameraController::OnCreate() {
  _virtualCamera = Get<VirtualCamera>();
  _raycastCamera = Get<Camera>();
  // Taken once, so that Frame starts from the same place at each call and its steps aside do not
  // add up.
  _authoredPosition = Owner()->Position();
  Owner()->LookAt({});
}

// Replaces MoveLimitRect as a whole, limits included. Until they are computed again, its Clamp
// returns points unchanged.
void MyRoomCustomizeVirtualCameraController::Init(const Bounds& roomBounds) {
  _roomBounds = roomBounds;
  MoveLimitRect = PlaneRect(Owner()->Rotation().Inverse(), roomBounds);
}

void MyRoomCustomizeVirtualCameraController::SetViewportCorner(const Corners& viewportCorners) {
  _viewportCorners = viewportCorners;
  _raycastCamera->NearClip = _virtualCamera->Lens.NearClip;
  _raycastCamera->FarClip = _virtualCamera->Lens.FarClip;
  // Setting the same angle again brings it into the allowed range and computes the move area for
  // the new corners.
  SetFieldOfView(_virtualCamera->Lens.FieldOfView);
}

void MyRoomCustomizeVirtualCameraController::Frame(const Bounds& room) {
  if (!_viewportCorners) return;
  const Screen& screen = Screen::Current();
  const Vector3 low = (*_viewportCorners)[0], high = (*_viewportCorners)[2];
  if (high.X <= low.X || high.Y <= low.Y) return;
  const Quaternion aim = Quaternion::LookRotation(-_authoredPosition);
  // Extents are half sizes, so 2.2 gives the full size and a tenth more as margin.
  const Vector2 seen = PlaneRect::SeenExtents(aim.Inverse(), room) * 2.2f;
  // The larger ratio fits both directions: 11 by 4.4 metres in 1000 by 800 pixels need max(0.011,
  // 0.0055) = 0.011 metres a pixel.
  const float metresOfAPixel = std::max(seen.X / (high.X - low.X), seen.Y / (high.Y - low.Y));
  const float distance = _authoredPosition.Length();

  // It steps aside, but tilts: turning aside would make the walls lean.
  const Vector3 aside =
      ((low + high) - Vector3{1.f * screen.Width(), 1.f * screen.Height(), 0}) / 2 * metresOfAPixel;
  const Quaternion tilt = Quaternion::FromEuler({std::atan(aside.Y / distance) * Degrees, 0, 0});
  Owner()->SetPositionAndRotation(_authoredPosition - aim.Rotate({aside.X, 0, 0}), aim * tilt);
  // The tilt changed the rotation, so the limits' axes are rebuilt. This has to precede
  // SetFieldOfView, which fills in the limits that Init clears.
  Init(_roomBounds);
  // The angle spans the whole screen's height, not the viewport's: 1200 pixels at 0.011 metres,
  // seen from 10 metres, give 2 * atan(0.66), about 67 degrees.
  SetFieldOfView(2 * std::atan(screen.Height() * metresOfAPixel / 2 / distance) * Degrees);
}

void MyRoomCustomizeVirtualCameraController::SetEnable(bool isEnable) {
  _virtualCamera->SetPriority(isEnable ? 5 : 1);
}

void MyRoomCustomizeVirtualCameraController::DoZoom(float delta) {
  SetFieldOfView(_virtualCamera->Lens.FieldOfView - delta / 10);
}

void MyRoomCustomizeVirtualCameraController::SetFieldOfView(float degrees) {
  _raycastCamera->FieldOfView = _virtualCamera->Lens.FieldOfView =
      std::clamp(degrees, Narrowest, Widest);
  if (_viewportCorners) CalcCameraMoveArea();
}

Vector3 MyRoomCustomizeVirtualCameraController::PointBelow(Vector2 screenPoint) const {
  const Ray ray = _raycastCamera->ScreenPointToRay(screenPoint);
  // A ray that misses the plane yields its own origin.
  return ray.Origin + ray.Direction * Plane(Owner()->Forward(), 0).Raycast(ray).value_or(0);
}

void MyRoomCustomizeVirtualCameraController::CalcCameraMoveArea() {
  std::vector<Vector3> corners;
  for (const Vector3 corner : *_viewportCorners)
    corners.push_back(MoveLimitRect.Rotation.Rotate(PointBelow({corner.X, corner.Y})));
  const Bounds seen = Bounds::Around(corners);
  MoveLimitRect.SetViewport({seen.Min().X, seen.Min().Y}, {seen.Max().X, seen.Max().Y});
}

void MyRoomCustomizeVirtualCameraController::UpdateRoomObjectView(
    const CustomizeRoomController& room) const {
  // A surface faces the camera when its normal points against the view: looking along (0, 0, 1), a
  // normal of (0, 0, -1) gives -1 and is shown. One seen exactly edge-on gives 0 and is hidden.
  const auto facesUs = [&](Vector3 normal) { return Vector3::Dot(Owner()->Forward(), normal) < 0; };
  for (const auto& exterior : room.RoomExteriors())
    exterior->SetActive(facesUs(NormalOf(*exterior)));
  for (const auto& item : room.CustomizeRoomItems()) {
    if (item->PlacementType() == RoomPlacementType::Wall)
      item->SetInView(facesUs(item->Owner()->Forward()));
    if (item->PlacementType() == RoomPlacementType::Floor)
      item->SetInView(CameraMode() == MyRoomCustomizeCameraMode::Floor);
  }
}

int FloorVirtualCameraController::RaycastMask() const {
  return ZorvanLayers::RoomFloorMask | ZorvanLayers::RoomWallMask;
}

Vector3 FloorVirtualCameraController::NormalOf(const RoomExteriorController& exterior) const {
  return exterior.NormalFloor();
}

int CeilingVirtualCameraController::RaycastMask() const {
  return ZorvanLayers::RoomCeilingMask;
}

Vector3 CeilingVirtualCameraController::NormalOf(const RoomExteriorController& exterior) const {
  return exterior.NormalCeil();
}

}  // namespace Zorvan
