/*
 * Opens the friend list and chooses what the button's badge shows. A joinable room is looked up
 * first and wins with "!"; without one, waiting requests set the plain mark. The badge and the
 * notice on the menu button share HasPendingRequestsAsync for their answer.
 */
#include "app/social/friends/SideMenuFriendButton.h"

#include "app/api/facade/NetworkClientContact.h"
#include "app/api/facade/NetworkClientMyroom.h"
#include "app/api/ops/contact/ContactRecords.h"
#include "app/api/ops/myroom/MyroomVisitRecords.h"
#include "app/social/friends/FriendView.h"
#include "app/ui/global/GlobalUIManager.h"

namespace Zorvan {

Task<> SideMenuFriendButton::OpenAsync() {
  return OpenViewAsync<FriendView>();
}

Task<> SideMenuFriendButton::UpdateNoticeIconAsync() {
  // Cleared before the first wait, so an old mark doesn't stand while the answers are on their
  // way.
  _noticeBadge->SetMark(false);
  const auto rooms = co_await NetworkClientMyroom::Current().RequestMyRoomPublicGetJoinableList(
      0, 1000, LifeToken(), RequestLevel::Notice);
  if (!rooms.empty()) co_return _noticeBadge->SetSign("!");

  const bool isPending = co_await HasPendingRequestsAsync();
  // The contact calls take no life token, so the button may be gone when they return.
  if (IsDestroyed()) co_return;
  GlobalUIManager::Current().ShowMenuNotice(isPending);
  if (isPending) _noticeBadge->SetMark(true);
}

Task<> SideMenuFriendButton::UpdateMenuNoticeAsync() {
  const bool isPending = co_await HasPendingRequestsAsync();
  if (!IsDestroyed()) GlobalUIManager::Current().ShowMenuNotice(isPending);
}

// A call that fails only drops its own share.
Task<bool> SideMenuFriendButton::HasPendingRequestsAsync() {
  // Two waiting approvals give true even if the second call is canceled; only a sum of 0 gives
  // false.
  std::int64_t pending = 0;
  try {
    const auto waiting = co_await NetworkClientContact::Current().RequestContactPendingApprovalList(
        0, RequestLevel::Notice);
    pending += static_cast<std::int64_t>(waiting.size());
  } catch (const Canceled&) {
  }
  try {
    const auto total =
        co_await NetworkClientContact::Current().RequestContactTotalRequestCountAsync(
            RequestLevel::Notice);
    pending += total.TotalRequestCount;
  } catch (const Canceled&) {
  }
  co_return pending > 0;
}

}  // namespace Zorvan
