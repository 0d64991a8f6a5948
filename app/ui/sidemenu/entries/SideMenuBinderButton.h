#pragma once

#include <optional>

#include "app/ui/sidemenu/SideMenuButtonBase.h"
#include "engine/record/Box.h"

namespace Zorvan {

struct ItemDetails;
struct StampCard;

// The Expo's stamp card, for those who own one. The Expo derives its entry from this and says when
// it is open, which item the card is and how a card is shown.
class SideMenuBinderButton : public SideMenuButtonBase {
 protected:
  virtual bool IsExpoOpen() const = 0;
  virtual std::optional<std::int32_t> StampCardMasterItemId() const = 0;
  virtual Task<> ShowStampCardAsync(Box<StampCard> card) = 0;

  void OnInitialize() override;
  Task<> OnPressedAsync() override;
  Task<> OpenAsync() override { return ShowStampCardAsync(_card); }

 private:
  void LookForStampCard();

  Box<ItemDetails> _stampCardItemDetails;
  Box<StampCard> _card;
  Subscription _inventory;
};

}  // namespace Zorvan
