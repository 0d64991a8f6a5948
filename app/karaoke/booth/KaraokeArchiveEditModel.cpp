/*
 * Plays a recorded take back for editing while its words run along, and mixes and uploads it.
 * SetArchivedData brings the take in, StartSongAsync and StartKaraokePlayerAsync set up the words,
 * PlayAsync starts music and voice as two separate sources, and OnUpdate carries the time to the
 * words and the listeners. FinishSongAsync lets the take go, and EndArchiveAsync ends its
 * reservation too. The take can be given up during a request or a mix, which is why StartSongAsync
 * and UploadMixAsync ask CanEditArchive again after waiting.
 */
#include "app/karaoke/booth/KaraokeArchiveEditModel.h"

#include <algorithm>
#include <stdexcept>

#include "app/api/facade/NetworkClientKaraoke.h"
#include "app/api/ops/karaoke/JSContentInfo.h"
#include "app/audio/files/AudioClipMixerUtility.h"
#include "app/audio/files/OggAudioEncoder.h"
#include "app/karaoke/booth/ArchiveLoudness.h"
#include "app/karaoke/booth/KaraokeSingleReservationManager.h"
#include "app/karaoke/engine/AudioExtensions.h"
#include "app/karaoke/engine/JSLReflection.h"
#include "app/karaoke/engine/KaraokeUtility.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioMixer.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Restart.h"
#include "engine/core/Tasks.h"
#include "engine/karaoke/JSRexText.h"
#include "engine/platform/Platform.h"
#include "engine/store/ReadFile.h"

