/*
 * Runs the frames of an app and ends it in a fixed order. RunFrame goes through the phases, and
 * for each of them RunPhase runs the app's own part, if there is one, and the work that OnPhase
 * hung on it. Frames, closing and the notices of pause, focus and quitting make the app current
 * through a Scope while they work. Close quits first, then closes the queue and the scenes, ends
 * the coroutines and drops the statics.
 */
#include "engine/core/App.h"

#include <atomic>
#include <exception>
#include <stdexcept>

#include "engine/core/AppStatic.h"
#include "engine/core/FrameShare.h"
#include "engine/core/Guard.h"
#include "engine/core/LostParts.h"
#include "engine/core/MainQueue.h"
#include "engine/core/Object.h"
#include "engine/core/SceneManager.h"
#include "engine/core/Task.h"
#include "engine/core/Tween.h"
#include "engine/core/Wait.h"
#include "engine/text/Terminal.h"

namespace Zorvan {

namespace {

thread_local App* CurrentApp = nullptr;

// After a long frame physics gives up catching up, and also where its steps themselves take long: each
// would make the next frame longer still.
constexpr int MostPhysicsSteps = 16;

}  // namespace

// The app that was current before comes back at the end, so nested scopes must end in reverse
// order.
App::Scope::Scope(App& app) : _previous(std::exchange(CurrentApp, &app)) {}
App::Scope::~Scope() {
  CurrentApp = _previous;
}

App& App::Current() {
  if (!CurrentApp) throw std::logic_error("no app is running on this thread");
  return *CurrentApp;
}

bool App::HasCurrent() {
  return CurrentApp != nullptr;
}

App::App()
    : _random(std::random_device()()),
      _queue(std::make_shared<MainQueue>()),
      _coroutines(std::make_unique<CoroutineList>()),
      _waits(std::make_unique<WaitList>()),
      _tweens(std::make_unique<TweenRunner>()),
      _scenes(std::make_unique<SceneManager>()) {}

App::~App() {
  Close();
}

void App::Close() {
  // The scenes are gone after the first call, so a second one, as from the destructor, does
  // nothing.
  if (!_scenes) return;
  const Scope scope(*this);
  Quit();
  _queue->Close();
  _scenes->Close();
  _coroutines->DestroyAll();
  // The last added goes first. Its slot is emptied before it dies, so FindStatic gives null for it
  // meanwhile, and a static that its destructor adds is dropped in a later round.
  while (!_staticOrder.empty()) {
    const std::size_t index = _staticOrder.back();
    _staticOrder.pop_back();
    const std::shared_ptr<void> dropped = std::move(_statics[index]);
  }
  _tweens.reset();
  _waits.reset();
  _scenes.reset();
}

void App::OnPhase(FramePhase phase, std::function<void()> work) {
  _work[static_cast<int>(phase)].push_back(std::move(work));
}

void App::RunPhase(FramePhase phase) {
  switch (phase) {
    case FramePhase::Input:
      _queue->Run();
      break;
    case FramePhase::FirstFrame:
      _scenes->RunFirstFrames();
      break;
    case FramePhase::Waits:
      _waits->Run(phase);
      break;
    case FramePhase::EachFrame:
      _scenes->RunEachFrame();
      break;
    case FramePhase::EndOfUpdate:
      _scenes->RunEndOfUpdate();
      break;
    case FramePhase::Animation:
      _tweens->Run();
      break;
    case FramePhase::LateFrame:
      _scenes->RunLateFrame();
      break;
    case FramePhase::PhysicsStep:
      _scenes->RunPhysicsStep();
      break;
    case FramePhase::Destruction:
      _scenes->DestroyMarked();
      break;
    default:
      break;
  }
  const auto& work = _work[static_cast<int>(phase)];
  // The size is read anew each time, so work added to this phase meanwhile still runs in this
  // pass.
  for (std::size_t i = 0; i < work.size(); ++i) RunGuarded(work[i]);
  // Here waits come after the hung work, in FramePhase::Waits before it.
  if (phase == FramePhase::PhysicsStep || phase == FramePhase::EndOfUpdate ||
      phase == FramePhase::EndOfFrame) {
    _waits->Run(phase);
  }
}

void App::RunFrame() {
  if (_paused) return;
  const Scope scope(*this);
  _clock.BeginFrame();
  RunPhase(FramePhase::Input);
  FrameShare physics;
  for (int steps = _clock.TakePhysicsSteps(MostPhysicsSteps); steps > 0 && physics.IsLeft(); --steps)
    RunPhase(FramePhase::PhysicsStep);
  // Input and the physics steps have run already, so the rest follows in the order of the enum.
  for (int phase = static_cast<int>(FramePhase::NetworkState);
       phase < static_cast<int>(FramePhase::Count); ++phase) {
    RunPhase(static_cast<FramePhase>(phase));
  }
}

void App::SetPaused(bool paused) {
  if (_paused == paused) return;
  const Scope scope(*this);
  _paused = paused;
  if (!paused) _clock.SkipPause();
  _scenes->NotifyPaused(paused);
}

void App::SetFocused(bool focused) {
  const Scope scope(*this);
  _scenes->NotifyFocused(focused);
}

void App::Quit() {
  // Set before the notices, so that a Quit from within one returns at once.
  if (std::exchange(_quitting, true)) return;
  const Scope scope(*this);
  _scenes->NotifyQuitting();
}

void App::ReportFailure(std::exception_ptr failure) {
  try {
    std::rethrow_exception(failure);
  } catch (const Canceled&) {
    return;
  } catch (const std::exception& error) {
    // What still runs when the app ends loses its objects, and is over. So does a flow that is called
    // off together with its owner: it finds nothing left to put right.
    const bool isOver = _quitting || std::uncaught_exceptions() > 0;
    const bool misses = dynamic_cast<const MissingObjectError*>(&error);
    if (misses && isOver) return;
    if (misses) LeaveOutWhatLostParts();
    // The message is only for apps without a handler, which otherwise gets the failure below.
    if (!OnUnobservedFailure) Terminal::Tell(std::string("unhandled failure: ") + error.what());
  } catch (...) {
  }
  if (OnUnobservedFailure) OnUnobservedFailure(failure);
}

void* App::FindStatic(std::size_t index) const {
  return index < _statics.size() ? _statics[index].get() : nullptr;
}

void App::AddStatic(std::size_t index, std::shared_ptr<void> value) {
  // Indices may come with gaps: index 4 in an empty list makes five slots, four of them null.
  if (index >= _statics.size()) _statics.resize(index + 1);
  _statics[index] = std::move(value);
  _staticOrder.push_back(index);
}

std::size_t NextStaticIndex() {
  // One counter serves the whole process, and no two threads get the same index.
  static std::atomic<std::size_t> next{0};
  return next++;
}

}  // namespace Zorvan
