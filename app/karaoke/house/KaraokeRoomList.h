#pragma once

#include <functional>

#include "app/karaoke/house/KaraokeRoomListScrollController.h"
#include "app/ui/MainServices.h"
#include "app/ui/panels/UISlideAnimation.h"
#include "engine/ui/Button.h"

namespace Zorvan {

struct KaraokeRoomGetInfoResponse;
struct MasterKaraokeRoom;
struct WarpTarget;

// What the front desk shows: sing alone or with others, then the rooms that are open now.
class KaraokeRoomList : public Component, private MainServices {
 public:
  enum class KaraokeRoomListType { Everyone, Friend };

  std::function<void()> OnBack, OnHelp;

  void Init(const KaraokeRoomGetInfoResponse& infoResponse);
  // Shows the rooms from the first tab on. There is no list of friends' rooms.
  void UpdateListData(KaraokeRoomListType roomListType);
  Task<> OpenAsync();
  Task<> CloseAsync();
  // From now on rooms can be tapped.
  void SelectEnable() { _selectEnable = true; }

 protected:
  void OnCreate() override;

 private:
  using Row = KaraokeRoomListScrollItemData;

  static KaraokeRoomListScrollController::Rows RowsOf(const KaraokeRoomGetInfoResponse& response);
  void ShowModeSelect();
  void OnSingGroupButton();
  Task<> OnSingAloneButtonAsync();
  Task<> OpenRoomParticipantAsync(std::int32_t roomId, CancelToken token);
  // These go on when the list has closed.
  static Task<> MoveRoomAsync(std::int32_t roomId, Ref<KaraokeRoomList> list);
  static Task<> MoveWithinAreaAsync(std::int32_t spawnPointId);
  static void MoveSingleRoom(Ref<KaraokeRoomList> list);
  static Task<> GoAsync(WarpTarget target);
  void Close() const;
  Task<> RefreshAsync();

  ELEMENT(UISlideAnimation, _panel);
  ELEMENT(Text, _fukidashi);
  ELEMENT(Button, _backButton);
  ELEMENT(Button, _helpButton);
  ELEMENT(SceneObject, _modeSelectScreen);
  ELEMENT(Button, _aloneButton);
  ELEMENT(Text, _aloneText);
  ELEMENT(Text, _aloneHintText);
  ELEMENT(Button, _groupButton);
  ELEMENT(Text, _groupText);
  ELEMENT(Text, _groupHintText);
  ELEMENT(SceneObject, _roomSelectScreen);
  ELEMENT(KaraokeRoomListScrollController, _everyoneScroll);
  KaraokeRoomListScrollController::Rows _everyoneScrollDataList;
  bool _selectEnable = false;
};

}  // namespace Zorvan
