/*
 * Hooks friends and invitations into the app in one call: two side menu entries, a settings page,
 * a step on arrival at home and the openers of two shared screens. The openers translate the
 * parameters given to SharedScreen into the arguments of UserDialog and UserListDialog, so whoever
 * asks for a profile or a list depends only on the parameter type.
 */
#include "app/social/friends/FriendsFeature.h"

#include "app/core/MainSystem.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/room/myroom/Homecoming.h"
#include "app/social/friends/BlockListController.h"
#include "app/social/friends/SideMenuFriendButton.h"
#include "app/social/invite/FriendInviteUtility.h"
#include "app/social/invite/SideMenuInviteButton.h"
#include "app/social/profile/UserDialog.h"
#include "app/social/profile/UserListDialog.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/screens/SharedScreens.h"
#include "app/ui/settings/SettingExtensions.h"
#include "app/ui/sidemenu/GlobalSideMenuPanel.h"

namespace Zorvan {

namespace {

// The user id comes from the live session and stays empty for a character its member manager
// doesn't find. The other fields come from the profile row, so such a character still gets a name
// and a picture.
Global::UserData ToUser(const CharacterGetProfileList& row) {
  const auto* member =
      LiveSessionManager::Instance()->MemberManager().TryGetMember(row.CharacterId.Str());
  return {.UserId = member ? member->userIdValue() : "",
          .CharacterId = row.CharacterId.Str(),
          .UserName = row.CharacterPublicProfile->CharacterName.Str(),
          .UserThumbnailAddress = row.CharacterPublicProfile->IconPath.Str(),
          .Description = row.CharacterPublicProfile->Profile.Str()};
}

Task<> ShowProfileAsync(UserProfileParam param) {
  co_await UserDialog::OpenAsync({.CharacterId = param.CharacterId,
                                  .UseLiveStatus = param.UseLiveStatus,
                                  .IsDisplayPresentBtn = param.IsDisplayPresentBtn});
}

Task<> ShowListAsync(UserListParam param) {
  std::vector<Global::UserData> users;
  // Keeps the order of the profiles; no profiles give an empty list, and the dialog opens all the
  // same.
  for (const CharacterGetProfileList& row : param.Profiles) users.push_back(ToUser(row));
  co_await UserListDialog::OpenAsync({.UserDataList = std::move(users)});
}

}  // namespace

void AddFriendsFeature(MainSystem& mainSystem) {
  GlobalSideMenuPanel& menu = mainSystem.GlobalUIManager->SideMenu();
  menu.AddEntry<SideMenuFriendButton>(
      {.Icon = "people", .Caption = Texts::FriendButtonText, .Place = 60});
  menu.AddEntry<SideMenuInviteButton>(
      {.Icon = "person-add", .Caption = Texts::InviteButtonText, .Place = 70});
  SettingExtensions::Current().AddPage<BlockListController>();
  // Can be added unconditionally, since the function returns without a call when no inviter is
  // stored.
  Homecoming::Add(Homecoming::Moment::Arrival, FriendInviteUtility::SendInviteFriendRequest);
  SharedScreen<UserProfileParam>::Provide(ShowProfileAsync);
  SharedScreen<UserListParam>::Provide(ShowListAsync);
}

}  // namespace Zorvan
