#pragma once

#include <string>

#include "engine/assets/Element.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/WorldText.h"

namespace Zorvan {

class Camera;

// What a purified zombie says. It faces the camera.
class Halloween2023ZombieTalkBalloon : public Component {
 public:
  void SetText(const std::string& text) { _text->SetText(text); }
  void SetAlpha(float alpha);
  void TargetCameraUpdate();

 protected:
  void OnFirstFrame() override;
  void OnEachFrame() override;
  void OnLateFrame() override;

 private:
  void SetColor();
  void SetSize();

  ELEMENT(SpriteRenderer, _bgImage);
  ELEMENT(WorldText, _text);
  Ref<Camera> _targetCamera;
};

}  // namespace Zorvan
