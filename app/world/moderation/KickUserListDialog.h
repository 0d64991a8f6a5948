#pragma once

#include "app/world/moderation/UserSelectDialogBase.h"

namespace Zorvan {

// Removes users from an event. It lists all who are in the area, in whichever session: the city
// names them on the moderator channel.
class KickUserListDialog : public UserSelectDialogBase<KickUserListDialog> {
 public:
  struct Argument {
    // Empty outside a forum event: the users are then sent away but not banned.
    std::string ForumEventId;
  };

 protected:
  void Initialize(const Argument& argument);

 private:
  Task<> DiscoverUserAsync(CancelToken token);
  Task<> OnReceivedReply(std::string userId, std::string characterId, CancelToken token);
  void OnConfirmButtonClicked() override { KickAsync().Forget(); }
  Task<> KickAsync();

  std::string _forumEventId;
};

}  // namespace Zorvan
