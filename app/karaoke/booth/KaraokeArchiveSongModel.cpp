/*
 * Takes a solo recording from its reservation's turn to its result. A turn opens a record with the
 * city and starts the player; StartKaraokePlayerAsync then sets up the sound, records and plays.
 * FinishSongAsync either drops the recording and reports the resignation, or publishes the take
 * and then sends the result. The starting coroutines remember _attempt before they wait and step
 * back when a newer start, a retry or a resignation has raised it meanwhile.
 */
#include "app/karaoke/booth/KaraokeArchiveSongModel.h"

#include <cmath>

#include "app/api/facade/NetworkClientKaraoke.h"
#include "app/api/ops/karaoke/JSContentInfo.h"
#include "app/karaoke/booth/KaraokeSingleReservationManager.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterBasicController.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"

namespace Zorvan {

void KaraokeArchiveSongModel::Init(
    Karaoke* karaoke, std::shared_ptr<KaraokeSongSetting> karaokeSongSetting,
    std::shared_ptr<KaraokeSingleReservationManager> reservationManager) {
  KaraokeSongModelBase::Init(karaoke, std::move(karaokeSongSetting));
  _reservationManager = std::move(reservationManager);
  // Other kinds of reservation are passed over here. The handler holds a bare this, so the
  // subscription lives in _turns, which Dispose clears.
  _reservationManager->OnPlayNextKaraokeReservationStream().Subscribe(
      _turns, [this](const ReservationInfo& reservation) {
        if (reservation.Type == ReservationType::ArchiveSong) TakeTurn(reservation);
      });
}

void KaraokeArchiveSongModel::TakeTurn(const ReservationInfo& reservation) {
  // Kept so that ForceEndArchiveAsync can end this reservation by its id when the user resigns.
  _currentReservationInfo = reservation;
  StartSongAsync(GetSongData(reservation), reservation.Settings->Key, reservation.Settings->Speed,
                 DisposeToken())
      .Forget();
  _onPlayNextReservation.Publish(reservation);
}

// --- From the start to the recording.

Task<bool> KaraokeArchiveSongModel::StartSongAsync(const MasterKaraokeSong* song, int key,
                                                   int speed, CancelToken token) {
  // Keeps the model alive through the waits below, even if its owner lets go of it.
  const auto self = shared_from_this();
  const int attempt = ++_attempt;
  _karaokeSongSetting->Key = key;
  _karaokeSongSetting->Tempo = speed;
  _currentSong = song;
  _currentPlayingSongData.reset();
  // An ending left over from a result that couldn't be sent would make FinishSongAsync skip
  // keeping the new song's take.
  _ending.reset();
  _currentTimeMS = 0;
  // Whoever follows the turn is told before anything can go wrong.
  co_await NextFrame(token);
  const auto begun = song ? co_await BeginAsync(*song, token) : std::nullopt;
  // Overtaken while the city answered. Say this start was 1 and another made _attempt 2: the
  // record just opened belongs to nobody, so it is reported as resigned, and
  // _currentPlayingSongData is left to the newer start.
  if (attempt != _attempt) {
    if (begun) SendResignedAsync(begun->RecordId).Forget();
    co_return false;
  }
  _currentPlayingSongData = begun;
  if (begun) co_return co_await PlaySongAsync(token);
  HandleStartFailed();
  co_return false;
}

// None when the city refuses; it has told the user why.
Task<std::optional<KaraokeSongModelBase::PlaySongData>> KaraokeArchiveSongModel::BeginAsync(
    const MasterKaraokeSong& song, CancelToken token) {
  try {
    const KaraokeSongStartResponse answer =
        co_await NetworkClientKaraoke::Current().StartKaraokeSongAsync(
            song.Id, EnumKaraokeSongStartType::ARCHIVE, true, token);
    co_return PlaySongData{.RecordId = answer.SingingRecordId,
                           .ContentInfo = CreateJSContentInfo(answer, song),
                           .IsRankingMode = true};
  } catch (const Canceled&) {
    // Canceled comes for a refusal as well as for a real cancel. A real one is thrown on from
    // here; what remains is a refusal and becomes none.
    token.ThrowIfCanceled();
    co_return std::nullopt;
  }
}

// Shared by the first start and by RetryAsync; _currentPlayingSongData must be filled before the
// call.
Task<bool> KaraokeArchiveSongModel::PlaySongAsync(CancelToken token) {
  const auto self = shared_from_this();
  const int attempt = _attempt;
  const bool isStarted = _karaoke && co_await _karaoke->TryStartPlayerAsync(
                                         SongOf(*_currentPlayingSongData), token);
  token.ThrowIfCanceled();
  // Only the current attempt may report its failure. HandleStartFailed resigns whatever song is
  // held, so an overtaken start would end the newer one.
  if (!isStarted && attempt == _attempt) HandleStartFailed();
  co_return isStarted;
}

// With a record open, SkipAsync reports it as resigned. When the start was refused there is none,
// and FinishSongAsync returns before it publishes the finish, so listeners hear of the failure
// alone.
void KaraokeArchiveSongModel::HandleStartFailed() {
  _onSongLoadFailedSubject.Publish(true);
  SkipAsync().Forget();
}

Task<> KaraokeArchiveSongModel::StartKaraokePlayerAsync() {
  const auto self = shared_from_this();
  const int attempt = _attempt;
  if (_karaoke->EnabledScore())
    _guideMelodyModel.Setup(_karaoke->KaraokeExample(), _karaoke->Key());
  _onStartSongSuccess.Publish({{}, _karaoke});
  // Asked after each wait, because a retry, a resignation or the end of the player may have come
  // in between. Without it an outdated start would go on to record and play.
  const auto isOver = [this, attempt] {
    return attempt != _attempt || !_karaoke || _karaoke->DidFinishPlayer();
  };
  co_await NextFrame(DisposeToken());
  if (isOver()) co_return;
  co_await SetupAudioAsync();
  if (isOver()) co_return;
  ApplySettings();
  // Raised only once the sound is set up: the view shows its recording mark and drops its
  // get-ready text by this flag.
  _isPlaying = true;
  _karaoke->StartRecording(true, true, false, static_cast<int>(_karaoke->DrawTime()));
  _karaoke->Play();
}

// The music is recorded without waiting for the voice: how late that comes is set afterwards, when
// one hears both.
Task<> KaraokeArchiveSongModel::SetupAudioAsync() {
  // Held in a member so that it outlasts this call; FinishSongAsync lets it go by assigning an
  // empty one.
  _effectsSilence = SoundSilence({SoundKind::Effects});
  return _karaoke->SetVoiceAndBgmMixSourceAsync(0);
}

void KaraokeArchiveSongModel::UpdateKaraokeTime(std::int64_t currentTime) {
  KaraokeSongModelBase::UpdateKaraokeTime(currentTime);
  _currentTimeMS = currentTime;
}

// Plays again under the record the city has already opened, so BeginAsync isn't called. Raising
// _attempt makes the waits of the former play void. While a song is finishing nothing happens,
// since its take is being kept and sent.
Task<> KaraokeArchiveSongModel::RetryAsync() {
  const auto self = shared_from_this();
  if (!_currentPlayingSongData || _isFinishing) co_return;
  ++_attempt;
  _isPlaying = false;
  _karaoke->Stop();
  _currentTimeMS = 0;
  co_await PlaySongAsync(DisposeToken());
}

// --- From the end to the result.

Task<> KaraokeArchiveSongModel::SkipAsync() {
  if (_karaoke) _karaoke->Stop();
  return FinishSongAsync(true, 0, false);
}

Task<> KaraokeArchiveSongModel::ForceEndArchiveAsync(bool isResigned) {
  const auto self = shared_from_this();
  if (_karaoke) _karaoke->Stop();
  co_await FinishSongAsync(isResigned, 0, false);
  // Without a resignation the reservation stays open for the work on the take. The reset below
  // keeps a second call from ending the same reservation twice.
  if (!isResigned || !_currentReservationInfo) co_return;
  _reservationManager->EndReservation(_currentReservationInfo->Id);
  _currentReservationInfo.reset();
}

Task<> KaraokeArchiveSongModel::FinishSongAsync(bool isResigned, float lastScore,
                                                bool enableRating) {
  const auto self = shared_from_this();
  _isPlaying = false;
  // Has to come before the check below: while the city still answers a start there is no song data
  // yet, and only the raised count tells that start that the user gave up.
  if (isResigned) ++_attempt;
  if (!_currentPlayingSongData || _isFinishing) co_return;
  _isFinishing = true;
  // Runs on every way out, also when a wait throws; otherwise the flag would stay up and block
  // later tries to finish and to retry.
  const AtEnd finished([this] { _isFinishing = false; });
  _effectsSilence = {};
  if (isResigned) {
    if (_karaoke) _karaoke->FinishPlayer();
    DropRecording();
    // Copied before the reset takes it away. The song data is emptied without waiting for the
    // city's answer.
    const std::string record = _currentPlayingSongData->RecordId;
    _currentPlayingSongData.reset();
    SendResignedAsync(record).Forget();
  } else {
    // Who tries again because the city didn't answer has the take already.
    if (!_ending) {
      // Rounds to three decimals: 87.65432 becomes 87654.32, then 87654, then 87.654. It is set
      // before the take is kept, and a later try sends this score instead of its own argument.
      _ending = {static_cast<float>(std::nearbyint(lastScore * 1000.0) / 1000), enableRating};
      _karaoke->FinishPlayer();
      co_await KeepTakeAsync();
    }
    co_await SendAndShowResultAsync();
    // Reached only when the result was sent. If sending throws, the song data and _ending both
    // stay, and calling again sends the same result without publishing the take twice.
    _currentPlayingSongData.reset();
  }
  _onFinishSong.Publish();
}

Task<> KaraokeArchiveSongModel::KeepTakeAsync() {
  const MasterBasicController& basic = *MasterDataManager::Current().Basic;
  const Karaoke::Recording recording = co_await _karaoke->GetAudioClipRecordingAsync(
      true,
      {.Mic = basic.GetKaraokeVoiceBaseVolume(Karaoke::KARAOKE_VOICE_BASE_VOLUME_DEFAULT, false),
       .Bgm = basic.GetKaraokeMusicBaseVolume(Karaoke::KARAOKE_MUSIC_BASE_VOLUME_DEFAULT, false)},
      DisposeToken());
  // If either clip is missing no take is published, but the caller still sends the result.
  if (!recording.Mic || !recording.Bgm) co_return;
  _onArchivedSong.Publish({.Mic = recording.Mic,
                           .Bgm = recording.Bgm,
                           .NoteTimingsJson = _guideMelodyModel.SerializeNoteTimings(),
                           .SingingRecordId = _currentPlayingSongData->RecordId,
                           .Song = _currentSong});
}

// One that records nothing takes its place, and its files.
void KaraokeArchiveSongModel::DropRecording() {
  if (!_karaoke) return;
  _karaoke->StartRecording(false, false, false, 0);
  _karaoke->StopRecording();
}

Task<> KaraokeArchiveSongModel::SendAndShowResultAsync() {
  // A copy, because a new start may empty _ending while the city answers.
  const Ending ending = *_ending;
  const KaraokeSongSaveResultResponse answer =
      co_await NetworkClientKaraoke::Current().SaveKaraokeSongResultAsync(
          _currentPlayingSongData->RecordId, false, ending.EnableRating,
          ending.EnableRating ? std::optional(ending.Score) : std::nullopt, DisposeToken());
  // The score is shown even when it wasn't sent. ForceEndArchiveAsync(false), for one, sends none
  // and shows 0.
  _onShowResultView.Publish(
      {ending.Score, ToKaraokeResultData(answer.Result ? &*answer.Result : nullptr)});
}

// Nobody waits for it: whoever gives up may go on at once.
Task<> KaraokeArchiveSongModel::SendResignedAsync(std::string singingRecordId) {
  // The callers forget this task, so the id is held by value and no token is passed: the report
  // neither needs the song data nor ends with the model.
  co_await WithoutCancel(StartTask([singingRecordId]() -> Task<> {
    co_await NetworkClientKaraoke::Current().SaveKaraokeSongResultAsync(singingRecordId, true,
                                                                        false, std::nullopt);
  }));
}

void KaraokeArchiveSongModel::Dispose() {
  // Cleared first, so that no reservation can start a song on a model that is being taken down.
  _turns.Clear();
  KaraokeSongModelBase::Dispose();
  _onArchivedSong.Complete();
}

}  // namespace Zorvan
