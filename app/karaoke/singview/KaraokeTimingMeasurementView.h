#pragma once

#include <memory>
#include <vector>

#include "engine/assets/Element.h"
#include "engine/core/Task.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"

namespace Zorvan {

class AudioClip;
class MicrophoneRecording;

// By how many seconds the singer's voice comes late.
struct KaraokeTimingMeasurementResult {
  bool Success = false;
  float Value = 0;
};

// Ten marks run towards a line. The user claps whenever one reaches it, and the recording tells how
// late the claps arrive.
class KaraokeTimingMeasurementView : public Component {
 public:
  static constexpr int CLAP_COUNT = 10;
  static constexpr float HIT_EFFECT_TIME = 0.2f;
  static constexpr float START_POSITION_X = 600, END_POSITION_X = -600, ONE_SECONDS_MOVE = 300;
  static constexpr float CLAP_THRESHOLD = 0.3f, RATE_OF_CHANGE_THRESHOLD = 0.075f;
  static constexpr float SAMPLING_WINDOW = 0.4f;
  static constexpr float CLAP_HIT_RANGE = 30;

  // Fails when there is no microphone.
  Task<KaraokeTimingMeasurementResult> StartMeasurementAsync(CancelToken token);
  // Of a recording with claps near these frames.
  static KaraokeTimingMeasurementResult CalculateMicLatency(
      const AudioClip& micClip, const std::vector<int>& clapTargetSamples);
  void HitClapEffect();

 protected:
  void OnCreate() override;
  void OnDisabled() override;

 private:
  struct Mark {
    Ref<SceneObject> Object, Plain, Hit;
  };
  static float PositionAt(std::size_t mark, double seconds);
  void MoveMarks(double before, double now);
  Task<> ShowHitAsync(Mark mark);
  Task<> FlashAsync();

  std::vector<Mark> _clapObjects;
  std::vector<int> _clapTargetSamples;
  std::shared_ptr<MicrophoneRecording> _recording;
  int _latestFlash = 0;

  ELEMENT(CanvasGroup, _body);
  ELEMENT(Text, _hintText);
  ELEMENT(SceneObject, _clapRootObject);
  ELEMENT(SceneObject, _clapEffectObject);
};

}  // namespace Zorvan
