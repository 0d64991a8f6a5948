#pragma once

#include <memory>
#include <string>
#include <vector>

#include "app/room/myroom/ClickGuard.h"
#include "app/room/visit/UserRoomSceneParams.h"
#include "app/ui/MainServices.h"
#include "engine/assets/Element.h"
#include "engine/ui/Button.h"
#include "engine/ui/GridLayoutGroup.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Says whose room this is and whether it is open, and lets its owner open, share and close it.
class MyRoomPublicController : public Component, private MainServices {
 public:
  enum class RoomStatus { Offline = 0, JoinPublicRoomHost = 1, JoinPublicRoomGuest = 2 };
  using InviteType = RoomInviteType;

  void SetRoomStatus(RoomStatus status, std::string hostName);
  void ShareClickGuard(std::shared_ptr<ClickGuard> guard) { _guard = std::move(guard); }

  // Opens the room with a new password and enters it as its host.
  Task<> ProcessInviteAsync(InviteType inviteType, std::vector<std::string> friendIds,
                            CancelToken token);

 protected:
  void OnCreate() override;

 private:
  void UpdateViewUI();
  Task<> OnClickInviteButtonAsync();
  static Task<> OpenRoomAsync(std::string roomId, CancelToken token);
  static void ExitButtonCallback();

  RoomStatus _roomStatus = RoomStatus::Offline;
  std::string _hostName;
  std::shared_ptr<ClickGuard> _guard = std::make_shared<ClickGuard>();
  bool _isShowingTips = false;
  ELEMENT(Text, _offlineRoomTitle);
  ELEMENT(Text, _hostRoomNameText);
  ELEMENT(SceneObject, _openingSign);
  ELEMENT(Text, _nowPublishedText);
  ELEMENT(GridLayoutGroup, _buttonGrid);
  ELEMENT(Button, _inviteButton);
  ELEMENT(Text, _inviteText);
  ELEMENT(Button, _exitButton);
  ELEMENT(Text, _exitText);
  ELEMENT(Button, _shareButton);
  ELEMENT(Text, _shareText);
};

}  // namespace Zorvan
