#pragma once

#include "app/world/moderation/UserSelectDialogBase.h"

namespace Zorvan {

// The first step of a transfer: whom.
class TransferUserSelectDialog : public UserSelectDialogBase<TransferUserSelectDialog> {
 public:
  struct UserPublicInfo {
    std::string UserId;
    std::string CharacterId;
    std::string Username;
  };

  // The session's members by name; outside a session, the player.
  static std::vector<UserPublicInfo> GetUserPublicInfoCollection();

 protected:
  void Initialize();

 private:
  Task<> InitializeAsync(CancelToken token);
  void OnConfirmButtonClicked() override { ChooseAreaAsync().Forget(); }
  Task<> ChooseAreaAsync();
};

}  // namespace Zorvan
