#pragma once

#include "app/ui/ScreenSwipe.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/lists/Pager.h"
#include "app/ui/progress/DownloadProgress.h"
#include "app/ui/progress/TipsPanel.h"

namespace Zorvan {

// A download with tips to page through meanwhile:
//   ProgressDialog* dialog = ProgressDialog::Open(EnumAbdlTipsSceneType::ADD_DL, true);
//   co_await Download([=](auto downloaded, auto total) { dialog->UpdateLoadingText(downloaded,
//   total); }); co_await dialog->CloseDialogAsync();
class ProgressDialog : public BaseDialog<ProgressDialog> {
 public:
  struct Argument {
    EnumAbdlTipsSceneType SceneType = EnumAbdlTipsSceneType::FIRST_DL;
  };

  static DialogOptions DefaultOptions() {
    return {.DialogType = EDialogType::Leave, .HasPopUpAnimation = false};
  }
  static ProgressDialog* Open(EnumAbdlTipsSceneType sceneType, bool isPriority = false);

  void UpdateLoadingText(std::int64_t downloaded, std::int64_t total) {
    _download->Show(downloaded, total);
  }
  // Leaves a moment to see the full bar.
  Task<> CloseDialogAsync();

 protected:
  void Initialize(const Argument& argument);
  void OnEachFrame() override;

 private:
  // Beyond the last page comes the first.
  void Turn(int pages);
  Task<> ShowTipAsync(int page);

  TUNED(float, _tipsChangeDelay, 5);
  ELEMENT(DownloadProgress, _download);
  ELEMENT(TipsLoopList, _tipsList);
  ELEMENT(Pager, _selectCircle);

  ScreenSwipe _swipe;
  int _tipsIndex = 0;
  float _restSeconds = 0;
};

}  // namespace Zorvan
