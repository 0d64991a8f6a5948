/*
 * Answers the base button's questions about the Expo through ZivazExpoUtils, and opens the view of
 * the stamp card it is handed.
 */
#include "app/events/expo/tutorial/SideMenuExpoBinderButton.h"

#include "app/economy/rewards/StampCardView.h"
#include "app/events/expo/ZivazExpoUtils.h"
#include "app/masterdata/tables/RewardTables.h"
#include "app/ui/views/ViewManager.h"

namespace Zorvan {

bool SideMenuExpoBinderButton::IsExpoOpen() const {
  return ZivazExpoUtils::IsExpoOpen();
}

// Empty when there is no master stamp card, so the result must be checked.
std::optional<std::int32_t> SideMenuExpoBinderButton::StampCardMasterItemId() const {
  const MasterStampCard* card = ZivazExpoUtils::TryGetMasterStampCard();
  return card ? std::optional(card->ItemId) : std::nullopt;
}

Task<> SideMenuExpoBinderButton::ShowStampCardAsync(Box<StampCard> card) {
  co_await viewManager().AddViewAsync<StampCardView>({.StampCard = *card});
}

}  // namespace Zorvan
