/*
 * Times frames of avatars that walk on the spot in an otherwise empty scene. Arrive starts a
 * number of arrivals in one frame and runs frames until all have ended, keeping the longest, while
 * Frame times one step and the recording of its draw calls. One benchmark measures the steady
 * crowd, the other the worst frame while people come.
 */
#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <stdexcept>

#include "app/avatar/character/Characters.h"
#include "app/avatar/character/LiveCharacter.h"
#include "app/avatar/data/NPCAvatarDataFactory.h"
#include "app/avatar/motion/DefaultAvatarController.h"
#include "city/City.h"
#include "city/content/CityContent.h"
#include "engine/core/SceneManager.h"
#include "engine/core/Wait.h"
#include "engine/platform/InProject.h"
#include "engine/render/Camera.h"
#include "tests/bench/Rounds.h"
#include "tour/HomeSteps.h"
#include "tour/Visitor.h"

namespace Zorvan {

namespace {

// The avatars' own share of a crowd: without a district, a session or nameplates.
class Yard {
 public:
  Yard() {
    _driver.SignIn({});
    GoHome(_driver);
    App::Current().Scenes().Open("Yard", SceneMode::Single, [] {});
    SceneObject* eye = SceneObject::Create("eye");
    eye->SetPosition({0, 2, -4});
    _camera = eye->Add<Camera>();
    _driver.Await([] { return NPCAvatarDataFactory::InitializeAsync(); });
    Arrive(1);
    // Switched off only after the first person has come, so the setup runs with the default and
    // the measured frames without it.
    _driver.WaitsForWorkers = false;
  }
  ~Yard() { _driver.GetApp().Close(); }

  // In seconds, up to the draw calls.
  double Frame() {
    const auto start = std::chrono::steady_clock::now();
    _driver.Step();
    benchmark::DoNotOptimize(_camera->Record());
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
  }

  // Tells the worst frame until all are there, walking on the spot.
  double Arrive(int count) {
    std::vector<Task<>> arrivals;
    // Within a frame, as a session would bring them.
    const Task<> start = NextFrame();
    start.OnEnd([&] {
      for (int i = 0; i < count; ++i) arrivals.push_back(ArriveAsync(_people++));
    });
    double worst = 0;
    // Until start ends, arrivals is empty and any_of is false, so without the first condition the
    // loop would stop before anybody was called.
    while (start.IsPending() || std::ranges::any_of(arrivals, &Task<>::IsPending)) {
      worst = std::max(worst, Frame());
    }
    // Called only for the error: somebody who failed to come must not pass as a fast arrival.
    for (const Task<>& arrival : arrivals) arrival.Result();
    return std::max(worst, Frame());
  }

 private:
  static Task<> ArriveAsync(int number) {
    const auto person = Characters::Create<LiveCharacter>();
    // Rows of ten, 1.2 apart, with 2 between rows: number 23 stands at x = -1.8, z = 6.
    person->Owner()->SetPosition({(number % 10 - 4.5f) * 1.2f, 0, number / 10 * 2.f + 2});
    co_await person->InitializeAsync(co_await NPCAvatarDataFactory::GetRandomAsync());
    co_await NextFrame();
    if (!person->HasAvatar()) throw std::runtime_error("somebody came without an avatar");
    person->AvatarController()->SetMagnitudeAndRot(1 / 3.f, {});
  }

  // The city is declared before the visitor who refers to it, so it is also destroyed after him.
  City _city{{.Content = CityContent::Load(InProject("/city")), .AssetBuilds = InBundles()}};
  Visitor _driver{_city};
  Ref<Camera> _camera;
  int _people = 0;
};

void CrowdFrame(benchmark::State& state) {
  Yard yard;
  // The yard already holds one person, so 99 more make the 100.
  yard.Arrive(state.range(0) - 1);
  for (auto _ : state) yard.Frame();
}
BENCHMARK(CrowdFrame)->Name("Avatars/Frame")->Arg(100)->Unit(benchmark::kMillisecond);

void Arrival(benchmark::State& state) {
  for (auto _ : state) state.SetIterationTime(Yard().Arrive(state.range(0)));
}
// Each round reports a single frame but builds a whole yard, so the rounds are fixed; otherwise
// the library would repeat until those few milliseconds added up.
BENCHMARK(Arrival)
    ->Name("Avatars/WorstFrameOfArrival")
    ->Arg(20)
    ->UseManualTime()
    ->Iterations(Rounds(3))
    ->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace Zorvan
