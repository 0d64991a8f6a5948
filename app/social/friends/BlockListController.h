#pragma once

#include "app/social/SocialTexts.h"
#include "app/social/rows/UserScrollItemNewFollow.h"
#include "app/ui/lists/ListNotice.h"
#include "app/ui/lists/LoopList.h"
#include "app/ui/settings/SettingPage.h"

namespace Zorvan {

// The settings' page of blocked users. The server knows no blocking, so its list stays empty and no
// row of the settings leads here.
class BlockListController : public SettingPage {
 protected:
  void OnCreate() override {
    SetUpPage(Texts::BlockListText);
    ListNotice::Show(_scrollRect->Owner(), ListState::Empty, {Texts::NoBlockedUserText, "shield"});
  }

 private:
  ELEMENT(LoopList<UserScrollItemNewFollow>, _scrollRect);
};

}  // namespace Zorvan
