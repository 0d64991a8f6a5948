/*
 * Ties the queue, the recording, editing, playback and microphone test models to the screen of the
 * room for one. Choices from the side panel become reservations; when the recording model
 * announces its turn, the song view opens and the player is put on the stage. OnUpdate drives the
 * models and the queue, and brings the player back once the song view is closed. Setting up runs
 * from the models to the views that receive them and then to the event bindings; Format takes the
 * models down again.
 */
#include "app/karaoke/booth/KaraokeSingleRoomMainView.h"

#include "app/audio/filters/AudioFilterSaver.h"
#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/motion/DefaultAvatarController.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/masterdata/Placement.h"
#include "app/masterdata/tables/KaraokeTables.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/user/SignedIn.h"
#include "app/world/interactables/StandUp.h"
#include "engine/core/Wait.h"

namespace Zorvan {

Task<> KaraokeSingleRoomMainView::InitAsync(const Params& param, CancelToken token) {
  co_await KaraokeRoomMainViewBase::InitAsync(param, KaraokeRoomKind::Single, token);
  // What a visit that broke off has left.
  AudioFilterSaver::CleanUpDirectoryAndFiles();
  KaraokeArchiveEditModel::CleanUpFiles();
  // Has to precede InitContents and the song view's Init, which are handed these models.
  InitModels();
  // Nobody else sings here.
  const auto nobody = std::make_shared<EmptySongModel>();
  nobody->Init(_karaoke.Get(), _karaokeSongSetting);
  InitContents(
      {.SongModel = nobody,
       .ArchiveModel = _karaokeArchivePlaySongModel,
       .SongSetting = _karaokeSongSetting,
       .TestMicModel = _karaokeTestMicSongModel,
       .LyricRendererCamera = _lyricRendererCamera,
       .ReservationListUpdated = &_reservationManager->OnReservationListUpdatedStream(),
       .ReserveSong = [this](const ReserveSongParam& song) { OnSelectSong(song); },
       .SelectArchive = [this](const ReserveArchiveParam& archive) { OnSelectArchive(archive); },
       .TestMic = [this](MicTestParam test) { TestMicAsync(test).Forget(); },
       .ShowSongInfo = [this](const MasterKaraokeSong& song) { ShowSongInfo(song); }});
  // The song view subscribes to the recording model in here, ahead of the subscriptions made by
  // BindRecording.
  _karaokeSingleSongView->Init(*_karaokeArchiveSongModel, *_karaokeArchiveEditModel,
                               _lyricRendererCamera);
  BindRecording();
}

// Recording, editing and playback share one machine, while the microphone test has its own. The
// same settings object goes to all four, and the queue is set up before the models that receive
// it.
void KaraokeSingleRoomMainView::InitModels() {
  _karaokeSongSetting->Init();
  _reservationManager->Init();
  _karaokeArchiveSongModel->Init(_karaoke.Get(), _karaokeSongSetting, _reservationManager);
  _karaokeArchiveEditModel->Init(_karaoke.Get(), _karaokeSongSetting, _reservationManager);
  _karaokeArchivePlaySongModel->Init(_karaoke.Get(), _reservationManager, _karaokeSongSetting);
  _karaokeTestMicSongModel->Init(_testMicKaraoke.Get(), _karaokeSongSetting);
}

void KaraokeSingleRoomMainView::BindRecording() {
  _karaokeArchiveSongModel->OnPlayNextReservation().Subscribe(this, [this] { TakeStage(); });
  // The take goes to the edit model as soon as it is announced, without waiting for the user to
  // open the edit screen.
  _karaokeArchiveSongModel->OnArchivedSong().Subscribe(
      this, [this](const KaraokeArchivedParam& take) {
        _karaokeArchiveEditModel->SetArchivedData(take);
      });
  _karaokeArchiveSongModel->OnShowResultView().Subscribe(
      this, [this](const KaraokeSongModelBase::ShownResult& shown) {
        _karaokeSingleSongView->ShowResultUI(shown.Score, shown.Result);
      });
  _karaokeTestMicSongModel->OnTestStart().Subscribe(this, [this] { OnKaraokeTestMicPlaySong(); });
  _karaokeTestMicSongModel->OnSongEnd().Subscribe(this, [this] { OnKaraokeTestMicFinishSong(); });
  _karaokeTestMicSongModel->OnTestEnd().Subscribe(this, [this] { OnKaraokeTestMicEnd(); });
}

void KaraokeSingleRoomMainView::Format() {
  KaraokeRoomMainViewBase::Format();
  _reservationManager->Dispose();
  // The member is null before Dispose runs, so SongModel() already gives null to whatever is
  // called from there. The playback and test models are const pointers and stay, which is why
  // OnUpdate uses them without a check.
  if (const auto model = std::exchange(_karaokeArchiveSongModel, nullptr)) model->Dispose();
  if (const auto model = std::exchange(_karaokeArchiveEditModel, nullptr)) model->Dispose();
  _karaokeArchivePlaySongModel->Dispose();
  _karaokeTestMicSongModel->Dispose();
}

void KaraokeSingleRoomMainView::OnUpdate() {
  if (_karaokeArchiveEditModel) _karaokeArchiveEditModel->OnUpdate();
  _karaokeArchivePlaySongModel->OnUpdate();
  // A turn that comes due during a microphone test is delayed, not dropped: the queue's coroutine
  // waits until this is false again.
  _reservationManager->SetHeld(_karaokeTestMicSongModel->IsTesting());
  _reservationManager->Update();
  // Polled, so it works however the song view was closed. Further calls do nothing, as the first
  // has used up the stored place.
  if (!_karaokeSingleSongView->IsActive()) LeaveStage();
}

void KaraokeSingleRoomMainView::OnJoinedRoom(IVoiceSessionManager& voiceSession) {
  // Both machines get the session before any audio is set up again below. At most one branch runs,
  // and editing comes before the test, the test before playback.
  _karaoke->SetVoiceManager(voiceSession);
  _testMicKaraoke->SetVoiceManager(voiceSession);
  if (_karaokeArchiveEditModel && _karaokeArchiveEditModel->IsPlaying()) {
    _karaokeArchiveEditModel->SetupAudioAsync().Forget();
  } else if (_karaokeTestMicSongModel->IsTesting()) {
    _karaokeTestMicSongModel->SetupArchiveAudioAsync().Forget();
  } else if (_karaokeArchivePlaySongModel->IsPlaying()) {
    _karaokeArchivePlaySongModel->SetupAudioAsync().Forget();
  }
}

// --- The user's turn.

// At the microphone, beside which the singers of recordings stand.
void KaraokeSingleRoomMainView::TakeStage() {
  ClearScreen();
  HidePanel();
  const MasterKaraokeRoom& room = *_karaokeRoom;
  // Without a Z for the stage the player stays put, though the screen has been cleared. A missing
  // Y or rotation counts as 0.
  if (!Player() || !room.Z) return;
  StandUp();
  // The next song may begin while the user still reads about the last, on the stage.
  if (!_placeBelowStage) _placeBelowStage = TransformPoint(*Player()->Owner());
  PutPlayer({Placement::FromThousandths(0.f, room.Y.value_or(0), *room.Z),
             Placement::Turn(0.f, room.RotateY.value_or(0), 0.f)});
}

void KaraokeSingleRoomMainView::LeaveStage() {
  // Taking the place out makes the way back happen once per visit to the stage. If two songs
  // follow each other without the view closing, it is still the place from before the first.
  const auto place = std::exchange(_placeBelowStage, std::nullopt);
  if (!place) return;
  StandUp();
  PutPlayer(*place);
}

Ref<CharacterBase> KaraokeSingleRoomMainView::Player() {
  // Read anew at each call, and possibly null, so callers check it before use.
  return PlayerDataManager::Current().PlayerCharacter;
}

void KaraokeSingleRoomMainView::PutPlayer(const TransformPoint& place) {
  if (!Player()) return;
  Player()->AvatarController()->SetPosAndRot(place.Position, place.Rotation);
  // From behind again.
  MainSystem::Instance()->CharacterCameraManager->SetCharacter(Player());
}

// --- What is asked from the side panel.

void KaraokeSingleRoomMainView::OnSelectSong(const ReserveSongParam& song) {
  // The user's own character performs, and the empty record id files the entry as a song to be
  // sung.
  ShowReservation(_reservationManager->Reserve(SignedIn::Character().ID, song.KaraokeSong->Id, ""));
}

void KaraokeSingleRoomMainView::OnSelectArchive(const ReserveArchiveParam& archive) {
  // The singer of the recording is the performer here, while Reserve still notes the signed-in
  // character as the one who reserved.
  ShowReservation(_reservationManager->Reserve(
      archive.SingerCharacterId, archive.MasterKaraokeSongId, archive.ArchiveRecordId));
}

void KaraokeSingleRoomMainView::ShowReservation(const ReserveResponse& reply) {
  // An empty error text is the sign of success. On a refusal the open lists stay, so the user can
  // choose again later.
  if (!reply.Error.empty()) {
    OkCancelDialog::Open({.Message = reply.Error, .OKButtonText = Texts::ConfirmationText()});
    return;
  }
  // The lists in which recordings are chosen stay open, and would hide that it is in the queue.
  dialogManager().CloseDialogAll();
  if (SongView()) SongView()->ShowReservations();
  ShowContent(KaraokeContentViewType::SongView);
}

Task<> KaraokeSingleRoomMainView::TestMicAsync(MicTestParam test) {
  const CancelToken token = LifeToken();
  co_await NextFrame(token);
  // Asked after the frame has passed, so it reflects the state at the start of the test. A running
  // test or a song being recorded turns the request down silently; a recording being played back
  // doesn't.
  const bool isSinging =
      _reservationManager->GetPlayingReservationInfo(ReservationType::ArchiveSong).has_value();
  if (_karaokeTestMicSongModel->IsTesting() || isSinging) co_return;
  co_await _karaokeTestMicSongModel->StartTestAsync(
      *_karaokeSongSetting, *test.KaraokeSong, test.IsRankingMode, test.Key, test.Speed, token);
}

void KaraokeSingleRoomMainView::ClickHelp() {
  using enum Constants::TutorialType;
  ShowTips(KaraokeSingleRoom, KaraokeSingleRoomAndArchive);
}

}  // namespace Zorvan
