#pragma once

#include <string>

#include "engine/core/SceneObject.h"
#include "engine/core/Task.h"

namespace Zorvan {

class AudioSource;
class SoundSettings;

// Sounds that an object makes, heard from where it is.
class ObjectSoundPlayer : public Component {
 public:
  static constexpr float DefaultMaxDistance = 20;

  // As loud as the channel is.
  void Init(SoundSettings& setting, float maxDistance);
  // On top of what sounds already.
  Task<> PlayAsync(std::string key);
  void Stop();

 protected:
  void OnCreate() override;

 private:
  AudioSource& Source();
};

}  // namespace Zorvan
