/*
 * Declares a dialog that takes its notices as an argument, lists them as rows and leaves the
 * reading of one to a second dialog.
 */
#pragma once

#include "app/api/ops/system/SystemInformation.h"
#include "app/startup/menu/NewsItem.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/lists/LoopList.h"
#include "engine/ui/Button.h"

namespace Zorvan {

// The notices of the operator; a tap on one opens its text.
class NewsDialog : public BaseDialog<NewsDialog> {
 public:
  struct Argument {
    List<SystemInformations> News;
  };

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);
  bool CanCloseByBackKey() const override { return true; }
  bool SuspendsBackActions() const override { return true; }

 private:
  // Static, so the request doesn't depend on this dialog, which the user may close before the
  // answer comes.
  static Task<> ReadAsync(std::int64_t id);

  ELEMENT(Text, _title);
  ELEMENT(LoopList<NewsItem>, _newsList);
  ELEMENT(Button, _closeButton);
};

}  // namespace Zorvan
