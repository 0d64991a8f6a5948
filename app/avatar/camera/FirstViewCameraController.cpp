/*
 * Places a virtual camera at the character's eyes: a FollowBody holds the position and a PovAim
 * the direction. SetCharacterAsync supplies the character, measures the eye height and listens for
 * new bodies and interactions; until then the camera rests. During an interaction the camera hangs
 * on the head bone, otherwise on the character's root at the measured height. The frame step
 * either recentres, for a while after sitting or lying down, or turns with the look input.
 */
#include "app/avatar/camera/FirstViewCameraController.h"

#include <cmath>

#include "app/avatar/camera/Spectacle.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/motion/DefaultAvatarController.h"
#include "engine/animation/Animator.h"
#include "engine/camera/FollowBody.h"
#include "engine/camera/PovAim.h"
#include "engine/camera/VirtualCamera.h"
#include "engine/core/App.h"
#include "engine/math/Math.h"

namespace Zorvan {

namespace {

// For this long after the interaction begins the view is recentred in each frame and look input is
// passed over.
constexpr float SitDownSeconds = 1;
constexpr float LieDownSeconds = 4.5f;

}  // namespace

FirstViewCameraController* FirstViewCameraController::Create(SceneObject* parent) {
  SceneObject* object = SceneObject::Create("FirstView", parent);
  auto* view = object->Add<FirstViewCameraController>();
  view->_virtualCamera = object->Add<VirtualCamera>();
  view->_virtualCamera->SetEnabled(false);
  view->_aim = object->Add<PovAim>();
  view->_body = object->Add<FollowBody>();
  // Takes the jolt out of kerbs.
  view->_body->DampSeconds = 0.08f;
  return view;
}

Task<> FirstViewCameraController::SetCharacterAsync(Ref<CharacterBase> character,
                                                    CharacterCameraOptions options) {
  _character = character;
  TakeEyes();
  _virtualCamera->SetEnabled(true);
  _newBody.Dispose();
  // With a second character, the former one's new bodies must no longer move these eyes.
  _newBody = character->AvatarSetUpObservable().Subscribe(this, [this] { TakeEyes(); });
  _interactType.Dispose();
  _interactType = character->ObjectInteractTypeObservable().SubscribeChanges(
      this, [this](InteractableType type) { OnInteractTypeChanged(type); });
  co_return;
}

void FirstViewCameraController::SetActivate(bool isActivate) {
  _isActivated = isActivate;
  SetVirtualCameraEnable(*_virtualCamera, isActivate);
  if (!_character) return;
  // The camera sits inside the head, so the model has to vanish from it while this view is active.
  _character->SetHiddenByCamera(isActivate);
  if (isActivate) DoCentering();
}

void FirstViewCameraController::DoCentering() {
  _aim->Recenter();
  if (!_character || _character->ObjectInteractTypeObservable().Value() != InteractableType::Seat)
    return;
  if (const auto way = Spectacle::SeenFrom(*_character->Owner())) {
    const Vector3 ahead = _character->Owner()->Forward();
    // Both directions become headings about the upright axis, and the aim turns by the difference.
    // Facing (0, 0, 1) with the spectacle at (1, 0, 0) gives 90 - 0 = 90 degrees.
    _aim->Turn((std::atan2(way->X, way->Z) - std::atan2(ahead.X, ahead.Z)) * Math::ToDegrees, 0);
  }
}

// Those of the body that it has now: another is as tall as it likes.
void FirstViewCameraController::TakeEyes() {
  if (!_character) return;
  // A character whose model has not come has no head yet.
  const Ref<SceneObject> head = _character->HeadObjectTransform ? _character->HeadObjectTransform
                                                                : _character->CameraLookTarget();
  // A head 1.5 above the root gives 1.56. The height is measured once for each body, so a nodding
  // head doesn't shake the view in FollowRoot.
  _yOffset = head->Position().Y - _character->Owner()->Position().Y + DEFAULT_EYE_OFFSET;
  _character->IsObjectInteracting() ? FollowHead() : FollowRoot();
}

void FirstViewCameraController::FollowRoot() {
  _virtualCamera->Follow = _character->Owner();
  _body->Offset = {0, _yOffset, 0};
}

void FirstViewCameraController::FollowHead() {
  _virtualCamera->Follow = _character->HeadObjectTransform;
  _body->Offset = {};
}

void FirstViewCameraController::OnInteractTypeChanged(InteractableType type) {
  // One who is destroyed while seated ends the use as a last act.
  if (!_character) return;
  if (type == InteractableType::None) {
    FollowRoot();
    _character->SetAvatarAnimatorCullingMode(AnimatorCullingMode::CullUpdateTransforms);
  } else {
    FollowHead();
    // The camera now rides on a bone of a model that it doesn't draw itself, so the animation must
    // not pause for being unseen.
    _character->SetAvatarAnimatorCullingMode(AnimatorCullingMode::AlwaysAnimate);
  }
  // Other interactions get 0 and are centred just once, by the call below.
  _centeringSeconds = type == InteractableType::Bed    ? LieDownSeconds
                      : type == InteractableType::Seat ? SitDownSeconds
                                                       : 0;
  DoCentering();
}

void FirstViewCameraController::OnEachFrame() {
  if (!_character) return _virtualCamera->SetEnabled(false);
  if (_centeringSeconds > 0) {
    _centeringSeconds -= App::Current().Time().Delta();
    // Centring anew in each frame keeps the view with a body that is still turning into its seat.
    return DoCentering();
  }
  // The flag still tells of the previous frame here; it is renewed two lines on.
  if (_hasTurned) _character->AvatarController()->RefreshDirection();
  const Vector2 look = _isActivated ? LookInput() : Vector2{};
  _hasTurned = look.X != 0;
  _aim->Turn(look.X, -look.Y);
}

}  // namespace Zorvan
