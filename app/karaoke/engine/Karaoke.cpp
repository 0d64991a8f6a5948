/*
 * Runs one room's songs on the karaoke engine and routes the singer's voice and the music to
 * whoever else is to hear them. OnCreate builds the audio nodes, Init hands over the player, and
 * only then can StartPlayerAsync load a song; the engine's callbacks report back through this
 * component to a weakly held listener. While a marked song runs, OnUpdate feeds microphone samples
 * to the engine in fixed blocks. Two guards keep overlapping work apart: _songStart cancels a
 * superseded load, and _audioRoute tells a suspended audio set-up that a later one has replaced
 * it.
 */
#include "app/karaoke/engine/Karaoke.h"

#include "app/audio/filters/AudioFilterMixer.h"
#include "app/audio/filters/AudioFilterReader.h"
#include "app/audio/filters/AudioSourceInputPusher.h"
#include "app/karaoke/engine/JSLReflection.h"
#include "app/karaoke/engine/KaraokeUtility.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterBasicController.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/realtime/voice/IVoiceSessionManager.h"
#include "app/ui/RuntimePermissionUtil.h"
#include "engine/assets/AssetError.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioEmitter.h"
#include "engine/audio/AudioMixer.h"
#include "engine/audio/MicrophoneRecording.h"
#include "engine/audio/MicrophoneStream.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/json/Json.h"
#include "engine/platform/Platform.h"
#include "engine/voice/LoudspeakerEcho.h"
#include "engine/voice/VoiceRecorder.h"

