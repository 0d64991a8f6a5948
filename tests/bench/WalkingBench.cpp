/*
 * Times whole frames of a walk round a small square in many places, from the key press to the
 * finished window picture. Walk brings a visitor to the place, binds the process to two cores and
 * lets some frames pass before it measures. WorldScale gets the time of each frame and gives the
 * share at which the next one draws the world, so a slow place may show in the width as well as in
 * the time. The counters therefore report both, along with the processor time.
 */
#include <SDL.h>
#include <benchmark/benchmark.h>
#include <sched.h>

#include <chrono>
#include <filesystem>

#include "engine/graphics/Texture.h"
#include "engine/input/Input.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/WorldPicture.h"
#include "engine/ui/ScreenPicture.h"
#include "engine/window/Screen.h"
#include "engine/window/WindowPicture.h"
#include "engine/window/WorldScale.h"
#include "tests/bench/Rounds.h"
#include "tour/HomeSteps.h"

namespace Zorvan {
namespace {

constexpr int Width = 1400, Height = 800;
// Not a place to go to: Walk takes 0 as the sign to call GoHome instead.
constexpr std::int32_t Home = 0;

// This process with all its threads, and those that they start.
class OnTwoCores {
 public:
  // Picks the first two cores that are already allowed, since a container may bar the machine's
  // first ones. With 2, 3 and 5 allowed it takes 2 and 3, and with a single one just that.
  OnTwoCores() {
    sched_getaffinity(0, sizeof _before, &_before);
    cpu_set_t two;
    CPU_ZERO(&two);
    for (int core = 0; core < CPU_SETSIZE && CPU_COUNT(&two) < 2; ++core) {
      if (CPU_ISSET(core, &_before)) CPU_SET(core, &two);
    }
    Set(two);
  }
  // The other benchmarks run in the same process, so they get back the cores that were allowed
  // before.
  ~OnTwoCores() { Set(_before); }

 private:
  static void Set(const cpu_set_t& cores) {
    // On Linux the call binds one thread and not the process, so each thread is bound by its own
    // id. Threads started later inherit the cores of the one that starts them.
    for (const auto& thread : std::filesystem::directory_iterator("/proc/self/task")) {
      sched_setaffinity(std::stoi(thread.path().filename()), sizeof cores, &cores);
    }
  }

  cpu_set_t _before;
};

// Adds up the time of all threads, so it can grow faster than the clock on the wall: two cores
// busy for 20 ms make 40 ms.
double ProcessorSeconds() {
  timespec time{};
  clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &time);
  return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

// What a window does in a frame, without its waits.
class BusyWindow {
 public:
  BusyWindow() {
    // The dummy driver needs no display. SDL reads the variable when its video starts, so it must
    // be set first.
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    SDL_InitSubSystem(SDL_INIT_VIDEO);
    _handle = SDL_CreateWindow("", 0, 0, Width, Height, 0);
    _picture.emplace(_handle, false);
  }
  ~BusyWindow() {
    // The picture was made from the window's handle, so it goes before the window, and the window
    // before SDL's video.
    _picture.reset();
    SDL_DestroyWindow(_handle);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
  }

  // Tells how wide the world was drawn.
  int Show(float share) {
    ScreenPicture& screen = ScreenPicture::Current();
    const Painter& canvases = screen.Update();
    // Kept in a variable because the window picture gets only a bare pointer to it.
    const auto world = WorldPicture::Current().Record(share)->ReadBack();
    _picture->Show(canvases, screen.TakeChanges(), world.get(), {0, 0, Width, Height});
    return world->Width();
  }

