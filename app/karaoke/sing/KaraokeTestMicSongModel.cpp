#include "app/karaoke/sing/KaraokeTestMicSongModel.h"

#include "app/api/facade/NetworkClientKaraoke.h"
#include "app/api/ops/karaoke/JSContentInfo.h"
#include "app/masterdata/tables/KaraokeTables.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Restart.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Tasks.h"
#include "engine/core/Within.h"

namespace Zorvan {

void KaraokeTestMicSongModel::Init(Karaoke* karaoke,
                                   std::shared_ptr<KaraokeSongSetting> karaokeSongSetting) {
  KaraokeSongModelBase::Init(karaoke, std::move(karaokeSongSetting));
  // The music waits for the voice by this time from the song's start on.
  _karaokeSongSetting->MicTimingSetting.NumberObservable().Subscribe(_timing, [this] {
    if (_isTesting && IsSongPlaying()) StopSong();
  });
}

bool KaraokeTestMicSongModel::IsSongPlaying() const {
  return _karaoke && _karaoke->Status() == KARAOKE_PLAYER_STATUS::KPS_PLAYING;
}

Task<bool> KaraokeTestMicSongModel::StartTestAsync(const KaraokeSongSetting& original,
                                                   const MasterKaraokeSong& song,
                                                   bool isRankingMode, int key, int speed,
                                                   CancelToken token) {
  const auto self = shared_from_this();
  _originalKaraokeSongSetting = {.Key = original.Key,
                                 .Tempo = original.Tempo,
                                 .TimingAdjustment = original.MicTimingSetting.Number(),
                                 .LyricTiming = original.LyricSyncSetting.Number()};
  KaraokeSongSetting::ForEachVolume(original, [this](const SoundSettings& sound) {
    _originalKaraokeSongSetting.Volumes.push_back({sound.Volume.Value(), sound.IsOn.Value()});
  });
  _isTesting = true;
  bool isStarted = false;
  // One's own turn may come first, and ends the test.
  const CancelToken start = Restart(_start, {token});
  const AtEnd ended([&] {
    if (!start.IsCanceled()) _isTesting &= isStarted;
  });
  _karaokeSongSetting->Key = key;
  _karaokeSongSetting->Tempo = speed;
  const MasterKaraokeSong chosen = song;
  try {
    const auto answer =
        co_await NetworkClientKaraoke::Current().StartKaraokeMicTestSongAsync(chosen.Id, start);
    _playSongData = {.RecordId = answer.MicTestRecordId,
                     .ContentInfo = CreateJSContentInfo(answer, chosen),
                     .IsRankingMode = isRankingMode};
  } catch (const Canceled&) {
    co_return false;
  }
  _onTestStart.Publish();
  isStarted = co_await PlaySongAsync(token);
  if (!isStarted && !start.IsCanceled()) {
    _onSongLoadFailedSubject.Publish(true);
    co_await EndTestAsync(token);
  }
  co_return isStarted;
}

Task<bool> KaraokeTestMicSongModel::PlaySongAsync(CancelToken token) {
  const auto self = shared_from_this();
  if (!_playSongData || !_karaoke) co_return false;
  const bool isStarted = co_await _karaoke->TryStartPlayerAsync(SongOf(*_playSongData), token);
  if (!isStarted || !_karaoke) co_return false;
  if (SceneObject* telop = _karaoke->TelopObject()) telop->SetName("JSRexText_MicTest");
  _karaoke->StartRecording(false, false, true, 0);
  _karaoke->Play();
  _onPlaySong.Publish();
  co_return true;
}

Task<> KaraokeTestMicSongModel::StartKaraokePlayerAsync() {
  const auto self = shared_from_this();
  if (_karaoke->EnabledScore())
    _guideMelodyModel.Setup(_karaoke->KaraokeExample(), _karaoke->Key());
  _effectsSilence = SoundSilence({SoundKind::Effects});
  co_await SetupAudioAsync();
  ApplySettings();
  _onStartSongSuccess.Publish({{}, _karaoke});
}

Task<> KaraokeTestMicSongModel::SetupAudioAsync() {
  return _karaoke->SetVoiceAndBgmMixSourceAsync(_karaokeSongSetting->MicTimingSetting.Number() /
                                                1000.f);
}

void KaraokeTestMicSongModel::UpdateKaraokeTime(std::int64_t currentTime) {
  if (currentTime >= MAX_TEST_MIC_DURATION_SECONDS * 1000) {
    EndSong();
  } else {
    KaraokeSongModelBase::UpdateKaraokeTime(currentTime);
  }
}

bool KaraokeTestMicSongModel::EndSong() {
  if (!_playSongData) return false;
  if (IsSongPlaying()) _karaoke->Stop();
  FinishSongAsync(false, 0, false).Forget();
  return true;
}

Task<> KaraokeTestMicSongModel::FinishSongAsync(bool, float, bool) {
  const auto self = shared_from_this();
  _effectsSilence = {};
  // The minute may be over just when the user has heard enough.
  if (!_karaoke || _karaoke->DidFinishPlayer()) co_return;
  _karaoke->FinishPlayer();
  const Karaoke::Recording recording =
      co_await _karaoke->GetAudioClipRecordingAsync(false, {}, _life.Token());
  // The user's own turn may have ended the test meanwhile.
  if (_isTesting) _onSongEnd.Publish(recording.Mixed);
}

void KaraokeTestMicSongModel::StopSong() {
  if (!_playSongData || !_karaoke) return;
  _effectsSilence = {};
  if (IsSongPlaying()) _karaoke->Stop();
  _karaoke->FinishPlayer();
  _onSongStop.Publish();
}

Task<bool> KaraokeTestMicSongModel::RetrySongAsync(CancelToken token) {
  const auto self = shared_from_this();
  if (!_playSongData) co_return false;
  co_await NetworkClientKaraoke::Current().RetryKaraokeMicTestSongAsync(_playSongData->RecordId,
                                                                        token);
  _onTestRetry.Publish();
  co_return co_await PlaySongAsync(token);
}

Task<> KaraokeTestMicSongModel::EndTestAsync(CancelToken token) {
  const auto self = shared_from_this();
  _start.Cancel();
  _effectsSilence = {};
  if (_karaoke) _karaoke->FinishPlayer();
  if (const auto played = std::exchange(_playSongData, std::nullopt)) {
    // Also when the city can't be told: nobody is held in a test.
    co_await WithoutCancel(StartTask([record = played->RecordId, token]() -> Task<> {
      co_await NetworkClientKaraoke::Current().EndKaraokeMicTestSongAsync(
          record, Within(LongestAnswer, token));
    }));
    token.ThrowIfCanceled();
  }
  // Meanwhile the user's own turn may have ended it.
  if (std::exchange(_isTesting, false)) _onTestEnd.Publish();
}

void KaraokeTestMicSongModel::ResetToOriginalKaraokeSetting(KaraokeSongSetting& setting) const {
  const OriginalKaraokeSettings& original = _originalKaraokeSongSetting;
  setting.Key = original.Key;
  setting.Tempo = original.Tempo;
  setting.MicTimingSetting.SetNumber(original.TimingAdjustment);
  setting.LyricSyncSetting.SetNumber(original.LyricTiming);
  auto state = original.Volumes.begin();
  KaraokeSongSetting::ForEachVolume(setting, [&](SoundSettings& sound) {
    if (state == original.Volumes.end()) return;
    sound.Volume.Set(state->Volume);
    sound.IsOn.Set(state->IsOn);
    ++state;
  });
}

Task<> KaraokeTestMicSongModel::SetupArchiveAudioAsync() {
  const auto self = shared_from_this();
  co_await _karaoke->SetupArchiveAudioAsync();
  _onSetupArchiveAudio.Publish();
}

// The settings are the room's, and stay as they are.
void KaraokeTestMicSongModel::Dispose() {
  _life.Cancel();
  _timing.Clear();
  _effectsSilence = {};
  if (_playSongData)
    NetworkClientKaraoke::Current().EndKaraokeMicTestSongAsync(_playSongData->RecordId).Forget();
  _playSongData.reset();
  _onTestStart.Complete();
  _onTestEnd.Complete();
  _onPlaySong.Complete();
  _onSongEnd.Complete();
}

}  // namespace Zorvan
