/*
 * Moves values over time. Animate fills a shared State and, unless it finishes at once, adds it to
 * the app's TweenRunner, whose Run advances it until its End is settled. The Tween handles, the
 * runner and the waiters share that State, so a stop, the last step, a gone owner or an exception
 * from the callback all end the animation through End.
 */
#include "engine/core/Tween.h"

#include <cmath>

#include "engine/core/App.h"

namespace Zorvan {

struct Tween::State {
  std::function<void(float)> Apply;
  TweenOptions Options;
  double Seconds = 0;
  double Elapsed = 0;
  Ref<Object> Owner;
  // Tells an animation that never had an owner from one whose owner is gone, as Owner is empty in
  // both cases.
  bool HasOwner = false;
  CompletionSource<> End;

  bool IsRunning() const { return End.IsPending(); }
  bool IsOwnerGone() const { return HasOwner && !Owner; }

  // With Seconds at 2, an elapsed time of 2.5 is a quarter into round 1. Going back and forth, odd
  // rounds run in reverse, so the curve is read at 0.75 instead of 0.25.
  float WayAt(double elapsed) const {
    const double round = std::floor(elapsed / Seconds);
    float time = static_cast<float>(elapsed / Seconds - round);
    if (Options.BackAndForth && static_cast<long long>(round) % 2 == 1) time = 1 - time;
    return Evaluate(Options.Ease, time);
  }
  float LastWay() const { return Options.BackAndForth && Options.Loops % 2 == 0 ? 0 : 1; }

  void Stop() { IsOwnerGone() ? End.TrySetCanceled() : End.TrySetResult(); }
  void Finish() {
    // The last value is applied before End is settled, so whoever waits finds it in place.
    if (!IsOwnerGone()) Apply(LastWay());
    Stop();
  }

  void Advance(double delta) {
    if (IsOwnerGone()) return Stop();
    Elapsed += delta;
    const double elapsed = Elapsed - Options.Delay;
    if (elapsed < 0) return;
    // Frame times that should add up to the duration may miss it by a hair.
    if (Options.Loops >= 0 && elapsed + 1e-7 >= Seconds * Options.Loops) {
      Finish();
    } else {
      Apply(WayAt(elapsed));
    }
  }
};

bool Tween::IsRunning() const { return _state && _state->IsRunning(); }

void Tween::Stop() {
  if (_state) _state->Stop();
}

void Tween::Complete() {
  if (IsRunning()) _state->Finish();
}

Task<> Tween::Wait(CancelToken token) const {
  if (!_state) co_return;
  const Task<> end = _state->End.GetTask();
  TaskState::Limit(end.State(), token);
  co_await end;
  token.ThrowIfCanceled();
}

Tween Animate(Object* owner, double seconds, std::function<void(float)> apply,
              TweenOptions options) {
  auto state = std::make_shared<Tween::State>();
  state->Apply = std::move(apply);
  state->Options = options;
  state->Seconds = seconds;
  state->Owner = owner;
  state->HasOwner = owner != nullptr;
  if (seconds <= 0 && options.Delay <= 0) {
    state->Finish();
  } else {
    App::Current().Tweens().Add(state);
  }
  return Tween(state);
}

void TweenRunner::Run() {
  const Clock& time = App::Current().Time();
  // Indexed by the number of the TimeKind, so the order must match that enum.
  const double deltas[] = {time.Delta(), time.UnscaledDelta(), time.UnscaledDelta()};
  // One started meanwhile first advances in the next frame.
  const std::size_t count = _running.size();
  for (std::size_t i = 0; i < count; ++i) {
    // A callback may start another animation and make the vector reallocate; this copy keeps the
    // state valid meanwhile.
    const std::shared_ptr<Tween::State> tween = _running[i];
    if (!tween->IsRunning()) continue;
    try {
      tween->Advance(deltas[static_cast<int>(tween->Options.Clock)]);
    } catch (...) {
      tween->End.TrySetFailure(std::current_exception());
    }
  }
  std::erase_if(_running, [](const auto& tween) { return !tween->IsRunning(); });
}

}  // namespace Zorvan
