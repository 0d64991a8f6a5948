/*
 * Keeps a speech balloon turned to the main camera and inside the window. Enabling it fetches the
 * camera, colour and size, then runs one frame's placement at once. After that each frame starts
 * from the stored place, shifts the balloon sideways as needed and turns it.
 */
#include "app/events/halloween/zombie/Halloween2023ZombieTalkBalloon.h"

#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/global/nameplates/LabelRow.h"
#include "engine/core/Needed.h"
#include "engine/graphics/Sprite.h"
#include "engine/render/Camera.h"

namespace Zorvan {

namespace {

constexpr float PortraitScale = 0.2f, LandscapeScale = 0.32f;

}  // namespace

// Before it is seen: its first frame may be drawn already.
void Halloween2023ZombieTalkBalloon::OnEnabled() {
  TargetCameraUpdate();
  SetColor();
  SetSize();
  OnEachFrame();
}

// The camera is kept until the next call, so call this again when the main camera changes.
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
  // Without a camera the balloon stays where it is.
  if (!_targetCamera) return;
  // Shift before turning, since the direction to the camera depends on the final position.
  StayInSight();
  Owner()->LookAt(_targetCamera->Owner()->Position());
}

// An upright window ends close beside the player.
void Halloween2023ZombieTalkBalloon::StayInSight() {
  // Going back to the stored place first keeps the shifts from adding up frame by frame.
  Owner()->SetLocalPosition(_place);
  const Vector3 head = Owner()->Position();
  // A sprite 400 pixels wide at 100 per unit and scale 0.32 is 1.28 wide. SetSize must therefore
  // have run.
  const float width = Needed(*this, _bgImage->GetSprite().get()).NativeSize().X /
                      _bgImage->PixelsPerUnit * Owner()->LocalScale().X;
  const float aside = LabelRow::WayIntoWindow(*_targetCamera, head, width);
  Owner()->SetPosition(head + _targetCamera->Owner()->Right() * aside);
}

void Halloween2023ZombieTalkBalloon::OnLateFrame() {
  if (_text->OwnMaterial()->GetColor("_FaceColor") != Color::White()) SetColor();
}

void Halloween2023ZombieTalkBalloon::SetAlpha(float alpha) {
  _bgImage->Tint.A = alpha;
  _text->OwnMaterial()->SetFloat("_Alpha", alpha);
}

}  // namespace Zorvan
