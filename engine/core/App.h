#pragma once

#include <deque>
#include <exception>
#include <functional>
#include <memory>
#include <random>
#include <vector>

#include "engine/core/Clock.h"

namespace Zorvan {

class CoroutineList;
class MainQueue;
class SceneManager;
class TweenRunner;
class WaitList;

// The points of a frame, in their order. Engine modules hang their own work on them.
enum class FramePhase {
  Input,
  PhysicsStep,
  NetworkState,
  FirstFrame,
  Waits,
  EachFrame,
  Navigation,   // agents walk
  EndOfUpdate,  // all has moved that code moves
  Animation,    // tweens
  Animator,
  Ik,
  LateFrame,
  SpringBones,
  Cameras,
  Effects,  // what needs the last poses of all, the camera's too: particles, visibility
  Layout,
  Draw,
  EndOfFrame,
  Destruction,
  Count
};

// One running app. Several can live in one process: whatever an app calls static hangs on it, and a
// thread works for the app that is current there.
class App {
 public:
  // Makes an app the current one of this thread for as long as the scope lives.
  class Scope {
   public:
    explicit Scope(App& app);
    ~Scope();
    Scope(const Scope&) = delete;

   private:
    App* _previous;
  };

  App();
  ~App();
  App(const App&) = delete;

  static App& Current();
  static bool HasCurrent();

  Clock& Time() { return _clock; }
  SceneManager& Scenes() { return *_scenes; }
  WaitList& Waits() { return *_waits; }
  TweenRunner& Tweens() { return *_tweens; }
  std::mt19937& Random() { return _random; }

  // Runs one frame; the clock tells how much time has passed since the last.
  void RunFrame();
  // Adds work to a phase of every frame, behind the work that is there already.
  void OnPhase(FramePhase phase, std::function<void()> work);

  // Hands work from any thread to the next frame's beginning. The queue outlives the app, so a late
  // answer finds a queue that drops it.
  std::shared_ptr<MainQueue> Queue() const { return _queue; }

  // The device took the app away or brought it back; quitting comes before anything is destroyed.
  void SetPaused(bool paused);
  void SetFocused(bool focused);
  void Quit();
  // Ends everything that runs in the app. Nothing can be asked of it afterwards.
  void Close();
  bool IsPaused() const { return _paused; }
  bool IsQuitting() const { return _quitting; }

  // Failures of work that nobody awaits end here; cancellations never do.
  std::function<void(std::exception_ptr)> OnUnobservedFailure;
  void ReportFailure(std::exception_ptr failure);

  CoroutineList& Coroutines() { return *_coroutines; }
  void* FindStatic(std::size_t index) const;
  void AddStatic(std::size_t index, std::shared_ptr<void> value);

 private:
  void RunPhase(FramePhase phase);

  Clock _clock;
  std::mt19937 _random;
  std::shared_ptr<MainQueue> _queue;
  std::unique_ptr<CoroutineList> _coroutines;
  std::vector<std::shared_ptr<void>> _statics;
  std::vector<std::size_t> _staticOrder;
  std::unique_ptr<WaitList> _waits;
  std::unique_ptr<TweenRunner> _tweens;
  std::unique_ptr<SceneManager> _scenes;
  // Work may add work: what runs must not be moved meanwhile.
  std::deque<std::function<void()>> _work[static_cast<int>(FramePhase::Count)];
  bool _paused = false;
  bool _quitting = false;
};

}  // namespace Zorvan
