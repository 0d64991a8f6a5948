#pragma once

#include <memory>
#include <optional>

#include "engine/core/SceneObject.h"
#include "engine/graphics/Color.h"
#include "engine/graphics/Vector2.h"
#include "engine/math/Matrix4.h"
#include "engine/math/Ray.h"

namespace Zorvan {

class RenderTexture;
struct Frame;

// What lies behind all that a camera sees. Nothing: what cameras of lower depth have drawn.
enum class CameraClear { Sky, Color, Nothing };
enum class Antialiasing { None = 0, Fxaa = 1 };

// All that can be set on a camera; assign one to another to copy them.
struct CameraSettings {
  // Vertical, in degrees.
  float FieldOfView = 60;
  float NearClip = 0.3f;
  float FarClip = 1000;
  bool IsOrthographic = false;
  // Half of the height that an orthographic camera sees.
  float OrthographicSize = 5;
  // A bit for each layer.
  int CullingMask = -1;
  // Of several cameras with one target the higher is drawn later.
  float Depth = 0;

  CameraClear Clear = CameraClear::Sky;
  // Also behind a missing sky. Where it is not opaque the picture stays transparent, without bloom.
  Color Background = Color::Rgb(0xdcebf8);
  // Bloom, full-screen effects and anti-aliasing.
  bool PostProcessing = true;
  Zorvan::Antialiasing Antialiasing = Antialiasing::Fxaa;
  // None: the screen, below all canvases.
  std::shared_ptr<RenderTexture> Target;
};

// Sees the world along its object's z axis, at the end of each frame while it is enabled.
//   SceneObject* eye = SceneObject::Create("Main Camera");
//   eye->Tag = Camera::MainTag;  eye->Add<Camera>()->FieldOfView = 50;
//   Ray ray = Camera::Main()->ScreenPointToRay(touch.Position);
class Camera final : public Component, public CameraSettings {
 public:
  static constexpr const char* MainTag = "MainCamera";

  // The first enabled one whose object has the main tag; may be none.
  static Camera* Main();

  CameraSettings& Settings() { return *this; }
  int PixelWidth() const;
  int PixelHeight() const;
  float Aspect() const;

  // Screen points are pixels from the lower left, viewport points run from 0 to 1; z is the
  // distance in front of the camera. Rays begin on the near plane.
  Vector3 WorldToScreenPoint(Vector3 world) const;
  Vector3 WorldToViewportPoint(Vector3 world) const;
  Vector3 ScreenToWorldPoint(Vector3 screen) const;
  Ray ScreenPointToRay(Vector2 screen) const;
  Ray ViewportPointToRay(Vector2 viewport) const;

  // View space is right-handed: the camera looks along -z. Matrices that were set hold until they
  // are set to none.
  Matrix4 WorldToCameraMatrix() const;
  Matrix4 ProjectionMatrix() const;
  void SetWorldToCameraMatrix(std::optional<Matrix4> matrix) { _worldToCamera = matrix; }
  void SetProjectionMatrix(std::optional<Matrix4> matrix) { _projection = matrix; }

  // Gives its target the world as it is now, also while the camera is off.
  void Render();
  // What it sees now, as a list of draws that no longer depends on the scene.
  std::shared_ptr<Frame> Record() const;

 private:
  void OnEnabled() override;
  void OnDisabled() override;

  std::optional<Matrix4> _worldToCamera;
  std::optional<Matrix4> _projection;
};

}  // namespace Zorvan
