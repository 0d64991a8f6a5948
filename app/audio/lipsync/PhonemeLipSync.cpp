/*
 * Each frame publishes the last result, applies calibrations and, if the ring has new samples,
 * starts an analysis on a worker, whose outcome is published in a later frame. While _isAnalysing
 * is set the frame does nothing, so analyses do not overlap. The filter on the audio source writes
 * to the shared ring, whose length follows the profile and the voice's rate.
 */
#include "app/audio/lipsync/PhonemeLipSync.h"

#include <numeric>

#include "engine/audio/AudioEmitter.h"
#include "engine/audio/AudioMixer.h"
#include "engine/core/Tasks.h"

namespace Zorvan {

namespace {

LipSyncResult ResultOf(const LipSyncProfile& profile, const LipSyncProfile::Analysis& analysis) {
  // An RMS of 0.01 gives 0.5; about 0.003 and less give 0, about 0.03 and more give 1. Silence
  // makes the logarithm minus infinity, which clamps to 0.
  LipSyncResult result{.volume = std::clamp(std::log10(analysis.Volume) + 2.5f, 0.f, 1.f),
                       .rawVolume = analysis.Volume};
  const float sum = std::accumulate(analysis.Scores.begin(), analysis.Scores.end(), 0.f);
  for (std::size_t i = 0; i < analysis.Scores.size(); ++i) {
    const std::string& name = profile.Phonemes[i].Name;
    result.phonemeRatios[name] += sum > 0 ? analysis.Scores[i] / sum : 0;
    if (static_cast<int>(i) == analysis.MainPhonemeIndex) result.phoneme = name;
  }
  return result;
}

}  // namespace

void PhonemeLipSync::OnEachFrame() {
  if (!profile || _isAnalysing) return;
  onLipSyncUpdate.Publish(&_result);
  UpdateCalibration();
  if (auto samples = _input->TakeIfNew()) AnalyseAsync(std::move(*samples)).Forget();
  UpdateBuffers();
  UpdateAudioSource();
}

Task<> PhonemeLipSync::AnalyseAsync(std::vector<float> samples) {
  _isAnalysing = true;
  // The member is public and may be replaced during the analysis. Scores are matched to names by
  // index, so both must come from the same profile.
  const std::shared_ptr<const LipSyncProfile> used = profile;
  const int rate = _input->Rate;
  const auto analysis =
      co_await OnWorker([used, samples, rate] { return used->Analyse(samples, rate); });
  // Cleared before the check below, or disabling during an analysis would block every later one.
  _isAnalysing = false;
  if (!IsActiveAndEnabled()) co_return;
  _mfcc = analysis.Coefficients;
  _result = ResultOf(*used, analysis);
}

// Others share the profile, so this voice learns in a copy.
void PhonemeLipSync::UpdateCalibration() {
  if (_requestedCalibrationVowels.empty()) return;
  const auto learned = std::make_shared<LipSyncProfile>(*profile);
  for (const int index : std::exchange(_requestedCalibrationVowels, {})) {
    learned->Learn(index, _mfcc);
  }
  profile = learned;
}

void PhonemeLipSync::UpdateBuffers() {
  const double seconds = profile ? double(profile->SampleCount) / profile->TargetSampleRate : 1;
  // 1024 samples at 16000 Hz last 0.064 s, which takes 3072 samples at 48000 Hz.
  _input->SetLength(static_cast<std::size_t>(std::ceil(seconds * _input->Rate)));
}

void PhonemeLipSync::UpdateAudioSource() {
  if (audioSourceProxy == _currentAudioSourceProxy) return;
  if (_currentAudioSourceProxy) _currentAudioSourceProxy->Source().RemoveFilter(_filter);
  _currentAudioSourceProxy = audioSourceProxy;
  if (!audioSourceProxy) return;
  _filter = audioSourceProxy->Source().AddFilter(
      [input = _input](std::span<float> block) { input->Write(block, AudioMixer::Channels); });
}

void PhonemeLipSync::OnDisabled() {
  _input->SetLength(0);
  _result = {};
}

void PhonemeLipSync::OnDestroyed() {
  audioSourceProxy = nullptr;
  UpdateAudioSource();
}

}  // namespace Zorvan
