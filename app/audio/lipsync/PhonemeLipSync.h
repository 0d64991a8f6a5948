#pragma once

#include <map>

#include "app/audio/lipsync/LipSyncProfile.h"
#include "app/audio/lipsync/VoiceRing.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Stream.h"
#include "engine/core/Task.h"

namespace Zorvan {

class AudioEmitter;

struct LipSyncResult {
  std::string phoneme;
  // From 0 to 1, as loud as it seems.
  float volume = 0;
  float rawVolume = 0;
  std::map<std::string, float> phonemeRatios;
};

// Hears which vowel a voice is at, while it is enabled. The analysis runs on a worker.
class PhonemeLipSync : public Component {
 public:
  explicit PhonemeLipSync(std::shared_ptr<VoiceRing> input = std::make_shared<VoiceRing>())
      : _input(std::move(input)) {}

  // None: nothing is analysed.
  std::shared_ptr<const LipSyncProfile> profile = LipSyncProfile::Standard();
  // Each frame in which no analysis is under way.
  Subject<const LipSyncResult*> onLipSyncUpdate;
  // Listens to what this one plays; it may lie on the same object.
  Ref<AudioEmitter> audioSourceProxy;

  void OnDataReceived(std::span<float> input, int channels) { _input->Write(input, channels); }
  // For writers on other threads.
  const std::shared_ptr<VoiceRing>& Input() const { return _input; }
  // Applied to the samples after they were heard.
  void SetOutputSoundGain(float gain) { _input->Gain = gain; }
  // The profile learns the present sound as that of its phoneme.
  void RequestCalibration(int index) { _requestedCalibrationVowels.push_back(index); }

  const LipSyncResult& result() const { return _result; }
  const LipSyncProfile::Mfcc& mfcc() const { return _mfcc; }

 protected:
  void OnEnabled() override { UpdateBuffers(); }
  void OnEachFrame() override;
  void OnDisabled() override;
  void OnDestroyed() override;

 private:
  Task<> AnalyseAsync(std::vector<float> samples);
  void UpdateCalibration();
  void UpdateBuffers();
  void UpdateAudioSource();

  const std::shared_ptr<VoiceRing> _input;
  Ref<AudioEmitter> _currentAudioSourceProxy;
  int _filter = 0;
  bool _isAnalysing = false;
  std::vector<int> _requestedCalibrationVowels;
  LipSyncResult _result;
  LipSyncProfile::Mfcc _mfcc{};
};

}  // namespace Zorvan
