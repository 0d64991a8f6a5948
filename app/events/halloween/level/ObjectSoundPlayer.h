#pragma once

#include <string>

#include "engine/core/SceneObject.h"
#include "engine/core/Task.h"

namespace Zorvan {

class AudioSource;
enum class SoundKind : std::uint8_t;

// Sounds that an object makes, heard from where it is.
class ObjectSoundPlayer : public Component {
 public:
  static constexpr float DefaultMaxDistance = 20;

  void Init(SoundKind kind, float maxDistance);
  // On top of what sounds already.
  Task<> PlayAsync(std::string key);
  void Stop();

 protected:
  void OnCreate() override;

 private:
  AudioSource& Source();
};

}  // namespace Zorvan
