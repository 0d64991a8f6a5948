#pragma once

#include "app/economy/itembox/PresentUserScrollItem.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/lists/PagedList.h"
#include "engine/core/AppStatic.h"

namespace Zorvan {

// The player's friends, to choose whom to give something. It tells its opener of each choice and
// stays open meanwhile.
class PresentUserSelectDialog : public BaseDialog<PresentUserSelectDialog> {
 public:
  using ESelectType = PresentUserChoice;
  struct Argument {
    Callback<void(const PresentUserData&, ESelectType)> OnUserSelected;
  };

  // For trying the list without friends: it then offers whoever has an "a" in their name, often
  // enough to scroll.
  static inline const AppStatic<bool> IsDummyList;

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);
  bool CanCloseByBackKey() const override { return true; }

 private:
  Task<std::vector<PresentUserScrollData>> LoadFriendsAsync(int count, int offset,
                                                            CancelToken token);
  Task<std::vector<PresentUserScrollData>> LoadDummiesAsync(int count, int offset,
                                                            CancelToken token);

  Argument _argument;

  ELEMENT(Text, _titleText);
  ELEMENT(PagedList<PresentUserScrollItem>, _userScroll);
  ELEMENT(Button, _closeButton);
};

}  // namespace Zorvan
