#pragma once

#include "app/social/rows/UserScrollItemBase.h"
#include "app/ui/gestures/UIButton.h"

namespace Zorvan {

// Somebody who has asked to be the user's friend and waits for the answer.
class UserScrollItemApprovalWait : public UserScrollItemBase {
 protected:
  void OnCreate() override;

 private:
  void SetUp(Button* button, Task<> (*answer)(UserScrollData));
  static Task<> OpenDialogApproveFriend(UserScrollData row);
  static Task<> OpenDialogRejectFriend(UserScrollData row);

  ELEMENT(UIButton, _buttonSelfPanel);
  OPTIONAL_ELEMENT(Button, _approvalBtn);
  OPTIONAL_ELEMENT(Button, _rejectionBtn);
};

}  // namespace Zorvan
