#pragma once

#include "app/room/editor/camera/MyRoomCustomizeVirtualCameraController.h"
#include "engine/assets/Element.h"
#include "engine/core/Stream.h"
#include "engine/core/Tween.h"

namespace Zorvan {

class CameraBrain;
class RectTransform;

// Whether a room turns about its root or about the middle of its floor.
enum class CameraRotationCenterSubject { Default = 0, Floor = 1 };

// Shows the edited room in a texture of the screen's size. The camera stays where it is: it is the
// room that is panned and turned.
class MyRoomCustomizeCameraController : public Component {
 public:
  using View = Ref<MyRoomCustomizeVirtualCameraController>;
  static void AddKinds();

  void Initialize(std::shared_ptr<CustomizeRoomController> roomController);
  Camera* MainCamera() const { return _camera.Get(); }

  // The part of the screen that the room must not leave.
  void SetViewportByRectTransform(const RectTransform& viewPortRect);
  // Brings the whole room into the middle of the viewport.
  void FrameRoom();
  void SetCameraMode(MyRoomCustomizeCameraMode cameraMode);
  void UpdateRoomObjectView();

  // These are ignored until the first view stands. Distances are screen pixels.
  Task<> DoRotateCameraAsync();
  void DoMoveCamera(Vector2 delta);
  // What lies below this point of the screen stays there, as far as the room may be panned.
  void DoZoomCamera(float delta, Vector2 about);

  Stream<Unit>& CameraRotateBeginObservable() { return _cameraRotateBeginSubject; }
  Stream<Unit>& CameraRotateEndObservable() { return _cameraRotateEndSubject; }
  ObservableValue<View>& CurrentCameraControllerObservable() { return _currentCamera; }

 private:
  void FitRenderTexture();
  void InitMoveLimitPlane();
  Task<> RefreshAsync();
  Task<> RetargetAsync();
  void MoveCenterTo(Vector3 position);
  void ClampPosition() { MoveCenterTo(_boundCenter->Position()); }
  Vector3 RotationCenter() const;

  Ref<Camera> _camera;
  Ref<CameraBrain> _cameraBrain;
  CameraRotationCenterSubject _rotationCenterSubject = CameraRotationCenterSubject::Default;
  std::vector<View> _cameraControls;

  std::shared_ptr<CustomizeRoomController> _roomController;
  // Below the room's root, in the middle of its placement areas.
  Ref<SceneObject> _boundCenter;
  bool _isBlocking = false;
  bool _isRotating = false;
  Tween _retarget;
  ObservableValue<View> _currentCamera;
  Subject<> _cameraRotateBeginSubject;
  Subject<> _cameraRotateEndSubject;
};

}  // namespace Zorvan
