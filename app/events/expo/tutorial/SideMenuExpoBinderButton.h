#pragma once

#include "app/ui/sidemenu/entries/SideMenuBinderButton.h"

namespace Zorvan {

// The menu's entry for the stamps of the Expo.
class SideMenuExpoBinderButton : public SideMenuBinderButton {
 protected:
  bool IsExpoOpen() const override;
  std::optional<std::int32_t> StampCardMasterItemId() const override;
  Task<> ShowStampCardAsync(Box<StampCard> card) override;
};

}  // namespace Zorvan
