#pragma once

#include "app/social/rows/UserScrollItemBase.h"
#include "app/ui/sound/Se.h"
#include "engine/ui/Button.h"

namespace Zorvan {

// Only shows a user: its buttons lead nowhere.
class UserScrollItemGroupInvite : public UserScrollItemBase {
 protected:
  void OnCreate() override {
    if (_buttonProfile) _buttonProfile->AddClickSeEvent(Se::Ok);
  }

 private:
  OPTIONAL_ELEMENT(Button, _buttonProfile);
  OPTIONAL_ELEMENT(Button, _buttonGroupInvite);
};

}  // namespace Zorvan
