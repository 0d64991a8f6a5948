/*
 * Measures what the engine's frame loop costs with many components, waits and tweens alive and
 * nothing drawn.
 */
#include <benchmark/benchmark.h>

#include "engine/core/App.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Tween.h"
#include "engine/core/Wait.h"

namespace Zorvan {
namespace {

// Overrides no hook, so 9,000 of the objects show what merely being there costs.
struct Idle : Component {};
struct Busy : Component {
  int Frames = 0;
  void OnEachFrame() override { ++Frames; }
};

// 10,000 live components, 1,000 of them with a hook, 1,000 waits and 200 tweens: under 1 ms.
void BusyFrame(benchmark::State& state) {
  App app;
  const App::Scope scope(app);
  // Time moves only by Advance, so each round is exactly one sixtieth of a second.
  app.Time().SetManual();
  for (int i = 0; i < 10'000; ++i) {
    SceneObject* object = SceneObject::Create("object");
    if (i % 10 == 0) {
      object->Add<Busy>();
    } else {
      object->Add<Idle>();
    }
  }
  // A billion seconds never pass here, so the load stays the same in every round.
  for (int i = 0; i < 1'000; ++i) Delay(1e9).Forget();
  float value = 0;
  for (int i = 0; i < 200; ++i) Animate(nullptr, 0.0f, 1.0f, 1e9, [&](float now) { value = now; });
  for (auto _ : state) {
    app.Time().Advance(1.0 / 60);
    app.RunFrame();
  }
  benchmark::DoNotOptimize(value);
}
BENCHMARK(BusyFrame)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Zorvan
