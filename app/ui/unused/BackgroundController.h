#pragma once

#include "engine/core/Component.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Task.h"

namespace Zorvan {

class VideoPlayer;

// A still background that gives way to its film as soon as that runs.
class BackgroundController : public Component {
 public:
  // None: the picture stays.
  Ref<VideoPlayer> Video;
  Ref<SceneObject> BackgroundImage;

 protected:
  void OnFirstFrame() override;

 private:
  Task<> PlayAsync();
};

}  // namespace Zorvan
