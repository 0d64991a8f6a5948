/*
 * Runs an App whose clock moves only when told to, so that hooks, tasks, timers, tweens and queued
 * calls happen at known points. Step moves the time on and then runs one frame. Most tests write
 * what happens into a log or a counter and compare the order. Failures that nobody observes end up
 * in the fixture's count, where tests can tell them from failures that were handled. Destroyed
 * objects are cleaned up by a later frame, so tests step once more before they look at the end of
 * a life.
 */
#include <gtest/gtest.h>

#include <thread>

#include "engine/core/App.h"
#include "engine/core/AppStatic.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Callback.h"
#include "engine/core/MainQueue.h"
#include "engine/core/SceneManager.h"
#include "engine/core/Stream.h"
#include "engine/core/Tasks.h"
#include "engine/core/Tween.h"
#include "engine/core/Wait.h"
#include "engine/core/Watch.h"

namespace Zorvan {
namespace {

class CoreTest : public testing::Test {
 protected:
  // The scope is declared after the app, so it begins once the app exists and ends before the app
  // does.
  CoreTest() : _scope(_app) {
    _app.Time().SetManual();
    _app.OnUnobservedFailure = [this](std::exception_ptr) { ++_failures; };
  }
  void Step(double seconds = 1.0 / 60) {
    _app.Time().Advance(seconds);
    _app.RunFrame();
  }

  // Declared first and therefore destroyed last, so the app's handler still has its counter while
  // the app is torn down.
  int _failures = 0;
  App _app;
  App::Scope _scope;
};

// Writes down each hook as it runs. The log belongs to the test and is used even by the
// destructor, so it must live until the component has been freed.
struct Probe : Component {
  std::vector<std::string>* Log;
  explicit Probe(std::vector<std::string>* log) : Log(log) {}
  ~Probe() override { Log->push_back("freed"); }
  void OnCreate() override { Log->push_back("create"); }
  void OnEnabled() override { Log->push_back("enabled"); }
  void OnFirstFrame() override { Log->push_back("first"); }
  void OnEachFrame() override { Log->push_back("frame"); }
  void OnLateFrame() override { Log->push_back("late"); }
  void OnDisabled() override { Log->push_back("disabled"); }
  void OnDestroyed() override { Log->push_back("destroyed"); }

