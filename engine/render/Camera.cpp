/*
 * Converts points between world, viewport and screen, and hands the camera's view to the frame
 * recorder. The conversions rest on WorldToCameraMatrix and ProjectionMatrix, where a matrix that
 * was set goes before one worked out from the object and the settings. While enabled a camera
 * stands in RenderWorld's list, where Main looks for it.
 */
#include "engine/render/Camera.h"

#include <algorithm>

#include "engine/render/CameraCanvas.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/frame/FrameRecorder.h"
#include "engine/window/Screen.h"

namespace Zorvan {

Camera* Camera::Main() {
  for (Camera* camera : RenderWorld::Current().Cameras) {
    if (!camera->IsDestroyed() && camera->Owner()->Tag == MainTag) return camera;
  }
  return nullptr;
}

int Camera::PixelWidth() const {
  return Target ? Target->Width() : Screen::Current().Width();
}

int Camera::PixelHeight() const {
  return Target ? Target->Height() : Screen::Current().Height();
}

float Camera::Aspect() const {
  return static_cast<float>(PixelWidth()) / static_cast<float>(PixelHeight());
}

Vector3 Camera::WorldToViewportPoint(Vector3 world) const {
  const Vector3 seen = WorldToCameraMatrix().MultiplyPoint(world);
  const Vector4 clip = ProjectionMatrix() * Vector4::From(seen, 1);
  // Such a point can't be divided by W and gives the zero vector.
  if (clip.W == 0) return {};
  // Clip space runs from -1 to 1, so an X of 0.5 at W 1 becomes 0.75. The camera looks along -z,
  // hence the sign of the depth.
  return {clip.X / clip.W / 2 + 0.5f, clip.Y / clip.W / 2 + 0.5f, -seen.Z};
}

Vector3 Camera::WorldToScreenPoint(Vector3 world) const {
  return Vector3::Scale(WorldToViewportPoint(world), Vector3(PixelWidth(), PixelHeight(), 1));
}

Vector3 Camera::ScreenToWorldPoint(Vector3 screen) const {
  const Ray ray = ScreenPointToRay({screen.X, screen.Y});
  const Matrix4 view = WorldToCameraMatrix();
  // Solves for the step at which view z is -screen.Z. From a near plane at 0.3, with a direction
  // of view z -1, a depth of 10 takes (-10 + 0.3) / -1 = 9.7.
  return ray.GetPoint((-screen.Z - view.MultiplyPoint(ray.Origin).Z) /
                      view.MultiplyVector(ray.Direction).Z);
}

Ray Camera::ScreenPointToRay(Vector2 screen) const {
  return ViewportPointToRay({screen.X / PixelWidth(), screen.Y / PixelHeight()});
}

Ray Camera::ViewportPointToRay(Vector2 viewport) const {
  // Worked out around the eye, where single precision is finest.
  const Matrix4 lens = ProjectionMatrix().Inverse(), toWorld = WorldToCameraMatrix().Inverse();
  const Vector3 point{viewport.X * 2 - 1, viewport.Y * 2 - 1, -1};
  // Two points on one line of sight give the start on the near plane and the direction.
  const Vector3 near = lens.ProjectPoint(point), further = lens.ProjectPoint(point.WithZ(0));
  return {toWorld.MultiplyPoint(near), toWorld.MultiplyVector(further - near)};
}

Matrix4 Camera::WorldToCameraMatrix() const {
  return _worldToCamera ? *_worldToCamera : Matrix4::View(Owner()->Position(), Owner()->Rotation());
}

Matrix4 Camera::ProjectionMatrix() const {
  if (_projection) return *_projection;
  if (!IsOrthographic) return Matrix4::Perspective(FieldOfView, Aspect(), NearClip, FarClip);
  const float width = OrthographicSize * Aspect();
  return Matrix4::Ortho(-width, width, -OrthographicSize, OrthographicSize, NearClip, FarClip);
}

void Camera::Render() {
  if (!Target) return;
  Target->Submit(Record());
  CameraCanvas::LayOver(*this);
}

std::shared_ptr<Frame> Camera::Record() const {
  return FrameRecorder::Record(*this);
}

void Camera::OnEnabled() {
  RenderWorld::Current().Cameras.push_back(this);
}

void Camera::OnDisabled() {
  std::erase(RenderWorld::Current().Cameras, this);
}

}  // namespace Zorvan
