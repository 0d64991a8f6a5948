#pragma once

#include "app/social/friends/FriendScrollController.h"
#include "app/ui/sidemenu/SideMenuViewBase.h"
#include "app/ui/views/ViewClass.h"

namespace Zorvan {

// The friend list and the way to the user search. It leads back to the side menu.
//   co_await viewManager().ChangeViewAsync<FriendView>();
class FriendView : public SideMenuViewBase, public DeeplinkRejectingView {
 public:
  // When the app is told of friends: who has the list before them sees it there, too.
  static void LookAgainIfOpen();
  Task<> LookAgainAsync(bool isAtRequests) {
    return _friendScrollController->LookAgainAsync(isAtRequests);
  }

 protected:
  void OnCreate() override;
  Task<> InitAsync(CancelToken token);

 private:
  Task<> SearchAsync();

  ELEMENT(FriendScrollController, _friendScrollController);
  ELEMENT(Button, _newFriendButton);
};

}  // namespace Zorvan
