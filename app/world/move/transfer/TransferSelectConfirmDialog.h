/*
 * Carries the selected users and the target area into the confirmation dialog and holds the
 * elements that show them. The argument is used up in Initialize; after that the users live in the
 * loop list and the area in a pointer.
 */
#pragma once

#include <vector>

#include "app/ui/dialogs/BaseDialog.h"
#include "app/world/moderation/UserInfoData.h"
#include "app/world/moderation/UserInfoScrollItemObject.h"

namespace Zorvan {

struct MasterArea;

// The last question before a moderator moves users to another area.
class TransferSelectConfirmDialog : public BaseDialog<TransferSelectConfirmDialog> {
 public:
  // Area starts as null but has to be set by the caller, because Initialize reads the record at
  // once.
  struct Argument {
    std::vector<UserInfoData> SelectUserInfoList;
    const MasterArea* Area = nullptr;
  };
  static DialogOptions DefaultOptions() {
    return {.DialogType = EDialogType::Leave, .HasPopUpAnimation = false};
  }

 protected:
  void Initialize(const Argument& argument);
  bool CanCloseByBackKey() const override { return true; }

 private:
  void ShowTexts();
  void DoTransferUser();
  bool TrySendMove(const std::string& userId) const;

  ELEMENT(Text, _titleText);
  ELEMENT(Text, _messageText);
  ELEMENT(Text, _transferTargetText);
  ELEMENT(Text, _areaName);
  ELEMENT(Text, _areaId);
  ELEMENT(Text, _transferUserListText);
  ELEMENT(UserInfoLoopList, _userInfoLoopList);
  ELEMENT(Button, _closeButton);
  ELEMENT(Button, _confirmButton);
  // Not owned. Set in Initialize and read again when the commands are sent.
  const MasterArea* _selectedArea = nullptr;
};

}  // namespace Zorvan
