/*
 * Runs the crab's life as one endless coroutine: appear, climb and rest, fade out, stay away,
 * begin again. Each round makes a clone of the template and destroys it at the end. The speed
 * drawn at random is shared through _randomSpeed: it drives the animator and also shortens the
 * fade at the end.
 */
#include "app/world/creatures/CrabController.h"

#include "engine/animation/Animator.h"
#include "engine/assets/AssetLoader.h"
#include "engine/core/Needed.h"
#include "engine/core/Tween.h"
#include "engine/core/Wait.h"
#include "engine/math/Random.h"
#include "engine/render/Material.h"
#include "engine/render/Renderer.h"

namespace Zorvan {

namespace {
constexpr const char* CamoAlpha = "_Alpha";
constexpr const char* BaseAlpha = "_BaseAlpha";
}  // namespace

Task<> CrabController::LiveAsync() {
  co_await Delay(_waitToStartTimeSeconds, LifeToken());
  while (true) {
    co_await AppearAsync();
    // Looked up in every round, because the receiver belongs to the new clone.
    const Ref<CrabAnimationEventReceiver> events = _cloneCrab->Get<CrabAnimationEventReceiver>();
    // The limit is included, since the first cycle doesn't count: a setting of 10 gives 11 climbs
    // up and down. The rest stands between cycles, so the crab fades right after its last climb.
    for (int cycle = 0; cycle <= _cyclesUntilDisappear; ++cycle) {
      if (cycle > 0) co_await RestAsync();
      co_await ClimbAsync("climbup", &events->OnFinishedClimbUpObservable);
      co_await RestAsync();
      co_await ClimbAsync("climbdown", &events->OnFinishedClimbDownObservable);
    }
    // Begun before the fade, so the fade counts as time away. Of 2 minutes, or 120 seconds, a fade
    // of 4 seconds leaves 116 to wait.
    const Task<> away = Delay(_crabDisappearTime * 60, LifeToken());
    co_await DisappearAsync();
    co_await away;
  }
}

Task<> CrabController::AppearAsync() {
  _cloneCrab = Needed(*_crabTemplate).Instantiate(_crabCopySpawn);
  Fade(CamoAlpha, 0, 1, _fadeInCamoAlphaAnimDuration, Ease::InQuad);
  Fade(BaseAlpha, 0, 1, _fadeInBaseAlphaAnimDuration, Ease::InQuad);
  DrawSpeed();
  // Waits for the first fade only. With 2.5 seconds against 4, the other one is still running when
  // the first climb begins.
  return Delay(_fadeInCamoAlphaAnimDuration, LifeToken());
}

Task<> CrabController::ClimbAsync(const char* trigger, Stream<Unit>* finished) {
  Needed(_cloneCrab->Get<Animator>()).SetTrigger(trigger);
  // The animation's event is the only thing that ends a climb. A clip without it would hold the
  // crab here until its life ends.
  co_await finished->First(nullptr, LifeToken());
}

Task<> CrabController::RestAsync() {
  co_await Delay(Random::Range(*_waitingTimeMinSeconds, *_waitingTimeMaxSeconds), LifeToken());
  DrawSpeed();
}

Task<> CrabController::DisappearAsync() {
  // A faster crab also fades faster: at speed 2, four seconds become two. The clone is destroyed
  // after this time, so a longer camo fade would be cut off.
  const float seconds = _fadeOutBaseAlphaAnimDuration / _randomSpeed;
  Fade(CamoAlpha, 1, 0, _fadeOutCamoAlphaAnimDuration / _randomSpeed, Ease::InQuad);
  Fade(BaseAlpha, 1, 0, seconds, Ease::OutQuad);
  co_await Delay(seconds, LifeToken());
  Destroy(_cloneCrab.Get());
}

void CrabController::DrawSpeed() {
  _randomSpeed = Random::Range(*_speedRangeMin, *_speedRangeMax);
  Needed(_cloneCrab->Get<Animator>()).SetFloat("speed", _randomSpeed);
}

void CrabController::Fade(const char* property, float from, float to, float seconds, Ease ease) {
  Renderer* renderer = &Needed(_cloneCrab->GetInChildren<Renderer>(true));
  const auto show = [renderer, property](float alpha) {
    for (const auto& material : renderer->OwnMaterials()) material->SetFloat(property, alpha);
  };
  // Sets the first value at once, so that the crab isn't seen for a moment with the alpha of its
  // template.
  show(from);
  Animate(renderer, from, to, seconds, show, {.Ease = ease});
}

}  // namespace Zorvan
