/*
 * Wires up the performer's settings page and keeps it in step with two sources: the server, which
 * holds her room and the two board switches, and UserSettings, which holds the audio input mode
 * and the visitor info switch. OnCreate attaches texts and handlers while no room is known yet,
 * and LoadAsync brings the server's state later. Taps on the board switches go through SaveAsync,
 * taps on the room button through UnregisterArea or RegisterArea. _currentLiveRoom is the shared
 * state behind the room button and the map button, so each change to it is followed by
 * UpdateDisplay.
 */
#include "app/live/menu/LiverInfoLiveSettingController.h"

#include "app/api/facade/NetworkClientLiver.h"
#include "app/api/ops/liver/LiverBoardRecords.h"
#include "app/api/ops/liver/LiverPlace.h"
#include "app/core/SceneTransitionManager.h"
#include "app/live/LiveTexts.h"
#include "app/live/areas/LiveAreaCategorySelectDialog.h"
#include "app/live/areas/LiveAreaInfoMapDialog.h"
#include "app/live/areas/LiveRoomRegisterFlow.h"
#include "app/live/areas/LiveSettingUtil.h"
#include "app/live/boards/LiverAdImageUploadDialog.h"
#include "app/live/menu/LiverPortalTextSettingDialog.h"
#include "app/live/menu/MuteUserListDialog.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/Term.h"
#include "app/masterdata/controllers/MasterBasicTextController.h"
#include "app/room/editor/MyRoomCustomizeScene.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/buttons/RepeatButtonTapGuard.h"
#include "app/ui/sound/Se.h"
#include "app/user/UserSettings.h"
#include "app/world/livers/LiveRoomAreaMoveUtil.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

UserSettings& Settings() { return UserSettings::Current(); }

}  // namespace

// UpdateDisplay runs before the server has answered, so the page starts with the label for
// registering and without the map button. FollowResetAsync is not awaited, because its loop has no
// end of its own.
void LiverInfoLiveSettingController::OnCreate() {
  SetUpArea();
  SetUpBoards();
  SetUpAudio();
  SetUpRest();
  UpdateDisplay();
  FollowResetAsync().Forget();
}

// The guard both asks and records the time of the tap, so it must be called just once per tap. It
// is asked without naming a button, so the buttons added here share one time.
void LiverInfoLiveSettingController::AddGuarded(Button* button, std::function<void()> action) {
  button->AddClickWithAnimation(
      [action = std::move(action)] {
        if (RepeatButtonTapGuard::CanTapNowAndUpdateLastTapAt()) action();
      },
      Se::Ok);
}

// The label of _liveRoomUseButton is missing here because it depends on the room; UpdateDisplay
// sets it.
void LiverInfoLiveSettingController::SetUpArea() {
  LocalizedText::Show(_mapButton->Label(), Texts::MapText);
  LocalizedText::Show(_liveRoomBookingButton->Label(), Texts::LiveRoomBookingText);
  LocalizedText::Show(_liveRoomRegisterHelpText, Texts::LiveRoomRegisterHelpText);
  // It is announced, but not offered yet.
  _liveRoomBookingButton->SetInteractable(false);
  AddGuarded(_liveRoomUseButton, [this] { OnClickAreaUseButton(); });
  AddGuarded(_mapButton, [this] { OnClickMapButton().Forget(); });
}

void LiverInfoLiveSettingController::SetUpBoards() {
  LocalizedText::Show(_portalTextSettingButton->Label(), Texts::PortalTextSettingText);
  LocalizedText::Show(_posterSettingButton->Label(), Texts::PosterSettingText);
  LocalizedText::Show(_posterSetText, Texts::PosterSetText);
  LocalizedText::Show(_adImageRegistrationButton->Label(), Texts::AdImageRegistrationText);
  LocalizedText::Show(_showAdText, Texts::ShowAdText);
  LocalizedText::Show(_adImageRegistrationHelpText, Texts::AdImageRegistrationHelpText);
  AddGuarded(_portalTextSettingButton, [] { LiverPortalTextSettingDialog::Open(); });
  AddGuarded(_posterSettingButton, [] { LiverPosterImageUploadDialog::Open(); });
  AddGuarded(_adImageRegistrationButton, [] { LiverAdImageUploadDialog::Open(); });
  // The listeners ignore the value they are given, since SaveAsync reads it from the switch. This
  // switch belongs to the signboard requests and _boardAdImageToggle to the liver poster requests.
  // LoadAsync uses the same pairs, and both places must agree, or one switch would show the state
  // of the other.
  _boardSettingToggle->OnValueChanged.AddListener([this](bool) {
    OnBoardToggleChanged(_boardSettingToggle, [](bool isOn) {
      return NetworkClientLiver::Current().RequestSignboardSwitchAsync(isOn);
    });
  });
  _boardAdImageToggle->OnValueChanged.AddListener([this](bool) {
    OnBoardToggleChanged(_boardAdImageToggle, [](bool isOn) {
      return NetworkClientLiver::Current().RequestLiverPosterSwitchAsync(isOn);
    });
  });
}

