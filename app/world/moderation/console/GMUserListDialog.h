/*
 * The dialog for the console's list of users, which it receives and does not gather itself. The
 * first list comes in the argument, later ones through an optional stream. The argument does not
 * own that stream, which must still exist when Initialize subscribes to it.
 */
#pragma once

#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/lists/LoopList.h"
#include "app/world/moderation/console/GMUserScrollItem.h"
#include "engine/core/Stream.h"

namespace Zorvan {

class GMUserListDialog : public BaseDialog<GMUserListDialog> {
 public:
  using Users = std::vector<GMUserScrollData>;
  struct Argument {
    Users UserDataList;
    // Lists that take its place later; may be none.
    Stream<Users>* OnUpdateList = nullptr;
  };

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);
  bool CanCloseByBackKey() const override { return true; }

 private:
  void OnUpdateList(const Users& updated);

  ELEMENT(Text, _countText);
  ELEMENT(LoopList<GMUserScrollItem>, _scroll);
  ELEMENT(Button, _closeButton);
};

}  // namespace Zorvan