namespace Zorvan {

namespace {

constexpr double StartRetryPause = 0.5;

AudioEmitter* AddSilentSource(SceneObject* owner, const char* name) {
  auto* emitter = SceneObject::Create(name, owner)->Add<AudioEmitter>();
  emitter->Source().SetSpatialBlend(0);
  emitter->Source().SetVolume(0);
  return emitter;
}

// Singers with loudspeakers would send the song twice, and be marked for it.
MicrophoneRecording::Cleaner WithoutLoudspeakers(EchoCanceller::Use use) {
  auto& loudspeakers = Platform::Current().Audio().Output();
  return [echo = std::make_shared<LoudspeakerEcho>(loudspeakers, use)](std::span<float> block) {
    echo->TakeOutOf(block);
  };
}

}  // namespace

Karaoke::Karaoke() : _audioFilterSaver("Karaoke") {}
Karaoke::~Karaoke() = default;

// The other methods use these nodes without a check, so this must have run before them.
void Karaoke::OnCreate() {
  _micAudioSource = AddSilentSource(Owner(), "MicAudioSource");
  _micAudioFilterReader = _micAudioSource->Owner()->Add<AudioFilterReader>();
  _mixAudioSource = AddSilentSource(Owner(), "MixAudioSource");
  _audioFilterMixer = _mixAudioSource->Owner()->Add<AudioFilterMixer>();
  _audioSourcePusher = std::make_shared<AudioSourceInputPusher>(*_audioFilterMixer);
}

void Karaoke::OnDestroyed() {
  if (_karaokePlayer) {
    // The listener goes first, or finishing could call back into a component that is being
    // destroyed.
    _karaokePlayer->KaraokePlayerListener = nullptr;
    _karaokePlayer->FinishPlayer();
  }
  if (VoiceRecorder* recorder = OnlineRecorder())
    recorder->SetInputSource(nullptr);
}

Task<> Karaoke::InitAsync(bool isOnline, bool isRecorder, CancelToken token) {
  JSKaraokePlayer* player = co_await _configure.ConfigureAsync(_lyricsColorsSetting, token);
  if (!player) throw Canceled();
  Init(player, isOnline, isRecorder);
}

void Karaoke::Init(JSKaraokePlayer* karaokePlayer, bool isOnline, bool isRecorder) {
  _karaokePlayer = karaokePlayer;
  _karaokePlayer->KaraokePlayerListener = this;
  _isOnline = isOnline;
  _isRecorder = isRecorder;
}

Task<bool> Karaoke::TryStartPlayerAsync(Song song, CancelToken token) {
  try {
    co_return co_await StartPlayerAsync(std::move(song), token);
  } catch (const Canceled&) {
    co_return false;
  }
}

// True means the engine has reported the start through OnStartKaraokePlayer, not merely that it
// took the song. False means that all tries were used up; a timeout or a newer start ends it as
// cancelled.
Task<bool> Karaoke::StartPlayerAsync(Song song, CancelToken token) {
  _songStart.Cancel();
  if (Status() != KARAOKE_PLAYER_STATUS::KPS_STOP) FinishPlayer();
  // Made only after FinishPlayer, which cancels _songStart and would otherwise end this very
  // start.
  _songStart = CancelSource();
  const CancelSource life = CancelSource::Linked({token, LifeToken(), _songStart.Token()});
  co_await WaitUntil([this] { return Status() == KARAOKE_PLAYER_STATUS::KPS_STOP; }, life.Token());
  co_await NextFrame(life.Token());

  _karaokeListener = song.Listener;
  _currentTime = 0;
  // Must fall before the first try, because the callback that raises it may come while the try is
  // still running.
  _startedPlayer = false;
  _enabledScore = song.EnabledScore;
  _playLyricOnly = song.IsLyricOnly;
  _micAudioSource->Source().SetStream(nullptr);

  bool isStarted = false;
  // MaxRetryCount counts all tries, the first included: 3 gives up to three, and 0 leads straight
  // to false.
  for (int tries = song.MaxRetryCount; tries > 0 && !isStarted; --tries) {
    isStarted = co_await OrFalse(TryOnceAsync(song, life.Token()), life.Token());
    if (!isStarted) co_await Delay(StartRetryPause, life.Token());
  }
  if (!isStarted) co_return false;
  const double end = App::Current().Time().GameTime() + START_PLAYER_TIMEOUT;
  co_await WaitUntil(
      [this, end] { return _startedPlayer || App::Current().Time().GameTime() >= end; },
      life.Token());
  if (!_startedPlayer) throw Canceled();
  co_return true;
}

Task<bool> Karaoke::TryOnceAsync(Song song, CancelToken token) {
  if (!_karaokePlayer) co_return false;
  // Cancelling finishes the player, so a load in progress isn't left behind in the engine. The
  // guard takes the callback back when the try ends, or a later cancel would finish a song that
  // has already been taken.
  const std::uint64_t stop = token.OnCancel([player = _karaokePlayer] {
    if (player) player->FinishPlayer();
  });
  const AtEnd forget([token, stop] { token.Forget(stop); });
  try {
    JSLReflection::SetRexTextSingletonToNull();
    co_await NextFrame(token);
    if (song.IsLyricOnly) {
      _karaokePlayer->FinishPlayer();
      co_await JSLReflection::StartPlayerWithoutAudioAsync(
          _karaokePlayer.Get(), song.ContentInfo, song.EnabledScore, song.Key, song.Tempo,
          song.GuideVolumeRate, *this, token);
    } else {
      co_await _karaokePlayer->StartPlayer(song.ContentInfo, song.EnabledScore, song.Key,
                                           song.Tempo, song.GuideVolumeRate);
    }
    co_return true;
  } catch (const DownloadError&) {
    // The next try may have more luck, and after the last one the user is asked.
    co_return false;
  }
}

void Karaoke::Play() {
  if (_karaokePlayer) _karaokePlayer->Play();
}

void Karaoke::Stop() {
  Pause();
}

void Karaoke::Pause() {
  if (_karaokePlayer) _karaokePlayer->Pause();
}

// The cancel comes first, so a load still in progress ends too. Clearing _enabledScore stops the
// feeding of samples in OnUpdate and turns CanChangeKey and CanChangeTemp false.
void Karaoke::FinishPlayer() {
  _songStart.Cancel();
  StopRecording();
  if (_karaokePlayer) {
    JSLReflection::CleanUpRexTextTextures(_karaokePlayer.Get());
    _karaokePlayer->FinishPlayer();
    JSLReflection::CleanUpAsync(_karaokePlayer.Get(), LifeToken()).Forget();
  }
  _enabledScore = false;
  SetVoiceOnlySourceAsync().Forget();
}

void Karaoke::OnUpdate() {
  CheckMicrophone();
  if (!_playLyricOnly && _enabledScore && _microphoneClip) ProcessMicInput();
}

// It may be pulled out in the middle of the song, which goes on without it.
void Karaoke::CheckMicrophone() {
  if (!_isVoiceExpected || RuntimePermissionUtil::HasUserAuthorizedMicrophone()) return;
  _isVoiceExpected = false;
  RuntimePermissionUtil::OpenMicrophoneAdviceDialog();
}

VoiceRecorder* Karaoke::OnlineRecorder() const {
  return _isOnline && _voice && LiveSessionManager::IsInstance() ? _voice->Recorder() : nullptr;
}

// Samples waiting between head and tail in the ring. With 48'000 samples, head 47'900 and tail 100
// it gives 100 + 48'000 - 47'900 = 200. Equal positions count as a full ring, not an empty one, so
// callers must rule that case out.
int Karaoke::GetDataLength(int bufferLength, int head, int tail) {
  return tail + (head < tail ? 0 : bufferLength) - head;
}

void Karaoke::ProcessMicInput() {
  const int position = _microphoneClip->Position();
  if (position == _head) return;
  const int length = static_cast<int>(_microphoneBuffer.size());
  _microphoneClip->Clip()->Read(_microphoneBuffer);
  // Strictly more than a block: with exactly 256 waiting, taking them would bring _head to
  // position, which GetDataLength reads as a full ring, and old samples would be sent again. The
  // rest waits for a later frame.
  while (GetDataLength(length, _head, position) > ProcessedSamples) {
    for (int i = 0; i < ProcessedSamples; ++i)
      _processBuffer[i] = _microphoneBuffer[(_head + i) % length];
    // Blocks are used up even when the song is paused, so old singing isn't marked once it goes
    // on.
    if (_karaokePlayer && Status() == KARAOKE_PLAYER_STATUS::KPS_PLAYING)
      _karaokePlayer->SetMicInputPCMData(_processBuffer);
    _head = (_head + ProcessedSamples) % length;
  }
}

void Karaoke::StartMicrophone() {
  const auto [device, rate] = KaraokeUtility::GetMicrophoneDeviceName();
  // Let go before the new recording is made, or both would hold the microphone for a moment.
  _microphoneClip.reset();
  // Only a marked song feeds these samples to the engine, so only then is the echo taken out.
  const bool isMarked = _enabledScore && !_playLyricOnly;
  _microphoneClip = std::make_unique<MicrophoneRecording>(
      Platform::Current().Microphone(), 1, rate, true,
      isMarked ? WithoutLoudspeakers(EchoCanceller::Use::Marks) : nullptr);
  _microphoneBuffer.resize(rate);
  _head = 0;
  if (VoiceRecorder* recorder = OnlineRecorder())
    KaraokeUtility::SetClosestSamplingRate(*recorder, rate);
}

// None when the player has no emitter. GetOrAdd gives the same reader on each call for a player,
// so its settings and Id still hold when the mix or a recording asks again.
AudioFilterReader* Karaoke::BgmReader() const {
  const bool hasSound = _karaokePlayer && _karaokePlayer->Get<AudioEmitter>();
  return hasSound ? _karaokePlayer->Owner()->GetOrAdd<AudioFilterReader>() : nullptr;
}

// goOn follows the waits that have more steps after them, since a song that ends meanwhile calls
// SetVoiceOnlySourceAsync. Say this call holds route 5: that one makes it 6, so goOn throws and
// the remaining steps don't run.
Task<> Karaoke::SetVoiceAndBgmMixSourceAsync(float microphoneLatencyTime) {
  if (_isOnline && !OnlineRecorder()) co_return;
  const CancelToken life = LifeToken();
  // The song may end before all is set up.
  const auto goOn = [this, life, route = ++_audioRoute] {
    life.ThrowIfCanceled();
    if (route != _audioRoute) throw Canceled();
  };
  co_await _audioFilterMixer->ClearAsync();
  goOn();
  if (VoiceRecorder* recorder = OnlineRecorder()) {
    _audioSourcePusher->SetSamplingRate(AudioMixer::Rate);
    recorder->SetInputSource(_audioSourcePusher);
  }
  co_await NextFrame(life);
  goOn();
  StartMicrophone();
  _isVoiceExpected = true;
  _micAudioSource->Source().SetStream(
      std::make_shared<MicrophoneStream>(Platform::Current().Microphone(),
                                         WithoutLoudspeakers(EchoCanceller::Use::Song)));

  const MasterBasicController& basic = *MasterDataManager::Current().Basic;
  _micAudioFilterReader->SetAmplifier(
      basic.GetKaraokeVoiceBaseVolume(KARAOKE_VOICE_BASE_VOLUME_DEFAULT, true));
  co_await _audioFilterMixer->AddAsync(_micAudioFilterReader);
  goOn();
  AudioFilterReader* music = BgmReader();
  if (!music) co_return;
  music->SetAmplifier(basic.GetKaraokeMusicBaseVolume(KARAOKE_MUSIC_BASE_VOLUME_DEFAULT, true));
  music->SetBufferSize(KaraokeUtility::CalcBgmBufferFromLatencyTime(microphoneLatencyTime,
                                                                    AudioMixer::Channels));
  co_await _audioFilterMixer->AddAsync(music);
}

// Raising _audioRoute comes first, so a mix still being set up stops at its next check instead of
// opening the microphone again. The buffers are emptied so that the next song doesn't begin with
// the end of this one.
Task<> Karaoke::SetVoiceOnlySourceAsync() {
  ++_audioRoute;
  _isVoiceExpected = false;
  _microphoneClip.reset();
  _micAudioSource->Source().SetStream(nullptr);
  _micAudioFilterReader->ClearBuffer();
  if (AudioFilterReader* music = BgmReader()) music->ClearBuffer();
  if (VoiceRecorder* recorder = OnlineRecorder())
    recorder->SetInputSource(nullptr);
  co_return;
}

// Takes a route number like the others, so a change during the one-frame wait keeps the microphone
// from being started for a superseded set-up.
Task<> Karaoke::SetupArchiveAudioAsync() {
  if (!_isOnline || !OnlineRecorder()) co_return;
  _microphoneClip.reset();
  const int route = ++_audioRoute;
  co_await NextFrame(LifeToken());
  if (route == _audioRoute) StartMicrophone();
}

void Karaoke::StartRecording(bool recordMic, bool recordBgm, bool recordMixed, int offsetMs) {
  if (!_isRecorder) return;
  _audioFilterSaver.StartRecording(offsetMs, {recordMic ? _micAudioFilterReader : nullptr,
                                              recordBgm ? BgmReader() : nullptr,
                                              recordMixed ? _audioFilterMixer : nullptr});
}

void Karaoke::StopRecording() {
  if (_isRecorder) _audioFilterSaver.StopRecording();
}

Task<Karaoke::Recording> Karaoke::GetAudioClipRecordingAsync(bool isOriginal,
                                                             PreAmplifiers amplifiers,
                                                             CancelToken token) {
  if (!_isRecorder) co_return Recording();
  const CancelSource life = CancelSource::Linked({token, LifeToken()});
  token = life.Token();
  co_await NextFrame(token);
  AudioFilterSaver::ClipOptions options{.SampleRate = AudioMixer::Rate,
                                        .ForceMono = true,
                                        .IsOriginalPCM = isOriginal,
                                        .PreAmplifier = amplifiers.Mic};
  Recording recording;
  recording.Mic =
      co_await _audioFilterSaver.GetAudioClipAsync(_micAudioFilterReader->Id(), options, token);
  // The one options object serves all three clips: forced mono for the voice, but not for music
  // and mix, each with its own amplifier. Bgm stays empty without a reader.
  options.ForceMono = false;
  options.PreAmplifier = amplifiers.Bgm;
  if (AudioFilterReader* music = BgmReader())
    recording.Bgm = co_await _audioFilterSaver.GetAudioClipAsync(music->Id(), options, token);
  options.PreAmplifier = amplifiers.Mixed;
  recording.Mixed =
      co_await _audioFilterSaver.GetAudioClipAsync(_audioFilterMixer->Id(), options, token);
  co_return recording;
}

void Karaoke::SetKey(int key) {
  if (_karaokePlayer) _karaokePlayer->SetKey(key);
}

void Karaoke::SetTempo(int tempo) {
  if (_karaokePlayer) _karaokePlayer->SetTempo(tempo);
}

float Karaoke::MelodyVolumeRate() const {
  return _karaokePlayer ? _karaokePlayer->BansoVolumeRate() : 0;
}

void Karaoke::SetMelodyVolumeRate(float rate) {
  if (_karaokePlayer) _karaokePlayer->SetBansoVolumeRate(rate);
}

float Karaoke::GuideVolumeRate() const {
  return _karaokePlayer ? _karaokePlayer->GuideVolumeRate() : 0;
}

void Karaoke::SetGuideVolumeRate(float rate) {
  if (_karaokePlayer) _karaokePlayer->SetGuideVolumeRate(rate);
}

float Karaoke::MicVolume() const {
  return _micAudioFilterReader->Volume();
}

void Karaoke::SetMicVolume(float volume) {
  _micAudioFilterReader->SetVolume(volume);
}

SceneObject* Karaoke::TelopObject() const {
  return _karaokePlayer ? _karaokePlayer->TelopObject() : nullptr;
}

KARAOKE_PLAYER_STATUS Karaoke::Status() const {
  return _karaokePlayer ? _karaokePlayer->Status() : KARAOKE_PLAYER_STATUS::KPS_STOP;
}

// Missing or unreadable data gives empty examples instead of an error, since this runs inside
// OnStartKaraokePlayer before the listener hears of the start.
KaraokeExampleData Karaoke::GetExampleData() const {
  const KaraokeExampleData empty{.Example1 = {std::vector<MusicNoteData>()},
                                 .Example2 = {std::vector<MusicNoteData>()}};
  if (!_karaokePlayer || _karaokePlayer->ExampleData().empty()) return empty;
  try {
    return FromJson<KaraokeExampleData>(_karaokePlayer->ExampleData());
  } catch (const JsonError&) {
    return empty;
  }
}

// The flag ends the wait in StartPlayerAsync. The examples are read before the listener is told,
// so it can already ask for them.
void Karaoke::OnStartKaraokePlayer(std::int64_t) {
  _startedPlayer = true;
  _karaokeExample = GetExampleData();
  if (const auto listener = _karaokeListener.lock()) listener->OnStartKaraokePlayer();
}

void Karaoke::OnCurrentTime(std::int64_t currentTime) {
  _currentTime = currentTime;
  if (const auto listener = _karaokeListener.lock()) listener->OnUpdateKaraokeTime(currentTime);
}

void Karaoke::OnMicInputFreq(std::int64_t frames, std::span<const float> freq) {
  if (const auto listener = _karaokeListener.lock()) listener->OnMicInputFreq(frames, freq);
}

// Only passes the result on: the player and the audio route stay as they are until FinishPlayer. A
// listener that is gone is skipped.
void Karaoke::OnFinishKaraokePlayer(float lastScore, std::span<const float>, bool enableRating) {
  if (const auto listener = _karaokeListener.lock())
    listener->OnFinishKaraokePlayer(lastScore, enableRating);
}

}  // namespace Zorvan
