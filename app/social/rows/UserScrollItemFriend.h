#pragma once

#include "app/social/rows/UserScrollItemBase.h"
#include "app/ui/gestures/UIButton.h"

namespace Zorvan {

// A friend, with the way into their room while that is open to the user.
class UserScrollItemFriend : public UserScrollItemBase {
 protected:
  void OnCreate() override;
  void OnUpdateItemData(const UserScrollData& data) override;

 private:
  void ShowRoom(bool isOpen);
  void OnClickJoinRoom();

  ELEMENT(UIButton, _buttonSelfPanel);
  ELEMENT(Text, _roomPublic);
  ELEMENT(SceneObject, _roomPublicFrame);
  ELEMENT(Button, _buttonJoinRoom);
};

}  // namespace Zorvan
