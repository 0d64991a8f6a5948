/*
 * Runs the parts of the screen that karaoke rooms have in common: the side panel with its toggles,
 * the players and the stage for a recorded singer. InitAsync builds the panel's views and calls
 * BindEvents; InitContents must come later, as it hands those views their parts. The panel is
 * steered through the toggles: ShowContent and HidePanel just set them, and their events run
 * OpenPanelAsync. _isTestingMic keeps a recorded singer off the stage during a microphone test.
 * Format unbinds the events and finishes both players.
 */
#include "app/karaoke/roomview/KaraokeRoomMainViewBase.h"

#include "app/core/MainSystem.h"
#include "app/emote/panel/EmotePanel.h"
#include "app/emote/text/TextEmotePanel.h"
#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/archive/KaraokeArchiveAvatarController.h"
#include "app/karaoke/archive/KaraokeArchivePlaySongModelBase.h"
#include "app/karaoke/engine/KelmorKaraokePlayer.h"
#include "app/karaoke/singview/KaraokeTimingMeasurementUtil.h"
#include "app/masterdata/controllers/MasterKaraokeRoomController.h"
#include "app/masterdata/tables/KaraokeTables.h"
#include "app/text/UserLanguage.h"
#include "app/ui/UIManager.h"
#include "app/ui/dialogs/Dialoger.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/sound/Se.h"
#include "app/ui/tips/TutorialTipsManager.h"
#include "app/ui/views/ViewManager.h"
#include "app/user/TextEmoteUtil.h"
#include "engine/core/App.h"
#include "engine/core/SceneManager.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

// Room for the name of the room above the shared buttons.
constexpr int HeadingHeight = 135;

template <class TPanel>
void OpensPanel(Button& button) {
  // The panel may be missing, and then the button is hidden. The lambda tests its Ref again at
  // each click, since the panel can go later.
  TPanel* panel = GlobalUIManager::Current().GetPanel<TPanel>();
  button.SetActive(panel != nullptr);
  button.AddClickWithAnimation(
      [panel = Ref<TPanel>(panel)] {
        if (panel) panel->ShowAsync().Forget();
      },
      Se::Select);
}

}  // namespace

void KaraokeRoomMainViewBase::OnCreate() {
  _panelToggles = {{KaraokeContentViewType::SongView, _karaokeToggle.Get()},
                   {KaraokeContentViewType::SongSelectView, _modeSelectToggle.Get()}};
  _karaokeToggle->SetLook("music", Texts::KaraokeSongToggleText);
  _modeSelectToggle->SetLook("search", Texts::KaraokeSelectToggleText);
  _archiveWatchPanel->KeepBeside(_sidePanel->Sheet());
  _helpButton->AddClickWithAnimation([this] { ClickHelp(); }, Se::Ok);
  OpensPanel<EmotePanel>(*_emoteButton);
  OpensPanel<TextEmotePanel>(*_textEmoteButton);
}

Task<> KaraokeRoomMainViewBase::InitAsync(const BaseParam& param, KaraokeRoomKind kind,
                                          CancelToken token) {
  _karaoke = param.Karaoke;
  _testMicKaraoke = param.TestMicKaraoke;
  _lyricRendererCamera = param.LyricRendererCamera;
  _karaokeRoom = param.MasterKaraokeRoom;
  co_await _karaoke->InitAsync(param.PrimaryKaraokeParams.IsOnline,
                               param.PrimaryKaraokeParams.IsRecorder, token);
  SceneObject* tester = SceneObject::Create("MicTestKelmorKaraokePlayer", _testMicKaraoke->Owner());
  _testMicKaraoke->Init(tester->Add<KelmorKaraokePlayer>(), false, true);

  UserLanguage().Subscribe(this, [this] {
    _roomNameText->SetPlainText(MasterKaraokeRoomExtensions::LocalizedName(*_karaokeRoom).Str());
  });
  GlobalUIManager::Current().SetShareControlLeftButtonTop(HeadingHeight, HeadingHeight);
  // The views must exist before the toggles are looked at: a kind of room without a view of some
  // type has that type's toggle hidden.
  _sidePanel->BuildContents(kind);
  for (const auto& [type, toggle] : _panelToggles)
    toggle->SetActive(_sidePanel->GetContentView(type) != nullptr);
  BindEvents();
  _textEmoteButton->SetActive(TextEmoteUtil::isOpenFeature());
}

void KaraokeRoomMainViewBase::ClearScreen() {
  KaraokeTimingMeasurementUtil::GiveUp();
  MainSystem::Instance()->UIManager->Dialoger->ClearScreen();
  // Not awaited, so other views may still be closing when this method returns.
  ReturnToRoomAsync(LifeToken()).Forget();
  GlobalUIManager::Current().BackButtonPressHandle();
}

