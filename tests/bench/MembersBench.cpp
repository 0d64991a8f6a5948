#include <benchmark/benchmark.h>

#include <chrono>
#include <cmath>

#include "app/realtime/avatars/AvatarKeys.h"
#include "app/realtime/avatars/NetworkAvatarView.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "engine/realtime/ReplicatedTemplates.h"
#include "engine/render/Camera.h"
#include "tests/bench/Pacer.h"
#include "tests/bench/Rounds.h"
#include "tour/Outing.h"

namespace Zorvan {

namespace {

using SteadyClock = std::chrono::steady_clock;

constexpr std::int32_t Plaza = 10101;
constexpr int WalkersOfAnApp = 25;

// One app's frame in the plaza, up to the draw calls, with so many others walking in its view: they
// may add 4 ms to the frame without them.
void MembersFrame(benchmark::State& state) {
  Outing outing;
  Visitor& watcher = outing.Arrive(Plaza);
  watcher.StandAt({0, 0, -11});
  for (int first = 0; first < state.range(0); first += WalkersOfAnApp) {
    // Nobody else may have more than one body, or a name like theirs.
    const std::string name = "リク" + std::to_string(first);
    Visitor& owner = outing.Arrive(Plaza, {.Name = name, .IsGameMaster = true});
    owner.In([] { ReplicatedTemplates::Register(AvatarKeys::Normal, MakePacer); });
    for (int i = first; i < first + WalkersOfAnApp; ++i) {
      const Vector3 place{(i % 10 - 4.5f) * 1.2f, 0, i / 10 * 1.4f - 8};
      owner.Await([&] {
        return LiveSessionManager::Instance()->SpawnAsync(AvatarKeys::Normal, place, {},
                                                          {});
      });
    }
  }
  watcher.Until(
      [] {
        return std::ranges::all_of(App::Current().Scenes().FindAll<NetworkAvatarView>(),
                                   &NetworkAvatarView::InitializedAvatar);
      },
      "the crowd");
  watcher.Step(2);

  const auto frame = std::make_shared<std::pair<SteadyClock::time_point, double>>();
  App::Current().OnPhase(FramePhase::Input, [frame] { frame->first = SteadyClock::now(); });
  App::Current().OnPhase(FramePhase::Destruction, [frame] {
    benchmark::DoNotOptimize(Camera::Main()->Record());
    frame->second = std::chrono::duration<double>(SteadyClock::now() - frame->first).count();
  });
  for (auto _ : state) {
    watcher.Step();
    state.SetIterationTime(frame->second);
  }
}
BENCHMARK(MembersFrame)
    ->Name("Members/Frame")
    ->Arg(0)
    ->Arg(100)
    ->UseManualTime()
    ->Iterations(Rounds(300))
    ->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace Zorvan