  // Takes no token, so it runs on after its owner was destroyed. It still reads the name then, so
  // the memory must stay until the task has ended.
  Task<> Outlive() {
    co_await NextFrame();
    co_await NextFrame();
    Log->push_back("task of " + Name());
  }
  Task<> Stop() {
    try {
      co_await Delay(100, LifeToken());
    } catch (const Canceled&) {
      Log->push_back("canceled");
      // Passing it on makes the task end as canceled; swallowing it would let it count as
      // succeeded.
      throw;
    }
  }
};

TEST_F(CoreTest, ComponentsLiveThroughTheirHooksInOrder) {
  std::vector<std::string> log;
  SceneObject* object = SceneObject::Create("thing");
  // On an inactive object the hooks wait, so the log is still empty after Add and starts with the
  // activation.
  object->SetActive(false);
  Ref<Probe> probe = object->Add<Probe>(&log);
  EXPECT_TRUE(log.empty());
  object->SetActive(true);
  Step();
  Task<> stopped = probe->Stop();
  probe->Outlive().Forget();
  // References see the end at once, while the closing hooks run in the next frame.
  Destroy(object);
  EXPECT_FALSE(probe);
  EXPECT_THROW(probe->Name(), MissingObjectError);
  Step();
  EXPECT_EQ(stopped.Status(), TaskStatus::Canceled);
  // The second frame that Outlive waits for. Its entry comes before "freed", as the memory is kept
  // for it.
  Step();
  EXPECT_EQ(log, (std::vector<std::string>{"create", "enabled", "first", "frame", "late",
                                           "disabled", "canceled", "destroyed", "task of thing",
                                           "freed"}));
}

TEST_F(CoreTest, DestroyingInsideAHookLeavesTheRunningMethodItsMemory) {
  struct Suicide : Component {
    std::string Text = "a text long enough to lie on the heap";
    void OnCreate() override {
      Destroy(Owner());
      // Writes to the component after its destruction; had Destroy freed it right away, this would
      // touch released memory.
      Text += "!";
    }
    void OnFirstFrame() override { ADD_FAILURE() << "a destroyed component runs no more hooks"; }
  };
  EXPECT_TRUE(SceneObject::Create("short")->Add<Suicide>()->IsDestroyed());
  Step();
}

TEST_F(CoreTest, WhatFailsEndsAloneAndTheAppGoesOn) {
  struct Broken : Component {
    void OnCreate() override { throw std::runtime_error("create"); }
    void OnEnabled() override { ADD_FAILURE() << "it is only half made"; }
    void OnEachFrame() override { ADD_FAILURE() << "it is only half made"; }
    void OnDestroyed() override { throw std::runtime_error("destroyed"); }
  };
  std::vector<std::string> log;
  SceneObject* object = SceneObject::Create("thing");
  object->SetActive(false);
  const Ref<Broken> broken = object->Add<Broken>();
  // A healthy neighbour in the same object tree; its hooks must run although Broken fails before
  // it.
  SceneObject::Create("part", object)->Add<Probe>(&log);
  object->SetActive(true);
  EXPECT_EQ(log, (std::vector<std::string>{"create", "enabled"}));
  EXPECT_FALSE(broken) << "nobody takes it for whole";
  EXPECT_EQ(_failures, 1);

  object->LifeToken().OnCancel([] { throw std::runtime_error("cancel"); });
  Destroy(object);
  CompletionSource<> source;
  source.GetTask().OnEnd([] { throw std::runtime_error("end"); });
  // Registered after the callback that throws, and it must still be told.
  source.GetTask().OnEnd([&] { log.push_back("told"); });
  _app.Queue()->Post([] { throw std::runtime_error("answer"); });
  // The source is copied into the call and shares its state with the original, so this completes
  // the task whose callbacks were registered above.
  _app.Queue()->Post([source] { source.TrySetResult(); });
  Step();
  EXPECT_EQ(log, (std::vector<std::string>{"create", "enabled", "told", "disabled", "destroyed",
                                           "freed"}));
  // One each from OnCreate, the cancel callback, the end callback, the queued call and
  // OnDestroyed, which runs even for a component whose creation failed.
  EXPECT_EQ(_failures, 5);
}

TEST_F(CoreTest, PhysicsThatTakesLongDoesNotMakeTheFrameLonger) {
  struct Slow : Component {
    void OnPhysicsStep() override {
      ++Steps;
      // Each step uses up 0.03 seconds of the very clock that frames are measured by. If that time
      // called for further steps in the same frame, slow physics would feed itself.
      App::Current().Time().Advance(0.03);
    }
    int Steps = 0;
  };
  const auto* slow = SceneObject::Create("slow")->Add<Slow>();
  Step();
  ASSERT_EQ(slow->Steps, 0);
  Step(0.2);
  EXPECT_EQ(slow->Steps, 2);
}

TEST_F(CoreTest, AComponentThatRemovesItselfDoesNotHideTheNext) {
  struct Short : Component {
    // Takes the component out while the object is going through its components, so the next one
    // must not be skipped.
    void OnCreate() override { Destroy(this); }
  };
  std::vector<std::string> log;
  SceneObject* object = SceneObject::Create("thing");
  object->SetActive(false);
  object->Add<Short>();
  object->Add<Probe>(&log);
  object->SetActive(true);
  EXPECT_EQ(log, (std::vector<std::string>{"create", "enabled"}));
  Destroy(object);
  // Lets the probe be freed while its log still exists.
  Step();
}

TEST_F(CoreTest, TasksRunAtOnceUpToTheirFirstRealWait) {
  std::string log;
  CompletionSource<int> source;
  auto inner = [&]() -> Task<int> {
    log += "a";
    const int value = co_await source.GetTask();
    log += "b";
    co_return value + 1;
  };
  auto outer = [&]() -> Task<int> {
    const int value = co_await inner();
    log += "c";
    co_return value * 2;
  };
  Task<int> task = outer();
  log += "|";
  // Resumes the inner and then the outer task inside this call, hence "bc" before the second bar.
  // The value goes 20, 21, 42.
  source.TrySetResult(20);
  log += "|";
  EXPECT_FALSE(source.TrySetResult(1));
  EXPECT_EQ(task.Result(), 42);
  EXPECT_EQ(log, "a|bc|");
}

TEST_F(CoreTest, AwaitingFinishedTasksNeverGrowsTheStack) {
  auto finished = []() -> Task<int> { co_return 1; };
  auto loop = [&]() -> Task<int> {
    int sum = 0;
    // Each awaited task is already finished. If every await resumed one call deeper, this many
    // would overflow the stack.
    for (int i = 0; i < 300'000; ++i) sum += co_await finished();
    co_return sum;
  };
  EXPECT_EQ(loop().Result(), 300'000);
}

TEST_F(CoreTest, FrameWaitsTakeAtLeastAFrame) {
  int rounds = 0;
  StartTask([&]() -> Task<> {
    while (true) {
      // The condition holds from the start, so without the wait for a frame this loop would never
      // give control back.
      co_await WaitUntil([] { return true; });
      ++rounds;
    }
  }).Forget();
  EXPECT_EQ(rounds, 0);
  Step();
  EXPECT_EQ(rounds, 1);
  Task<> delay = Delay(3600);
  Step(3599);
  EXPECT_TRUE(delay.IsPending());
  // Brings the time to exactly 3600 seconds, which is enough for the delay to end.
  Step(1);
  EXPECT_FALSE(delay.IsPending());
}

TEST_F(CoreTest, OnlyUnobservedFailuresAreReported) {
  auto fail = []() -> Task<> {
    co_await NextFrame();
    throw std::runtime_error("broken");
  };
  auto cancel = []() -> Task<> {
    co_await NextFrame();
    throw Canceled();
  };
  fail().Forget();
  // Cancellation is no failure, so this one is not counted, even though nobody awaits it.
  cancel().Forget();
  Task<> caught = StartTask([&]() -> Task<> {
    try {
      // Ends with the first failure and does not wait for the 100 seconds, which is why the task
      // is done after one step. The failure is caught here and so counts as observed.
      co_await WhenAll({fail(), NextFrame(), Delay(100)});
    } catch (const std::runtime_error&) {
    }
  });
  Step();
  EXPECT_EQ(caught.Status(), TaskStatus::Succeeded);
  EXPECT_EQ(_failures, 1);
}

TEST_F(CoreTest, WhatMayFailIsReportedAndTheCallerGoesOn) {
  const auto end = [](std::exception_ptr how) -> Task<> {
    co_await NextFrame();
    if (how) std::rethrow_exception(how);
  };
  const auto broken = std::make_exception_ptr(std::runtime_error("broken"));
  const auto canceled = std::make_exception_ptr(Canceled());
  struct Case {
    std::exception_ptr How;
    bool IsDone;
    int Reports;
  };
  for (const Case& each : {Case{nullptr, true, 0}, Case{canceled, false, 0}, Case{broken, false, 1}}) {
    _failures = 0;
    // A failure or cancellation becomes false here, and the caller goes on. Only the failure is
    // reported.
    Task<bool> done = OrFalse(end(each.How), {});
    Task<> none = OrNone(end(each.How), {});
    Step();
    EXPECT_EQ(done.State()->Value, each.IsDone);
    EXPECT_EQ(none.Status(), TaskStatus::Succeeded);
    // OrFalse and OrNone each wrap a task of their own, so a broken case is reported twice.
    EXPECT_EQ(_failures, 2 * each.Reports);
  }
  // The caller's own end is one.
  CancelSource life;
  const Task<bool> left = OrFalse(end(broken), life.Token());
  life.Cancel();
  Step();
  // When the caller's own token is canceled, the wait must not turn into a plain false, or the
  // caller would run on after its end.
  EXPECT_EQ(left.Status(), TaskStatus::Canceled);
}

struct Ticker : Component {
  Ref<SceneObject> Hand = SceneObject::Create("hand", Owner());

  Task<> TickAsync() {
    // Runs as the flow unwinds and then meets the same missing hand, which must neither end the
    // process nor count as a second failure.
    const AtEnd still([this] { Hand->SetLocalPosition({}); });
    while (true) {
      Hand->SetLocalPosition({});
      co_await NextFrame();
    }
  }
};

TEST_F(CoreTest, AFlowThatMissesSomethingFailsUnlessItsOwnerHasGoneToo) {
  for (const bool isWhole : {true, false}) {
    const Ref<Ticker> clock = SceneObject::Create("clock")->Add<Ticker>();
    clock->TickAsync().Forget();
    Step();
    // With the whole clock gone, the missing hand is part of the normal end. With just the hand
    // gone, it is a real failure, so the count goes from 0 to 1.
    Destroy(isWhole ? clock->Owner() : clock->Hand.Get());
    Step();
    EXPECT_EQ(_failures, isWhole ? 0 : 1);
  }
}

TEST_F(CoreTest, AWaitThatEndsAfterItsOwnerHasGoneEndsAsCanceled) {
  for (const bool isLinked : {false, true}) {
    const Ref<SceneObject> owner = SceneObject::Create("owner");
    // Joins an empty token with the owner's, so the linked one has to pass on the owner's end.
    const CancelSource linked = CancelSource::Linked({{}, owner->LifeToken()});
    const CancelToken life = isLinked ? linked.Token() : owner->LifeToken();
    const CompletionSource<> source(life);
    Subject<> stream;
    int heard = 0;
    stream.Subscribe(life, [&] { ++heard; });
    Tween bound = Animate(owner, 9, [](float) {});
    const std::pair<const char*, std::shared_ptr<TaskState>> waits[] = {
        {"a delay", Delay(1, life).State()},
        {"a condition", WaitUntil([owner] { return owner->IsActive(); }, life).State()},
        {"a source", source.GetTask().State()},
        {"a stream", stream.First(nullptr, life).State()},
        {"a tween", Animate(nullptr, 1, [](float) {}).Wait(life).State()},
        {"a tween of its own", bound.Wait().State()}};
    // The frame that destroys it goes on.
    _app.Queue()->Post([&] {
      // Happens in the very frame in which the delay and the tweens may fall due, and just before
      // the source and the stream deliver. The cancellation must win over each of these results.
      Destroy(owner);
      EXPECT_FALSE(source.TrySetResult());
      stream.Publish();
      bound.Stop();
    });
    Step(1);
    for (const auto& [name, wait] : waits) EXPECT_EQ(wait->Status(), TaskStatus::Canceled) << name;
    EXPECT_EQ(heard, 0);
  }
}

TEST_F(CoreTest, WorkerResultsArriveOnTheMainThread) {
  const auto main = std::this_thread::get_id();
  Task<std::string> task = StartTask([main]() -> Task<std::string> {
    const auto worker = co_await OnWorker([] { return std::this_thread::get_id(); });
    co_return worker != main && std::this_thread::get_id() == main ? "right" : "wrong";
  });
  // How long the worker takes is unknown, so frames are run until its answer has come back to this
  // thread.
  while (task.IsPending()) {
    Step();
    std::this_thread::yield();
  }
  EXPECT_EQ(task.Result(), "right");
}

TEST_F(CoreTest, WorkBegunOnOtherThreadsEndsBeforeTheProcess) {
  // The second run shows that work can begin again after the first scope has closed.
  for (int run = 0; run < 2; ++run) {
    std::atomic<int> stage = 0;
    {
      // Leaving the scope waits for the running job. The loop below makes sure that the job has
      // started, so stage must be 2 afterwards and not 1.
      const WorkersOfMain workers;
      PostToWorker([&] {
        stage = 1;
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
        stage = 2;
      });
      while (stage == 0) std::this_thread::yield();
    }
    EXPECT_EQ(stage, 2);
  }
}

TEST_F(CoreTest, ListenersMayEndThemselvesAndTheirOwnerWhileTheyAreCalled) {
  Subject<int> subject;
  std::string log;
  SceneObject* owner = SceneObject::Create("owner");
  Subscription second;
  subject.Subscribe(owner, [&](int value) {
    log += "a" + std::to_string(value);
    // The second listener is ended before its turn in the same Publish, so no "b" is written.
    second.Dispose();
    Destroy(owner);
    // Joins during Publish and hears from the next value on. Its own subscription goes with the
    // owner, so the second call writes just "c2".
    subject.Subscribe([&](int late) { log += "c" + std::to_string(late); });
  });
  second = subject.Subscribe([&](int) { log += "b"; });
  subject.Publish(1);
  subject.Publish(2);
  EXPECT_EQ(log, "a1c2");
}

TEST_F(CoreTest, AFailedListenerLeavesTheStreamInOrder) {
  Subject<int> subject;
  auto held = std::make_shared<int>(0);
  Subscription subscription = subject.Subscribe([held](int) { throw std::runtime_error("heard"); });
  // The listener's exception reaches whoever publishes.
  EXPECT_THROW(subject.Publish(1), std::runtime_error);
  subscription.Dispose();
  subject.Publish(2);
  // Only the test's own pointer is left. A stream that still believed it was publishing could have
  // kept the disposed listener and its copy.
  EXPECT_EQ(held.use_count(), 1);
}

TEST_F(CoreTest, ObservableValuesTellTheCurrentValueAndRealChanges) {
  ObservableValue<int> value(1);
  std::vector<int> seen, changes;
  value.Subscribe(nullptr, [&](int now) { seen.push_back(now); });
  value.SubscribeChanges(nullptr, [&](int now) { changes.push_back(now); });
  // The value is already 1, so this tells nobody.
  value.Set(1);
  value.Set(2);
  value.ForceNotify();
  // Subscribe delivers the current 1 at once, then come the change to 2 and the forced repeat.
  // SubscribeChanges leaves out the first.
  EXPECT_EQ(seen, (std::vector<int>{1, 2, 2}));
  EXPECT_EQ(changes, (std::vector<int>{2, 2}));
  Task<int> three = value.First([](int now) { return now == 3; });
  value.Set(3);
  EXPECT_EQ(three.Result(), 3);
  Task<int> never = value.First([](int now) { return now == 4; });
  value.Complete();
  // No further value can come after Complete, so a pending wait is canceled instead of hanging.
  EXPECT_EQ(never.Status(), TaskStatus::Canceled);
}

TEST_F(CoreTest, CallbacksToTheSameMethodOfTheSameObjectAreEqual) {
  struct Row : Component {
    void Tap() { ++Taps; }
    void Hold() {}
    int Taps = 0;
  };
  Row* a = SceneObject::Create("a")->Add<Row>();
  Row* b = SceneObject::Create("b")->Add<Row>();
  const Callback<void()> tap(a, &Row::Tap);
  EXPECT_EQ(tap, Callback<void()>(a, &Row::Tap));
  EXPECT_FALSE(tap == Callback<void()>(a, &Row::Hold));
  EXPECT_FALSE(tap == Callback<void()>(b, &Row::Tap));
  const Callback<void()> lambda = [] {};
  // Equal because it is a copy of the same callback.
  EXPECT_EQ(lambda, Callback<void()>(lambda));
  tap();
  EXPECT_EQ(a->Taps, 1);
  Destroy(a->Owner());
  // Calling after the object was destroyed must pass quietly; an exception would fail the test.
  tap();
}

TEST_F(CoreTest, TweensArriveExactlyAndStopWhereTheyAre) {
  float value = -1;
  auto set = [&](float now) { value = now; };
  // A tween without duration sets its end value before Animate returns.
  Animate(nullptr, 0.0f, 10.0f, 0, set);
  EXPECT_EQ(value, 10);
  Tween moving = Animate(nullptr, 0.0f, 8.0f, 1, set, {.Ease = Ease::Linear});
  CancelSource cancel;
  Task<> wait = moving.Wait(cancel.Token());
  Step(0.25);
  EXPECT_FLOAT_EQ(value, 2);
  // Canceling the wait stops the tween too, so the value stays at 2 a second later.
  cancel.Cancel();
  EXPECT_EQ(wait.Status(), TaskStatus::Canceled);
  Step(1);
  EXPECT_FLOAT_EQ(value, 2);
  // Two loops of one second, there and back, so the tween ends after two seconds at exactly 0.
  Tween back = Animate(nullptr, 0.0f, 1.0f, 1, set, {.Loops = 2, .BackAndForth = true});
  Step(2);
  EXPECT_EQ(value, 0);
  EXPECT_FALSE(back.IsRunning());
}

TEST_F(CoreTest, SceneChangesReplaceEverythingButWhatIsKept) {
  _app.Scenes().Register("First", [] { SceneObject::Create("first"); });
  _app.Scenes().Register("Second", [] { SceneObject::Create("second"); });
  // Made before any scene was loaded, so it belongs to none of them and outlasts both changes.
  SceneObject* kept = SceneObject::Create("kept");
  Task<> load = _app.Scenes().LoadAsync("First");
  Step();
  ASSERT_EQ(load.Status(), TaskStatus::Succeeded);
  Ref<SceneObject> first = _app.Scenes().Active()->Roots()[0];
  load = _app.Scenes().LoadAsync("Second");
  Step();
  EXPECT_FALSE(first);
  EXPECT_FALSE(kept->IsDestroyed());
  EXPECT_EQ(_app.Scenes().Active()->Roots()[0]->Name(), "second");
  EXPECT_THROW(_app.Scenes().LoadAsync("Nowhere").Result(), SceneError);
}

TEST(AppStaticTest, EveryAppHasItsOwn) {
  static AppStatic<int> counter{[] { return 7; }};
  App a, b;
  {
    App::Scope scope(a);
    // The first use in an app makes its value from the function, so this becomes 8 in one app
    // while the other still starts at 7.
    ++*counter;
  }
  App::Scope scope(b);
  EXPECT_EQ(*counter, 7);
}

}  // namespace
}  // namespace Zorvan
