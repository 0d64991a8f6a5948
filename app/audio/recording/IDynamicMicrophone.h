#pragma once

#include <memory>
#include <vector>

#include "engine/core/Task.h"

namespace Zorvan {

class AudioClip;

struct RecordData {
  std::vector<float> Samples;
  int SampleRate = 0;
  int Channels = 0;
};

// One way to record. Dropping it ends a recording under way.
class IDynamicMicrophone {
 public:
  virtual ~IDynamicMicrophone() = default;

  virtual float Loudness() const = 0;
  virtual bool IsRecording() const = 0;
  virtual std::shared_ptr<AudioClip> RecordingClip() const = 0;
  // Whether it has begun.
  virtual Task<bool> StartAsync(int maximumLengthInSeconds, CancelToken token) = 0;
  // None when nothing was recorded.
  virtual std::shared_ptr<AudioClip> End() = 0;
  virtual RecordData GetRecordData() const = 0;
};

}  // namespace Zorvan
