/*
 * Compares a frame of a small room in silence with the same frame while a song plays, its words
 * are drawn to a texture and a voice is fed to the player. Setup builds the room and, for the
 * song, starts the player and runs it for a while. Each timed round then feeds the microphone,
 * runs a frame and records the draw calls.
 */
#include <benchmark/benchmark.h>

#include <chrono>

#include "engine/core/App.h"
#include "engine/core/SceneManager.h"
#include "engine/karaoke/JSKaraokePlayer.h"
#include "engine/karaoke/KaraokeLibrary.h"
#include "engine/platform/InProject.h"
#include "engine/platform/Platform.h"
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/WorldPicture.h"
#include "engine/singing/Singer.h"
#include "engine/store/ReadFile.h"
#include "engine/json/Json.h"
#include "engine/window/Screen.h"
#include "tests/bench/Rounds.h"

namespace Zorvan {
namespace {

std::string SongFile(const std::string& end) {
  return ReadFile(InBundles("/Default/Android/Songs/1004.") + end).value();
}

// What a song costs the main thread in a frame, with its words on a screen in the room and a
// singer who is marked: at most 1 ms more than the same room in silence.
void Frame(benchmark::State& state) {
  const bool isSinging = state.range(0) == 1;
  App app;
  const App::Scope scope(app);
  app.Time().SetManual();
  PlatformOptions options;
  options.HttpHandler = [](const HttpRequest& request) {
    return HttpResponse::Answer(200, SongFile(request.Url.substr(request.Url.rfind('/') + 1)));
  };
  Platform::Install(app, options);
  Screen::Current().Resize(360, 640);
  SceneObject::Create("eye")->Add<Camera>();
  auto* words = SceneObject::Create("words")->Add<Camera>();
  words->Owner()->Layer = 5;
  // This camera sees layer 5 alone, and the words are put on that layer below. Its target must
  // exist before the screen's material takes it.
  words->CullingMask = 1 << 5;
  words->Clear = CameraClear::Color;
  words->Target = RenderTexture::Create(1280, 720);
  SceneObject* screen = SceneObject::Create("screen");
  screen->SetPosition({0, 0, 4});
  auto material = Material::Create("Unlit");
  material->SetRenderTexture("_MainTex", words->Target);
  screen->Add<MeshRenderer>(Mesh::Quad(), material);
  auto* player = SceneObject::Create("player")->Add<JSKaraokePlayer>();
  const auto frame = [&] {
    app.Time().Advance(1 / 60.0);
    app.RunFrame();
  };

  // Static, so the voice is sung once for all runs of this function, and outside the timed part.
  static const std::vector<float> voice =
      Sing(NotesOf(FromJson<SongSheet>(SongFile("telop.json"))), SingingVoice::High);
  std::size_t sung = 0;
  if (isSinging) {
    const Task<bool> start = player->StartPlayer(
        {.MusicUrl = "http://song/ogg", .TelopUrl = "http://song/telop.json",
         .ExampleUrl = "http://song/example.json"}, true, 0, 0, 1);
    while (start.IsPending()) frame();
    start.Result();
    SceneObject* telop = player->TelopObject();
    telop->SetParent(words->Owner(), false);
    telop->SetLocalPosition({0, 0, 10});
    for (SceneObject* part : telop->Descendants(true)) part->Layer = 5;
    player->Play();
    // 600 frames are ten seconds of the song, so the timed rounds don't begin at its start.
    for (int i = 0; i < 600; ++i) frame();
  }
  for (auto _ : state) {
    const auto began = std::chrono::steady_clock::now();
    if (isSinging) {
      // Three blocks are 768 samples a frame, or 46,080 a second. When less than a further block
      // is left, the frames go on without input.
      for (int block = 0; block < 3 && sung + 256 < voice.size(); ++block, sung += 256)
        player->SetMicInputPCMData(std::span(voice).subspan(sung, 256));
    }
    frame();
    WorldPicture::Current().Record();
    state.SetIterationTime(
        std::chrono::duration<double>(std::chrono::steady_clock::now() - began).count());
  }
}
BENCHMARK(Frame)->Name("Karaoke/Frame")->Arg(0)->Arg(1)->UseManualTime()->Unit(
    benchmark::kMicrosecond)->Iterations(Rounds(3000));

}  // namespace
}  // namespace Zorvan
