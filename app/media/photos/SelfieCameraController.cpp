/*
 * Shows the player's face through a virtual camera of its own and keeps walls from hiding it.
 * Gestures and buttons set the wanted angle, place in the picture and distance; in each frame
 * FindFreeDistance works out how much of that distance is free, and OnEachFrame eases the framing
 * body towards it. PlaySelfieCamera starts it all: the player turns to a free side, the camera is
 * placed opposite and the framing is reset, in this order, as each step reads what the one before
 * has set. Later the camera leads and the avatar turns after it.
 */
#include "app/media/photos/SelfieCameraController.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/emote/PlaybackEmote.h"
#include "app/avatar/emote/SequentialEmoteController.h"
#include "app/avatar/motion/DefaultAvatarController.h"
#include "app/avatar/motion/MotionController.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/util/ZorvanLayers.h"
#include "app/media/MediaTexts.h"
#include "app/media/photos/CameraControl.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/gestures/GestureDetector.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/layout/UiLayers.h"
#include "engine/animation/Animator.h"
#include "engine/camera/VirtualCamera.h"
#include "engine/core/App.h"
#include "engine/core/SceneManager.h"
#include "engine/core/Wait.h"
#include "engine/math/Math.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"

namespace Zorvan {

namespace {

constexpr float DefaultDistance = 2.3f;
constexpr float FieldOfView = 50;
constexpr float MIN_ANGLE = -20, MAX_ANGLE = 20;
// The speeds count per canvas unit of a finger's way: 100 units turn the camera by 10 degrees,
// shift the face by a tenth of the picture or change the distance by 0.2 metres.
constexpr float CAMERA_ROTATION_SPEED = 0.1f;
constexpr float CAMERA_DOLLY_SPEED = 0.001f;
constexpr float CAMERA_ZOOM_SPEED = 0.002f;
constexpr float NearestDistance = 0.8f, FurthestDistance = 5;
constexpr Vector3 OffsetWhileSitting{0, -0.5f, 0};

// The part of the way to the camera's place on which nothing hides the face.
float FreeShare(Vector3 head, Vector3 place) {
  constexpr float RoomMetres = 0.2f;
  constexpr int walls = ZorvanLayers::BackGroundObjectMask | ZorvanLayers::RoomObjectMask;
  const float whole = Vector3::Distance(head, place);
  const Ray way{head, (place - head) / whole};
  const auto ball = Physics::SphereCast(way, RoomMetres, whole, walls, QueryTriggers::Ignore);
  // A wall that the ball meets after 1.15 of 2.3 metres gives a share of 0.5. The ray can find one
  // nearer than RoomMetres, which makes the share negative; FindFreeDistance raises the result to
  // NearestDistance.
  const float free = ball ? ball->Distance : whole;
  // The ball passes through what it touches at the start.
  const auto line = Physics::Raycast(way, free, walls, QueryTriggers::Ignore);
  return (line ? line->Distance - RoomMetres : free) / whole;
}

void TurnTo(CharacterBase& player, Quaternion heading) {
  player.Owner()->SetRotation(heading);
  // Otherwise they would turn back to where they were heading. An emote keeps the speed at which it
  // began.
  const Ref<DefaultAvatarController> steps = player.AvatarController();
  steps->SetMagnitudeAndRot(steps->IsEnabled() ? steps->GetSpeedParam() : 0, heading);
}

std::vector<Vector3> HeadsOfOthers(const CharacterBase& player) {
  std::vector<Vector3> heads;
  for (Animator* body : App::Current().Scenes().FindAll<Animator>()) {
    const SceneObject* head = body->Bone(HumanBone::Head);
    // Bodies without a head bone, hidden ones and whatever is below the player's own object don't
    // count as others.
    if (!head || head->Layer == ZorvanLayers::Hidden || head->IsBelow(player.Owner())) continue;
    heads.push_back(head->Position());
  }
  return heads;
}

// They would show their back in place of the player's face.
bool IsOneBefore(Vector3 face, Quaternion heading, const std::vector<Vector3>& heads) {
  constexpr float Breadth = 0.6f, Storey = 1;
  return std::ranges::any_of(heads, [&](const Vector3& head) {
    // In the axes of the heading, Z points to where the player would look. A head 1 metre ahead
    // and 0.3 aside counts; one 3 metres ahead is beyond the limit of 2.9 and doesn't.
    const Vector3 way = heading.Inverse() * (head - face);
    return std::abs(way.X) < Breadth && std::abs(way.Y) < Storey && way.Z > 0 &&
           way.Z < DefaultDistance + Breadth;
  });
}

// Whoever looks at a wall or a sign would be hidden by it: they turn to the nearest side from which
// the camera sees them. Before somebody they turn their back, so that both faces are seen.
void TurnToFreeSide(CharacterBase& player) {
  constexpr float StepDegrees = 20, BeforeSomebody = 155;
  const Quaternion before = player.Owner()->Rotation();
  const Vector3 head = player.CameraLookTarget()->Position();
  const std::vector<Vector3> others = HeadsOfOthers(player);
  const float first = IsOneBefore(head, before, others) ? BeforeSomebody : 0;
  // The sides are tried in widening pairs: 0, 20, -20, 40, -40 and so on, or 155, 175, 135, 195,
  // 115 when somebody is in front. If none is free, the player keeps their heading.
  for (float turn = 0; turn <= 180; turn += StepDegrees) {
    for (const float side : {first + turn, first - turn}) {
      const Quaternion heading = before * Quaternion::FromEuler({0, side, 0});
      // The camera is going to stand in front of the player, so the way to test lies along the new
      // heading. A share below 1 means that a wall cuts into it.
      if (FreeShare(head, head + heading * Vector3::Forward() * DefaultDistance) < 1) continue;
      if (IsOneBefore(head, heading, others)) continue;
      return side == 0 ? void() : TurnTo(player, heading);
    }
  }
}

}  // namespace

Ref<CharacterBase> SelfieCameraController::Player() {
  return PlayerDataManager::Current().PlayerCharacter;
}

void SelfieCameraController::OnCreate() {
  const Ref<CharacterCameraManager> cameras = MainSystem::Instance()->CharacterCameraManager;
  // The camera hangs below the camera manager's object, not below this one, so OnDestroyed has to
  // remove it.
  SceneObject* eye = SceneObject::Create("SelfieCamera", cameras->Owner());
  _selfieCamera = eye->Add<VirtualCamera>();
  _selfieCamera->Lens.FieldOfView = FieldOfView;
  _framing = eye->Add<FramingBody>();
  _framing->CameraDistance = _distance = DefaultDistance;
  BuildTouchArea();

  _changeCameraModeButton =
      CameraControl::Create("changeCameraModeButton", "third-person", Texts::RoomEditorRotateText,
                            Owner(), [this] { OnClickChangeCameraMode(); });
  _resetCameraPositionButton =
      CameraControl::Create("resetCameraPositionButton", "refresh", Texts::ResetText, Owner(),
                            [this] { OnClickResetCameraPositionButton(); });
  // This starts in the hidden state. It has to come after the camera, the touch area and both
  // buttons are made, since it uses them all.
  OnActivateChanged(false);
  cameras->RegisterCustomCamera(this);
}

void SelfieCameraController::BuildTouchArea() {
  _touchArea = Canvas::Create("SelfieTouches", UiLayers::Controls - 1);
  SceneObject* area = CreateUi("gestureArea", _touchArea->Owner());
  RectTransform::Of(area)->Stretch();
  area->Add<Graphic>();
  auto* gestures = area->Add<GestureDetector>();
  // Dividing by the scale factor turns pixels into canvas units: 300 pixels at a factor of 3 are a
  // swipe of 100, so a finger moves as much on dense screens as on others.
  gestures->DragObservable().Subscribe(
      this, [this](Vector2 delta) { Swipe(delta / _touchArea->ScaleFactor()); });
  gestures->PinchObservable().Subscribe(
      this, [this](float delta) { Zoom(delta / _touchArea->ScaleFactor()); });
}

Task<> SelfieCameraController::SetCharacterAsync(Ref<CharacterBase> character,
                                                 CharacterCameraOptions) {
  // The point followed is the one from which FindFreeDistance measures, so the walls are tested
  // against the face that is shown.
  _selfieCamera->Follow = _selfieCamera->LookAt = character->CameraLookTarget();
  co_return;
}

void SelfieCameraController::OnActivateChanged(bool isActivate) {
  SetVirtualCameraEnable(*_selfieCamera, isActivate);
  _selfieCamera->SetActive(isActivate);
  _touchArea->SetActive(isActivate);
  _changeCameraModeButton->SetActive(isActivate);
  _resetCameraPositionButton->SetActive(isActivate);
}

void SelfieCameraController::OnDestroyed() {
  CustomViewCameraController::OnDestroyed();
  // The main system or its camera manager may be gone before this component, and then there is
  // nothing to unregister from.
  if (const Ref<MainSystem> main = MainSystem::Instance()) {
    if (main->CharacterCameraManager) main->CharacterCameraManager->UnregisterCustomCamera(this);
  }
  if (_selfieCamera) Destroy(_selfieCamera->Owner());
  if (_touchArea) Destroy(_touchArea->Owner());
}

void SelfieCameraController::PlaySelfieCamera() {
  const Ref<CharacterBase> player = Player();
  if (!player) return;
  const Ref<MotionController> motions = player->MotionController();
  // Only who stands is turned, and before the heading is read below; otherwise the camera would be
  // set opposite the old one.
  if (motions && motions->IsStand()) TurnToFreeSide(*player);
  SetCameraMode(CameraMode::Dolly);
  RequestActivate();
  const Vector3 facing = player->Owner()->Rotation().ToEuler();
  // Half a turn brings the camera face to face with the player: at a heading of 30 degrees it
  // looks along 210.
  _selfieCamera->Owner()->SetRotation(Quaternion::FromEuler({facing.X, facing.Y + 180, facing.Z}));

  const Ref<SequentialEmoteController> sequence =
      GlobalUIManager::Current().SequentialEmoteController;
  // A sequence of emotes goes on before the camera, and who doesn't stand keeps their motion.
  // Otherwise a single emote is broken off, and without one the motion goes back to its default
  // state.
  if (motions && motions->IsStand() && !sequence->IsPlaySequentialEmote()) {
    if (player->EmoteController()->IsPlaying()) {
      // Else others would see a dance go on that had only just begun.
      player->BreakOffEmote();
    } else {
      motions->TriggerLoopEnd();
      motions->ChangeDefaultState();
    }
  }
  ResetCameraPosition();
}

// --- Its buttons.

void SelfieCameraController::SetCameraMode(CameraMode mode) {
  _cameraMode = mode;
  // The button shows what a tap leads to.
  mode == CameraMode::Dolly
      ? _changeCameraModeButton->SetLook("third-person", Texts::RoomEditorRotateText)
      : _changeCameraModeButton->SetLook("enlarge", Texts::CameraMoveText);
}

void SelfieCameraController::OnClickChangeCameraMode() {
  if (_cameraMode == CameraMode::Rotate) return SetCameraMode(CameraMode::Dolly);
  SetCameraMode(CameraMode::Rotate);
  // What the reset button returns to while in Rotate mode. Going back to Dolly doesn't undo the
  // turn, so the next change to Rotate remembers the turned camera.
  _rotateModeCameraResetRotation = _selfieCamera->Owner()->Rotation();
}

void SelfieCameraController::OnClickResetCameraPositionButton() {
  _cameraMode == CameraMode::Dolly ? ResetCameraPosition() : ResetRotationAsync().Forget();
}

void SelfieCameraController::ResetCameraPosition() {
  // The place in the picture and the wanted distance come first because FindFreeDistance reads
  // both. It also sets _freeOffset, which is therefore copied after the call. All is set at once,
  // without easing.
  _framing->ScreenX = _framing->ScreenY = 0.5f;
  _distance = DefaultDistance;
  _framing->CameraDistance = _freeDistance = FindFreeDistance();
  _framing->TrackedObjectOffset = _freeOffset;
  _patience = 0;
}

float SelfieCameraController::FindFreeDistance() {
  const Ref<CharacterBase> player = Player();
  if (!player) return _distance;
  const Ref<MotionController> motions = player->MotionController();
  const SceneObject& target = *player->CameraLookTarget();
  const Vector3 head = target.Position();
  const float height = 2 * std::tan(FieldOfView / 2 * Math::ToRadians);
  // The face as seen from the camera at a depth of 1: in the middle of the picture this is (0, 0,
  // 1), and ScreenY counts downwards. As Z stays 1, the metres by which it is multiplied below are
  // depth, not the slanted way.
  const Vector3 inView{(_framing->ScreenX - 0.5f) * height * Manager->MainCamera()->Aspect(),
                       (0.5f - _framing->ScreenY) * height, 1};
  const Vector3 way = _selfieCamera->Owner()->Rotation() * inView;
  float distance = _distance;
  // Who sits can't turn away from what is before them, but is seen over a table.
  for (const Vector3 offset :
       {motions && motions->IsSit() ? OffsetWhileSitting : Vector3(), Vector3()}) {
    const auto freeShare = [&](float metres) {
      return FreeShare(head, head + target.TransformDirection(offset) - way * metres);
    };
    _freeOffset = offset;
    // With an offset, the line from the head changes its direction as the camera comes nearer, so
    // the shortened distance is tested again. If it is still blocked, as when a share of 0.3 of
    // 2.3 metres is raised from 0.69 to 0.8, the view without an offset is tried; its result
    // stands even if it is blocked too.
    distance = std::max(_distance * freeShare(_distance), NearestDistance);
    if (freeShare(distance) > 0.99f) break;
  }
  return distance;
}

// Whoever turns the camera or walks on comes past walls, and past lamps, which are soon gone.
void SelfieCameraController::OnEachFrame() {
  constexpr float TowardsFace = 12, Back = 4, Sudden = 0.5f, PatienceSeconds = 0.3f;
  if (!IsActivated()) return;
  FaceCameraAfterSteps();
  float& distance = _framing->CameraDistance;
  const auto seconds = static_cast<float>(App::Current().Time().Delta());
  const float before = std::exchange(_freeDistance, FindFreeDistance());
  Vector3& offset = _framing->TrackedObjectOffset;
  offset = Vector3::Lerp(offset, _freeOffset, std::min(1.f, seconds * Back));
  // A drop of more than half a metre within a frame, such as from 2.3 to 1, starts the patience,
  // during which the camera isn't pulled in. Smaller drops don't start it, so a wall that comes
  // closer bit by bit is followed at once.
  _patience = _freeDistance < before - Sudden ? PatienceSeconds : _patience - seconds;
  const float way = _freeDistance - distance;
  if (way < 0 && _patience > 0) return;
  // At 60 frames a second a fifth of the rest is covered per frame towards the face, but only a
  // fifteenth on the way back. The limit of 1 keeps a long frame from overshooting.
  distance += way * std::min(1.f, seconds * (way < 0 ? TowardsFace : Back));
}

Task<> SelfieCameraController::ResetRotationAsync() {
  _selfieCamera->Owner()->SetRotation(_rotateModeCameraResetRotation);
  // The restored rotation gets a frame to take effect before the avatar turns to the camera.
  co_await NextFrame(LifeToken());
  FaceCamera();
}

void SelfieCameraController::FaceCamera() {
  if (const Ref<CharacterBase> player = Player()) player->AvatarController()->FaceCamera();
}

// The keys still walk. A pose or a seat turns the player itself.
void SelfieCameraController::FaceCameraAfterSteps() {
  const Ref<CharacterBase> player = Player();
  const Ref<MotionController> motions = player ? player->MotionController() : nullptr;
  if (!motions || !motions->IsStand()) return;
  const bool isWalking = player->AvatarController()->GetSpeedParam() > 0;
  // True only in the frame in which steps end: speeds of 1, 1, 0, 0 turn the player once, at the
  // first 0. Turning in every frame would work against the keys.
  if (!std::exchange(_isWalking, isWalking) || isWalking) return;
  // The main camera may still be on its way here.
  TurnTo(*player, Quaternion::LookRotation(-_selfieCamera->Owner()->Forward().WithY(0)));
}

// --- Fingers.

void SelfieCameraController::Swipe(Vector2 delta) {
  const bool isPortrait = !GlobalUIManager::IsScreenLandscape();
  if (_cameraMode == CameraMode::Dolly) {
    // The share of the picture's width, kept within limits so that the face can't be pushed out.
    // ScreenY below is lowered by a positive delta, as it counts from the top.
    _framing->ScreenX = std::clamp(_framing->ScreenX + delta.X * CAMERA_DOLLY_SPEED, 0.1f,
                                   isPortrait ? 0.9f : 0.75f);
    _framing->ScreenY = std::clamp(_framing->ScreenY - delta.Y * CAMERA_DOLLY_SPEED, 0.1f,
                                   isPortrait ? 0.7f : 0.8f);
    return;
  }
  const Ref<CharacterBase> player = Player();
  const Ref<MotionController> motions = player ? player->MotionController() : nullptr;
  const Vector3 angles = _selfieCamera->Owner()->Rotation().ToEuler();
  // The avatar has to turn along with the camera to go on facing it. Where it can't, as on a seat,
  // a swipe only changes the pitch, or the face would be lost from view.
  const bool canTurn = motions && !motions->IsSit() && !motions->IsNone();
  const float yaw = angles.Y + (canTurn ? delta.X * CAMERA_ROTATION_SPEED : 0);
  float pitch = angles.X - delta.Y * CAMERA_ROTATION_SPEED;
  // Angles may come as 0 to 360. A pitch of 345 has to become -15 before the clamp, which would
  // otherwise make it 20 and tip the camera over to the other limit.
  if (pitch > 180) pitch -= 360;
  _selfieCamera->Owner()->SetRotation(
      Quaternion::FromEuler({std::clamp(pitch, MIN_ANGLE, MAX_ANGLE), yaw, 0}));
  if (canTurn) FaceCamera();
}

void SelfieCameraController::Zoom(float delta) {
  const float before = _distance;
  _distance = std::clamp(before - delta * CAMERA_ZOOM_SPEED, NearestDistance, FurthestDistance);
  // The current distance, which a wall may have shortened, changes by the same ratio, so the
  // picture answers at once instead of easing after the fingers. The divisor can't be 0, as
  // _distance starts at DefaultDistance and is clamped above it.
  _framing->CameraDistance *= _distance / before;
}

}  // namespace Zorvan