 private:
  SDL_Window* _handle;
  std::optional<WindowPicture> _picture;
};

// Round a small square, so that the camera never rests.
void HoldNextKey(int frame) {
  constexpr Key keys[] = {Key::W, Key::D, Key::S, Key::A};
  constexpr int FramesOfSide = 30;
  Input& input = Input::Current();
  for (const Key key : keys) {
    // A side takes 30 frames and a round 120: frames 0 to 29 hold W, 30 to 59 D, and frame 120
    // holds W again.
    const bool isHeld = key == keys[frame / FramesOfSide % std::size(keys)];
    // Only changes are fed, so that a held key is not pressed anew in each frame. At a turn one
    // key goes up and another down within the same frame.
    if (input.IsDown(key) != isHeld) input.FeedKey(key, isHeld);
  }
}

// A frame of somebody who walks, in software, with two cores and a window of 1400 × 800: under 40
// ms in every kind of place, which is 25 pictures a second. Other work on the machine shows in it,
// but less in the time of the processors.
void Walk(benchmark::State& state, std::int32_t place, std::optional<Vector3> spot = {}) {
  constexpr int FramesToSettle = 40;
  constexpr double FrameTime = 0.035;
  using Clock = std::chrono::steady_clock;
  Outing outing;
  Visitor& visitor = outing.SignIn();
  // The Expo is open.
  outing.SetTime(DateTime(2026, 4, 4, 12, 0, 0));
  Screen::Current().Resize(Width, Height);
  place == Home ? GoHome(visitor) : visitor.GoTo(place);
  if (spot) visitor.StandAt(*spot, 0);
  visitor.Step(2);

  BusyWindow window;
  // Comes after the visitor and the window, so that the threads they have started are bound too,
  // while loading the place may still use every allowed core.
  const OnTwoCores two;
  WorldScale scale;
  int frames = 0;
  const auto walk = [&] {
    const auto start = Clock::now();
    HoldNextKey(frames++);
    // The app's time moves on by the same step however long the frame really took, so a slow
    // machine walks the same way as a fast one.
    visitor.GetApp().Time().Advance(FrameTime);
    visitor.GetApp().RunFrame();
    const int width = window.Show(scale.Next(true));
    const std::chrono::duration<double> time = Clock::now() - start;
    // Must follow each frame, since the next share depends on it.
    scale.Took(time);
    return std::pair(time.count(), width);
  };
  while (frames < FramesToSettle) walk();
  double seconds = 0, widths = 0;
  // Read after the frames that settle the scale, so that they do not count.
  const double before = ProcessorSeconds();
  for (auto _ : state) {
    const auto [time, width] = walk();
    state.SetIterationTime(time);
    seconds += time;
    widths += width;
  }
  const auto count = static_cast<double>(state.iterations());
  state.counters["pictures a second"] = count / seconds;
  state.counters["processor ms"] = 1000 * (ProcessorSeconds() - before) / count;
  state.counters["width"] = widths / count;
}

void PerPicture(benchmark::internal::Benchmark* one) {
  // 240 pictures are two whole rounds of the square.
  one->UseManualTime()->Iterations(Rounds(240))->Unit(benchmark::kMillisecond);
}

BENCHMARK_CAPTURE(Walk, Home, Home)->Apply(PerPicture);
BENCHMARK_CAPTURE(Walk, Plaza, 10101)->Apply(PerPicture);
BENCHMARK_CAPTURE(Walk, Riverside, 10201)->Apply(PerPicture);
BENCHMARK_CAPTURE(Walk, Conservatory, 10301)->Apply(PerPicture);
BENCHMARK_CAPTURE(Walk, RoofGarden, 10401)->Apply(PerPicture);
BENCHMARK_CAPTURE(Walk, Gallery, 10501)->Apply(PerPicture);
BENCHMARK_CAPTURE(Walk, Hill, 11001)->Apply(PerPicture);
BENCHMARK_CAPTURE(Walk, Expo, 13001)->Apply(PerPicture);
BENCHMARK_CAPTURE(Walk, SeaHall, 13006, Vector3{-26, 0, 0})->Apply(PerPicture);
BENCHMARK_CAPTURE(Walk, SkyHall, 13007, Vector3{26, 0, 0})->Apply(PerPicture);
BENCHMARK_CAPTURE(Walk, Railway, 13201)->Apply(PerPicture);
BENCHMARK_CAPTURE(Walk, Forum, 14001)->Apply(PerPicture);
BENCHMARK_CAPTURE(Walk, SongHouse, 20101)->Apply(PerPicture);
BENCHMARK_CAPTURE(Walk, SongRoom, 20201)->Apply(PerPicture);
BENCHMARK_CAPTURE(Walk, LanternHall, 30101)->Apply(PerPicture);
BENCHMARK_CAPTURE(Walk, PumpkinLane, 50101)->Apply(PerPicture);

}  // namespace
}  // namespace Zorvan
