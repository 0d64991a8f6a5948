#pragma once

#include "engine/graphics/Vector2.h"
#include "engine/render/Renderer.h"

namespace Zorvan {

// A flat mirror around its object's origin that faces the way of the z axis. Each picture that has
// it in view draws the world once more; mirrors do not show in mirrors.
//   auto* mirror = SceneObject::Create("glass", frame)->Add<PlanarMirror>();
//   mirror->Size = {0.6f, 1.5f};
//   mirror->SetActive(isInRoom);
class PlanarMirror final : public Renderer {
 public:
  Vector2 Size{1, 1};
  Color Tint = Color::Rgb(0xeef6fa);

  Bounds WorldBounds() const override;

 private:
  void Record(FrameRecorder& recorder) override;
  Matrix4 Place() const;
};

}  // namespace Zorvan
