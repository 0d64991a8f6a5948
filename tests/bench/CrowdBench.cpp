#include <benchmark/benchmark.h>

#include <chrono>

#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "app/live/hall/LiveEventScheduleController.h"
#include "app/live/hall/LiveScene.h"
#include "app/live/hall/LiveStreamService.h"
#include "app/masterdata/AllMasterdata.h"
#include "app/npc/people/NPCController.h"
#include "app/realtime/avatars/AvatarKeys.h"
#include "app/realtime/avatars/NetworkAvatarView.h"
#include "app/realtime/session/LiveServices.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/world/areas/PublicAreaService.h"
#include "city/content/CityContent.h"
#include "engine/core/SceneManager.h"
#include "engine/platform/InProject.h"
#include "engine/platform/ResidentMegabytes.h"
#include "engine/realtime/ReplicatedTemplates.h"
#include "engine/realtime/SessionRunner.h"
#include "engine/realtime/protocol/RelayLimits.h"
#include "engine/render/Renderer.h"
#include "engine/render/WorldPicture.h"
#include "engine/ui/ScreenPicture.h"
#include "engine/voice/SessionVoiceClient.h"
#include "engine/voice/VoiceRecorder.h"
#include "engine/window/Screen.h"
#include "tests/bench/Pacer.h"
#include "tests/bench/Rounds.h"
#include "tour/Outing.h"

