#pragma once

#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/progress/DownloadProgress.h"

namespace Zorvan {

// A download at the lower edge of the screen.
class MiniProgressDialog : public BaseDialog<MiniProgressDialog> {
 public:
  void UpdateLoadingText(std::int64_t downloaded, std::int64_t total) {
    _download->Show(downloaded, total);
  }
  // Goes at once.
  void CloseDialog();
  // Slides off the screen first.
  Task<> CloseDialogAsync();
  // Makes room for the dialog below a menu, or gives it back.
  static void MoveCreateMenuUi(RectTransform* createMenu, bool isUp);

 protected:
  void Initialize();

 private:
  ELEMENT(DownloadProgress, _download);
};

}  // namespace Zorvan
