/*
 * Drives the progress dialogs and the bar through stepped time and simulated touches, and checks
 * what a user would see and hear. The download dialog is followed from its first byte to its
 * closing, its tips are turned by time and by finger, and the bar is watched between two frames.
 * Closing takes time, so those tests keep the returned task and wait for the end.
 */
#include "app/text/UserLanguage.h"
#include "app/ui/progress/MiniProgressDialog.h"
#include "app/ui/progress/ProgressBar.h"
#include "app/ui/progress/ProgressDialog.h"
#include "app/ui/sound/Se.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/window/Screen.h"
#include "tests/support/ScreenTest.h"
#include "tests/support/Soon.h"
#include "tour/ScreenRest.h"

namespace Zorvan {
namespace {

class ProgressTest : public ScreenTest {};

TEST_F(ProgressTest, ADownloadIsCountedInMegabytesAndCelebratedOnce) {
  ProgressDialog* dialog = ProgressDialog::Open(EnumAbdlTipsSceneType::FIRST_DL);
  // 10 << 20 is 10485760 bytes and reads as 10.00MB, so a megabyte is 1 << 20 bytes here.
  dialog->UpdateLoadingText(0, 10 << 20);
  EXPECT_EQ(TextOf("loadingText"), "ダウンロード中 (0.00MB /10.00MB)");
  Step(0.5);
  Sounds.clear();
  // The full size is reported three times, yet the sound may come only once.
  for (int i = 0; i < 3; ++i) {
    dialog->UpdateLoadingText(10 << 20, 10 << 20);
    Step(0.5);
  }
  EXPECT_EQ(Sounds, std::vector<std::string>{Se::Ok});
  const auto closed = dialog->CloseDialogAsync();
  EXPECT_TRUE(Dialogs().IsOpenDialog());
  EXPECT_SOON(*this, !Dialogs().IsOpenDialog());

  struct {
    std::int64_t Bytes;
    // A single byte is far less than 0.01 MB but still shows as 0.01, so a small size never looks
    // like nothing.
    const char* Text;
  } cases[] = {{1, "0.01"}, {1 << 20, "1.00"}, {5 << 20, "5.00"}};
  for (const auto& size : cases) EXPECT_EQ(Megabytes::ToDisplay(size.Bytes), size.Text);
}

TEST_F(ProgressTest, TheTipsTurnByThemselvesAndBySwipesButNotUnderAFinger) {
  ProgressDialog::Open(EnumAbdlTipsSceneType::FIRST_DL);
  Step(1);
  auto* pager = Find<Pager>("selectCircle");
  ASSERT_EQ(pager->Count(), 3);
  std::vector<int> pages;
  // The waits end 6, 11 and 16 seconds after opening, one turn in each, and the third turn wraps
  // from the last page to 0.
  for (int i = 0; i < 3; ++i) {
    Step(5);
    pages.push_back(pager->SelectedIndex());
  }
  EXPECT_EQ(pages, (std::vector<int>{1, 2, 0}));

  // Dragging right goes back and wraps from page 0 to 2, 99 to the left is too short to turn, and
  // 250 to the left goes on from 2 to 0.
  Drag("tipsList", {150, 0});
  EXPECT_EQ(pager->SelectedIndex(), 2);
  Drag("tipsList", {-99, 0});
  EXPECT_EQ(pager->SelectedIndex(), 2);
  Drag("tipsList", {-250, 0});
  EXPECT_EQ(pager->SelectedIndex(), 0);

  // The finger rests for 12 seconds, long enough for two turns. The five seconds count anew once
  // it is lifted, so 5.1 more give exactly one turn.
  Input::Current().FeedTouch(0, TouchPhase::Began, {500, 900});
  Step(12);
  EXPECT_EQ(pager->SelectedIndex(), 0);
  Input::Current().FeedTouch(0, TouchPhase::Ended, {500, 900});
  Step(5.1);
  EXPECT_EQ(pager->SelectedIndex(), 1);
}

TEST_F(ProgressTest, EveryTipHasRoomForItsWords) {
  for (const auto& [width, height] : {std::pair(1080, 1920), std::pair(1920, 1080)}) {
    Screen::Current().Resize(width, height);
    for (const SystemLanguage language : {SystemLanguage::Japanese, SystemLanguage::English}) {
      UserLanguage().Set(language);
      ProgressDialog::Open(EnumAbdlTipsSceneType::ADD_DL);
      AwaitRest(*this);
      auto* list = Find<TipsLoopList>("tipsList");
      for (int tip = 0; tip < std::ssize(list->Rows()); ++tip) {
        list->ScrollTo(tip);
        Frames(2);
        const auto* words = list->ItemOf(tip)->GetInChildren<Text>();
        EXPECT_GE(words->Rect()->WorldRect().Y, list->Viewport()->WorldRect().Y - 1)
            << words->GetText() << " on " << width;
      }
      Dialogs().CloseDialog();
      AwaitRest(*this);
    }
  }
}

TEST_F(ProgressTest, TheBarGlidesForwardAndFollowsBackwardsAtOnce) {
  auto* bar = CreateWidget<ProgressBar>("bar", Canvas::Create("Screen")->Owner());
  bar->SetProgress(0.5f);
  Step();
  const float first = bar->Value();
  EXPECT_GT(first, 0);
  Step(1);
  const float half = bar->Value();
  EXPECT_GT(half, first);
  // On the way down one frame is enough to fall below half the old value, while the way up took
  // several.
  bar->SetProgress(0.1f);
  Step();
  EXPECT_LT(bar->Value(), half / 2);
  bar->SetProgress(1);
  EXPECT_SOON(*this, bar->Value() == 1);
  // Hiding the bar empties it, so its next use starts from 0.
  bar->SetActive(false);
  EXPECT_EQ(bar->Value(), 0);
}

TEST_F(ProgressTest, TheSmallDialogLeavesTheScreen) {
  MiniProgressDialog* dialog = MiniProgressDialog::Open();
  AwaitRest(*this);
  const auto closed = dialog->CloseDialogAsync();
  Step(0.3);
  EXPECT_TRUE(closed.IsPending());
  EXPECT_SOON(*this, !closed.IsPending());
  EXPECT_FALSE(Dialogs().IsOpenDialog());
}

}  // namespace
}  // namespace Zorvan