void LiverInfoLiveSettingController::OnBoardToggleChanged(Toggle* toggle, Save save) {
  SaveAsync(toggle, std::move(save)).Forget();
}

// A switch shows what the server has.
Task<> LiverInfoLiveSettingController::SaveAsync(Ref<Toggle> toggle, Save save) {
  // The state is read before the wait, so the catch block knows what was asked for even if the
  // switch has changed since.
  const bool isOn = toggle->IsOn();
  try {
    const bool saved = co_await save(isOn);
    // The page may have closed during the request, hence the test of the Ref. Setting without
    // notice matters: a notice would call OnBoardToggleChanged and start another save.
    if (toggle) toggle->SetIsOnWithoutNotify(saved);
  } catch (...) {
    // After a failure the switch goes back to the opposite of what was asked. If it was tapped on
    // and the request throws, it shows off again, and the error still goes on to whoever handles
    // the task.
    if (toggle) toggle->SetIsOnWithoutNotify(!isOn);
    throw;
  }
}

void LiverInfoLiveSettingController::SetUpAudio() {
  using Mode = LiverAudioInputMode;
  LocalizedText::Show(_audioModeSettingButton->Label(), Texts::AudioInputModeText);
  LocalizedText::Show(_audioInputModeHelpText, Texts::AudioInputModeHelpText);
  _audioModeSettingButton->AddClickWithAnimation(
      [this] {
        // The position in this list doubles as the value of the enum: Open gets the stored mode as
        // a number, and the sort action casts the chosen index back. A new mode must therefore
        // stand at the place that equals its value.
        _sortWindow->SetOrders(
            {EnumsExtensions::ToLabel(Mode::Default), EnumsExtensions::ToLabel(Mode::External)});
        _sortWindow->Open(static_cast<int>(Settings().LiveAudioInputMode.Value()));
      },
      Se::Ok);
  // There is no order to choose here.
  _sortWindow->Owner()->FindDescendant("sortTitleText")->SetActive(false);
  _sortWindow->SetSortAction(
      [](int index) { Settings().LiveAudioInputMode.Set(static_cast<Mode>(index)); });
  // A choice in the window only writes the setting. The label follows through this subscription,
  // so it also follows a change of the setting made elsewhere.
  Settings().LiveAudioInputMode.Subscribe(this, [this](Mode mode) {
    _audioModeLabel->SetText(Texts::UsingText() + EnumsExtensions::ToLabel(mode));
  });
}

void LiverInfoLiveSettingController::SetUpRest() {
  LocalizedText::Show(_liverCustomRoomEditButton->Label(), Texts::LiverCustomRoomTitleText);
  LocalizedText::Show(_customRoomEditHelpText, Texts::CustomRoomEditHelpText);
  LocalizedText::Show(_liverHistoricalButton->Label(), Texts::DeliveryHistoryText);
  LocalizedText::Show(_muteUserListButton->Label(), Texts::MuteUserListText);
  LocalizedText::Show(_visitorInfoText, Texts::VisitorInfoText);
  LocalizedText::Show(_visitorInfoHelpText, Texts::VisitorInfoHelpText);

  // The term is looked up once, during set-up. The edit button and its help text stay shown or
  // hidden accordingly for as long as this page exists.
  const bool mayEdit =
      MasterDataManager::Current()
          .BasicText->GetTerm("LIVER_ROOM_CUSTOMIZE_OPEN_AT", "LIVER_ROOM_CUSTOMIZE_CLOSE_AT")
          .IsOpen();
  _liverCustomRoomEditButton->SetActive(mayEdit);
  _customRoomEditHelpText->SetActive(mayEdit);
  _liverCustomRoomEditButton->AddClickWithAnimation(
      [] {
        sceneTransition().GoTo<MyRoomCustomizeScene>(
            std::make_shared<MyRoomCustomizeScene::SceneParams>(RoomType::LiverCustomRoom));
      },
      Se::Ok);
  _liverHistoricalButton->AddClickWithAnimation(
      [this] {
        // The callback is empty until the owner sets it, and calling an empty std::function would
        // throw.
        if (OnOpenHistory) OnOpenHistory();
      },
      Se::Ok);
  _muteUserListButton->AddClickWithAnimation([] { MuteUserListDialog::Open(); }, Se::Ok);
  // The stored value goes in before the listener is attached and without notice, so set-up does
  // not write the setting back.
  _visitorInfoToggle->SetIsOnWithoutNotify(Settings().IsVisitorInfoDisplay.Value());
  _visitorInfoToggle->OnValueChanged.AddListener(
      [](bool isOn) { Settings().IsVisitorInfoDisplay.Set(isOn); });
}

