/*
 * Turns push messages about friend requests into notices inside the app. Both entry points check
 * that the message has what they need, then go through TellOfFriends, which refreshes an open
 * friend view and shows a notice. A tap on the notice hands its kind to NotificationManager.
 */
#include "app/social/friends/FriendRequestNotice.h"

#include <string>
#include <utility>

#include "app/social/SocialTexts.h"
#include "app/social/friends/FriendView.h"
#include "app/social/notifications/ArrivalNotice.h"
#include "app/social/notifications/NotificationManager.h"
#include "app/ui/global/GlobalUIManager.h"
#include "engine/device/DeviceNotifications.h"

namespace Zorvan {

namespace {

// The tap handler keeps the bare pointer, so kind has to outlive the notice, as a string constant
// does.
void TellOfFriends(std::string title, std::string text, const char* kind) {
  FriendView::LookAgainIfOpen();
  ArrivalNotice{.Title = std::move(title),
                .Text = std::move(text),
                .Kind = kind,
                .OnTap = [kind] { NotificationManager::HandleNotification(kind); }}
      .Show();
}

}  // namespace

void FriendRequestNotice::Show(const PushMessage& message) {
  const std::string* name = message.Find("name");
  // Without a name there is nothing to say, so the menu gets no mark either.
  if (!name) return;
  GlobalUIManager::Current().ShowMenuNotice(true);
  TellOfFriends(Texts::FriendRequestArrivedTitleText(), Texts::FriendRequestArrivedText({*name}),
                KIND);
}

// Takes its texts ready-made from the message's visible part and leaves the menu's mark alone.
void FriendRequestNotice::ShowApproved(const PushMessage& message) {
  if (!message.Visible) return;
  TellOfFriends(message.Visible->Title, message.Visible->Body,
                NotificationManager::USER_MYROOM_INVITE);
}

}  // namespace Zorvan
