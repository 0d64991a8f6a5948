#pragma once

namespace Zorvan {

// The form of a voice's frames.
struct VoiceInfo {
  static constexpr int FramesPerSecond = 50;

  int SamplingRate = 48'000;
  int Channels = 1;

  // Samples over all channels.
  int FrameSize() const { return SamplingRate / FramesPerSecond * Channels; }
};

}  // namespace Zorvan
