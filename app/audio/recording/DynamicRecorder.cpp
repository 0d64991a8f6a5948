/*
 * Runs a recording as one long task that adds up the time frame by frame until EndRecording clears
 * the flag, the limit is reached or a token is cancelled. The microphone comes from the registered
 * lender if it offers one, and otherwise from the device.
 */
#include "app/audio/recording/DynamicRecorder.h"

#include "app/audio/recording/DynamicDeviceMicrophone.h"
#include "engine/core/App.h"
#include "engine/core/AppStatic.h"
#include "engine/core/Restart.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

const AppStatic<DynamicRecorder::Lender> LenderOfMicrophone;

std::unique_ptr<IDynamicMicrophone> ChooseSource() {
  auto lent = *LenderOfMicrophone ? (*LenderOfMicrophone)() : nullptr;
  return lent ? std::move(lent) : std::make_unique<DynamicDeviceMicrophone>();
}

}  // namespace

void DynamicRecorder::BorrowFrom(Lender lender) { *LenderOfMicrophone = std::move(lender); }

Task<bool> DynamicRecorder::StartRecordingAsync(CancelToken callerToken) {
  // Restarting _life ends an earlier recording of this recorder; the link lets the caller or the
  // destructor cancel the new one.
  const CancelSource linked = CancelSource::Linked({callerToken, Restart(_life)});
  const CancelToken token = linked.Token();
  RecordingTime.Set(0);
  _isRecording = false;
  _keptClip.reset();
  _source = ChooseSource();
  if (!co_await _source->StartAsync(MaximumLengthInSeconds, token)) co_return false;

  _isRecording = _source->IsRecording();
  while (_isRecording && RecordingTime.Value() < MaximumLengthInSeconds) {
    co_await NextFrame(token);
    RecordingTime.Set(RecordingTime.Value() + static_cast<float>(App::Current().Time().Delta()));
  }
  // EndRecording has cleared the flag and takes the clip itself, so End is not called a second
  // time.
  if (!_isRecording) co_return true;
  // Kept before the notice goes out, so that a listener can call EndRecording at once and get the
  // clip.
  _keptClip = _source->End();
  OnRecordingLengthMaxed.Publish();
  co_return true;
}

std::shared_ptr<AudioClip> DynamicRecorder::EndRecording() {
  _isRecording = false;
  if (!_source) return nullptr;
  // One that still waits for its first samples ends too.
  return _keptClip ? _keptClip : _source->End();
}

}  // namespace Zorvan
