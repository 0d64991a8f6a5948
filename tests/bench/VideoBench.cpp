/*
 * Times a frame of the main thread, the app's work and the drawing together, with two looping
 * films on screens in the world. The films play in sight, stand still in sight, or play behind the
 * camera. Frames are paced at about 60 a second as in a real app, but only the work is reported
 * and not the wait.
 */
#include <benchmark/benchmark.h>

#include <chrono>
#include <cmath>
#include <thread>

#include "engine/core/App.h"
#include "engine/core/SceneManager.h"
#include "engine/graphics/Texture.h"
#include "engine/platform/Platform.h"
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/WorldPicture.h"
#include "engine/video/VideoPlayer.h"
#include "engine/video/VideoWriter.h"
#include "engine/window/Screen.h"
#include "tests/bench/Rounds.h"

namespace Zorvan {
namespace {

constexpr int Width = 1280, Height = 720, Rate = 30;

// Something moves everywhere, as in a film.
std::shared_ptr<VideoClip> MakeFilm() {
  VideoWriter film(Width, Height, Rate);
  std::vector<Color32> pixels(Width * Height);
  for (int frame = 0; frame < 60; ++frame) {
    for (int i = 0; i < Width * Height; ++i) {
      const int x = i % Width + frame * 3, y = i / Width + frame;
      // Stays between 7 and 247, since 127 is moved by at most 60 twice, so this cast loses only
      // the fraction. The casts of x and y below wrap round at 256 and give repeating ramps.
      const auto light =
          static_cast<std::uint8_t>(127 + 60 * std::sin(x * .02) + 60 * std::sin(y * .03));
      pixels[i] = {light, static_cast<std::uint8_t>(x), static_cast<std::uint8_t>(y), 255};
    }
    Texture picture(Width, Height);
    picture.SetPixels(0, 0, Width, Height, pixels);
    film.AddPicture(picture);
  }
  return VideoClip::FromFile(film.Finish(), "bench");
}

// What two films of 30 pictures a second cost the main thread in a frame: at most 1 ms more than
// two that stand still, and nothing out of sight.
void Frame(benchmark::State& state) {
  App app;
  const App::Scope scope(app);
  Platform::Install(app);
  Screen::Current().Resize(360, 640);
  // Films out of sight play too, so that case 0 shows what playing costs when nobody looks.
  const bool isMoving = state.range(0) != 1, isSeen = state.range(0) > 0;
  SceneObject* eye = SceneObject::Create("eye");
  eye->Add<Camera>();
  // The screens stand at z = 4, so an eye turned towards -z has both behind it.
  if (!isSeen) eye->LookAt({0, 0, -1}, Vector3::Up());
  static const std::shared_ptr<VideoClip> film = MakeFilm();
  for (const float side : {-1.f, 1.f}) {
    SceneObject* screen = SceneObject::Create("screen");
    screen->SetPosition({side, 0, 4});
    auto* player = screen->Add<VideoPlayer>();
    player->ShowOn(screen->Add<MeshRenderer>(Mesh::Quad(), Material::Create("Unlit")));
    // The film lasts 2 seconds, 60 pictures at 30 a second, while 300 frames at this pace take 5.
    player->IsLooping = true;
    player->SetClip(film);
    player->Speed = isMoving ? 1 : 0;
    player->Play();
  }
  const auto frame = [&] {
    app.RunFrame();
    WorldPicture::Current().Draw();
  };
  using Clock = std::chrono::steady_clock;
  auto next = Clock::now();
  const auto wait = [&] {
    // Counts on from the last deadline and not from the present, so that one late frame does not
    // delay those after it.
    next += std::chrono::microseconds(16'667);
    std::this_thread::sleep_until(next);
  };
  // Half a second without timing, so that the start of the players does not count.
  for (int i = 0; i < 30; ++i) {
    frame();
    wait();
  }
  for (auto _ : state) {
    const auto start = Clock::now();
    frame();
    state.SetIterationTime(std::chrono::duration<double>(Clock::now() - start).count());
    wait();
  }
  app.Close();
}
BENCHMARK(Frame)
    ->Name("Video/Frame/720p")
    ->ArgName("0: unseen, 1: still, 2: moving")
    ->DenseRange(0, 2)
    ->Iterations(Rounds(300))
    ->UseManualTime()
    ->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Zorvan
