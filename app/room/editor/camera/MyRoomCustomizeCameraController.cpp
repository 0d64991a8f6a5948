/*
 * Moves the view of the edited room mostly by moving the room: panning, zooming and turning all
 * shift the room's root. An object under that root marks the middle of the placement colliders,
 * and the current view's MoveLimitRect limits where that middle may go. Initialize comes first, on
 * a loaded room, because the other methods use the controller, the marker and the current view
 * that it sets.
 */
#include "app/room/editor/camera/MyRoomCustomizeCameraController.h"

#include "app/room/editor/CustomizeRoomController.h"
#include "app/room/editor/placement/ColliderBounds.h"
#include "engine/camera/CameraBrain.h"
#include "engine/core/Wait.h"
#include "engine/render/Camera.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Renderer.h"
#include "engine/scene/ComponentKinds.h"
#include "engine/ui/RectTransform.h"
#include "engine/window/Screen.h"

namespace Zorvan {

namespace {

constexpr float PixelsOfAMetre = 100;

// Two opposite corners are enough for a plane that lies along the world axes, as it does after
// quarter turns of such a room.
Bounds AroundPlanes(const CustomizeRoomController& room) {
  std::vector<Vector3> corners;
  for (const auto& area : room.PlacementAreas()) {
    for (const PlacementPlane& plane : area->PlacementPlanes()) {
      corners.insert(corners.end(),
                     {plane.TransformPoint(plane.Min()), plane.TransformPoint(plane.Max())});
    }
  }
  return Bounds::Around(corners);
}

}  // namespace

void MyRoomCustomizeCameraController::AddKinds() {
  using Self = MyRoomCustomizeCameraController;
  ComponentKinds::Add<FloorVirtualCameraController>("FloorVirtualCameraController");
  ComponentKinds::Add<CeilingVirtualCameraController>("CeilingVirtualCameraController");
  ComponentKinds::Add<Self>("MyRoomCustomizeCameraController")
      .Field("camera", &Self::_camera)
      .Field("cameraBrain", &Self::_cameraBrain)
      .Field("cameraControls", &Self::_cameraControls)
      .With<int>("rotationCenterSubject", [](Self& self, int subject) {
        // Stored as a number; RotationCenter treats whatever is not Floor as the root of the room.
        self._rotationCenterSubject = CameraRotationCenterSubject(subject);
      });
}

void MyRoomCustomizeCameraController::Initialize(
    std::shared_ptr<CustomizeRoomController> roomController) {
  _roomController = std::move(roomController);
  _cameraBrain->Rig = Owner();
  FitRenderTexture();
  _roomController->RoomLoadedObservable().Subscribe(this, [this] { UpdateRoomObjectView(); });
  InitMoveLimitPlane();
  SetCameraMode(MyRoomCustomizeCameraMode::Floor);
  // Subscribed after the first mode is set, so that only later changes of view make the room
  // slide.
  _currentCamera.SubscribeChanges(this, [this] { RetargetAsync().Forget(); });
  RefreshAsync().Forget();
}

// Keeps the present texture while its size matches the screen, so it can be called repeatedly at
// little cost.
void MyRoomCustomizeCameraController::FitRenderTexture() {
  const int width = Screen::Current().Width(), height = Screen::Current().Height();
  if (_camera->Target && _camera->Target->Width() == width && _camera->Target->Height() == height)
    return;
  _camera->Target = RenderTexture::Create(width, height);
}

void MyRoomCustomizeCameraController::InitMoveLimitPlane() {
  ColliderList colliders;
  for (const auto& area : _roomController->PlacementAreas()) {
    colliders.insert(colliders.end(), area->PlacementColliders.begin(),
                     area->PlacementColliders.end());
  }
  const Bounds room = BoundsOf(colliders);
  // Parented to the root, so it travels with the room. MoveCenterTo and RetargetAsync rely on
  // that: they move the root to bring this point to its goal.
  _boundCenter = SceneObject::Create("BoundCenter", _roomController->Root());
  _boundCenter->SetPosition(room.Center);
  for (const View& view : _cameraControls) view->Init(room);
}

Task<> MyRoomCustomizeCameraController::RefreshAsync() {
  _isBlocking = true;
  // Input stays blocked until the blend is over, since panning and zooming measure against the
  // camera's present pose.
  co_await WaitUntil([this] { return !_cameraBrain->IsBlending(); }, LifeToken());
  ClampPosition();
  UpdateRoomObjectView();
  _isBlocking = false;
}

void MyRoomCustomizeCameraController::SetViewportByRectTransform(
    const RectTransform& viewPortRect) {
  FitRenderTexture();
  for (const View& view : _cameraControls) view->SetViewportCorner(viewPortRect.WorldCorners());
  ClampPosition();
}

void MyRoomCustomizeCameraController::FrameRoom() {
  // A slide still running would go on setting the root's position and undo the centring below.
  _retarget.Complete();
  const Bounds room = AroundPlanes(*_roomController);
  for (const View& view : _cameraControls) view->Frame(room);
  // Brings the middle to the world origin, or as near to it as the limits allow.
  MoveCenterTo({});
}

void MyRoomCustomizeCameraController::SetCameraMode(MyRoomCustomizeCameraMode cameraMode) {
  for (const View& view : _cameraControls) {
    view->SetEnable(view->CameraMode() == cameraMode);
    if (view->CameraMode() == cameraMode) _currentCamera.Set(view);
  }
}

// Slides the room until its middle is within the limits of the new view. With the root at x = 1,
// the middle at 3 and a limit of 2, the root goes to 1 + 2 - 3 = 0, which takes the middle to 2.
Task<> MyRoomCustomizeCameraController::RetargetAsync() {
  const Vector3 center = _boundCenter->Position(), from = _roomController->Root()->Position();
  const Vector3 to = from + _currentCamera.Value()->MoveLimitRect.Clamp(center) - center;
  // Two slides at once would both write the root's position. The new one starts from where the old
  // one had got to.
  _retarget.Stop();
  _retarget = Animate(this, from, to, 0.3,
                      [this](Vector3 at) { _roomController->Root()->SetPosition(at); });
  co_await _retarget.Wait();
  UpdateRoomObjectView();
}

void MyRoomCustomizeCameraController::UpdateRoomObjectView() {
  _currentCamera.Value()->UpdateRoomObjectView(*_roomController);
}

void MyRoomCustomizeCameraController::MoveCenterTo(Vector3 position) {
  SceneObject* root = _roomController->Root();
  root->SetPosition(root->Position() + _currentCamera.Value()->MoveLimitRect.Clamp(position) -
                    _boundCenter->Position());
}

void MyRoomCustomizeCameraController::DoMoveCamera(Vector2 delta) {
  // A running slide sets the position itself, so a drag during it would be overwritten.
  if (_isBlocking || _retarget.IsRunning()) return;
  // The drag is turned from the camera's axes into world axes. 250 pixels make 2.5 units, before
  // the limits apply.
  MoveCenterTo(_boundCenter->Position() +
               _camera->Owner()->TransformDirection({delta.X, delta.Y, 0}) / PixelsOfAMetre);
}

void MyRoomCustomizeCameraController::DoZoomCamera(float delta, Vector2 about) {
  if (_isBlocking) return;
  const View& current = _currentCamera.Value();
  const Vector3 below = current->PointBelow(about);
  // Each view zooms, not just the current one, so that a change of mode keeps the zoom.
  for (const View& view : _cameraControls) view->DoZoom(delta);
  // Keeps the spot under the fingers in place. If the point below them was at x = 4 and is at 3
  // after the zoom, the room moves by -1, unless the limits stop it.
  MoveCenterTo(_boundCenter->Position() + current->PointBelow(about) - below);
}

Task<> MyRoomCustomizeCameraController::DoRotateCameraAsync() {
  // A second call during a turn is dropped: it would take a half-turned rotation as its start and
  // leave the room off the quarter turns.
  if (_isBlocking || std::exchange(_isRotating, true)) co_return;
  _cameraRotateBeginSubject.Publish();
  const Quaternion begin = _roomController->Root()->Rotation();
  const Quaternion end = begin * Quaternion::FromEuler({0, 90, 0});
  // Kept in the root's own space, so that the same spot of the room can be found again after each
  // step.
  const Vector3 pivot = _roomController->Root()->InverseTransformPoint(RotationCenter());
  const auto turn = [this, begin, end, pivot](float progress) {
    SceneObject* root = _roomController->Root();
    const Vector3 center = root->TransformPoint(pivot);
    root->SetRotation(Quaternion::Slerp(begin, end, progress));
    // Turning the root carries the pivot away, and this brings it back to where it was before the
    // step. As that place is read anew each time, a pan during the turn is kept.
    root->SetPosition(root->Position() + center - root->TransformPoint(pivot));
    UpdateRoomObjectView();
  };
  co_await Animate(this, 0.5, turn, {.Ease = Ease::OutSine}).Wait();
  _isRotating = false;
  _cameraRotateEndSubject.Publish();
}

// Falls back to the root's position when the floor is not the subject, has no object or has no
// renderer.
Vector3 MyRoomCustomizeCameraController::RotationCenter() const {
  const Ref<SceneObject>& floor = _roomController->Floor().FloorObject;
  const bool isAboutFloor = _rotationCenterSubject == CameraRotationCenterSubject::Floor && floor;
  const Renderer* boards = isAboutFloor ? floor->GetInChildren<Renderer>(true) : nullptr;
  return boards ? boards->WorldBounds().Center : _roomController->Root()->Position();
}

}  // namespace Zorvan
