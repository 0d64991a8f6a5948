/*
 * Moves a figure along its stops and back, frame by frame. OnEachFrame reads the switch, counts
 * down the rest and picks a habit; GoTowards moves the owner, and on arrival sets the next stop
 * and a new rest.
 */
#include "app/events/expo/pavilion/RouteWalker.h"

#include <algorithm>

#include "app/events/expo/NpcFigure.h"
#include "engine/core/App.h"
#include "engine/core/Needed.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

namespace {

constexpr float RestSeconds = 3.5f;
// The speed for which the walk is drawn.
constexpr float StepSpeed = 1.5f;

}  // namespace

void RouteWalker::OnEachFrame() {
  if (!Needed(*this, Get<AnimatorBoolController>()).GetBool()) {
    _next = 0;
    _rest = 0;
    return Act("");
  }
  _rest -= App::Current().Time().Delta();
  if (_rest > 0) return Act("think");
  Act("walk");
  // There and back again.
  const std::size_t turn = _stops.size() - 1;
  // With three stops turn is 2 and _next runs 0, 1, 2, 3, which gives stops 0, 1, 2, 1.
  GoTowards(Needed(*this, _stops[_next <= turn ? _next : 2 * turn - _next]).Position());
}

void RouteWalker::GoTowards(Vector3 place) {
  const Vector3 way = place - Owner()->Position();
  const float step = _speed * App::Current().Time().Delta();
  if (way.Length() <= step) {
    // A single stop would make the divisor 0, hence the floor of 1.
    _next = (_next + 1) % std::max<std::size_t>(2 * (_stops.size() - 1), 1);
    _rest = RestSeconds;
    return;
  }
  Owner()->SetPosition(Owner()->Position() + way * (step / way.Length()));
  Owner()->SetRotation(Quaternion::LookRotation(way.WithY(0)));
}

void RouteWalker::Act(const char* habit) {
  const auto* figure = GetInChildren<NpcFigure>();
  Animator* body = figure ? figure->Animator() : nullptr;
  // Without a body _habit stays unchanged, so the next frame tries again.
  if (!body || _habit == habit) return;
  if (!_habit.empty()) body->SetBool(_habit, false);
  _habit = habit;
  if (!_habit.empty()) body->SetBool(_habit, true);
  body->SetFloat("Pace", _speed / StepSpeed);
}

}  // namespace Zorvan
