/*
 * Runs a fish with an animated model. Init keeps the renderers off while it loads two clips and
 * waits a random moment, then starts the animation and the timer. UpdateMovement swims and bobs
 * each time it is called, and when the timer runs out it may start a burst, which drives _axelRate
 * through a tween. Events from the animation switch the particles.
 */
#include "app/events/aquarium/FishHigh.h"

#include "app/events/aquarium/AquariumAssetPool.h"
#include "engine/core/App.h"
#include "engine/core/Wait.h"
#include "engine/math/Random.h"

namespace Zorvan {

namespace {

constexpr const char* SwimClip = "swim01";
constexpr const char* AccelerationClip = "acceleration01";
constexpr double LongestStartDelay = 0.999, BurstSeconds = 10;

}  // namespace

Task<> FishHigh::Init(std::shared_ptr<const FishData> data, MovementFieldBase* movement,
                      FishInfoPresenterBase* infoLabel, int indexInGroup, int totalInGroup) {
  SetRendererActive(false);
  // Passed on as a copy, since the clip paths below still need data.
  co_await FishBase::Init(data, movement, infoLabel, indexInGroup, totalInGroup);
  // One name for a whole group.
  infoLabel->SetEnable(indexInGroup == 0);
  // The path is the base, an underscore and the slot's name: a base of "fish/a" gives
  // "fish/a_swim01".
  co_await AssingMotion(data->motionBasePath + "_" + SwimClip, SwimClip);
  co_await AssingMotion(data->motionBasePath + "_" + AccelerationClip, AccelerationClip);
  // Holds the animator still during the delay, until Play starts the swim from its beginning.
  _animator->Speed = 0;
  // So that a group does not beat its tails in step.
  co_await Delay(Random::Value() * LongestStartDelay, LifeToken());
  _animator->Speed = 1;
  _animator->Play("Swim", 0);
  SetRendererActive(true);
  DrawNextChange();
  _animEventReceiver->AnimEventObservable.Subscribe(
      this, [this](const std::string& eventName) { OnAnimationEvent(eventName); });
}

Task<> FishHigh::AssingMotion(std::string address, std::string clipName) {
  const auto clip =
      co_await AquariumAssetPool::Instance().GetFishMotion(std::move(address), LifeToken());
  if (clip) _animator->OverrideClip(clipName, clip);
}

void FishHigh::SetRendererActive(bool isActive) {
  for (Renderer* renderer : _offsetAnchor->AllInChildren<Renderer>(true))
    renderer->SetEnabled(isActive);
}

void FishHigh::UpdateMovement() {
  Swim(*Owner(), &_overlapCalclator->CurrentInfo());
  Bob(*_offsetAnchor, *_fluctuationRange, *_fluctuationSpeed);
  if (_stateTime > _nextChange) {
    DrawNextChange();
    // About one draw in five leads to a dart. With 10 to 20 seconds between draws, that is one in
    // roughly 75 seconds on average.
    if (Random::Value() > 0.8f) DartAhead();
  }
  _stateTime += App::Current().Time().Delta();
}

void FishHigh::DrawNextChange() {
  _nextChange = Random::Range(10.f, 20.f);
  _stateTime = 0;
}

void FishHigh::DartAhead() {
  ChangeState(State::Axel);
  // A burst lasts as long as the shortest wait between draws, so the last one is stopped before a
  // second tween can write _axelRate as well.
  _burst.Stop();
  _burst = Animate(this, BurstSeconds, [this](float way) {
    // The end sets 0 rather than the curve's last value; the default curve is 1 throughout and
    // would leave the rate raised after the burst.
    _axelRate = way < 1 ? _axelCurve->Evaluate(way) : 0;
    if (way == 1) ChangeState(State::Move);
  });
}

void FishHigh::ChangeState(State state) {
  FishBase::ChangeState(state);
  // Only the way into Axel fires the trigger; the return to Move leaves the animator to itself.
  if (state == State::Axel) _animator->SetTrigger("Acceleration");
}

void FishHigh::OnAnimationEvent(const std::string& eventName) {
  if (!_accelelationFx) return;
  if (eventName == "StartEffect") _accelelationFx->Play();
  if (eventName == "EndEffect") _accelelationFx->Stop();
}

}  // namespace Zorvan
