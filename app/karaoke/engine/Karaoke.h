#pragma once

#include <array>
#include <memory>
#include <vector>

#include "app/audio/filters/AudioFilterSaver.h"
#include "app/karaoke/engine/IKaraokeListener.h"
#include "app/karaoke/engine/KaraokeConfigure.h"
#include "app/karaoke/sing/KaraokeExampleData.h"
#include "engine/karaoke/JSKaraokePlayer.h"

namespace Zorvan {

class AudioEmitter;
class AudioFilterMixer;
class AudioFilterReader;
class AudioSourceInputPusher;
class IVoiceSessionManager;
class MicrophoneRecording;
class VoiceRecorder;

// A room's karaoke machine: starts songs for the song models, gives the engine the singer's voice,
// and the others in the room that voice mixed with the music. Whoever started the last song hears
// what becomes of it.
class Karaoke : public Component, public JSKaraokePlayerListener {
 public:
  static constexpr float KARAOKE_VOICE_BASE_VOLUME_DEFAULT = 4;
  static constexpr float KARAOKE_MUSIC_BASE_VOLUME_DEFAULT = 0.2f;
  static constexpr double START_PLAYER_TIMEOUT = 60;

  struct Song {
    JSContentInfo ContentInfo;
    bool EnabledScore = false;
    int Key = 0, Tempo = 0;
    float GuideVolumeRate = 1;
    int MaxRetryCount = 1;
    // Somebody else sings: only the words are shown.
    bool IsLyricOnly = false;
    std::shared_ptr<IKaraokeListener> Listener;
  };

  Karaoke();
  ~Karaoke() override;

  // Ends as cancelled when the engine can't be set up.
  Task<> InitAsync(bool isOnline, bool isRecorder, CancelToken token);
  void Init(JSKaraokePlayer* karaokePlayer, bool isOnline, bool isRecorder);
  void SetVoiceManager(IVoiceSessionManager& voice) { _voice = &voice; }

  // False whatever went wrong. The song then waits for Play.
  Task<bool> TryStartPlayerAsync(Song song, CancelToken token);
  Task<bool> StartPlayerAsync(Song song, CancelToken token);
  void Play();
  void Stop();
  void Pause();
  void FinishPlayer();
  // Once a frame, from the room's scene.
  void OnUpdate();

  // What the others hear: the singer with the music, which waits for the voice; or the voice alone.
  // Seconds.
  Task<> SetVoiceAndBgmMixSourceAsync(float microphoneLatencyTime);
  Task<> SetVoiceOnlySourceAsync();
  Task<> SetupArchiveAudioAsync();

  void StartRecording(bool recordMic, bool recordBgm, bool recordMixed, int offsetMs);
  void StopRecording();
  struct Recording {
    AudioFilterSaver::Clip Mic, Bgm, Mixed;
  };
  struct PreAmplifiers {
    float Mic = 1, Bgm = 1, Mixed = 1;
  };
  Task<Recording> GetAudioClipRecordingAsync(bool isOriginal, PreAmplifiers amplifiers,
                                             CancelToken token);

  // Neutral values without a player; setting them then does nothing.
  int Key() const { return _karaokePlayer ? _karaokePlayer->Key() : 0; }
  void SetKey(int key);
  int Tempo() const { return _karaokePlayer ? _karaokePlayer->Tempo() : 0; }
  void SetTempo(int tempo);
  float MelodyVolumeRate() const;
  void SetMelodyVolumeRate(float rate);
  float GuideVolumeRate() const;
  void SetGuideVolumeRate(float rate);
  float MicVolume() const;
  void SetMicVolume(float volume);
  SceneObject* TelopObject() const;
  std::int64_t DrawTime() const { return _karaokePlayer ? _karaokePlayer->DrawTime() : 0; }
  KARAOKE_PLAYER_STATUS Status() const;
  bool DidFinishPlayer() const { return TelopObject() == nullptr; }
  JSKaraokePlayer* KaraokePlayer() const { return _karaokePlayer.Get(); }

  bool EnabledScore() const { return _enabledScore; }
  bool CanChangeKey() const { return _enabledScore; }
  bool CanChangeTemp() const { return _enabledScore; }
  const KaraokeExampleData& KaraokeExample() const { return _karaokeExample; }
  std::int64_t CurrentTime() const { return _currentTime; }
  bool IsOnline() const { return _isOnline; }
  std::shared_ptr<IKaraokeListener> KaraokeListener() const { return _karaokeListener.lock(); }
  void SetKaraokeListener(const std::shared_ptr<IKaraokeListener>& listener) {
    _karaokeListener = listener;
  }

  void OnStartKaraokePlayer(std::int64_t duration) override;
  void OnError(std::string_view error) override {}
  void OnCurrentTime(std::int64_t currentTime) override;
  void OnRealTimeScore(float currentScore) override {}
  void OnMicInputFreq(std::int64_t frames, std::span<const float> freq) override;
  void OnFinishKaraokePlayer(float lastScore, std::span<const float> sectionScores,
                             bool enableRating) override;
  void OnOutputPcmData(std::span<const std::byte> pcm, std::int64_t currentTime) override {}

 protected:
  void OnCreate() override;
  void OnDestroyed() override;

 private:
  // So many samples at a time go to the engine.
  static constexpr int ProcessedSamples = 256;

  static int GetDataLength(int bufferLength, int head, int tail);
  Task<bool> TryOnceAsync(Song song, CancelToken token);
  // None when nobody else is to hear this machine, or outside a session.
  VoiceRecorder* OnlineRecorder() const;
  KaraokeExampleData GetExampleData() const;
  void StartMicrophone();
  void CheckMicrophone();
  void ProcessMicInput();
  AudioFilterReader* BgmReader() const;

  LyricsColorsSetting _lyricsColorsSetting;
  KaraokeConfigure _configure;
  Ref<JSKaraokePlayer> _karaokePlayer;
  IVoiceSessionManager* _voice = nullptr;
  // Of the song that loads; only the latest one may go on.
  CancelSource _songStart;
  // Counts the changes of what the others hear: the latest one holds.
  int _audioRoute = 0;

  // The singer's voice is heard through them, not by the singer.
  AudioEmitter* _micAudioSource = nullptr;
  AudioEmitter* _mixAudioSource = nullptr;
  AudioFilterReader* _micAudioFilterReader = nullptr;
  AudioFilterMixer* _audioFilterMixer = nullptr;
  std::shared_ptr<AudioSourceInputPusher> _audioSourcePusher;
  AudioFilterSaver _audioFilterSaver;

  std::unique_ptr<MicrophoneRecording> _microphoneClip;
  std::vector<float> _microphoneBuffer;
  std::array<float, ProcessedSamples> _processBuffer{};
  int _head = 0;
  // From a song's start until its singer has been told that there is no microphone.
  bool _isVoiceExpected = false;

  std::weak_ptr<IKaraokeListener> _karaokeListener;
  KaraokeExampleData _karaokeExample;
  std::int64_t _currentTime = 0;
  bool _enabledScore = false, _playLyricOnly = false, _startedPlayer = false;
  bool _isOnline = false, _isRecorder = false;
};

}  // namespace Zorvan
