#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/core/Clock.h"
#include "engine/core/Ease.h"
#include "engine/core/Object.h"
#include "engine/core/Task.h"

namespace Zorvan {

struct TweenOptions {
  Zorvan::Ease Ease = Ease::Default;
  double Delay = 0;
  int Loops = 1;  // below 0: for ever
  bool BackAndForth = false;
  TimeKind Clock = TimeKind::Game;
};

// A running animation of some value. Copies stand for the same animation.
class Tween {
 public:
  struct State;

  Tween() = default;
  explicit Tween(std::shared_ptr<State> state) : _state(std::move(state)) {}

  bool IsRunning() const;
  // Leaves the value where it is.
  void Stop();
  // Sets the value that the animation would have ended with.
  void Complete();

  // Ends with the animation, also with one that is stopped. A cancelled token stops it in place and
  // cancels the wait, and so does the end of its owner.
  Task<> Wait(CancelToken token = {}) const;

 private:
  std::shared_ptr<State> _state;
};

// Moves from 0 to 1 on the curve and hands on each step. A duration of 0 arrives inside the call.
Tween Animate(Object* owner, double seconds, std::function<void(float)> apply,
              TweenOptions options = {});

template <class T, class F>
Tween Animate(Object* owner, T from, T to, double seconds, F apply, TweenOptions options = {}) {
  return Animate(
      owner, seconds,
      [from, to, apply = std::move(apply)](float way) mutable {
        apply(way == 1 ? to : static_cast<T>(from + (to - from) * way));
      },
      options);
}

// The animations of one app, advanced in the order in which they were started.
class TweenRunner {
 public:
  void Add(std::shared_ptr<Tween::State> tween) { _running.push_back(std::move(tween)); }
  void Run();
  std::size_t Count() const { return _running.size(); }

 private:
  std::vector<std::shared_ptr<Tween::State>> _running;
};

}  // namespace Zorvan
