#pragma once

#include "engine/assets/Element.h"
#include "engine/audio/AudioEmitter.h"
#include "engine/timeline/TimelinePlayer.h"

namespace Zorvan {

// On each programme of a show: lets its timeline drive the hall, and plays its music as loud as the
// user wants it, at half of that while they speak.
//   PerformanceController audioSource=. musicalProgram=.
class PerformanceController : public Component {
 public:
  float VolumeAdjustmentRate() const;

 protected:
  void OnCreate() override;
  void OnFirstFrame() override;

 private:
  ELEMENT(AudioEmitter, _audioSource);
  ELEMENT(TimelinePlayer, _musicalProgram);
};

}  // namespace Zorvan
