#pragma once

#include <memory>

#include "engine/core/Component.h"
#include "engine/core/Task.h"

namespace Zorvan {

class AudioClip;
class AudioSource;

// The voice of whoever the user talks with, as loud as the user wants voices to be.
class AISpeaker : public Component {
 public:
  // Ends when the clip has, or when it is stopped.
  Task<> PlayAsync(std::shared_ptr<AudioClip> clip, CancelToken token);
  void Stop();
  bool IsPlaying() const;

 protected:
  void OnCreate() override;

 private:
  std::shared_ptr<AudioSource> _audioSource;
};

}  // namespace Zorvan
