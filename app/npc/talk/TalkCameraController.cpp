#include "app/npc/talk/TalkCameraController.h"

#include <cmath>

#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/core/MainSystem.h"
#include "app/npc/people/NPCController.h"
#include "app/npc/talk/AIChatPanel.h"
#include "engine/camera/FollowBody.h"
#include "engine/camera/LookAtAim.h"
#include "engine/camera/VirtualCamera.h"
#include "engine/math/Math.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/window/Screen.h"

namespace Zorvan {

namespace {

// About as far as the player stands.
constexpr float FaceMetres = 2;
constexpr float TalkFieldOfView = 50;
// Of the whole height; heads are large.
constexpr float FaceShare = 0.8f;

}  // namespace

Ref<TalkCameraController> TalkCameraController::Begin(NPCController& npc, Ref<AIChatPanel> panel) {
  // Not in the place, which may be left in the middle of the talk.
  CharacterCameraManager& cameras = *MainSystem::Instance()->CharacterCameraManager;
  SceneObject* object = SceneObject::Create("TalkCamera", cameras.Owner());
  auto* view = object->Add<TalkCameraController>();
  view->_panel = panel;
  view->Look(npc);
  cameras.RegisterCustomCamera(view);
  view->RequestActivate();
  return view;
}

void TalkCameraController::Look(NPCController& npc) {
  const CapsuleCollider& body = *npc.Collider;
  _faceHeight = body.Center.Y + body.Height * (FaceShare - 0.5f);
  _virtualCamera = Owner()->Add<VirtualCamera>();
  _virtualCamera->Lens.FieldOfView = TalkFieldOfView;
  _virtualCamera->Follow = _virtualCamera->LookAt = npc.Owner();
  Owner()->Add<FollowBody>()->Offset = {0, _faceHeight, FaceMetres};
  _aim = Owner()->Add<LookAtAim>();
  OnEachFrame();
}

void TalkCameraController::End() {
  if (Manager) Manager->UnregisterCustomCamera(this);
  Destroy(Owner());
}

// The panel changes its size, and the screen its shape.
void TalkCameraController::OnEachFrame() {
  if (!_panel || !_aim) return;
  const Screen& screen = Screen::Current();
  const float height = 2 * FaceMetres * std::tan(TalkFieldOfView / 2 * Math::ToRadians);
  const float width =
      height * static_cast<float>(screen.Width()) / static_cast<float>(screen.Height());
  const Vector2 face = _panel->FreeSpot();
  // In the space of the person, whose right is on the left of the picture.
  _aim->Offset = {(face.X - 0.5f) * width, _faceHeight + (face.Y - 0.5f) * height, 0};
}

void TalkCameraController::OnActivateChanged(bool isActivate) {
  SetVirtualCameraEnable(*_virtualCamera, isActivate);
  SetCullingAllAvatar(isActivate);
}

}  // namespace Zorvan
