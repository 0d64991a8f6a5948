/*
 * Adds a friend's open room to the basic row. New data switches the room's label, frame and button
 * together, and a tap on the button takes the room from the current row to the room scene.
 */
#include "app/social/rows/UserScrollItemFriend.h"

#include "app/core/SceneTransitionManager.h"
#include "app/room/visit/UserRoomSceneParams.h"
#include "app/social/SocialTexts.h"
#include "app/text/LocalizedText.h"

namespace Zorvan {

void UserScrollItemFriend::OnCreate() {
  LocalizedText::Show(_roomPublic, Texts::MyRoomNowAvailableText);
  LocalizedText::Show(_buttonJoinRoom->Label(), Texts::EnterFriendRoomText);
  _buttonSelfPanel->OnTap = [this] { OpenProfile(UserDialogType::Friend); };
  _buttonJoinRoom->OnClick.AddListener([this] { OnClickJoinRoom(); });
  // Starts hidden, so no room is offered before the first data has come.
  ShowRoom(false);
}

void UserScrollItemFriend::OnUpdateItemData(const UserScrollData& data) {
  UserScrollItemBase::OnUpdateItemData(data);
  // Runs even when the base skips equal data, and switches off as well as on, since the view may
  // have shown another friend with an open room.
  ShowRoom(data.JoinableRoom.has_value());
}

void UserScrollItemFriend::ShowRoom(bool isOpen) {
  _roomPublic->SetActive(isOpen);
  _roomPublicFrame->SetActive(isOpen);
  _buttonJoinRoom->SetActive(isOpen);
}

void UserScrollItemFriend::OnClickJoinRoom() {
  // The row is read at the moment of the click, so both it and its room are checked again before
  // use.
  if (!Row() || !Row()->JoinableRoom) return;
  const MyroomJoinableRoom& room = *Row()->JoinableRoom;
  sceneTransition().GoTo("UserRoom",
                         std::make_shared<UserRoomSceneParams>(RoomInviteType::Friend, room.OwnerId,
                                                               Row()->Data.UserName, room.RoomId));
}

}  // namespace Zorvan