namespace Zorvan {

void KaraokeArchiveEditModel::Init(
    Karaoke* karaoke, std::shared_ptr<KaraokeSongSetting> karaokeSongSetting,
    std::shared_ptr<KaraokeSingleReservationManager> reservationManager) {
  // The two volume methods use these sources without a check, so both have to exist before
  // anything can call those.
  _bgmAudioSource = Platform::Current().Audio().CreateSource();
  _micAudioSource = Platform::Current().Audio().CreateSource();
  KaraokeSongModelBase::Init(karaoke, std::move(karaokeSongSetting));
  _reservationManager = std::move(reservationManager);
  _reservationManager->OnPlayNextKaraokeReservationStream().Subscribe(
      _turns, [this](const ReservationInfo& reservation) {
        // Reservations of other types are ignored. The one kept here is what EndArchiveAsync ends
        // later.
        if (reservation.Type == ReservationType::ArchiveSong) _currentReservationInfo = reservation;
      });
}

void KaraokeArchiveEditModel::SetArchivedData(KaraokeArchivedParam archivedParam) {
  _archivedParam = std::move(archivedParam);
  SetClips(_archivedParam->Mic, _archivedParam->Bgm);
}

void KaraokeArchiveEditModel::SetClips(std::shared_ptr<AudioClip> mic,
                                       std::shared_ptr<AudioClip> bgm) {
  // The music alone decides how long the take is. Without it the duration is 0, and then PlayAsync
  // starts nothing and OnUpdate returns at once.
  _duration = bgm ? static_cast<float>(bgm->Seconds()) : 0;
  _currentTime = 0;
  _bgmAudioSource->SetClip(std::move(bgm));
  _micAudioSource->SetClip(std::move(mic));
  OnMelodyVolumeChange();
  OnSingerMicVolumeChange();
}

void KaraokeArchiveEditModel::OnMelodyVolumeChange() {
  _bgmAudioSource->SetVolume(GetVolumeWithMuteStatus(_karaokeSongSetting->MelodySoundSetting));
}

void KaraokeArchiveEditModel::OnSingerMicVolumeChange() {
  _micAudioSource->SetVolume(GetVolumeWithMuteStatus(_karaokeSongSetting->MicVolumeSetting));
}

// --- The words.

Task<bool> KaraokeArchiveEditModel::StartSongAsync(CancelToken token) {
  const auto self = shared_from_this();
  _jsRexText = nullptr;
  _isPlaying = false;
  if (!CanEditArchive() || !_karaoke) co_return false;
  // A copy, because _archivedParam can be reset while the request below is under way.
  const KaraokeArchivedParam take = *_archivedParam;
  const bool isKnown = co_await WithoutCancel(StartTask([this, &take, token]() -> Task<> {
    const KaraokeSongListenResponse answer =
        co_await NetworkClientKaraoke::Current().StartKaraokeSongListenAsync(take.SingingRecordId,
                                                                             token);
    _currentPlayingSongData = {.RecordId = take.SingingRecordId,
                               .ContentInfo = CreateJSContentInfo(answer, *take.Song),
                               .IsRankingMode = true};
  }));
  // Given up meanwhile: the machine may sing again already.
  if (!CanEditArchive()) co_return false;
  // The player is tried only when the song data has arrived; otherwise _currentPlayingSongData may
  // be empty and must not be dereferenced.
  const bool isStarted = isKnown && co_await _karaoke->TryStartPlayerAsync(
                                        SongOf(*_currentPlayingSongData, true), token);
  if (isStarted) co_return true;
  // Tells a cancelled start from a failed one: only a failure goes on to play the take without its
  // words. The result is true then as well, since the take does play.
  token.ThrowIfCanceled();
  if (!CanEditArchive()) co_return false;
  FinishWords();
  _onSongLoadFailedSubject.Publish(true);
  co_await PlayAsync(0);
  co_return true;
}

Task<> KaraokeArchiveEditModel::StartKaraokePlayerAsync() {
  const auto self = shared_from_this();
  if (!CanEditArchive()) co_return;
  _jsRexText = JSLReflection::GetRexTextInstance(_karaoke->KaraokePlayer());
  if (_karaoke->EnabledScore()) {
    _guideMelodyModel.Setup(_karaoke->KaraokeExample(), _karaoke->Key(),
                            _archivedParam->NoteTimingsJson);
  }
  _onStartSongSuccess.Publish({{}, _karaoke});
  // The player can finish during each wait, so this is asked after both of them, before the
  // machine is touched again.
  const auto isOver = [this] { return !_karaoke || _karaoke->DidFinishPlayer(); };
  co_await NextFrame(DisposeToken());
  if (isOver()) co_return;
  co_await SetupAudioAsync();
  if (isOver()) co_return;
  ApplySettings();
  _karaoke->Stop();
  co_await PlayAsync(0);
}

Task<> KaraokeArchiveEditModel::SetupAudioAsync() {
  // The silence lasts as long as this member holds it, and FinishWords ends it. It is set before
  // the task is returned, so it doesn't depend on when the audio setup is done.
  _effectsSilence = SoundSilence({SoundKind::Effects});
  return _karaoke->SetupArchiveAudioAsync();
}

// Ends only the words and the player. The two sources are left alone, so StartSongAsync can call
// this and then play the take without words.
void KaraokeArchiveEditModel::FinishWords() {
  _effectsSilence = {};
  if (_karaoke) _karaoke->FinishPlayer();
  _jsRexText = nullptr;
  _currentPlayingSongData.reset();
}

// --- Playing.

Task<> KaraokeArchiveEditModel::PlayAsync(float time) {
  const auto self = shared_from_this();
  if (!CanEditArchive()) co_return;
  _currentTime = std::clamp(time, 0.f, _duration);
  // Ends the play before this one, along with a voice that may still be waiting for its delayed
  // start.
  Restart(_currentPlay);
  _bgmAudioSource->Stop();
  _micAudioSource->Stop();
  _isPlaying = _currentTime < _duration;
  if (!_isPlaying) co_return;
  // A positive delay skips ahead in the voice: from 10 s with a delay of 0.2 s, the music starts
  // at 10 and the voice at 10.2, though not beyond the end of its clip. With a delay of -0.15 s
  // both are set to 10, and the voice starts 0.15 s after the music.
  const float sung = std::min(_currentTime + std::max(_micDelaySeconds, 0.f),
                              static_cast<float>(_archivedParam->Mic->Seconds()));
  _bgmAudioSource->SetTime(_currentTime);
  _micAudioSource->SetTime(sung);
  _bgmAudioSource->Play();
  if (_micDelaySeconds >= 0) _micAudioSource->Play();
  _onPlayStatusChanged.Publish(true);
  if (_micDelaySeconds < 0)
    co_await PlayDelayAsync(_micAudioSource, -_micDelaySeconds, _currentPlay.Token());
}

void KaraokeArchiveEditModel::Pause() {
  // Without this, a voice still waiting for its delay would start in the middle of the pause.
  _currentPlay.Cancel();
  _isPlaying = false;
  _bgmAudioSource->Pause();
  _micAudioSource->Pause();
  _onPlayStatusChanged.Publish(false);
}

void KaraokeArchiveEditModel::Stop() {
  _currentPlay.Cancel();
  _isPlaying = false;
  _bgmAudioSource->Stop();
  _micAudioSource->Stop();
  _onPlayStatusChanged.Publish(false);
}

void KaraokeArchiveEditModel::SetMicDelay(float delaySeconds) {
  // The delay is worked into the positions only by PlayAsync, so running playback is paused and
  // the new value counts from the next play.
  Pause();
  _micDelaySeconds = delaySeconds;
}

void KaraokeArchiveEditModel::OnUpdate() {
  if (!_isPlaying || _currentTime >= _duration) return;
  // While the source reports 0, the frame time carries the clock on, so it doesn't fall back to
  // the start. At 199.99 s of 200 s, a frame of 0.02 s gives 200.01 s, and the take ends.
  const auto played = static_cast<float>(_bgmAudioSource->Time());
  _currentTime =
      played > 0 ? played : _currentTime + static_cast<float>(App::Current().Time().Delta());
  if (_jsRexText) JSLReflection::SetRextTextInstancePlayTime(_jsRexText.Get(), _currentTime);
  UpdateKaraokeTime(static_cast<std::int64_t>(_currentTime * 1000));
  _onUpdatedCurrentTime.Publish(_currentTime);
  // Comes last, so the words and listeners still receive the final position before they hear of
  // the pause.
  if (_currentTime >= _duration) Pause();
}

// --- The mix.

// Each volume counts twice: with the one that the user has set, and with that of the source.
Task<std::string> KaraokeArchiveEditModel::GetMixedOggFileAsync() const {
  // The setting is in milliseconds: 120 becomes 0.12 s. As for the volumes, a setting of 0.5 that
  // the source has taken over as well gives 0.5 * 0.5 = 0.25 in the mix.
  const float latency = _karaokeSongSetting->MicTimingSetting.Number() / 1000.f;
  const float voice =
      GetVolumeWithMuteStatus(_karaokeSongSetting->MicVolumeSetting) * _micAudioSource->Volume();
  const float bgm =
      GetVolumeWithMuteStatus(_karaokeSongSetting->MelodySoundSetting) * _bgmAudioSource->Volume();
  return AudioClipMixerUtility::MixAudioClipsToOggFileAsync(
      _archivedParam->Bgm, _archivedParam->Mic,
      KaraokeUtility::CalcBgmBufferFromLatencyTime(latency, AudioMixer::Channels), voice, bgm,
      ArchiveLoudness::Adjust);
}

Task<bool> KaraokeArchiveEditModel::UploadArchiveDataToApiAsync(
    bool showRating, EnumKaraokeArchiveAdminEditPrivacyStatus privacyStatus) {
  const auto self = shared_from_this();
  if (!CanEditArchive() || _archivedParam->NoteTimingsJson.empty() ||
      _archivedParam->SingingRecordId.empty())
    co_return false;
  // Declared after the checks, so a refused call deletes nothing. From here on the files go on
  // every way out, but only once the upload has been awaited.
  const AtEnd cleaned(&KaraokeArchiveEditModel::CleanUpFiles);
  // A full disk, or a city that refuses it: the user hears of it, and may try again.
  co_return co_await OrFalse(UploadMixAsync(showRating, privacyStatus), DisposeToken());
}

Task<bool> KaraokeArchiveEditModel::UploadMixAsync(
    bool showRating, EnumKaraokeArchiveAdminEditPrivacyStatus privacyStatus) {
  // FinishSongAsync can reset _archivedParam while the mix is being made, so the upload works from
  // this copy.
  const KaraokeArchivedParam take = *_archivedParam;
  // The whole file is read into memory, and mix stays alive in this coroutine until the upload is
  // over.
  const auto mix = ReadFile(co_await GetMixedOggFileAsync());
  // Whoever has been called away meanwhile has given the take up.
  if (!mix || !CanEditArchive()) co_return false;
  co_await NetworkClientKaraoke::Current().KaraokeArchiveAdminUploadAsync(
      take.SingingRecordId, {.Data = *mix, .ContentType = "audio/ogg"},
      {.Data = take.NoteTimingsJson, .ContentType = "application/json"}, privacyStatus, showRating,
      DisposeToken());
  co_return true;
}

void KaraokeArchiveEditModel::CleanUpFiles() {
  AudioClipMixerUtility::CleanUpDirectoryAndFiles();
  OggAudioEncoder::CleanUpDirectoryAndFiles();
}

// --- The end.

Task<> KaraokeArchiveEditModel::SkipAsync() {
  if (_karaoke) _karaoke->Stop();
  return FinishSongAsync(true, 0, false);
}

Task<> KaraokeArchiveEditModel::FinishSongAsync(bool, float, bool) {
  // Stopping comes first, so a waiting voice is cancelled while the clips are still in place.
  // Listeners of _onFinishSong are told last and find the take already gone. The arguments have no
  // effect here.
  Stop();
  FinishWords();
  _archivedParam.reset();
  SetClips(nullptr, nullptr);
  _onFinishSong.Publish();
  co_return;
}

Task<> KaraokeArchiveEditModel::EndArchiveAsync(bool isResigned) {
  const auto self = shared_from_this();
  co_await FinishSongAsync(isResigned, 0, false);
  // The exchange empties the member before the reservation is ended, so a second call finds
  // nothing and can't end the same one twice.
  if (const auto ended = std::exchange(_currentReservationInfo, std::nullopt))
    _reservationManager->EndReservation(ended->Id);
  _onEndArchive.Publish(isResigned);
}

void KaraokeArchiveEditModel::Dispose() {
  // Cut off first, so no further reservation is noted while the rest is taken down.
  _turns.Clear();
  _currentPlay.Cancel();
  KaraokeSongModelBase::Dispose();
  _onEndArchive.Complete();
  // Clips and take share ownership of the recorded audio. Letting go of them here frees this
  // model's hold on it even while something still refers to the model.
  _bgmAudioSource->SetClip(nullptr);
  _micAudioSource->SetClip(nullptr);
  _archivedParam.reset();
}

}  // namespace Zorvan
