/*
 * Declares a dialog that lists users and hands the chosen one to a callback from its Argument.
 */
#pragma once

#include <functional>
#include <vector>

#include "app/social/rows/UserScrollItemNewFollow.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/lists/LoopList.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Who is here. A row opens that user's profile.
class UserListDialog : public BaseDialog<UserListDialog> {
 public:
  struct Argument {
    std::vector<Global::UserData> UserDataList;
    // May be empty; a tap on a row then does nothing.
    std::function<void(const Global::UserData&)> OnSelectedUser;
  };

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

  // Called by the row buttons with the data their row holds at that moment. It leaves the dialog
  // open.
  void OnSelectUserScrollData(const Global::UserData& data);

 protected:
  void Initialize(const Argument& argument);
  bool CanCloseByBackKey() const override { return true; }

 private:
  // A copy, since taps need the callback long after Initialize has returned.
  Argument _argument;

  ELEMENT(Text, _countText);
  ELEMENT(LoopList<UserScrollItemNewFollow>, _scroll);
  ELEMENT(Button, _closeButton);
};

}  // namespace Zorvan
