/*
 * Scrolls a list of song rows up and down and times each frame together with its drawing, for
 * lists of 100 to 1,000,000 rows. The list is filled once before the timing starts. Each pass then
 * shifts the content, steps the app and updates the screen picture, so the times of the three
 * sizes can be compared directly.
 */
#include <benchmark/benchmark.h>

#include "app/ui/lists/LoopList.h"
#include "engine/drive/AppDriver.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ScreenPicture.h"
#include "engine/ui/Text.h"

namespace Zorvan {
namespace {

struct SongRow {
  std::string Title;
  std::string Singer;
  bool operator==(const SongRow&) const = default;
};

class SongItem : public ScrollItemBase<SongRow> {
 protected:
  void OnUpdateItemData(const SongRow& row) override {
    _titleText->SetText(row.Title);
    _singerText->SetText(row.Singer);
  }

 private:
  ELEMENT(Text, _titleText);
  ELEMENT(Text, _singerText);
  ELEMENT(Button, _singButton);
};

// A frame of fast scrolling, drawing included, costs the same however long the list is.
void ScrollFrame(benchmark::State& state) {
  AppDriver driver;
  auto* list = CreateWidget<LoopList<SongItem>>("songList", Canvas::Create("Screen")->Owner());
  RectTransform::Of(list->Owner())->SetSize({1000, 1600});
  std::vector<SongRow> rows;
  for (int i = 0; i < state.range(0); ++i) {
    rows.push_back({"Song " + std::to_string(i), "Singer " + std::to_string(i % 97)});
  }
  list->Refill(std::move(rows));
  driver.Frames(2);
  float way = 60;
  for (auto _ : state) {
    const float part = list->ScrolledPart();
    // Turns round at either end, so that the list keeps moving however many iterations the library
    // asks for. Between the ends the last direction holds.
    if (part >= 1) way = -60;
    if (part <= 0) way = 60;
    list->ShiftContent({0, way});
    driver.Step();
    ScreenPicture::Current().Update();
  }
}
BENCHMARK(ScrollFrame)
    ->Name("List/ScrollFrame")
    ->Arg(100)
    ->Arg(10'000)
    ->Arg(1'000'000)
    ->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Zorvan
