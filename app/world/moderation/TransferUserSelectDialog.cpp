/*
 * Builds the list of users to transfer from the live session's members, or from the player alone
 * outside a session, and passes the ticked ones to the area dialog. Each load collects its rows in
 * a local list and swaps them in at the end, so the visible list stays whole while profiles are
 * fetched. Ticks are carried over from the old rows to the new ones.
 */
#include "app/world/moderation/TransferUserSelectDialog.h"

#include "app/api/facade/NetworkClientCharacter.h"
#include "app/api/ops/character/CharacterProfileRecords.h"
#include "app/realtime/RealtimeTexts.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/user/SignedIn.h"
#include "app/world/moderation/TransferAreaSelectDialog.h"

namespace Zorvan {

using UserPublicInfo = TransferUserSelectDialog::UserPublicInfo;

void TransferUserSelectDialog::Initialize() {
  SetUpUsers(Texts::UserSelectText(), Texts::TransferSelectedUserText());
  InitializeAsync(NextLoad()).Forget();
}

std::vector<UserPublicInfo> TransferUserSelectDialog::GetUserPublicInfoCollection() {
  LiveSessionManager& manager = *LiveSessionManager::Instance();
  if (!manager.IsAlreadyJoinedSession()) {
    return {{SignedIn::User().ID(), SignedIn::Character().ID, SignedIn::Character().Name.Value()}};
  }
  std::vector<UserPublicInfo> users;
  for (const auto& member : manager.MemberManager().AllMembers()) {
    users.push_back({member->userIdValue(), member->characterIdValue(), member->userNameValue()});
  }
  std::ranges::stable_sort(users, {}, &UserPublicInfo::Username);
  return users;
}

Task<> TransferUserSelectDialog::InitializeAsync(CancelToken token) {
  token.ThrowIfCanceled();
  std::vector<User> users;
  // Profiles are requested one after the other, which keeps the rows in order of name.
  for (const UserPublicInfo& info : GetUserPublicInfoCollection()) {
    try {
      const auto profile =
          co_await NetworkClientCharacter::Current().RequestCharacterGetProfileDetailAsync(
              info.CharacterId, RequestLevel::Block, token);
      users.push_back({info.Username, info.UserId, profile->IconPath.Str()});
    } catch (const Canceled&) {
      // It goes together with the server's error.
      if (!token.IsCanceled()) SetType(EDialogType::Default);
      // Ends the load before the swap, so the rows already shown remain.
      throw;
    }
  }
  token.ThrowIfCanceled();
  // Read after the last wait, so that ticks made during loading count, and before ClearUsers
  // empties the list.
  const std::vector<User> ticked = SelectedUsers();
  ClearUsers();
  for (const User& user : users) {
    // New rows start with ticks of their own, so the old state is matched by user id. A user who
    // has left the session loses the tick along with the row.
    user.SetIsSelected(std::ranges::count(ticked, user.UserId, &User::UserId) > 0);
    AddUser(user);
  }
  RefreshList();
}

Task<> TransferUserSelectDialog::ChooseAreaAsync() {
  TransferAreaSelectDialog::Argument chosen;
  for (const User& user : SelectedUsers()) {
    chosen.SelectUserInfoList.push_back({user.UserName, user.UserId, user.UserThumbnailAddress});
  }
  co_await TransferAreaSelectDialog::OpenAsync(chosen);
  // Members may have come or gone while the area was being chosen, hence the fresh load.
  if (!IsDestroyed()) co_await InitializeAsync(NextLoad());
}

}  // namespace Zorvan
