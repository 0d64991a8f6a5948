/*
 * Declares the settings page that LiverInfoView embeds as its first tab. The view starts the
 * loading through UpdateAreaRegisterInfo and sets OnOpenHistory to hear of a tap on the history
 * button; the rest is wired in OnCreate.
 */
#pragma once

#include <functional>

#include "app/api/ops/liver/LiverLiveRoomRecords.h"
#include "app/ui/MainServices.h"
#include "app/ui/pickers/SortWindow.h"
#include "engine/core/Task.h"
#include "engine/ui/Toggle.h"

namespace Zorvan {

// What a performer sets up for her streams: the place, what hangs at its door, and the sound.
class LiverInfoLiveSettingController : public Component, protected MainServices {
 public:
  // Set by the owner after creation. While it is empty, a tap on the history button does nothing.
  std::function<void()> OnOpenHistory;

  // The first time the switches take on the server's state in silence.
  void UpdateAreaRegisterInfo(bool init) { LoadAsync(init).Forget(); }
  bool inUseRoom() const;

 protected:
  void OnCreate() override;

 private:
  using Save = std::function<Task<bool>(bool isOn)>;

  void SetUpArea();
  void SetUpBoards();
  void SetUpAudio();
  void SetUpRest();
  void AddGuarded(Button* button, std::function<void()> action);
  Task<> LoadAsync(bool init);
  // Runs as long as the component lives; start it only once.
  Task<> FollowResetAsync();
  void UpdateDisplay();
  void OnClickAreaUseButton();
  Task<> UnregisterArea();
  Task<> RegisterArea();
  Task<> OnClickMapButton();
  void OnBoardToggleChanged(Toggle* toggle, Save save);
  // Static, so that it cannot touch the controller, which may be gone before the server answers.
  // The switch is passed as a Ref that can be tested after the wait, and the save function by
  // value, so the coroutine keeps its own copy.
  static Task<> SaveAsync(Ref<Toggle> toggle, Save save);

  // Empty before the first load, after the daily reset and once the room is given up. Call
  // UpdateDisplay after changing it.
  Box<LiverLiveRoomGetResponse> _currentLiveRoom;

  ELEMENT(Button, _liveRoomUseButton);
  ELEMENT(Button, _mapButton);
  ELEMENT(Button, _liveRoomBookingButton);
  ELEMENT(Text, _liveRoomRegisterHelpText);

  ELEMENT(Button, _portalTextSettingButton);
  ELEMENT(Button, _posterSettingButton);
  ELEMENT(Text, _posterSetText);
  ELEMENT(Toggle, _boardSettingToggle);
  ELEMENT(Button, _adImageRegistrationButton);
  ELEMENT(Text, _showAdText);
  ELEMENT(Toggle, _boardAdImageToggle);
  ELEMENT(Text, _adImageRegistrationHelpText);

  ELEMENT(Button, _liverCustomRoomEditButton);
  ELEMENT(Text, _customRoomEditHelpText);

  ELEMENT(Button, _audioModeSettingButton);
  ELEMENT(Text, _audioModeLabel);
  ELEMENT(Text, _audioInputModeHelpText);

  ELEMENT(Button, _liverHistoricalButton);
  ELEMENT(Button, _muteUserListButton);
  ELEMENT(Text, _visitorInfoText);
  ELEMENT(Toggle, _visitorInfoToggle);
  ELEMENT(Text, _visitorInfoHelpText);

  ELEMENT(SortWindow, _sortWindow);
};

}  // namespace Zorvan
