#pragma once

#include "engine/math/Plane.h"
#include "engine/render/Renderer.h"

namespace Zorvan {

// A soft round shadow on the ground below its object, for what moves. All are drawn at once.
//   SceneObject* shadow = SceneObject::Create("Shadow", character);
//   shadow->Add<BlobShadow>()->Radius = 0.32f;
//   BlobShadow radius=0.32   (in a template)
class BlobShadow final : public Renderer {
 public:
  float Radius = 0.32f;
  float Opacity = 0.42f;

  Bounds WorldBounds() const override;

 private:
  void Record(FrameRecorder& recorder) override;
  // None without a collider.
  std::optional<Plane> FindGround() const;

  Vector3 _askedAt;
  std::optional<Plane> _ground;
};

}  // namespace Zorvan
