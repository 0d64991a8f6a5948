#pragma once

#include "app/npc/talk/AISpeaker.h"
#include "app/ui/MainServices.h"

namespace Zorvan {

// The voice of the host. While it is heard, a light shows where the host is in the room: the object
// with the tag "Effect", if there is one.
class AiHostSpeaker : public AISpeaker, private MainServices {
 public:
  Task<> InitAsync(CancelToken token);
  // In a film the host speaks without this speaker.
  void SetActiveEffect(bool active, bool isVideoPlay) { _speaksInVideo = active && isVideoPlay; }

 protected:
  void OnEachFrame() override;

 private:
  Ref<SceneObject> _videoSpeakFxObj;
  Ref<SceneObject> _answerSpeakFxObj;
  bool _speaksInVideo = false;
};

}  // namespace Zorvan
