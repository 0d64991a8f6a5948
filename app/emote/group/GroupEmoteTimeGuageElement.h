#pragma once

#include <memory>

#include "app/emote/group/IGroupEmoteSource.h"
#include "engine/assets/Element.h"
#include "engine/core/Component.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

class Camera;

// The seconds that a balloon has left, on the screen where the balloon is.
class GroupEmoteTimeGuageElement : public Component {
 public:
  void Initialize(std::shared_ptr<IGroupEmoteSource> source);
  void UpdateUI(float maxLifeTime, float lifeTime);
  void DoStep(const Camera& camera, float maxDistanceSqr);

 private:
  std::shared_ptr<IGroupEmoteSource> _source;
  int _time = 0;
  ELEMENT(Text, _timeText);
  ELEMENT(Image, _timeGuageImage);
};

}  // namespace Zorvan