// A shop may lie over another, and none closes while a change is under way.
Task<> KaraokeRoomMainViewBase::ReturnToRoomAsync(CancelToken token) {
  while (true) {
    // Each round lets a change under way finish before it looks, then closes one view. With two
    // shops open it closes both and leaves in the third round.
    co_await viewManager().WaitForChangeAsync(token);
    if (!viewManager().HasAdditiveView() && !viewManager().HasOtherView()) co_return;
    co_await viewManager().ClosePeekView();
    co_await NextFrame(token);
  }
}

void KaraokeRoomMainViewBase::InitContents(const KaraokeRoomParts& parts) {
  for (const auto& [type, view] : _sidePanel->ContentViews()) view->Init(parts);
  for (auto* display : App::Current().Scenes().FindAll<IKaraokeRoomDisplay>(true))
    display->InitDisplay(parts);
  // A room may do without recordings; ReservationListUpdated, in contrast, must be there, as it is
  // used untested.
  if (parts.ArchiveModel) FollowArchives(parts.ArchiveModel);
  parts.ReservationListUpdated->Subscribe(
      this, [this](const std::vector<ReservationInfo>& queue) { _songsAhead->Follow(queue); });
}

void KaraokeRoomMainViewBase::ShowSongInfo(const MasterKaraokeSong& song) {
  if (!SongSelectView()) return;
  // The callback may run after the room has gone, so it holds a Ref and tests it.
  SongSelectView()->BeginAtSong(song, [view = Ref(this)] {
    if (view) view->ShowContent(KaraokeContentViewType::SongView);
  });
  ShowContent(KaraokeContentViewType::SongSelectView);
}

void KaraokeRoomMainViewBase::ShowTips(Constants::TutorialType room,
                                       Constants::TutorialType roomAndArchives) {
  const bool knowsArchives = TutorialTipsManager::Current().LoadTutorialTipsShowState(
      static_cast<int>(Constants::TutorialType::KaraokeArchive));
  MainSystem::Instance()
      ->UIManager->Dialoger
      ->TryCreateTutorialTipsAsync(static_cast<int>(knowsArchives ? roomAndArchives : room),
                                   nullptr, true)
      .Forget();
}

KaraokeViewBase* KaraokeRoomMainViewBase::SongView() const {
  return _sidePanel->GetContentView(KaraokeContentViewType::SongView);
}

KaraokeViewBase* KaraokeRoomMainViewBase::SongSelectView() const {
  return _sidePanel->GetContentView(KaraokeContentViewType::SongSelectView);
}

void KaraokeRoomMainViewBase::BeginView() {
  _sidePanel->PanelHidden();
  _archiveWatchPanel->PanelHidden();
}

void KaraokeRoomMainViewBase::BindEvents() {
  for (const auto& [type, toggle] : _panelToggles) {
    toggle->OnValueChanged.AddListener(
        [this, type = type](bool isOn) { OpenPanelAsync(type, isOn, LifeToken()).Forget(); });
  }
  _sidePanel->OnKaraokePanelHidden.AddListener(
      {this, &KaraokeRoomMainViewBase::OnKaraokePanelHide});
}

void KaraokeRoomMainViewBase::UnbindEvents() {
  for (const auto& [type, toggle] : _panelToggles)
    if (toggle) toggle->OnValueChanged.RemoveAllListeners();
  // Needs the same pair of object and method as in BindEvents to find the listener.
  _sidePanel->OnKaraokePanelHidden.RemoveListener(
      {this, &KaraokeRoomMainViewBase::OnKaraokePanelHide});
}

// The tests let this run when InitAsync never got as far as setting the players, and in a room
// without recordings.
void KaraokeRoomMainViewBase::Format() {
  UnbindEvents();
  _songsAhead->Dispose();
  if (_karaoke) _karaoke->FinishPlayer();
  if (_testMicKaraoke) _testMicKaraoke->FinishPlayer();
  if (_archiveAvatarController) _archiveAvatarController->Hide();
}

// --- A recording has its panel, and its singer on the stage.