// A switch that takes on another state tells the server, like one that the user has tapped.
Task<> LiverInfoLiveSettingController::LoadAsync(bool init) {
  const CancelToken token = LifeToken();
  // The requests run one after another. If one throws, the steps after it are skipped, and
  // _currentLiveRoom keeps what it had.
  const auto poster = co_await NetworkClientLiver::Current().RequestLiverPosterImageGetAsync(token);
  _boardAdImageToggle->SetIsOn(poster.IsEnable);
  const auto signboard =
      co_await NetworkClientLiver::Current().RequestSignboardImageGetAsync(token);
  _boardSettingToggle->SetIsOn(signboard.IsEnable);
  _currentLiveRoom = co_await NetworkClientLiver::Current().RequestLiverRoomGetAsync(token);
  UpdateDisplay();
  // RegisterArea comes through here again with init false. The sounds are attached on the first
  // load only, so that a reload does not attach them a second time.
  if (!init) co_return;
  _boardAdImageToggle->AddClickSeEvent(Se::Ok);
  _boardSettingToggle->AddClickSeEvent(Se::Ok);
}

// Nobody has a place any more at five in the morning.
Task<> LiverInfoLiveSettingController::FollowResetAsync() {
  const CancelToken token = LifeToken();
  while (true) {
    // The moment is fetched once per round and captured by value. The condition thus compares the
    // clock with a fixed target, and the next round fetches a new one.
    const DateTime reset = LiveSettingUtil::nextRoomResetAt();
    // The life token ends the wait, and with it the loop, when the component goes away.
    co_await WaitUntil([reset] { return LiveSettingUtil::CityTime() > reset; }, token);
    _currentLiveRoom = nullptr;
    UpdateDisplay();
  }
}

bool LiverInfoLiveSettingController::inUseRoom() const {
  // An empty box counts as no room and is tested first, because LiverPlace needs a record to read.
  // A record alone is not enough: the server may answer with one that is not in use.
  return _currentLiveRoom && LiverPlace(*_currentLiveRoom).IsInUse();
}

// Must run after each change of _currentLiveRoom, because nothing watches that field. While a room
// is in use, the label names the time of the next reset.
void LiverInfoLiveSettingController::UpdateDisplay() {
  _liveRoomUseButton->SetLabel(
      inUseRoom() ? Texts::LiveRoomUnRegisterText(
                        {LiveSettingUtil::ToText(LiveSettingUtil::nextRoomResetAt())})
                  : Texts::LiveRoomRegisterText());
  // Hiding the button also keeps a precondition: OnClickMapButton reads _currentLiveRoom without a
  // test.
  _mapButton->SetActive(inUseRoom());
}

void LiverInfoLiveSettingController::OnClickAreaUseButton() {
  (inUseRoom() ? UnregisterArea() : RegisterArea()).Forget();
}

// Called only when inUseRoom() has just held, so there is a record to pass on.
Task<> LiverInfoLiveSettingController::UnregisterArea() {
  const CancelToken token = LifeToken();
  const bool isFree = co_await LiveRoomRegisterFlow::Unregister(*_currentLiveRoom);
  // The flow is given no token, so the end of the component has to be checked here before its
  // members are touched.
  token.ThrowIfCanceled();
  // If the room was not given up, the record stays and the button still offers to give it up.
  if (isFree) _currentLiveRoom = nullptr;
  UpdateDisplay();
}

Task<> LiverInfoLiveSettingController::RegisterArea() {
  const CancelToken token = LifeToken();
  // The dialog's result is not used. Whatever happened in it, the room is read afresh from the
  // server, and the two board switches are refreshed along with it.
  co_await LiveAreaCategorySelectDialog::OpenAsync();
  token.ThrowIfCanceled();
  UpdateAreaRegisterInfo(false);
}

Task<> LiverInfoLiveSettingController::OnClickMapButton() {
  // A copy, because the daily reset or a reload can empty or replace _currentLiveRoom while the
  // dialog is open. The move must go to the place that the dialog showed.
  const LiverLiveRoomGetResponse place = *_currentLiveRoom;
  if ((co_await LiveAreaInfoMapDialog::OpenAsync({place}, LifeToken())).IsDecide)
    LiveRoomAreaMoveUtil::MoveArea(place);
}

}  // namespace Zorvan
