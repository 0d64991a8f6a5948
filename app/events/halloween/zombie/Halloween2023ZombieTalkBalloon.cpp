#include "app/events/halloween/zombie/Halloween2023ZombieTalkBalloon.h"

#include "app/ui/global/GlobalUIManager.h"
#include "engine/render/Camera.h"

namespace Zorvan {

namespace {

constexpr float PortraitScale = 0.2f, LandscapeScale = 0.32f;

}  // namespace

void Halloween2023ZombieTalkBalloon::OnFirstFrame() {
  TargetCameraUpdate();
  SetColor();
  SetSize();
}

void Halloween2023ZombieTalkBalloon::TargetCameraUpdate() {
  _targetCamera = Camera::Main();
}

void Halloween2023ZombieTalkBalloon::SetColor() {
  _text->OwnMaterial()->SetColor("_FaceColor", Color::White());
}

void Halloween2023ZombieTalkBalloon::SetSize() {
  const float scale = GlobalUIManager::Current().IsPortrait() ? PortraitScale : LandscapeScale;
  Owner()->SetLocalScale(Vector3::One() * scale);
}

void Halloween2023ZombieTalkBalloon::OnEachFrame() {
  if (_targetCamera) Owner()->LookAt(_targetCamera->Owner()->Position());
}

void Halloween2023ZombieTalkBalloon::OnLateFrame() {
  if (_text->OwnMaterial()->GetColor("_FaceColor") != Color::White()) SetColor();
}

void Halloween2023ZombieTalkBalloon::SetAlpha(float alpha) {
  _bgImage->Tint.A = alpha;
  _text->OwnMaterial()->SetFloat("_Alpha", alpha);
}

}  // namespace Zorvan
