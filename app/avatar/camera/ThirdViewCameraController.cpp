/*
 * Circles a virtual camera around the character's look target. SetCharacterAsync and Reset both
 * set the target and then call Place, which chooses the aim for indoors or outdoors and puts the
 * camera there at once. From then on the frame step limits the aim height, applies the look input
 * and, after the character sits down, works off a turn towards what there is to see. Any sideways
 * look by the player drops the rest of that turn.
 */
#include "app/avatar/camera/ThirdViewCameraController.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "app/avatar/camera/Spectacle.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/motion/DefaultAvatarController.h"
#include "app/avatar/motion/MotionController.h"
#include "engine/camera/OrbitBody.h"
#include "engine/camera/VirtualCamera.h"
#include "engine/core/App.h"
#include "engine/core/Layers.h"
#include "engine/core/Wait.h"
#include "engine/math/Math.h"
#include "engine/physics/Physics.h"

namespace Zorvan {

namespace {

// From the bottom ring to the top one.
constexpr float OrbitDegrees = 100;
// Outdoors the picture is better for more sky; under a low ceiling, for more floor.
constexpr float AimOutdoors = 0.45f, AimIndoors = -0.05f, LowCeiling = 2;
constexpr float SideSightIndoors = 1;
// Below the feet.
constexpr float GroundInPicture = 0.1f;
// A time constant, not the whole duration: after 0.35 seconds about 63 percent of the turn is
// done, after 1.05 seconds about 95.
constexpr float SeatTurnSeconds = 0.35f;
constexpr float LeastMetresToBed = 1.4f;

}  // namespace

ThirdViewCameraController* ThirdViewCameraController::Create(SceneObject* parent) {
  SceneObject* object = SceneObject::Create("ThirdView", parent);
  auto* view = object->Add<ThirdViewCameraController>();
  view->FreeLook = object->Add<VirtualCamera>();
  view->FreeLook->SetEnabled(false);
  view->_orbit = object->Add<OrbitBody>();
  view->_orbit->AimHeight = AimOutdoors;
  // The same mask serves the search for a ceiling and for room behind a seat, so what blocks the
  // camera also counts there.
  view->_orbit->ObstacleMask =
      Layers::GetMask({"BackGroundObject", "RoomFloor", "RoomWall", "RoomCeiling"});
  return view;
}

Task<> ThirdViewCameraController::SetCharacterAsync(Ref<CharacterBase> character,
                                                    CharacterCameraOptions options) {
  Target(*character);
  FreeLook->SetEnabled(true);
  Place(options);
  // A character that has just come is still being put in its place.
  co_await Frames(2, LifeToken());
  // During the wait the character may have been destroyed, or another call may have set a
  // different one, whose placing must not be disturbed.
  if (character && character == _character) Place(options);
}

void ThirdViewCameraController::SetActivate(bool isActivate) {
  _isActivated = isActivate;
  SetVirtualCameraEnable(*FreeLook, isActivate);
}

// Unlike SetCharacterAsync, this places only once and leaves the virtual camera switched on or off
// as it was.
void ThirdViewCameraController::Reset(CharacterBase& character) {
  Target(character);
  Place({});
}

void ThirdViewCameraController::Target(CharacterBase& character) {
  _character = &character;
  FreeLook->LookAt = character.CameraLookTarget();
  FreeLook->Follow = character.Owner();
}

void ThirdViewCameraController::Place(const CharacterCameraOptions& options) {
  // The ray starts at the look target, so the low ceiling is measured from there and not from the
  // floor.
  const Ray upwards{FreeLook->LookAt->Position(), Vector3::Up()};
  const bool isIndoors =
      Physics::Raycast(upwards, LowCeiling, _orbit->ObstacleMask, QueryTriggers::Ignore)
          .has_value();
  _aimHeight = isIndoors ? AimIndoors : AimOutdoors;
  _orbit->SideSight = isIndoors ? SideSightIndoors : 0;
  // Needs the _aimHeight chosen just above, and sets the orbit's aim before the pose is forced.
  KeepFeetInPicture();
  if (options.Type == CharacterCameraOptionType::Custom) {
    return FreeLook->ForcePose(options.TransformPoint.Position, options.TransformPoint.Rotation);
  }
  const OrbitBody::Orbit middle = _orbit->Middle;
  const float side = options.Type == CharacterCameraOptionType::Reverse ? 1 : -1;
  // Flattened before it is normalized, so a tilted look target doesn't shorten the distance.
  // Facing (0, 0, 1) with a radius of 3, away is (0, 0, -3), behind the character; Reverse gives
  // (0, 0, 3), in front and looking back.
  const Vector3 away = FreeLook->LookAt->Forward().WithY(0).Normalized() * middle.Radius * side;
  FreeLook->ForcePose(FreeLook->Follow->Position() + away.WithY(middle.Height),
                      Quaternion::LookRotation(-away));
}

// Some places look through a narrower lens.
void ThirdViewCameraController::KeepFeetInPicture() {
  const float height = FreeLook->LookAt->Position().Y - FreeLook->Follow->Position().Y;
  const float seenBelow =
      _orbit->Middle.Radius * std::tan(FreeLook->Lens.FieldOfView / 2 * Math::ToRadians);
  // The feet lie height plus aim height below the middle of the picture, and that must fit into
  // the lower half. With a radius of 3 and a 60 degree lens, 1.73 is seen below; a look target at
  // 1.4 leaves 0.23, which replaces the outdoor 0.45.
  _orbit->AimHeight = std::min(_aimHeight, seenBelow - height - GroundInPicture);
}

void ThirdViewCameraController::TurnWithSeat() {
  const Ref<MotionController> motions = _character->MotionController();
  const bool isSeated = _character->IsObjectInteracting() && motions && motions->IsSit();
  // True only in the frame where sitting begins, so the turn is worked out once for each time the
  // character sits down.
  if (!std::exchange(_isSeated, isSeated) && isSeated) {
    // The picture may still be that of another view.
    const Vector3 view = FreeLook->Owner()->Forward();
    if (const auto ahead = ViewFromSeat()) {
      // Takes the shorter way round: from 170 to -170 degrees is a turn of 20, not of 340.
      _turnWithSeat = Math::DeltaAngle(std::atan2(view.X, view.Z) * Math::ToDegrees,
                                       std::atan2(ahead->X, ahead->Z) * Math::ToDegrees);
    }
  }
  // The turn shrinks by a share each time and would never quite reach zero, so a small rest counts
  // as done.
  if (!isSeated || std::abs(_turnWithSeat) < 0.1f) {
    _turnWithSeat = 0;
    return;
  }
  const float seconds = static_cast<float>(App::Current().Time().Delta());
  // The exponential makes the pace independent of the frame rate. With 90 degrees left and a frame
  // of 1/60 second, about 4.2 degrees are turned.
  const float turn = _turnWithSeat * (1 - std::exp(-seconds / SeatTurnSeconds));
  _turnWithSeat -= turn;
  _orbit->Turn(turn, 0);
}

std::optional<Vector3> ThirdViewCameraController::ViewFromSeat() const {
  const Vector3 ahead = _character->Owner()->Forward();
  const bool hasRoom = HasRoomBehind(ahead);
  const auto spectacle = Spectacle::SeenFrom(*_character->Owner());
  // The spectacle wins if the camera fits behind that view, or if the seat's own direction has no
  // room either. With no spectacle and no room there is no answer, and the view stays where it is.
  if (spectacle && (!hasRoom || HasRoomBehind(*spectacle))) return spectacle;
  return hasRoom ? std::optional(ahead) : std::nullopt;
}

// Before a wall or a tree the camera would come close, and one would look at one's own hair.
bool ThirdViewCameraController::HasRoomBehind(Vector3 ahead) const {
  const Ray back{FreeLook->LookAt->Position(), -ahead};
  return !Physics::SphereCast(back, _orbit->ObstacleRadius, _orbit->Middle.Radius,
                              _orbit->ObstacleMask, QueryTriggers::Ignore);
}

void ThirdViewCameraController::OnEachFrame() {
  if (!_character) return FreeLook->SetEnabled(false);
  KeepFeetInPicture();
  _orbit->LeastDistance = _character->IsInBed() ? LeastMetresToBed : 0;
  // The camera turns late in the frame, so the walk follows it in the next.
  if (_hasTurned) _character->AvatarController()->RefreshDirection();
  const Vector2 look = _isActivated ? LookInput() : Vector2{};
  _hasTurned = look.X != 0;
  if (_hasTurned) _turnWithSeat = 0;
  // _isSeated isn't updated while another view is active, so someone who sat down meanwhile is
  // still noticed when this one takes over.
  if (_isActivated) TurnWithSeat();
  // Sideways input is in degrees, but height is a share of the way between the rings: an input of
  // 10 moves it by 0.1.
  _orbit->Turn(look.X, -look.Y / OrbitDegrees);
}

}  // namespace Zorvan
