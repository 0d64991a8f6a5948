#include <benchmark/benchmark.h>
#include <malloc.h>

#include <chrono>
#include <cstdio>
#include <cstdlib>

#include "engine/render/WorldPicture.h"
#include "engine/ui/ScreenPicture.h"
#include "engine/window/Screen.h"
#include "tests/bench/ResidentMegabytes.h"
#include "tour/HomeSteps.h"

namespace Zorvan {
namespace {

constexpr std::int32_t Places[] = {10101, 10201, 10301, 10401, 10501, 11001, 13001, 13201, 13301,
                                   14001, 20101, 20201, 20301, 20401, 20501, 30101, 50101};

void Say(const char* what, double seconds) {
  const struct mallinfo2 m = mallinfo2();
  std::ifstream status("/proc/self/status");
  std::string line, rss;
  while (std::getline(status, line)) {
    if (line.starts_with("Rss") || line.starts_with("VmHWM"))
      rss += line.substr(0, line.find(':')) + "=" +
             std::to_string(std::atoi(line.c_str() + line.find(':') + 1) / 1024) + " ";
  }
  std::fprintf(stderr, "%-10s %.2f s %5.0f MB  %s used=%zu free=%zu mmap=%zu\n", what, seconds,
               ResidentMegabytes(), rss.c_str(), m.uordblks >> 20, m.fordblks >> 20, m.hblkhd >> 20);
}

// Draws for some seconds, as somebody who looks around.
void LookAround(Visitor& visitor) {
  for (int i = 0; i < 120; ++i) {
    visitor.Step(0.033);
    benchmark::DoNotOptimize(WorldPicture::Current().Draw());
    ScreenPicture::Current().Update();
  }
}

void WalkThroughAll(benchmark::State& state) {
  Outing outing;
  Visitor& visitor = outing.SignIn();
  outing.SetTime(DateTime(2026, 4, 4, 12, 0, 0));
  Screen::Current().Resize(540, 960);
  Say("title", 0);
  for (auto _ : state) {
    for (int round = 0; round < 2; ++round) {
      GoHome(visitor);
      LookAround(visitor);
      Say("home", 0);
      for (const std::int32_t place : Places) {
        const auto start = std::chrono::steady_clock::now();
        try {
          visitor.GoTo(place);
          benchmark::DoNotOptimize(WorldPicture::Current().Draw());
          ScreenPicture::Current().Update();
        } catch (const std::exception& error) {
          std::fprintf(stderr, "%d: %s\n", place, error.what());
          continue;
        }
        const double seconds =
            std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
        LookAround(visitor);
        Say(std::to_string(place).c_str(), seconds);
      }
    }
  }
  malloc_trim(0);
  Say("trimmed", 0);
  state.counters["MB"] = ResidentMegabytes();
}
BENCHMARK(WalkThroughAll)->Name("Walk/Memory")->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
}  // namespace Zorvan
