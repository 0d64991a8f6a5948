#pragma once

#include "engine/assets/Element.h"
#include "engine/core/Task.h"

namespace Zorvan {

class AudioSource;

// Makes the sound of its object obey the user's settings for effects. With a clip it also plays
// that one, round and round.
class FieldSoundPlayer : public Component {
 public:
  Zorvan::AudioSource& AudioSource();
  void SetData();

 protected:
  void OnFirstFrame() override;
  void OnEachFrame() override;

 private:
  Task<> PlayAsync();
  void KeepInStep();

  TUNED(std::string, _clip, "");
  // A tune that is written to go over that of the place.
  TUNED(bool, _followsMusic, false);
};

}  // namespace Zorvan