void KaraokeRoomMainViewBase::FollowArchives(
    std::shared_ptr<KaraokeArchivePlaySongModelBase> model) {
  // The model and the stage are set together, so code that has found _archivePlaySongModel may use
  // _archiveAvatarController. Both must be set before the events below are bound, whose handlers
  // use them untested.
  _archivePlaySongModel = std::move(model);
  _archiveAvatarController =
      SceneObject::Create("ArchiveStage", _karaoke->Owner())->Add<KaraokeArchiveAvatarController>();
  _archivePlaySongModel->OnStartArchive().Subscribe(
      this, [this](const StartArchiveInfo& archive) { ShowArchiveAsync(archive).Forget(); });
  _archivePlaySongModel->OnFinishSong().Subscribe(this, [this] { HideArchive(); });
  // The lips follow the guide melody at the current time, not the recorded voice.
  _archivePlaySongModel->OnUpdatedCurrentTimeMs().Subscribe(this, [this](std::int64_t time) {
    _archiveAvatarController->MoveLips(_archivePlaySongModel->GuideMelodyModel().IsSungAt(time));
  });
}

Task<> KaraokeRoomMainViewBase::ShowArchiveAsync(StartArchiveInfo archive) {
  _archiveWatchPanel->Setup(archive);
  _archiveWatchPanel->Show();
  co_await _archiveAvatarController->SetupAvatarAsync(
      archive.avatarParts, MasterKaraokeRoomExtensions::GetArchiveAvatarSpawnPos(*_karaokeRoom),
      MasterKaraokeRoomExtensions::GetArchiveAvatarSpawnRotate(*_karaokeRoom));
  // A microphone test may have begun while the avatar was being set up. It is not shown then, and
  // OnKaraokeTestMicEnd shows it if the recording is still playing.
  if (!_isTestingMic) _archiveAvatarController->Show();
}

void KaraokeRoomMainViewBase::HideArchive() {
  _archiveAvatarController->Hide();
  _archiveWatchPanel->Hide();
}

void KaraokeRoomMainViewBase::ShowContent(KaraokeContentViewType viewType) {
  _panelToggles.at(viewType)->SetIsOn(true);
}

Task<> KaraokeRoomMainViewBase::OpenPanelAsync(KaraokeContentViewType viewType, bool isOpen,
                                               CancelToken token) {
  // With SongView open and the toggle of SongSelectView turned on, isOther is true: the old view
  // is hidden, the wait passes, and the new one is shown if its toggle is still on. If a toggle is
  // turned off, isOpen is false and nothing is shown afterwards.
  const bool isOther = _sidePanel->CurrentViewType() != viewType;
  if (_sidePanel->IsShow() && (isOther || !isOpen)) co_await _sidePanel->HideAsync(token);
  // It may have been on its way out before.
  if (isOpen && isOther) {
    // The second condition ends the wait when another call has already brought up the wanted view;
    // the last test then skips showing it again.
    co_await WaitUntil(
        [this, viewType] {
          return !_sidePanel->IsShow() || _sidePanel->CurrentViewType() == viewType;
        },
        token);
  }
  // Who taps fast may have changed their mind meanwhile.
  if (isOpen && !_sidePanel->IsShow() && _panelToggles.at(viewType)->IsOn())
    co_await _sidePanel->ShowWithViewTypeAsync(viewType, token);
}

// However the panel was hidden, its toggle goes off too, so that the next tap turns it on and
// opens the panel again. A type without a toggle is passed over.
void KaraokeRoomMainViewBase::OnKaraokePanelHide(KaraokeContentViewType viewType) {
  const auto toggle = _panelToggles.find(viewType);
  if (toggle != _panelToggles.end()) toggle->second->SetIsOn(false);
}

void KaraokeRoomMainViewBase::HidePanel() {
  for (const auto& [type, toggle] : _panelToggles) toggle->SetIsOn(false);
}

// Toggles and swiping are locked together, since either could put the lyrics away during a song.
// ShowContent must still work on locked toggles: the shared room calls it after locking.
void KaraokeRoomMainViewBase::LockPanel(bool isLocked) {
  for (const auto& [type, toggle] : _panelToggles) toggle->SetUsable(!isLocked);
  _sidePanel->SetCanSwipe(!isLocked);
}

void KaraokeRoomMainViewBase::OnKaraokeTestMicPlaySong() {
  ShowContent(KaraokeContentViewType::SongView);
  if (SongView()) SongView()->ShowLyrics();
  LockPanel(true);
  _isSinging = true;
  _isTestingMic = true;
  if (_archiveAvatarController) _archiveAvatarController->Hide();
}

void KaraokeRoomMainViewBase::OnKaraokeTestMicEnd() {
  LockPanel(false);
  ShowContent(KaraokeContentViewType::SongSelectView);
  if (SongView()) SongView()->ShowReservations();
  _isSinging = false;
  _isTestingMic = false;
  // A recording may have started or ended during the test, so the model is asked anew.
  if (_archivePlaySongModel && _archivePlaySongModel->IsPlaying()) _archiveAvatarController->Show();
}

}  // namespace Zorvan
