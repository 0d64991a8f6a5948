/*
 * Shows whether a room is offline, hosted or visited, and opens the user's room to others. The
 * invite button leads through the tips and a selection dialog to ProcessInviteAsync, which has the
 * room opened on the server and then moves to the shared scene. The status set by SetRoomStatus
 * alone decides, in UpdateViewUI, which elements show.
 */
#include "app/room/visit/MyRoomPublicController.h"

#include "app/api/facade/NetworkClient.h"
#include "app/api/ops/myroom/MyroomVisitRecords.h"
#include "app/core/SceneTransitionManager.h"
#include "app/room/RoomTexts.h"
#include "app/room/data/CharacterRoomDataManager.h"
#include "app/room/data/RoomDataManagerProvider.h"
#include "app/room/myroom/RoomTips.h"
#include "app/room/visit/MyRoomPublicInviteUtility.h"
#include "app/room/visit/dialogs/MyRoomPublicInviteSelectDialog.h"
#include "app/room/visit/dialogs/MyRoomPublicInviteShareDialog.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/sound/Se.h"
#include "app/user/CharacterData.h"
#include "app/user/SignedIn.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Wait.h"

namespace Zorvan {

class MyRoomScene;
class UserRoomScene;

void MyRoomPublicController::OnCreate() {
  // The status starts as Offline, so the panel is consistent even before SetRoomStatus is called.
  UpdateViewUI();
  LocalizedText::Show(_offlineRoomTitle, Texts::ShopTagMyRoomText);
  LocalizedText::Show(_nowPublishedText, Texts::NowPublishedText);
  LocalizedText::Show(_inviteText, Texts::InvitationFriendsText);
  LocalizedText::Show(_exitText, Texts::EndOfPublicationText);
  LocalizedText::Show(_shareText, Texts::InvitationFriendsText);

  // The handler holds a Ref and tests it, because the controller may be gone when the click is
  // delivered.
  _inviteButton->AddClickWithAnimation(
      [self = Ref(this)] {
        if (self) self->OnClickInviteButtonAsync().Forget();
      },
      Se::Ok);
  _exitButton->AddClickWithAnimation(ExitButtonCallback, Se::Ok);
  _shareButton->AddClickWithAnimation([] { MyRoomPublicInviteShareDialog::Open(); }, Se::Ok);

  GlobalUIManager& ui = GlobalUIManager::Current();
  ui.SetShareControlLeftButtonTop(580, 360);
  ui.orientation.Subscribe(this, [this] {
    _buttonGrid->ConstraintCount = GlobalUIManager::IsScreenLandscape() ? 2 : 1;
  });
}

void MyRoomPublicController::SetRoomStatus(RoomStatus status, std::string hostName) {
  _roomStatus = status;
  _hostName = std::move(hostName);
  UpdateViewUI();
}

// A guest is neither offline nor host, so all three buttons and the sign are hidden and only the
// host's room name remains. A host sees that name with the exit and share buttons and the sign.
void MyRoomPublicController::UpdateViewUI() {
  const bool isOffline = _roomStatus == RoomStatus::Offline;
  const bool isHost = _roomStatus == RoomStatus::JoinPublicRoomHost;
  _inviteButton->SetActive(isOffline);
  _exitButton->SetActive(isHost);
  _shareButton->SetActive(isHost);
  _openingSign->SetActive(isHost);
  _offlineRoomTitle->SetActive(isOffline);
  _hostRoomNameText->SetActive(!isOffline);
  _hostRoomNameText->SetPlainText(_hostName + "'s ROOM");
}

Task<> MyRoomPublicController::OnClickInviteButtonAsync() {
  // The flag bars further clicks for as long as the tips are open. It is tested first, so that
  // such a click does not reach the guard.
  if (_isShowingTips || !_guard->TryPass()) co_return;
  {
    _isShowingTips = true;
    // Clears the flag also when the wait is cancelled or fails; otherwise the button would stay
    // dead. The block ends before the dialog opens, so the flag covers the tips alone.
    const AtEnd done([this] { _isShowingTips = false; });
    co_await ShowTipsOnceAsync(Constants::TutorialType::MyroomOpen, LifeToken());
  }
  // The dialog may outlive this controller, so both callbacks go through a Ref that is tested
  // before use.
  const auto invite = [self = Ref(this)](InviteType type, const InviteFriendSet& friends) {
    std::vector<std::string> ids;
    for (const MyRoomPublicInviteFriendSelectData& one : friends) ids.push_back(one.CharacterId);
    if (self) self->ProcessInviteAsync(type, ids, self->LifeToken()).Forget();
  };
  MyRoomPublicInviteSelectDialog::Open(
      {.OnInviteMyRoom =
           [invite](const InviteFriendSet& friends) { invite(InviteType::Friend, friends); },
       .OnInviteShareLinkMyRoom = [invite] { invite(InviteType::Share, {}); }});
}

Task<> MyRoomPublicController::ProcessInviteAsync(InviteType inviteType,
                                                  std::vector<std::string> friendIds,
                                                  CancelToken token) {
  // Read once, so that the room that is opened and the room that is entered are the same, even if
  // the active room changes during the requests.
  const std::string roomId =
      RoomDataManagerProvider::GetManager<CharacterRoomDataManager>()->ActiveRoomId;
  co_await networkClient().ExecuteAsync([roomId, token] { return OpenRoomAsync(roomId, token); });

  const CharacterData& host = SignedIn::Character();
  const auto params =
      std::make_shared<UserRoomSceneParams>(inviteType, host.ID, host.Name.Value(), roomId);
  // Empty for a shared link, since that callback passes no friends.
  params->InviteFriends = std::move(friendIds);
  sceneTransition().GoTo<UserRoomScene>(params);
}

// Lost items are dropped before the room becomes visible, and the first heartbeat follows only
// after that. The parameters are values because a coroutine may run on after the caller's
// arguments are gone.
Task<> MyRoomPublicController::OpenRoomAsync(std::string roomId, CancelToken token) {
  co_await RoomDataManagerProvider::GetManager<CharacterRoomDataManager>()->DropLostItemsAsync(
      roomId, token);
  // Passing true draws a new password, which GetRoomPassword(false) then returns until the next
  // reset.
  co_await NetworkClientMyroom::Current().RequestMyRoomPublicSetVisibility(
      roomId, EnumMyroomVisibility::SECURED, MyRoomPublicInviteUtility::GetRoomPassword(true),
      RequestLevel::Block, false);
  co_await Delay(1, token);
  co_await NetworkClientMyroom::Current().RequestMyRoomPublicHostHeartBeat(
      roomId, RequestLevel::Block, false, token);
}

// Leaving the scene closes the room, and it asks first.
void MyRoomPublicController::ExitButtonCallback() {
  sceneTransition().GoTo<MyRoomScene>();
}

}  // namespace Zorvan
