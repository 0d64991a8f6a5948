/*
 * Takes blocks from the microphone's listener, removes the loudspeakers' echo from a copy if asked
 * to, and hands that copy to the callback. The mutex guards the callback alone; _block is used in
 * OnBlock only.
 */
#include "engine/voice/MicrophoneCapture.h"

#include "engine/audio/AudioMixer.h"
#include "engine/audio/MicrophoneDevice.h"
#include "engine/platform/Platform.h"
#include "engine/voice/LoudspeakerEcho.h"

namespace Zorvan {

MicrophoneCapture::MicrophoneCapture(Platform& platform, bool cancelsEcho) : _platform(&platform) {
  // The echo must be there before the listener, since OnBlock may run as soon as that is added.
  if (cancelsEcho) _echo = std::make_unique<LoudspeakerEcho>(platform.Audio().Output());
  _microphoneTap =
      platform.Microphone().AddListener([this](std::span<const float> block) { OnBlock(block); });
}

MicrophoneCapture::~MicrophoneCapture() {
  Stop();
}

int MicrophoneCapture::SamplingRate() const {
  return MicrophoneDevice::Rate;
}

void MicrophoneCapture::SetCallback(BlockCallback callback) {
  const std::lock_guard lock(_mutex);
  _callback = std::move(callback);
}

void MicrophoneCapture::Stop() {
  // The exchange lets Stop run twice, as it does when the destructor follows an earlier call.
  Platform* platform = std::exchange(_platform, nullptr);
  if (!platform) return;
  platform->Microphone().RemoveListener(_microphoneTap);
  _echo = nullptr;
  // Waits for a callback that is still running, so a callback must not call Stop or SetCallback
  // itself.
  SetCallback(nullptr);
}

void MicrophoneCapture::OnBlock(std::span<const float> block) {
  _block.assign(block.begin(), block.end());
  if (_echo) _echo->TakeOutOf(_block);
  const std::lock_guard lock(_mutex);
  if (_callback) _callback(_block);
}

}  // namespace Zorvan
