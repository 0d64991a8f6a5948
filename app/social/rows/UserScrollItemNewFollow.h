#pragma once

#include "app/social/rows/UserScrollItemBase.h"
#include "engine/ui/Button.h"

namespace Zorvan {

// Anybody, with a mark on those who are friends already.
class UserScrollItemNewFollow : public UserScrollItemBase {
 protected:
  void OnCreate() override;
  void OnUpdateItemData(const UserScrollData& data) override;

 private:
  OPTIONAL_ELEMENT(Button, _buttonProfile);
  ELEMENT(SceneObject, _friendIcon);
  ELEMENT(Text, _friendText);
};

}  // namespace Zorvan
