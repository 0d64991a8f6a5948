#pragma once

#include "engine/render/Renderer.h"

namespace Zorvan {

// A soft round shadow that lies level at its object, for what moves. All are drawn at once.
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
};

}  // namespace Zorvan
