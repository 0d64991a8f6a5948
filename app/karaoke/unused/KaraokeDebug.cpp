/*
 * Records the microphone through a filter reader and plays the take back on a second emitter.
 * MicrophoneStart and MicrophoneEnd enclose a take, and PlayRecordedAudioClipAsync then fetches it
 * from the saver. RecordedAudioClip answers with the clip last given to the playback emitter.
 */
#include "app/karaoke/unused/KaraokeDebug.h"

#include "app/audio/filters/AudioFilterReader.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterBasicController.h"
#include "engine/audio/AudioEmitter.h"
#include "engine/audio/AudioMixer.h"
#include "engine/audio/MicrophoneStream.h"
#include "engine/core/AppStatic.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

KaraokeDebug* KaraokeDebug::Instance() {
  static AppStatic<Ref<KaraokeDebug>> instance;
  if (!*instance) *instance = SceneObject::Create("KaraokeDebug")->Add<KaraokeDebug>();
  return instance->Get();
}

void KaraokeDebug::OnCreate() {
  const auto add = [this](const char* name) {
    auto* emitter = SceneObject::Create(name, Owner())->Add<AudioEmitter>();
    emitter->Source().SetSpatialBlend(0);
    return emitter;
  };
  _microphone = add("MicAudioSource_Debug");
  // Volume 0 keeps the live voice from being heard, while the reader sits on the same object.
  _microphone->Source().SetVolume(0);
  _reader = _microphone->Owner()->Add<AudioFilterReader>();
  _playback = add("RecordedAudioSource_Debug");
}

void KaraokeDebug::MicrophoneStart() {
  // A second start during a take returns here, so the running recording goes on undisturbed.
  if (std::exchange(_isOn, true)) return;
  _microphone->Source().SetStream(
      std::make_shared<MicrophoneStream>(Platform::Current().Microphone()));
  _reader->SetAmplifier(MasterDataManager::Current().Basic->GetKaraokeVoiceBaseVolume(1, true));
  // Cleared before the saver starts, to keep samples left in the reader out of the new take.
  _reader->ClearBuffer();
  _saver.StartRecording(0, {_reader});
}

void KaraokeDebug::MicrophoneEnd() {
  _isOn = false;
  _microphone->Source().SetStream(nullptr);
  _saver.StopRecording();
}

Task<> KaraokeDebug::PlayRecordedAudioClipAsync() {
  const auto clips = co_await _saver.GetAllAudioClipsAsync({.SampleRate = AudioMixer::Rate},
                                                           LifeToken());
  // The component may be destroyed during the wait, so this comes before _playback is touched.
  if (!clips || clips->empty() || IsDestroyed()) co_return;
  AudioSource& source = _playback->Source();
  source.Stop();
  source.SetClip(clips->begin()->second);
  source.Play();
}

std::shared_ptr<AudioClip> KaraokeDebug::RecordedAudioClip() const {
  return _playback->Source().Clip();
}

}  // namespace Zorvan
