#pragma once

#include "app/social/rows/UserScrollItemBase.h"
#include "app/ui/gestures/UIButton.h"

namespace Zorvan {

// Somebody whom the user has asked to be a friend; the request can be taken back.
class UserScrollItemRequest : public UserScrollItemBase {
 protected:
  void OnCreate() override;

 private:
  static Task<> CancelRequestAsync(UserScrollData row);

  ELEMENT(UIButton, _buttonSelfPanel);
  ELEMENT(Button, _cancelButon);
};

}  // namespace Zorvan
