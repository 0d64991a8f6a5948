#pragma once

#include <array>

#include "app/masterdata/RoomKinds.h"
#include "app/room/editor/camera/MyRoomCustomizeCameraMode.h"
#include "app/room/editor/camera/PlaneRect.h"
#include "engine/core/Component.h"

namespace Zorvan {

class Camera;
class CustomizeRoomController;
class RoomExteriorController;
class VirtualCamera;

// One way of looking at the edited room. Its object is authored to look at the origin, and has a
// VirtualCamera and a Camera that is off and only casts rays.
class MyRoomCustomizeVirtualCameraController : public Component {
 public:
  // In screen pixels, from the lower left round to the lower right.
  using Corners = std::array<Vector3, 4>;

  virtual int RaycastMask() const = 0;
  virtual MyRoomCustomizeCameraMode CameraMode() const = 0;

  void Init(const Bounds& roomBounds);
  void SetViewportCorner(const Corners& viewportCorners);
  // Aims and zooms so that a room of this size around the origin fills the viewport.
  void Frame(const Bounds& room);
  void SetEnable(bool isEnable);
  void DoZoom(float delta);
  // On the plane through the origin that faces the camera.
  Vector3 PointBelow(Vector2 screenPoint) const;
  // Hides the parts of the shell that stand in the way, and the items on them.
  void UpdateRoomObjectView(const CustomizeRoomController& room) const;

  PlaneRect MoveLimitRect;

 protected:
  void OnCreate() override;
  virtual Vector3 NormalOf(const RoomExteriorController& exterior) const = 0;

 private:
  void SetFieldOfView(float degrees);
  void CalcCameraMoveArea();

  Ref<VirtualCamera> _virtualCamera;
  Ref<Camera> _raycastCamera;
  Vector3 _authoredPosition;
  Bounds _roomBounds;
  std::optional<Corners> _viewportCorners;
};

class FloorVirtualCameraController final : public MyRoomCustomizeVirtualCameraController {
 public:
  int RaycastMask() const override;
  MyRoomCustomizeCameraMode CameraMode() const override { return MyRoomCustomizeCameraMode::Floor; }

 private:
  Vector3 NormalOf(const RoomExteriorController& exterior) const override;
};

class CeilingVirtualCameraController final : public MyRoomCustomizeVirtualCameraController {
 public:
  int RaycastMask() const override;
  MyRoomCustomizeCameraMode CameraMode() const override { return MyRoomCustomizeCameraMode::Ceil; }

 private:
  Vector3 NormalOf(const RoomExteriorController& exterior) const override;
};

}  // namespace Zorvan