// The real app in the real districts. The city answers, and the sound is made, in the app's own
// thread here, so that work is in the figures too.
namespace Zorvan {

namespace {

constexpr std::int32_t Plaza = 10101, LanternHall = 30101;
constexpr std::int32_t Conservatory = 10301;

// Of all threads, which is what the user's machine feels.
double ProcessorSeconds() {
  timespec time{};
  clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &time);
  return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

template <class F>
double SecondsOf(F work) {
  const auto start = std::chrono::steady_clock::now();
  work();
  return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

void DrawPicture() {
  benchmark::DoNotOptimize(WorldPicture::Current().Draw());
  ScreenPicture::Current().Update();
}

// Hair, eyes, the rest of the face, top, bottoms, socks and shoes; no two of the first 200 alike.
std::vector<std::int32_t> Outfit(int n) {
  return {2141 + n % 6 * 10 + n / 6 % 7,
          2231 + n % 3 * 10 + n / 3 % 6,
          2031,
          2043,
          2051,
          2061,
          3101 + n % 11,
          3201 + n % 7,
          3051 + n % 3,
          3061 + n / 2 % 7};
}

// One app that looks into the plaza, and others with an account and an outfit each. Those join the
// session from their title and build no bodies, or the machine would have to hold a crowd for each.
class Crowd {
 public:
  explicit Crowd(int people, std::int32_t spawnPoint = Plaza)
      : _outing(WithRoomForAll()), _spawnPoint(spawnPoint), _watcher(_outing.SignIn()) {
    const double before = ResidentMegabytes();
    const int guests = std::min(people, RelayLimits::PlayersOfSession - 1);
    for (int i = 0; i < guests; ++i) SignInGuest(i);
    for (const auto& guest : _guests) guest->StepWith(_watcher);
    JoinGuests();
    _megabytesOfGuests = ResidentMegabytes() - before;
    _watching.emplace(_watcher.GetApp());
    Screen::Current().Resize(540, 960);
    _watcher.GoTo(spawnPoint);
    KeepEchoes();
    _watcher.StandAt({0, 0, -11});
    _watcher.Step(2);
  }

  ~Crowd() {
    _watching.reset();
    for (; !_guests.empty(); _guests.pop_back()) _guests.back()->GetApp().Close();
  }

  // All in the same frame, in rows that widen with the view.
  void LetIn() {
    int row = 0, seat = 0;
    for (const auto& guest : _guests) {
      const int seats = std::min(3 + row, 10);
      const Vector3 place{(seat - (seats - 1) / 2.f) * 1.1f - 0.9f, 0, row * 1.1f - 7.5f};
      guest->In([&] {
        ReplicatedTemplates::Register(AvatarKeys::Normal, MakePacer);
        LiveSessionManager::Instance()
            ->SpawnAsync(AvatarKeys::Normal, place, {}, {})
            .Forget();
        ReplicatedTemplates::Register(AvatarKeys::Normal, MakeStranger);
      });
      if (++seat == seats) seat = 0, ++row;
    }
  }

  bool IsComplete() const {
    const auto views = App::Current().Scenes().FindAll<NetworkAvatarView>();
    return std::ranges::count_if(views, &NetworkAvatarView::InitializedAvatar) >
           std::ssize(_guests);
  }

  void Gather() {
    LetIn();
    _watcher.Until([this] { return IsComplete(); }, "the crowd");
    _watcher.Step(2);
  }

  // The show begins at noon, when everybody is still on the way.
  void WaitForTheChorus() {
    constexpr double chorus = 53;
    const auto* hall = App::Current().Scenes().FindFirst<LiveScene>();
    _watcher.Until([&] { return hall->Schedule().Timeline()->Time() > chorus; }, "the chorus", 90);
  }

  // A frame of all apps. Tells the seconds of the watcher's, which waits for no other thread.
  double Frame() {
    // Guests send 20 times a second.
    if (_frames++ % FramesOfTick == 0) {
      for (const auto& guest : _guests) RunFrame(guest->GetApp(), FramesOfTick);
    }
    return SecondsOf([this] { RunFrame(_watcher.GetApp()); });
  }
  double FrameUpToDrawCalls() {
    const double seconds = Frame();
    return seconds + SecondsOf([] { WorldPicture::Current().Record(); });
  }

  void Report(benchmark::State& state) const {
    const auto isInView = [](NetworkAvatarView* view) {
      return !view->Model()->HasStateAuthority() &&
             std::ranges::any_of(view->Owner()->AllInChildren<Renderer>(), &Renderer::IsVisible);
    };
    state.counters["NPCs"] =
        static_cast<double>(App::Current().Scenes().FindAll<NPCController>().size());
    state.counters["in view"] =
        std::ranges::count_if(App::Current().Scenes().FindAll<NetworkAvatarView>(), isInView);
    if (!_watcher.Failures.empty()) state.SkipWithError(_watcher.Failures.front().c_str());
  }

  // Too high by the city, what the guests know of each other, and what earlier benchmarks left.
  double Megabytes() const { return ResidentMegabytes() - _megabytesOfGuests; }

 private:
  static std::shared_ptr<const CityContent> WithRoomForAll() {
    return CityContent::Load(InProject("/city"))->With([](AllMasterdata& master) {
      master.MasterAreas.Edit().front().ParticipaintLimit = RelayLimits::PlayersOfSession;
      InviteResidents(master);
    });
  }
  // Everybody who lives in the city comes to the plaza, and those who walk do so there.
  static void InviteResidents(AllMasterdata& master) {
    const std::int32_t plaza = master.MasterAreas[0].Id;
    int seat = 0;
    for (MasterNpc& npc : master.MasterNpcs.Edit()) {
      npc.FlagName = {};
      if (npc.AreaId == plaza || !npc.AvatarId) continue;
      npc.AreaId = plaza;
      npc.StartX = static_cast<float>(++seat % 4 * 3 - 5);
      npc.StartY = 0;
      npc.StartZ = static_cast<float>(seat / 4 * 3);
      if (npc.UseAvoidance) npc.NpcAiGroupId = "haru";
    }
  }

  // Guests don't look at each other.
  static SceneObject* MakeStranger() { return SceneObject::Create("Stranger"); }

  static void RunFrame(App& app, int frames = 1) {
    app.Time().Advance(frames * AppDriver::FrameTime);
    app.RunFrame();
  }

  void SignInGuest(int number) {
    Visitor& guest = *_guests.emplace_back(std::make_unique<Visitor>(_outing.Town()));
    guest.GetApp().Time().SetWallClock(_outing.Now().ToLocal());
    guest.SignIn({.Name = "リク" + std::to_string(number), .Outfit = Outfit(number)});
    ReplicatedTemplates::Register(AvatarKeys::Normal, MakeStranger);
  }

  Task<LiveServiceReply> JoinAsync() {
    const AllMasterdata& master = _outing.Town().Content().Master();
    if (_spawnPoint == Plaza) {
      return LiveServices::Get<PublicAreaService>()->JoinAsync(master.MasterAreas[0], nullptr,
                                                               nullptr, {});
    }
    const MasterLive& live = master.MasterLives[0];
    const auto hall = std::ranges::find(master.MasterAreas, live.AreaId, &MasterArea::Id);
    return LiveServices::Get<LiveStreamService>()->JoinAsViewerAsync(*hall, live, nullptr, {});
  }

  void JoinGuests() {
    std::vector<Task<LiveServiceReply>> joins;
    for (const auto& guest : _guests) joins.push_back(guest->In([&] { return JoinAsync(); }));
    _watcher.Until([&] { return std::ranges::none_of(joins, &Task<LiveServiceReply>::IsPending); },
                   "the guests");
    for (const auto& guest : _guests) guest->In(KeepEchoes);
  }

  // An app takes them out on a thread of its own.
  static void KeepEchoes() {
    const SessionRunner* runner = LiveSessionManager::Instance()->Runner();
    runner->Get<SessionVoiceClient>()->PrimaryRecorder()->SetMicrophone(MicrophoneKind::Engine);
  }

  static constexpr int FramesOfTick = 3;

  Outing _outing;
  const std::int32_t _spawnPoint;
  Visitor& _watcher;
  std::vector<std::unique_ptr<Visitor>> _guests;
  std::optional<App::Scope> _watching;
  double _megabytesOfGuests = 0;
  int _frames = 0;
};

// From the door to the first picture, with the waits on the app's own clock: under 1 s. It comes
// first because a process reads each model only once.
void AreaEnter(benchmark::State& state) {
  Outing outing;
  Visitor& visitor = outing.Arrive(Conservatory);
  Screen::Current().Resize(540, 960);
  const auto assets = MainSystem::Instance()->RemoteAssets;
  for (const MasterArea& area : outing.Town().Content().Master().MasterAreas) {
    visitor.Await([&] {
      return assets->DownloadAsync([](auto, auto) {}, assets->GetAssetKeysOnAreaTransition(area));
    });
  }
  DrawPicture();
  constexpr std::int32_t Districts[] = {Plaza, 10201, 11001};
  std::size_t entered = 0;
  double worst = 0;
  for (auto _ : state) {
    const double seconds = SecondsOf([&] {
      visitor.GoTo(Districts[entered++ % std::size(Districts)]);
      DrawPicture();
    });
    state.SetIterationTime(seconds);
    worst = std::max(worst, seconds);
  }
  state.counters["worst ms"] = 1000 * worst;
}

// Under 16 ms. Only the first of its rounds meets clothes that are still to be read.
void CrowdArrival(benchmark::State& state) {
  constexpr int FramesOfPatience = 100'000;
  double worstOfAll = 0;
  for (auto _ : state) {
    Crowd crowd(state.range(0));
    DrawPicture();
    crowd.LetIn();
    double worst = 0;
    for (int frames = 0; !crowd.IsComplete() && frames < FramesOfPatience; ++frames) {
      worst = std::max(worst, crowd.FrameUpToDrawCalls());
    }
    if (!crowd.IsComplete()) state.SkipWithError("not all have come");
    for (int i = 0; i < 30; ++i) worst = std::max(worst, crowd.FrameUpToDrawCalls());
    state.SetIterationTime(worst);
    worstOfAll = std::max(worstOfAll, worst);
    crowd.Report(state);
  }
  state.counters["worst ms"] = 1000 * worstOfAll;
}

// The whole frame: under 33 ms in software on 8 cores.
void PlazaPicture(benchmark::State& state) {
  Crowd crowd(state.range(0));
  crowd.Gather();
  DrawPicture();
  for (auto _ : state) {
    const double seconds = crowd.Frame();
    state.SetIterationTime(seconds + SecondsOf(DrawPicture));
  }
  crowd.Report(state);
}

// Of somebody who only looks on, with everybody who lives in the city around: what a picture costs
// on all cores together. In software under 40 ms, or standing still takes more than half a core.
void StillPicture(benchmark::State& state) {
  constexpr int PicturesToSettle = 60;
  Crowd crowd(0);
  crowd.Gather();
  for (int i = 0; i < PicturesToSettle; ++i) {
    crowd.Frame();
    DrawPicture();
  }
  for (auto _ : state) {
    const double before = ProcessorSeconds();
    crowd.Frame();
    DrawPicture();
    state.SetIterationTime(ProcessorSeconds() - before);
  }
  crowd.Report(state);
}

// The whole frame in the Lantern Hall, while the first song is at its loudest: under 33 ms with 40
// people.
void ShowPicture(benchmark::State& state) {
  Crowd crowd(state.range(0), LanternHall);
  crowd.Gather();
  crowd.WaitForTheChorus();
  DrawPicture();
  for (auto _ : state) {
    const double seconds = crowd.Frame();
    state.SetIterationTime(seconds + SecondsOf(DrawPicture));
  }
  crowd.Report(state);
}

// Under 4 ms, and under 1 GB. Painting the canvases, with the nameplates, is told apart.
void CrowdFrame(benchmark::State& state) {
  Crowd crowd(state.range(0));
  crowd.Gather();
  DrawPicture();
  double painting = 0;
  for (auto _ : state) {
    state.SetIterationTime(crowd.FrameUpToDrawCalls());
    painting += SecondsOf([] { ScreenPicture::Current().Update(); });
  }
  state.counters["canvases ms"] = 1000 * painting / state.iterations();
  state.counters["MB"] = crowd.Megabytes();
  crowd.Report(state);
}

void InMilliseconds(benchmark::internal::Benchmark* one) {
  one->UseManualTime()->Unit(benchmark::kMillisecond);
}

BENCHMARK(AreaEnter)->Name("Area/Enter")->Iterations(Rounds(3))->Apply(InMilliseconds);
BENCHMARK(CrowdArrival)
    ->Name("Crowd/WorstFrameOfArrival")
    ->Arg(20)
    ->Iterations(Rounds(3))
    ->Apply(InMilliseconds);
BENCHMARK(PlazaPicture)
    ->Name("Plaza/Picture")
    ->Arg(20)
    ->Iterations(Rounds(120))
    ->Apply(InMilliseconds);
BENCHMARK(StillPicture)->Name("Plaza/Still")->Iterations(Rounds(120))->Apply(InMilliseconds);
BENCHMARK(ShowPicture)
    ->Name("Show/Picture")
    ->Arg(40)
    ->Iterations(Rounds(120))
    ->Apply(InMilliseconds);
BENCHMARK(CrowdFrame)
    ->Name("Crowd/Frame")
    ->Arg(100)
    ->Arg(200)
    ->Iterations(Rounds(300))
    ->Apply(InMilliseconds);

}  // namespace

}  // namespace Zorvan
