#pragma once

#include <memory>

#include "engine/assets/Element.h"
#include "engine/core/Stream.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

class AudioClip;
class AudioSource;

// Plays what was sung in a test of the microphone, with the ways to sing again and to finish.
class KaraokeMicTestPlayerView : public Component {
 public:
  void Init();
  // Shows a progress that is measured elsewhere, from 0 to 1, while it plays nothing itself.
  void Initialize(Stream<float>& progress);
  void SetAudioClip(std::shared_ptr<AudioClip> clip);
  void Pause();
  // Forgets the recording.
  void ResetAudio();

  Stream<Unit>& OnRetryMicTestStream() { return _onRetryMicTestSubject; }
  Stream<Unit>& OnFinishMicStream() { return _onFinishMicSubject; }

 protected:
  void OnEachFrame() override;

 private:
  AudioSource& Source() const;
  void PlayPause();
  void Restart();
  void ShowProgress(float progress);
  void UpdatePlayPauseButtonImage();

  Subject<> _onRetryMicTestSubject, _onFinishMicSubject;
  bool _lastFrameIsPlaying = false;

  ELEMENT(Text, _hintText);
  ELEMENT(Image, _indicatorImage);
  ELEMENT(Text, _timeText);
  ELEMENT(Button, _playPauseButton);
  ELEMENT(Button, _reStartButton);
  ELEMENT(Button, _retryMicTestButton);
  ELEMENT(Button, _finishMicTestButton);
};

}  // namespace Zorvan
