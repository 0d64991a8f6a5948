#pragma once

#include "engine/physics/BoxCollider.h"
#include "engine/render/Renderer.h"

namespace Zorvan {

// A building drawn in lines that lasts for a while.
class WireframeObject : public Component {
 public:
  Ref<Renderer> Shape;
  Ref<BoxCollider> Box;

  void Initialize(float life, const Color& top, const Color& bottom);
  // The material is shared: all that is drawn with it shows the latest colours.
  void SetColor(const Color& color) { Paint("_WireframeColor", color); }
  void SetBottomColor(const Color& color) { Paint("_WireframeColorBotom", color); }

  Vector3 GlobalSize() const;
  bool IsDead() const { return _life <= 0; }

 protected:
  void OnPhysicsStep() override;

 private:
  void Paint(const char* property, const Color& color);

  float _life = 1;
};

}  // namespace Zorvan
