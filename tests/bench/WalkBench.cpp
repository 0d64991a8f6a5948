#include <benchmark/benchmark.h>

#include <chrono>

#include "engine/platform/ResidentMegabytes.h"
#include "engine/render/WorldPicture.h"
#include "engine/ui/ScreenPicture.h"
#include "engine/window/Screen.h"
#include "tour/HomeSteps.h"

namespace Zorvan {
namespace {

constexpr std::int32_t Plaza = 10101;
// One in each kind of place, from the river to Pumpkin Lane.
constexpr std::int32_t Others[] = {10201, 10301, 10401, 10501, 11001, 13001, 13201, 13301,
                                   14001, 20101, 20201, 20301, 20401, 20501, 30101, 50101};

void Look(Visitor& visitor, int pictures) {
  for (int i = 0; i < pictures; ++i) {
    benchmark::DoNotOptimize(WorldPicture::Current().Draw());
    ScreenPicture::Current().Update();
    visitor.Frames(2);
  }
}

// Somebody who has seen the whole city comes back to the plaza: under 700 MB, and no later than a
// place that is entered for the first time. It wants a process of its own, since memory that others
// have used counts too.
void ComeBackFromAWalk(benchmark::State& state) {
  constexpr int somePictures = 120;
  Outing outing;
  Visitor& visitor = outing.SignIn();
  // The Expo is open.
  outing.SetTime(DateTime(2026, 4, 4, 12, 0, 0));
  Screen::Current().Resize(540, 960);
  GoHome(visitor);
  Look(visitor, somePictures);
  state.counters["MB at home"] = ResidentMegabytes();
  visitor.GoTo(Plaza);
  Look(visitor, somePictures);
  for (const std::int32_t place : Others) {
    visitor.GoTo(place);
    Look(visitor, somePictures);
  }
  state.counters["MB"] = ResidentMegabytes();
  for (auto _ : state) {
    const auto start = std::chrono::steady_clock::now();
    visitor.GoTo(Plaza);
    Look(visitor, 1);
    state.SetIterationTime(
        std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
  }
}
BENCHMARK(ComeBackFromAWalk)
    ->Name("Walk/Back")
    ->Iterations(1)
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace Zorvan
