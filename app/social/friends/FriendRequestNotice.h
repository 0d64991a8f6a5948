#pragma once

namespace Zorvan {

struct PushMessage;

// Somebody wants to be a friend: a message and a mark on the menu say so, and the desktop does
// while the app is out of sight. The city holds back whoever asks again and again.
namespace FriendRequestNotice {

inline constexpr const char* KIND = "FriendRequest";

void Show(const PushMessage& message);

// For whoever has asked: the other one has said yes.
inline constexpr const char* APPROVED_KIND = "FriendRequestApproved";

void ShowApproved(const PushMessage& message);

}  // namespace FriendRequestNotice

}  // namespace Zorvan
