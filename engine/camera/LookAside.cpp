#include "engine/camera/LookAside.h"

#include <algorithm>
#include <cmath>

namespace Zorvan {

namespace {

constexpr float StepMetres = 0.05f;
constexpr float PatienceSeconds = 0.6f, AsideSeconds = 0.8f;
constexpr float MostAsideDegrees = 48, AsideDegreesPerSecond = 120;
// From nearer one sees only hair, which is worth a longer turn: past a lantern at somebody's back.
// Along a wall it would hide what they stand there to look at.
constexpr float HairMetres = 0.7f, MostFromHairDegrees = 80;

}  // namespace

float LookAside::Turn(const CameraShot& shot, const Obstacle& obstacle, const FindTurn& findTurn) {
  const Vector3 place = shot.Follow->Position();
  if (Vector3::Distance(place, _place) > StepMetres) {
    _place = place;
    Restart();
  }
  _seconds += shot.Seconds;
  _isBeforePost &= obstacle.IsPost;
  const bool isAtHair = obstacle.Metres < HairMetres && _view == View::Open;
  const bool isHidden = isAtHair || (obstacle.IsPost && !_isBeforePost);
  if (isHidden && _view != View::Turning && _seconds > PatienceSeconds) {
    Begin(findTurn(isAtHair ? MostFromHairDegrees : MostAsideDegrees));
  }
  if (_view != View::Turning) return 0;

  const bool isLast = std::abs(_degreesLeft) < 0.02f;
  const float most = AsideDegreesPerSecond * shot.Seconds;
  const float turn =
      isLast ? _degreesLeft : std::clamp(_degreesLeft * shot.CatchUp(AsideSeconds), -most, most);
  _degreesLeft -= turn;
  if (_degreesLeft == 0) _view = View::Settled;
  return turn;
}

void LookAside::Begin(std::optional<float> turn) {
  Rest(turn ? View::Turning : View::Settled);
  _degreesLeft = turn.value_or(0);
  _isBeforePost = !turn;
}

void LookAside::Rest(View view) {
  _view = view;
  _seconds = 0;
}

}  // namespace Zorvan
