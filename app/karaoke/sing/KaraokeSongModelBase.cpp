#include "app/karaoke/sing/KaraokeSongModelBase.h"

#include "app/karaoke/engine/AudioExtensions.h"
#include "app/karaoke/engine/JSLReflection.h"
#include "engine/karaoke/JSRexText.h"

namespace Zorvan {

void KaraokeSongModelBase::Init(Karaoke* karaoke,
                                std::shared_ptr<KaraokeSongSetting> karaokeSongSetting) {
  _karaoke = karaoke;
  _karaokeSongSetting = std::move(karaokeSongSetting);
  BindEvents();
}

void KaraokeSongModelBase::BindEvents() {
  _disposable.Clear();
  if (_karaoke) _karaoke->SetKaraokeListener(shared_from_this());
  const auto follow = [this](SoundSettings& setting, void (KaraokeSongModelBase::*change)()) {
    setting.Volume.Subscribe(_disposable, [this, change] { (this->*change)(); });
    setting.IsOn.Subscribe(_disposable, [this, change] { (this->*change)(); });
  };
  follow(_karaokeSongSetting->MelodySoundSetting, &KaraokeSongModelBase::OnMelodyVolumeChange);
  follow(_karaokeSongSetting->MicVolumeSetting, &KaraokeSongModelBase::OnSingerMicVolumeChange);
  follow(_karaokeSongSetting->GuideSoundSetting, &KaraokeSongModelBase::OnGuideVolumeChange);
  _karaokeSongSetting->LyricSyncSetting.NumberObservable().Subscribe(
      _disposable, [this] { OnLyricTimingChange(); });
}

void KaraokeSongModelBase::SetKey(int key) {
  if (!_karaoke) return;
  _karaoke->SetKey(key);
  _keyValueReactive.Set(key);
}

void KaraokeSongModelBase::SetTempo(int tempo) {
  if (_karaoke) _karaoke->SetTempo(tempo);
}

Karaoke::Song KaraokeSongModelBase::SongOf(const PlaySongData& data, bool isLyricOnly) {
  return {.ContentInfo = data.ContentInfo,
          .EnabledScore = data.IsRankingMode,
          .Key = _karaokeSongSetting->Key,
          .Tempo = _karaokeSongSetting->Tempo,
          .GuideVolumeRate = data.GuideVolumeRate,
          .MaxRetryCount = 5,
          .IsLyricOnly = isLyricOnly,
          .Listener = shared_from_this()};
}

void KaraokeSongModelBase::ApplySettings() {
  OnMelodyVolumeChange();
  OnSingerMicVolumeChange();
  OnGuideVolumeChange();
  OnLyricTimingChange();
}

void KaraokeSongModelBase::OnMelodyVolumeChange() {
  const float volume = GetVolumeWithMuteStatus(_karaokeSongSetting->MelodySoundSetting);
  if (_karaoke) _karaoke->SetMelodyVolumeRate(RateOfFullVolume * volume);
}

void KaraokeSongModelBase::OnSingerMicVolumeChange() {
  if (_karaoke)
    _karaoke->SetMicVolume(GetVolumeWithMuteStatus(_karaokeSongSetting->MicVolumeSetting));
}

void KaraokeSongModelBase::OnGuideVolumeChange() {
  const float volume = GetVolumeWithMuteStatus(_karaokeSongSetting->GuideSoundSetting);
  if (_karaoke) _karaoke->SetGuideVolumeRate(RateOfFullVolume * volume);
}

// For whoever sings. The words of somebody else's song move with its time.
void KaraokeSongModelBase::OnLyricTimingChange() {
  JSRexText* words =
      _karaoke ? JSLReflection::GetRexTextInstance(_karaoke->KaraokePlayer()) : nullptr;
  if (words) words->Lead = _karaokeSongSetting->LyricSyncSetting.Number() / 1000;
}

void KaraokeSongModelBase::UpdateKaraokeTime(std::int64_t currentTime) {
  if (_karaoke && _karaoke->EnabledScore() && _guideMelodyModel.IsReady())
    _guideMelodyModel.UpdatePlay(static_cast<float>(currentTime));
}

void KaraokeSongModelBase::OnMicInputFreq(std::int64_t frames, std::span<const float> freq) {
  if (_karaoke && _karaoke->EnabledScore()) _guideMelodyModel.MicInputFreq(frames, freq);
}

void KaraokeSongModelBase::ScaleLyricObject(float scale) {
  if (SceneObject* telop = _karaoke ? _karaoke->TelopObject() : nullptr)
    telop->SetLocalScale(Vector3::One() * scale);
}

void KaraokeSongModelBase::Dispose() {
  _cancellationTokenSourceOnDispose.Cancel();
  _effectsSilence = {};
  if (_karaokeSongSetting) _karaokeSongSetting->LyricSyncSetting.Dispose();
  WaitUserRetryActionAsync = nullptr;
  _disposable.Clear();
  _onStartSongSuccess.Complete();
  _onSongLoadFailedSubject.Complete();
  _onFinishSong.Complete();
  _onShowResultView.Complete();
  _onPlayNextReservation.Complete();
  _onAudioSourceSetup.Complete();
  _keyValueReactive.Complete();
}

}  // namespace Zorvan
