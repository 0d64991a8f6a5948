/*
 * Shows the words of the songs in the master data side by side on one canvas, for four pictures:
 * the titles, then a first, a middle and a last line. Each WordsOfASong has a camera that draws
 * its text into a texture, and Hang puts that texture into a cell of a grid. After that only
 * playTime is changed, which TurnTo works out from the times of a line.
 */
#include <memory>
#include <vector>

#include "app/karaoke/engine/KaraokeUtility.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterKaraokeSongController.h"
#include "app/ui/layout/UiLayers.h"
#include "engine/karaoke/JSRexText.h"
#include "engine/render/Camera.h"
#include "engine/render/RenderImage.h"
#include "engine/render/RenderTexture.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/SingingSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {

constexpr int Columns = 2, Rows = 7;
constexpr int PictureWidth = 512, PictureHeight = 288;

// One song's words before a camera of their own, as a karaoke machine shows them.
struct WordsOfASong {
  WordsOfASong(const MasterKaraokeSong& song, int place, Canvas& wall) : Sheet(SheetOf(song)) {
    // Far from each other, so that no camera sees what another looks at.
    auto* camera = SceneObject::Create("Lyric Camera")->Add<Camera>();
    // Place 0 is at -1000, place 2 at -3000.
    camera->Owner()->SetPosition({0, -1000.f * static_cast<float>(place + 1), 0});
    camera->Owner()->Layer = 5;
    camera->Clear = CameraClear::Color;
    camera->Background = Color::Rgb(0x2b2a4a);
    camera->Target = RenderTexture::Create(PictureWidth, PictureHeight);
    Words = SceneObject::Create("Telop")->Add<JSRexText>();
    Words->Show(Sheet, nullptr);
    Words->playTime = 1.5f;
    KaraokeUtility::SetupLyricRenderRoot(Words->Owner(), camera);
    Hang(wall, place, camera->Target);
  }

  static void Hang(Canvas& wall, int place, std::shared_ptr<RenderTexture> picture) {
    const float column = static_cast<float>(place % Columns),
                row = static_cast<float>(place / Columns);
    auto* frame = CreateUi("Song", wall.Owner());
    auto* area = RectTransform::Of(frame);
    // Rows are counted from the top, anchors from the bottom. Place 3 is column 1 and row 1, so it
    // goes from 0.5 to 1 across and from 5/7 to 6/7 upwards. The grid has room for 14 songs.
    area->SetAnchors({column / Columns, 1 - (row + 1) / Rows},
                     {(column + 1) / Columns, 1 - row / Rows});
    area->SetOffsetMin({3, 3});
    area->SetOffsetMax({-3, -3});
    frame->Add<RenderImage>()->SetTarget(std::move(picture));
  }

  // So far into a line that a part of it is sung.
  void TurnTo(int line) {
    const SongLine& words = Sheet.Lines[line];
    // The sheet counts in milliseconds, playTime in seconds. A line from 12000 to 15000 gives
    // 14000, so 14.
    Words->playTime = static_cast<float>(words.At + (words.End - words.At) * 2 / 3) / 1000;
  }

  SongSheet Sheet;
  Ref<JSRexText> Words;
};

}  // namespace

void WordsOfAllSongs(Tour& tour) {
  Visitor& mio = tour.Arrive(10101, Mio);
  std::vector<std::unique_ptr<WordsOfASong>> songs;
  mio.In([&] {
    Canvas* wall = Canvas::Create("Songs", UiLayers::Dialogs);
    // The number of songs so far is the next free place on the wall.
    for (const MasterKaraokeSong* song : MasterDataManager::Current().KaraokeSong->Data())
      songs.push_back(std::make_unique<WordsOfASong>(*song, static_cast<int>(songs.size()), *wall));
  });
  tour.Show("their-titles");
  for (const int part : {0, 1, 2}) {
    for (const auto& song : songs)
      song->TurnTo((static_cast<int>(song->Sheet.Lines.size()) - 1) * part / 2);
    tour.Show(std::string(part == 0 ? "first" : part == 1 ? "middle" : "last") + "-lines");
  }
}

}  // namespace Zorvan
