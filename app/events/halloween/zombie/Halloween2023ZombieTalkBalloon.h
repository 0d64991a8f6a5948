/*
 * Declares the balloon component: its owner sets text and opacity, while the frame hooks handle
 * placement and colour.
 */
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
  // The place is taken at creation, before StayInSight first moves the balloon; taken later, it
  // would include a shift.
  void OnCreate() override { _place = Owner()->LocalPosition(); }
  void OnEnabled() override;
  void OnEachFrame() override;
  void OnLateFrame() override;

 private:
  void SetColor();
  void SetSize();
  void StayInSight();

  ELEMENT(SpriteRenderer, _bgImage);
  ELEMENT(WorldText, _text);
  Ref<Camera> _targetCamera;
  // Over the head.
  Vector3 _place;
};

}  // namespace Zorvan
