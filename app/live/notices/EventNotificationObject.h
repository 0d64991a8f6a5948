#pragma once

#include "engine/assets/Element.h"
#include "engine/core/Task.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// One banner: somebody has come into the room.
class EventNotificationObject : public Component {
 public:
  // Without an icon the usual one shows.
  void Init(std::shared_ptr<Texture> icon, const std::string& text);
  Task<> FadeinAsync(double fadeTime);
  Task<> FadeoutAsync(double fadeTime);

 private:
  static constexpr float OBJECT_INIT_POS = 300;

  ELEMENT(RawImage, _iconImage);
  ELEMENT(Text, _messageText);
  ELEMENT(Text, _eventTypeText);
};

}  // namespace Zorvan
