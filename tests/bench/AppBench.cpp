#include <benchmark/benchmark.h>

#include "app/ZorvanApp.h"
#include "city/City.h"
#include "city/content/CityContent.h"
#include "engine/drive/AppDriver.h"
#include "engine/platform/InProject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/GridLayoutGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/ScreenPicture.h"
#include "engine/ui/Text.h"
#include "engine/ui/Theme.h"

namespace Zorvan {
namespace {

// From the icon to the first picture: under 1 s with the start of the process. A test that boots
// the whole app pays the same without the picture: under 50 ms.
void Start(benchmark::State& state) {
  City city({.Content = CityContent::Load(InProject("/city")), .AssetBuilds = InBundles()});
  PlatformOptions options;
  city.Connect(options);
  for (auto _ : state) {
    AppDriver driver(options);
    ZorvanApp::Start({.APIUrl = "http://city.test", .S3Url = "http://city.test"});
    driver.Step();
    if (state.range(0)) ScreenPicture::Current().Update();
    driver.GetApp().Close();
  }
}
BENCHMARK(Start)->Name("App/Start")->Arg(0)->Unit(benchmark::kMillisecond);
BENCHMARK(Start)->Name("App/FirstPicture")->Arg(1)->Unit(benchmark::kMillisecond);

// A screen with 40 texts.
std::vector<Text*> MakeScreen() {
  SceneObject* canvas = Canvas::Create("Screen")->Owner();
  canvas->Add<GridLayoutGroup>()->CellSize = {500, 90};
  std::vector<Text*> texts;
  for (int i = 0; i < 40; ++i) {
    texts.push_back(CreateUi("text", canvas)->Add<Text>());
    texts.back()->SetText("街のあかり " + std::to_string(i));
  }
  return texts;
}

// Only what changes is drawn: a still screen costs next to nothing.
void Redraw(benchmark::State& state) {
  AppDriver driver;
  const std::vector<Text*> texts = MakeScreen();
  driver.Frames(2);
  ScreenPicture::Current().Update();
  int round = 0;
  for (auto _ : state) {
    ++round;
    for (int i = 0; i < state.range(0); ++i)
      texts[i]->SetText("夜のうた " + std::to_string(round + i));
    driver.Step();
    ScreenPicture::Current().Update();
  }
}
BENCHMARK(Redraw)
    ->Name("Screen/ChangedTexts")
    ->Arg(0)
    ->Arg(1)
    ->Arg(40)
    ->Unit(benchmark::kMicrosecond);

// The dearest frame that is common: a dialog opens over the screen, and every pixel changes.
void OpenDialog(benchmark::State& state) {
  AppDriver driver;
  MakeScreen();
  SceneObject* dialog = Canvas::Create("Dialog", 1)->Owner();
  auto* shade = CreateUi("shade", dialog)->Add<Image>();
  shade->Rect()->Stretch();
  auto* card = CreateUi("card", dialog)->Add<Image>();
  card->Rect()->SetSize({880, 700});
  Theme::StyleCard(card);
  auto* group = card->Owner()->Add<CanvasGroup>();
  driver.Frames(2);
  int round = 0;
  for (auto _ : state) {
    const float way = static_cast<float>(++round % 20) / 20;
    shade->SetColor(Theme::Current().Shade.WithAlpha(way / 2));
    group->Alpha = way;
    card->Owner()->SetLocalScale(Vector3::One() * (0.9f + way / 10));
    driver.Step();
    ScreenPicture::Current().Update();
  }
}
BENCHMARK(OpenDialog)->Name("Screen/OpenDialog")->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Zorvan
